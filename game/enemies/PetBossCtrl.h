#pragma once
#include "game/enemies/monster/MonsterControl.h"

namespace game {

class PetBossCtrl final : public MonsterControl {  // the floating boss
 public:
  COMPONENT(PetBossCtrl, MonsterControl, OnSkillHurt)
  static inline Ref<PetBossCtrl> Instance;
  bool isPlaySlow = false;  // a deadly hit is on its way to it
  void onCreate() override { Instance = this; }
  void OnHurt(float /*damage*/) override {}
  void OnSkillHurt() {}
  void DoCameraChange() {}
  void TestPetDied(float /*damage*/) {}
};

}  // namespace game
