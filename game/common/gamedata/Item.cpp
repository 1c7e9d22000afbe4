#include "game/common/gamedata/Item.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/common/log/Log.h"
#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

template <class D>
void Item::reflect(D&& d) {  // the fields are columns of the table; console commands can also read `Count` and `Level`
  d("itemId", &Item::itemId);
  d("name", &Item::name);
  d("spriteName", &Item::spriteName);
  d("price", &Item::price);
  d("description", &Item::description);
  d("commond", &Item::commond);
  d("tag", &Item::tag);
  d("quality", &Item::quality);
  d.template property<&Item::Count, nullptr>("Count");
  d.template property<&Item::Level, nullptr>("Level");
}
REGISTER(Item)

static std::string masked(int v) { return MD5Code::Encode(toString(v)); }
static int unmasked(const std::string& text) {
  int v = 0;
  return readText(v, MD5Code::Decode(text)) ? v : 0;
}

// `text` is a scrambled number. Returns it unchanged, or the scrambled `defaultValue` if it is damaged or out of range.
static std::string validOrDefault(const std::string& text, int highest, int defaultValue) {
  int v = -1;
  return readText(v, MD5Code::Decode(text)) && v >= 0 && v <= highest ? text : masked(defaultValue);
}
void Item::Init() {
  constexpr int highestLevel = 1000;
  CountStr = validOrDefault(PlayerUtils::GetString(KEY_COUNT + std::to_string(itemId), ""), INT32_MAX, 0);
  LevelStr = validOrDefault(PlayerUtils::GetString(KEY_LEVEL + std::to_string(itemId), ""), highestLevel, 1);
}
void Item::InitOld() {
  CountStr = Settings::getText(KEY_COUNT + std::to_string(itemId), masked(0));
  LevelStr = Settings::getText(KEY_LEVEL + std::to_string(itemId), masked(1));
}
void Item::Save() {
  auto total = [this] { return int(std::min<int64_t>(int64_t(Count()) + secretCount, INT32_MAX)); };
  PlayerUtils::Save(KEY_COUNT + std::to_string(itemId), secretCount ? masked(total()) : CountStr);
  PlayerUtils::Save(KEY_LEVEL + std::to_string(itemId), LevelStr);
}

int Item::Count() const {
  if (CountStr.empty()) Log::e("item of : " + name + "_and id is_" + std::to_string(itemId) + " cout str is null");
  return unmasked(CountStr);
}
void Item::SetCount(int v) { CountStr = masked(v); }
int Item::Level() const { return unmasked(LevelStr); }
void Item::SetLevel(int v) { LevelStr = masked(v); }

}  // namespace game
