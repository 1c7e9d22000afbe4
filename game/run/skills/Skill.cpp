#include "game/run/skills/Skill.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/common/gamedata/Item.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(Skill)
REGISTER(SkillInfo)

// Returns the entry for `level` in a comma-separated list. The first entry is for level 1.
static std::string_view entryAtLevel(std::string_view list, int level) {
  for (int i = 1; i < level; ++i) {
    auto comma = list.find(',');
    if (comma == list.npos) throw std::out_of_range("no entry for level " + std::to_string(level));
    list.remove_prefix(comma + 1);
  }
  if (level < 1) throw std::out_of_range("no entry for level " + std::to_string(level));
  return list.substr(0, list.find(','));
}

static float parseNumber(std::string_view text) {
  float number;
  if (!engine::readText(number, text)) throw std::invalid_argument("not a number: " + std::string(text));
  return number;
}

static float valueAtLevel(float base, const std::string& adders, int level) {
  auto entry = entryAtLevel(adders, level);
  auto percent = entry.find('%');
  if (percent != entry.npos && percent > 0) return base * (1 + parseNumber(entry.substr(0, percent)) / 100);
  return base + parseNumber(entry);
}

static float valueAtLevelOr(float fallback, float base, const std::string& adders, int level) {
  try {
    return valueAtLevel(base, adders, level);
  } catch (const std::exception& e) {
    Log::warning(std::string("reading a duration or cooldown from skillConfig: ") + e.what());
    return fallback;
  }
}

float Skill::GetCDTime(int level) const { return valueAtLevelOr(0, cdTime, cdTimeLvlAdd, level); }
float Skill::Duration() const { return valueAtLevelOr(duration, duration, durationLvlAdd, SkillItem()->Level()); }

std::shared_ptr<Item> Skill::SkillItem() const {
  if (!skillItem) skillItem = ItemManager::instance->GetItem(itemID);
  return skillItem;
}
std::string Skill::name() const { return SkillItem()->name; }

}  // namespace game
