// Lets the screens control and query the run. Its functions can also be called while no run is loaded, for example
// by the menu.
#pragma once
#include "game/ui/bridge/UIInterface.h"

namespace game {

class DravoUIGameInterface final : public UIInterface {
 public:
  // ---- Placeholders for values that no screen uses ----
  int getPlayerItemDropAdd() override { return 1; }
  int getDistance() override { return 1111; }
  std::string getPlayerRunTime() override { return ""; }
  int getPlayerScore() override { return 2000; }
  bool isAssetLoading() override { return false; }
  int acquiredToyCardDistance() override { return 100; }
  void acquiredToyCardDistance(int) override {}

  // ---- The run's state ----
  bool isTutorial() override;
  float getLoadAssetPercent() override;
  void ResetLoadPercent() override;
  bool PauseGame() override;
  void ReverseGameState() override;
  void SaveGameStateAndPause() override;
  bool IsGameRunState() override;
  void ResumeGame() override;
  void DoLevelComplete() override;
  void overCg() override;

  // ---- Props and skills ----
  bool IsCanUseProp(PropType type, float& duration) override;
  bool UseProp(PropType type, float& duration) override;
  bool isDoubleCoin() override;
  void setDoubleCoin(bool bl) override;
  bool UseSkill(int skillId, int skillLevel, float& cdTime) override;
  bool IsCanUsePetSkill(int count, float interval, float duration) override;
  bool UsePetSkill(int count, float interval, float duration) override;
  bool IsCanUseWeaponSkill() override;
  bool UseWeaponSkill() override;
  bool IsCanUsePlayerSkill() override;
  bool UsePlayerSkill() override;
  int getSkillItemId(int skillId) override;
  float GetSkillCDTime(int skillId, int skillLevel) override;

  // ---- Animations ----
  void PlayChoiceAnima(int petId) override;
  void PlayRoleChoiceAnima(int aniId) override;
  void PlayNeedPetAni() override;
  void PlayRoleFailAnim() override;

  // ---- The hero ----
  void createRoadAndRole(bool bl) override;
  void Resurrection() override;
  bool IsCanCallWeapon() override;
  void CallWeapon() override;
  void TakeWeapon() override;
  void PutDownWeapon() override;
  void ReloadPet() override;
  bool IsShootMode() override;
  void HandleSwipe(int _swiperDir) override;
  void DoubleDamageHurt() override;
  void CloseDoubleDamageHurt() override;
  void ChangeShootBulletTyoe(int bulletType) override;
  int GetShootBulletType() override;

  // ---- Attacks ----
  void UseSuperShield() override;
  void UseMissile(Vec3 screenPosition) override;
  void UseSuperBomp() override;
  void UseFrozenBomb() override;
  void UseMechSkill(int damage) override;
  void UseRoleSkill(int damage) override;
  void PreViewMechWeapon(int level, int mechIndex) override;
  void ShowDefenseObjHintArrow(bool isShow) override;
  int GetDefenseObjCurPlayerIndex() override;
};

}  // namespace game
