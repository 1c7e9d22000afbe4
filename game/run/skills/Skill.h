// What skills there are, and the table "skillConfig" with their times by level.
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
  int skillID = 1;  // its row in the table, from 1
  int itemID = 1;   // of the inventory; its level is the skill's
  int durationType = 1;
  float duration = 10, cdTime = 10;  // seconds
  // What each level adds to them, from level 1: seconds, or a share such as "10%".
  std::string durationLvlAdd = "2,3,5,6", cdTimeLvlAdd = "-2,-3,-5,-6";

  float GetCDTime(int level) const;  // 0, and a warning, for a level that the table lacks
  float Duration() const;            // at the player's level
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
