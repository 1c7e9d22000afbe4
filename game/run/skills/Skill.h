// The skill types, and the rows of the table "skillConfig". The game loads this table, but doesn't use its values.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class Item;

ENUM(SkillType, NONE, GrowUp, MAGNET, SPEEDUP, FLY_BY_PET, CLEANOBSTACLE, SHIELD, OBSTACLE_TO_GOLD, FLY_BY_ITEM,
     RIDE_DRIVER, RIDE_AIRSHIP, PET_SHEXIAN2)
ENUM(SkillLauncher, NONE, PLAYER, PET, NPC)

struct Skill {
  RECORD(Skill, skillID, itemID, durationType, duration, cdTime, durationLvlAdd, cdTimeLvlAdd)
  int skillID = 1;  // row in the table, counted from 1
  int itemID = 1;   // ID of the inventory item that determines the skill's level
  int durationType = 1;
  float duration = 10, cdTime = 10;  // seconds
  // The total added to `duration` and `cdTime` at each skill level, starting with level 1: seconds or a percentage
  // such as "10%".
  std::string durationLvlAdd = "2,3,5,6", cdTimeLvlAdd = "-2,-3,-5,-6";

  float GetCDTime(int level) const;  // logs a warning and returns 0 if there is no valid entry for this level
  float Duration() const;            // duration at the skill's current level
  std::shared_ptr<Item> SkillItem() const;
  std::string name() const;

 private:
  mutable std::shared_ptr<Item> skillItem;
};

struct SkillInfo {
  RECORD(SkillInfo, skillType, skillLauncher)
  SkillType skillType = SkillType::NONE;
  SkillLauncher skillLauncher = SkillLauncher::NONE;
};

struct UsePetSkillEvent : GameEvent {
  static constexpr const char* Name = "USE_PET_SKILL_EVT";
  UsePetSkillEvent(SkillType skillType, float duration) : GameEvent(Name), skillType(skillType), duration(duration) {}
  SkillType skillType;
  float duration;  // seconds
};

}  // namespace game
