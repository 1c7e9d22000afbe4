#include "game/common/gamedata/G_Data.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"

namespace game {

static int wrappingAdd(int a, int b) { return int(unsigned(a) + unsigned(b)); }
static int truncated(float v) {
  return v >= 2147483648.f ? INT32_MAX : v < -2147483648.f ? INT32_MIN : v == v ? int(v) : 0;
}
template <class V> static V parsed(const std::string& text) {
  V v{};
  return engine::readText(v, text) ? v : V{};
}

G_Data::G_Data() : FLAG(engine::Random::range(100, 1000)) { Reset(); }

void G_Data::setVal(int v) { mType = G_ValueType::Int, SetInt(v); }
void G_Data::setVal(float v) { mType = G_ValueType::Float, SetFloat(v); }
void G_Data::setVal(const std::string& v) { mType = G_ValueType::String, sVal = v; }
void G_Data::addVal(int d) { mType = G_ValueType::Int, iVal = wrappingAdd(iVal, d); }
void G_Data::addVal(float d) { mType = G_ValueType::Float, fVal += d; }

int G_Data::GetInt() const { return wrappingAdd(iVal, -FLAG); }
void G_Data::SetInt(int v) { iVal = wrappingAdd(v, FLAG); }

int G_Data::getVali(bool tryParse) const {
  if (tryParse && mType == G_ValueType::Float) return truncated(GetFloat());
  if (tryParse && mType == G_ValueType::String) return parsed<int>(sVal);
  return GetInt();
}
float G_Data::getValf(bool tryParse) const {
  if (tryParse && mType == G_ValueType::Int) return float(GetInt());
  if (tryParse && mType == G_ValueType::String) return parsed<float>(sVal);
  return GetFloat();
}
std::string G_Data::getValstr(bool tryParse) const {
  if (tryParse && mType == G_ValueType::Int) return engine::toString(GetInt());
  if (tryParse && mType == G_ValueType::Float) return engine::toString(GetFloat());
  return sVal;
}

void G_Data::Reset() {
  SetInt(0);
  SetFloat(0);
  sVal.clear();
  for (auto& s : list) s.Reset();
}
G_Data& G_Data::sub(int index) {
  while (list.size() <= size_t(index)) list.emplace_back();
  return list[size_t(index)];
}

}  // namespace game
