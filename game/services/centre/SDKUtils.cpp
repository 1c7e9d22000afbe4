/*
 * Converts members of loosely typed JSON objects to the types that the game asks for. The `GetVal`
 * functions return the default silently when the key is missing and write a log entry only when
 * the member is there but can't be used.
 */
#include "game/services/centre/SDKUtils.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/common/log/Log.h"

namespace game {

static void logBadValue(const std::string& key, const char* kind) {
  Log::d("从字典中获取" + key + "键值(" + kind + ")失败");
}
template <class T> static T number(const Json& map, const std::string& key, T defaultVal, const char* kind) {
  if (!map.has(key)) return defaultVal;
  // Going through text gives the number 7 and the string "7" the same result.
  if (T v; readText(v, SDKUtils::toText(map[key]))) return v;
  logBadValue(key, kind);
  return defaultVal;
}

int SDKUtils::GetVal(const Json& map, const std::string& key, int defaultVal) {
  return number(map, key, defaultVal, "int");
}
float SDKUtils::GetVal(const Json& map, const std::string& key, float defaultVal) {
  return number(map, key, defaultVal, "float");
}
std::string SDKUtils::GetVal(const Json& map, const std::string& key, const std::string& defaultVal) {
  if (!map.has(key)) return defaultVal;
  // Unlike the JSON overload, this one replaces a null member with the default.
  if (!map[key].isNull()) return toText(map[key]);
  logBadValue(key, "string");
  return defaultVal;
}
Json SDKUtils::GetVal(const Json& map, const std::string& key, const Json& defaultVal) {
  if (!map.has(key)) return defaultVal;
  Json v = map[key];
  // The default also selects the accepted kind: an array default rejects objects, while a default
  // of another kind, even null, requires an object.
  if (v.isNull() || (defaultVal.isArray() ? v.isArray() : v.isObject())) return v;
  logBadValue(key, "object");
  return defaultVal;
}
void SDKUtils::Print(const Json& map) {
  for (auto& key : map.keys()) engine::Log::info(key + " => " + toText(map[key]));
}

std::string SDKUtils::toText(const Json& v) { return v.isArray() || v.isObject() ? v.write() : v.toText(); }
std::optional<int> SDKUtils::parseInt(std::string_view text) {
  int v;
  return readText(v, text) ? std::optional(v) : std::nullopt;
}
std::optional<std::vector<int>> SDKUtils::parseInts(std::string_view text, size_t count) {
  auto parts = splitText(text, '_');
  // With a count of 2, "1_31_5" gives 1 and 31, and the third part isn't even parsed. With a count
  // of 4 it gives nullopt.
  if (parts.size() < count) return {};
  std::vector<int> numbers;
  for (size_t i = 0; i < count; ++i) {
    auto number = parseInt(parts[i]);
    if (!number) return {};
    numbers.push_back(*number);
  }
  return numbers;
}

}  // namespace game
