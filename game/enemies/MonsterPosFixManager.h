// Gives each attacking monster a place of its own around the hero.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MonsterControl;

class MonsterPosFixManager final : public Component {
 public:
  COMPONENT(MonsterPosFixManager, Component)
  using SetFixTargetPos = CallBack_Vector3;
  static inline Ref<MonsterPosFixManager> instance;
  void onCreate() override { instance = this; }
  void AddMonsterPosFixInfo(Ref<MonsterControl>, SetFixTargetPos) {}
  void RemoveMonsterPosFixInfo(Ref<MonsterControl>) {}
};

}  // namespace game
