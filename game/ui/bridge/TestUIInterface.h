// The UIInterface that is used until KVUIInterface::SetUIInterface is called. Most functions do nothing or return fixed
// values. `CallWeapon`, `UseSuperShield`, `UseMissile` and `UseSuperBomp` throw an exception.
#pragma once
#include "game/ui/bridge/UIInterface.h"

namespace game {

class TestUIInterface : public UIInterface {
 public:
  int cardDistance = 100;

  int getPlayerItemDropAdd() override { return 0; }
  bool isTutorial() override { return false; }
  int getDistance() override;
  void overCg() override;
  std::string getPlayerRunTime() override { return {}; }
  int getPlayerScore() override;
  void createRoadAndRole(bool) override {}
  void Resurrection() override {}
  float getLoadAssetPercent() override { return 0.6f; }
  void ResetLoadPercent() override {}
  bool isAssetLoading() override { return true; }
  int acquiredToyCardDistance() override { return cardDistance; }
  void acquiredToyCardDistance(int value) override { cardDistance = value; }
  bool PauseGame() override { return true; }
  void ReverseGameState() override {}
  void SaveGameStateAndPause() override {}
  bool IsGameRunState() override { return true; }
  void ResumeGame() override {}
  bool IsCanUseProp(PropType, float&) override { return false; }
  bool UseProp(PropType, float& duration) override { return duration = 10, true; }
  bool UseSkill(int, int, float& duration) override { return duration = 20, true; }
  bool IsCanUsePetSkill(int, float, float) override { return false; }
  bool UsePetSkill(int, float, float) override { return true; }
  bool IsCanUseWeaponSkill() override { return false; }
  bool UseWeaponSkill() override { return true; }
  bool IsCanUsePlayerSkill() override { return false; }
  bool UsePlayerSkill() override { return true; }
  void PlayChoiceAnima(int) override;
  void PlayRoleChoiceAnima(int) override;
  void PlayNeedPetAni() override {}
  int getSkillItemId(int) override { return 11; }
  float GetSkillCDTime(int, int) override { return 0; }
  void PlayRoleFailAnim() override {}
  void CallWeapon() override;
  void UseSuperShield() override;
  void UseMissile(Vec3) override;
  void UseSuperBomp() override;
  void UseFrozenBomb() override {}
  void UseMechSkill(int) override {}
  void UseRoleSkill(int) override {}
  void DoLevelComplete() override {}
  void PreViewMechWeapon(int, int) override {}
  void ShowDefenseObjHintArrow(bool) override {}
  int GetDefenseObjCurPlayerIndex() override { return -1; }
  void ChangeShootBulletTyoe(int) override {}
  void TakeWeapon() override {}
  void PutDownWeapon() override {}
  void ReloadPet() override {}
  bool IsShootMode() override { return false; }
  void HandleSwipe(int) override {}
  void DoubleDamageHurt() override {}
  void CloseDoubleDamageHurt() override {}

  int getResurrectCount() { return 1; }
  void equipMagnet() {}
  void equipShield() {}
  void rideShark() {}
  void ConsumeGame() {}
  void ShakeScreen() {}
  std::string GetSkillName(int /*petid*/) { return {}; }
};

}  // namespace game
