// The functions that the screens use to control a run and to get information about it. When the game starts,
// ProjectControl passes the implementation to KVUIInterface::SetUIInterface. Before that, TestUIInterface is used.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

ENUM(GameModel, NormalType = 1, LevelModel, 活动)
ENUM(ActivityType, 争霸赛, 玩具赛, 话费赛)
ENUM(PropType, Magnet = 20, Shield = 3, StartRideShark = 21, DoubleCoin = 4, superShield = 3, missile = 1300,
     superBomb = 1301, FrozenBomb = 3020)

class UIInterface {
 public:
  using ItemPtr = std::shared_ptr<Item>;
  virtual ~UIInterface() = default;

  virtual int getPlayerItemDropAdd() = 0;
  virtual bool getIsDravo() { return true; }
  virtual void setPemmoDistance(int /*distance*/) {}
  virtual std::string getStartTime() { return "0"; }
  virtual bool isTutorial() = 0;
  virtual void addPet() {}
  virtual int getDistance() = 0;
  virtual bool isDoubleCoin() { return false; }
  virtual bool isPowerUpShark() { return false; }
  virtual bool isPowerUpDophin() { return false; }
  virtual int getPowerUpItemNum() { return 0; }
  virtual int getRideSharkPropNum() { return 0; }
  virtual int getRideDolphinPropNum() { return 0; }
  virtual void overCg() = 0;
  virtual std::string getObstacleName() { return "ObstacleName"; }
  virtual std::string getPlayerRunTime() = 0;
  virtual int getPlayerScore() = 0;
  virtual void createRoadAndRole(bool bl) = 0;  // call this when the hero's level has changed, to update his health
  virtual void Resurrection() = 0;
  virtual float getLoadAssetPercent() = 0;  // fraction from 0 to 1
  virtual void ResetLoadPercent() = 0;
  virtual bool isAssetLoading() = 0;
  virtual void PlayHumanAnima(Ref<SceneObject> /*player*/) {}
  virtual void playHumanHello(Ref<SceneObject> /*player*/) {}
  virtual int getSingleRoundCoin() { return 100; }
  virtual int getPlayerSingleRoundCurrencyWithoutEncode() { return 100; }
  virtual void addCoin(int /*num*/) {}
  virtual void setDoubleCoin(bool /*bl*/) {}
  virtual int acquiredToyCardDistance() = 0;
  virtual void acquiredToyCardDistance(int value) = 0;
  // Not implemented; always returns null.
  virtual const std::map<int, ItemPtr>* costItem() { return nullptr; }
  virtual void acquiredToyCard(ItemPtr /*value*/) {}
  virtual ItemPtr acquiredToyCard() { return nullptr; }
  virtual int disCheck() { return 1000; }
  virtual void disCheck(int /*value*/) {}
  virtual void isPre1000(bool /*value*/) {}
  virtual bool isPre1000() { return false; }
  virtual void OnRide() {}
  virtual bool PauseGame() = 0;  // returns false if the run is already paused or can't be paused
  virtual void ReverseGameState() = 0;
  virtual void SaveGameStateAndPause() = 0;
  virtual bool IsGameRunState() = 0;
  virtual void ResumeGame() = 0;  // resumes the run, even if another screen has paused it
  virtual bool IsCanUseProp(PropType type, float& duration) = 0;
  // Sets `duration` to the duration of the effect in seconds, or to 30 for `StartRideShark`.
  virtual bool UseProp(PropType type, float& duration) = 0;
  // Doesn't start the skill; only sets `duration` to its cooldown in seconds. `skillId` starts at 1.
  virtual bool UseSkill(int skillId, int skillLevel, float& duration) = 0;
  virtual bool IsCanUsePetSkill(int count, float interval, float duration) = 0;
  virtual bool UsePetSkill(int count, float interval, float duration) = 0;
  virtual bool IsCanUseWeaponSkill() = 0;
  virtual bool UseWeaponSkill() = 0;
  virtual bool IsCanUsePlayerSkill() = 0;
  virtual bool UsePlayerSkill() = 0;
  virtual void PlayChoiceAnima(int petId) = 0;
  virtual void PlayRoleChoiceAnima(int aniId) = 0;
  virtual void PlayNeedPetAni() = 0;
  virtual int getSkillItemId(int skillId) = 0;                    // -1 if there is no such skill
  virtual float GetSkillCDTime(int skillId, int skillLevel) = 0;  // 0 if there is no such skill
  virtual void PlayRoleFailAnim() = 0;
  virtual bool IsCanCallWeapon() { return false; }  // whether the armour can be summoned now (once per run, in a fight)
  virtual void CallWeapon() = 0;
  virtual void UseSuperShield() = 0;
  virtual void UseMissile(Vec3 screenPosition) = 0;
  virtual void UseSuperBomp() = 0;
  virtual void UpGradeWeapon(int /*level*/) {}
  virtual void UseFrozenBomb() = 0;
  virtual void CallMechNPC(int /*index*/) {}
  virtual void CallFenloNPC(int /*index*/) {}
  virtual void UseMechSkill(int damage) = 0;
  virtual void UseRoleSkill(int damage) = 0;
  virtual void DoLevelComplete() = 0;
  virtual void PreViewMechWeapon(int type, int mechIndex) = 0;  // `type` is the armour's evolution stage
  virtual void ShowDefenseObjHintArrow(bool isShow) = 0;
  virtual int GetDefenseObjCurPlayerIndex() = 0;           // -1 if there is no ally to defend
  virtual void ChangeShootBulletTyoe(int bulletType) = 0;  // 0 to 2
  virtual int GetShootBulletType() { return -1; }          // current type; -1 if it can't be changed now
  virtual void TakeWeapon() = 0;
  virtual void PutDownWeapon() = 0;
  virtual void ReloadPet() = 0;
  virtual bool IsShootMode() = 0;
  virtual void HideBossHealth() {}
  virtual void HandleSwipe(int _swiperDir) = 0;  // 0 up, 1 down, 2 left, 3 right
  virtual void DoubleDamageHurt() = 0;
  virtual void CloseDoubleDamageHurt() = 0;
};

}  // namespace game
