// The run, as the screens act on it. While no run is loaded the answers are neutral and nothing happens.
#pragma once
#include "game/ui/bridge/UIInterface.h"

namespace game {

class DravoUIGameInterface final : public UIInterface {
 public:
  // ---- Fixed answers ----
  int getPlayerItemDropAdd() override { return 1; }
  bool getIsDravo() override { return true; }
  void setPemmoDistance(int) override {}
  std::string getStartTime() override { return "0"; }
  void addPet() override {}
  int getDistance() override { return 1111; }
  bool isDoubleCoin() override { return false; }
  bool isPowerUpShark() override { return false; }
  bool isPowerUpDophin() override { return false; }
  int getPowerUpItemNum() override { return 0; }
  int getRideSharkPropNum() override { return 0; }
  int getRideDolphinPropNum() override { return 0; }
  std::string getObstacleName() override { return "ObstacleName"; }
  std::string getPlayerRunTime() override { return ""; }
  int getPlayerScore() override { return 2000; }
  bool isAssetLoading() override { return false; }
  void PlayHumanAnima(Ref<SceneObject>) override {}
  void playHumanHello(Ref<SceneObject>) override {}
  int getSingleRoundCoin() override { return 100; }
  int getPlayerSingleRoundCurrencyWithoutEncode() override { return 100; }
  void addCoin(int) override {}
  void setDoubleCoin(bool) override {}
  int acquiredToyCardDistance() override { return 100; }
  void acquiredToyCardDistance(int) override {}
  const std::map<int, ItemPtr>* costItem() override { return nullptr; }
  void acquiredToyCard(ItemPtr) override {}
  ItemPtr acquiredToyCard() override { return nullptr; }
  int disCheck() override { return 1000; }
  void disCheck(int) override {}
  void isPre1000(bool) override {}
  bool isPre1000() override { return false; }
  void OnRide() override {}
  void UpGradeWeapon(int) override {}
  void CallMechNPC(int) override {}
  void CallFenloNPC(int) override {}
  void HideBossHealth() override {}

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
  void CallWeapon() override;
  void TakeWeapon() override;
  void PutDownWeapon() override;
  void ReloadPet() override;
  bool IsShootMode() override;
  void HandleSwipe(int _swiperDir) override;
  void DoubleDamageHurt() override;
  void CloseDoubleDamageHurt() override;
  void ChangeShootBulletTyoe(int bulletType) override;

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
