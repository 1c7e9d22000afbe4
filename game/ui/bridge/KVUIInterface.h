// Where the run and the screens meet: the run reports here, and the screens reach it through `mInf`.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelType.h"
#include "game/ui/bridge/CommonDefine.h"

namespace game {

class TextureLabel;
class UIInterface;
enum class BossType : int;
struct BossHurtInfo;

class KVUIInterface final : public Component {
 public:
  COMPONENT(KVUIInterface, Component, isTestPet, isUseMissile, isSkillAvailable, CurLevelType, CurChallengeId,
            GotoMenuScene, PayResurrect, ShowResurrect, OnPlayerHurt, OnGameEnd, ShowFragGifPanel, GetRoleLevel,
            GetWeaponPos, HasGotGameGifts, IsPointOnUI, SetIsShowCross, ShowTestPetPanl, ResumeGame,
            SaveGameStateAndPause, ReverseGameState, PlayerResurrection, SendGameOverLog, SetCrossPosition,
            ShowMonsterWorld, ShowMonsterWorldTest, ShowBossWarning, SetBossHealth, ShowBossHurtInfo, ShowBulletDamage,
            DeleteAllLabel, textureLabel, critTextureLabel)
  static inline Ref<KVUIInterface> instance;  // none where no screens are loaded
  std::shared_ptr<UIInterface> mInf;          // never none
  bool isTestPet = false, isUseMissile = false;
  bool isSkillAvailable = true;
  Ref<SceneObject> textureLabel, critTextureLabel;  // what numbers of damage are copies of
  KVUIInterface();
  void onCreate() override;

  void SetUIInterface(std::shared_ptr<UIInterface>);

  // ---- The run rests while a screen is open. One that names itself may be closed without resuming it ----
  bool PauseGame(Ref<Component> screen = nullptr);  // whether this call paused a running run
  void ResumeGame();
  void SaveGameStateAndPause();
  void ReverseGameState();
  bool IsGameRunState() const;
  static bool IsDravo();  // in a run's scene, not the menu's
  void HandleSwipe(int _swiperDir);
  void GotoMenuScene();  // leaves the run; all panels go

  // ---- What is played: a level, or a challenge ----
  LevelType CurLevelType = LevelType::KillEnemy;
  int CurChallengeId = -1;

  // ---- The hero ----
  void ShowResurrect();  // pauses the run and offers a revive
  void PlayerResurrection();
  static constexpr StoredCount IsFirstResurrect{"UIIsFirstResurrect"};  // revives so far: the first one is free
  static bool IsResurrectFree();
  void PayResurrect();  // and revives, if it was paid
  void OnPlayerHurt(int health);
  void OnGameEnd(bool isGameWin, int point);
  void SendGameOverLog(bool result);

  // ---- The aim; places on the screen are pixels ----
  void SetIsShowCross(bool isShow);
  void SetCrossPosition(Vec2 pixel, bool isLoading, bool isFlash);
  void UpdateCross(bool isLoading, bool isFlash);

  // ---- Bosses and other monsters ----
  void SetBossHealth(float current, float full, BossType);
  void HideBossHealth();
  void UpdateBossBlood(float current, float full);  // of a boss that is no monster; 0 of 0: it is gone
  void ShowBossWarning();
  void ShowBossHurtInfo(const BossHurtInfo&);
  void OnLvelTargetChange(Vec3 place);  // one of those that the level asks for has died there
  void ShowMonsterWorld(Vec3 place, const std::string& text, float seconds, Vec3 scale, int kind);  // what it says
  void ShowMonsterWorldTest() { ShowMonsterWorld({-10, 0, 0}, "", 2, Vec3::one, 0); }

  // ---- Numbers of damage, in the world; one that has faded is used again ----
  void ShowBulletDamage(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void ShowTextureLabel(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void DeleteAllLabel();

  // ---- Coins and gifts ----
  int GetPlayerSingleRoundCurrency() const;         // the run's coins
  int GetPlayerSingleRoundCurrencyWithAdd() const;  // with what hero, pet and VIP bring on top, as the score below
  int GetPlayerSingleRoundCurrencyAdd() const;      // only that
  static int GetPlayerRunScore();
  static int GetPlayerRunScoreWithAdd();
  static int GetPlayerRunScoreAdd() { return GetPlayerRunScoreWithAdd() - GetPlayerRunScore(); }
  static std::string GetPlayerRunTime();  // "00:01:30"
  static int GetPlayerDebris();           // boxes picked up
  static int GetItemTotalCount();         // cards that the player owns
  void ShowCollectCoinAni(int itemId);
  void ShowGameGifts(const CallBack_Void_B& onClosed);  // all heroes in one: was it bought?
  void ShowFragGifPanel();

  void SkillAvailable(bool is) { isSkillAvailable = is; }
  void ShowTestPetPanl() { isTestPet = true; }

  // ---- Told by the run, shown nowhere ----
  void SetEnemyPosition(Vec3 /*place*/, int /*distance*/) {}
  void SetEnemyPosition(int /*distance*/) {}  // the rival's, ahead of the hero
  Vec3 GetEnemyPosition() const { return {}; }
  void SetIsShowEnemy(bool /*isShow*/) {}
  void PlayBossAttact() {}
  void TapClickItem(int /*hand*/) {}
  void ShowBlankView(float /*time*/) {}
  void ShowWaterView(float /*time*/) {}
  void Showssss() {}
  void ShowTowerAlert(int /*wave*/, int /*monsters*/, int /*waves*/) {}
  void ShowTowerAlertTest(int /*wave*/, int /*monsters*/, int /*waves*/) {}
  void ShowTowerTutorial() {}
  void ChangeTowerUIModel() {}
  void ShowDriverButton() {}
  void CallAssitById(int /*callId*/) {}
  void ChangeTarget() {}
  void ShowBossModelTarget() {}
  void HideSkillBtn() {}
  void ShowBossGuidUI() {}
  void CloseBossGuidUI() {}
  void ShowSenvenDay() {}
  void showsenvenday() {}
  bool ShowTipUI(bool /*IsWin*/) { return false; }

  // ---- What it asks; a role id below 100 is an index ----
  int GetRoleLevel(int roleId) const;  // at least 1
  static int GetRoleMaxLevel() { return 5; }
  static int GetRolesNum() { return 6; }
  void UpgradeRole(int roleId);  // by a level
  void UpgradeMax(int roleId);   // a run goes on with the hero as he is then
  static int GetTopDepth();      // the top panel's priority
  int GetWeaponPos(int /*roleId*/) const { return 0; }
  bool HasGotGameGifts() const;  // is every hero unlocked?
  bool IsShowGameGifts() const { return false; }
  bool IsPointOnUI() const;  // then a touch does not aim

 private:
  std::vector<Ref<TextureLabel>> normalLabels, critLabel;
};

}  // namespace game
