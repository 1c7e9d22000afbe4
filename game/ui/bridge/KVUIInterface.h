// Where the run and the screens meet: the run reports here, and the screens reach it through `mInf`.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UIInterface;
enum class BossType : int;
struct BossHurtInfo;

class KVUIInterface final : public Component {
 public:
  COMPONENT(KVUIInterface, Component, isTestPet, isUseMissile, isSkillAvailable, ShowResurrect, OnPlayerHurt, OnGameEnd,
            ShowFragGifPanel, GetRoleLevel, GetWeaponPos, HasGotGameGifts, IsPointOnUI, SetIsShowCross, ShowTestPetPanl,
            ResumeGame, SaveGameStateAndPause, ReverseGameState, CloseGameGifts)
  static inline Ref<KVUIInterface> instance;  // none where no screens are loaded
  std::shared_ptr<UIInterface> mInf;          // never none
  bool isTestPet = false, isUseMissile = false;
  bool isSkillAvailable = true;
  KVUIInterface();
  void onCreate() override;

  void SetUIInterface(std::shared_ptr<UIInterface>);

  // ---- The run rests while a screen is open. One that names itself may be closed without resuming it ----
  bool PauseGame(Ref<Component> screen = nullptr);  // whether this call paused a running run
  void ResumeGame();
  void SaveGameStateAndPause();
  void ReverseGameState();
  bool IsGameRunState() const;
  void HandleSwipe(int _swiperDir);

  // ---- Reports of the run ----
  void ShowResurrect();  // pauses it and offers a revive
  void OnPlayerHurt(int health);
  void OnGameEnd(bool isGameWin, int point);
  void ShowFragGifPanel();
  void SetIsShowCross(bool isShow);  // of the aim
  void SetCrossPosition(Vec2 pixel, bool isLoading, bool isFlash);
  void ShowBulletDamage(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void ShowTestPetPanl() { isTestPet = true; }
  void ShowDriverButton() {}
  void ChangeTowerUIModel() {}
  void HideSkillBtn() {}
  void ChangeTarget() {}
  void ShowTowerAlert(int /*wave*/, int /*monsters*/, int /*waves*/) {}
  void ShowMonsterWorld(Vec3 /*place*/, const std::string& /*text*/, float /*time*/, Vec3 /*scale*/, int /*kind*/) {}
  void ShowBlankView(float /*time*/) {}
  void ShowCollectCoinAni(int itemId);
  void ShowGameGifts(CallBack_Void_B onClosed);  // all heroes in one gift; tells whether it was bought
  void CloseGameGifts(bool isBought);            // by its screen
  void SetBossHealth(float current, float full, BossType);
  void HideBossHealth();
  void UpdateBossBlood(float current, float full);  // of a boss that is no monster; 0 of 0: it is gone
  void ShowBossWarning();
  void ShowBossGuidUI() {}
  void CloseBossGuidUI() {}
  void PlayBossAttact() {}
  void SetEnemyPosition(int /*distance*/) {}  // the rival's, ahead of the hero
  void ShowBossHurtInfo(const BossHurtInfo&) {}
  void SkillAvailable(bool is) { isSkillAvailable = is; }
  void TapClickItem(int /*hand*/) {}
  void OnLvelTargetChange(Vec3 /*place*/) {}  // one of those that the level asks for has died there

  // ---- What it asks; a role id below 100 is an index ----
  int GetRoleLevel(int roleId) const;  // at least 1
  int GetWeaponPos(int /*roleId*/) const { return 0; }
  bool HasGotGameGifts() const;  // is every hero unlocked?
  bool IsShowGameGifts() const { return false; }
  bool IsPointOnUI() const;  // then a touch does not aim

 private:
  CallBack_Void_B onGiftsClosed_;
};

}  // namespace game
