// Where the run and the screens meet: the run reports here, and the screens reach it through `mInf`.
#pragma once
#include "engine/core/Names.h"
#include "engine/data/Templates.h"
#include "game/common/Common.h"
#include "game/common/settings/StoredValues.h"
#include "game/progression/levels/LevelType.h"
#include "game/ui/bridge/OldOffers.h"
#include "game/ui/bridge/PushShowPage.h"
#include "game/ui/bridge/RunGuides.h"
#include "game/ui/bridge/UnshownReports.h"

namespace game {

class TextureLabel;
class UIInterface;
enum class BossType : int;
enum class GameModel : int;
enum class ItemID : int;
enum class PropType : int;
struct BossHurtInfo;

class KVUIInterface final : public Component, public RunGuides, public OldOffers, public UnshownReports {
 public:
  COMPONENT(KVUIInterface, Component, isTestPet, isUseMissile, isSkillAvailable, CurLevelType, CurChallengeId,
            GoToLevelModelScene, (GotoMenuScene, overload<void()>), ShowRandomRolePanel, PayResurrect, ShowResurrect,
            OnPlayerHurt, OnGameEnd, ShowFragGifPanel, GetRoleLevel, GetWeaponPos, HasGotGameGifts, IsPointOnUI,
            SetIsShowCross, ShowTestPetPanl, ResumeGame, SaveGameStateAndPause, ReverseGameState, PlayerResurrection,
            SendGameOverLog, SetCrossPosition, ShowMonsterWorld, ShowMonsterWorldTest, ShowBossWarning, SetBossHealth,
            ShowBossHurtInfo, ShowBulletDamage, DeleteAllLabel, textureLabel, critTextureLabel)
  static inline Ref<KVUIInterface> instance;  // none where no screens are loaded
  std::shared_ptr<UIInterface> mInf;          // never none
  bool isTestPet = false, isUseMissile = false;
  bool isSkillAvailable = true;
  Ref<SceneObject> textureLabel, critTextureLabel;  // what numbers of damage are copies of
  KVUIInterface();
  void onCreate() override;
  void onStart() override;  // a new player gets 10 diamonds, and everyone has the first hero
  void onProgramPause(bool) override { keepRunCoins(); }  // the system may end it in the background without a word
  void onProgramQuit() override { keepRunCoins(); }

  void SetUIInterface(std::shared_ptr<UIInterface>);

  // ---- The run rests while a screen is open. One that names itself may be closed without resuming it ----
  bool PauseGame(Ref<Component> screen = nullptr);  // whether this call paused a running run
  bool InterruptGame(Ref<Component> screen);        // the same, also where the player may not pause
  void ResumeGame();
  void SaveGameStateAndPause();
  void ReverseGameState();
  bool IsGameRunState() const;
  static float runDelta();    // seconds by which the run has gone on in this frame
  static bool IsDravo();      // in a run's scene, not the menu's
  static void ShowGameRun();  // the run's screen takes the place of the menu's
  void HandleSwipe(int _swiperDir);

  // ---- From scene to scene (LoadGameSceneUI has the door) ----
  void GoToLevelModelScene();                  // into the run of the level that was chosen, behind the door
  void GotoMenuScene(CallBack_Void onLoaded);  // leaves the run; all panels go, but for the door
  void GotoMenuScene() { GotoMenuScene(nullptr); }
  void StopRun();        // for good: it stands still while it is left
  void GotoGameScene();  // without the door
  void ActivateScene();  // the run's scene may enter now
  float GetLevelLoadProgress() const;
  int loadScene = 1;                          // what is or was loaded last: 1 the menu, 2 the run
  void ShowRandomRolePanel(bool isfromGame);  // the heroes' screen, with the current one or, by luck, another
  void UIOpenPageId(int pageId);              // counts what the server offers there

  // ---- What is played: a level, or a challenge ----
  GameModel gameModel{};
  LevelType CurLevelType = LevelType::KillEnemy;
  int CurChallengeId = -1;

  // ---- What was chosen on the screens of heroes and weapons ----
  int SelectRoleId = 0, EquipID = 850;
  void SelectRole(int roleId) { SelectRoleId = roleId < 100 ? roleId + 100 : roleId; }
  int GetSelectedRoleId() const { return SelectRoleId; }
  void SelectEquip(int equipId) { EquipID = equipId < 850 ? equipId + 850 : equipId; }
  int GetSelectEquip() const { return EquipID; }
  bool isCameraMove = false;  // does the showroom's camera go to each hero?

  // ---- Kept between starts ----
  static constexpr StoredFlag IsMute{"IsMute"};
  static constexpr StoredCount UIGameDifficulty{"UIGameDifficulty", 2}, TowerPropBuyCount{"UITowerPropBuyCount"};
  static constexpr HasHappened IsFirstPlayerGif{"UIIsFirstPlayerGif"}, HasChooseDifficult{"HasChooseDifficult"},
      HasQihuLogin{"UIHasQihuLogin"};
  // Still to come, if true: the guides to the tower and the mechs, the gift for newcomers, the first task.
  static constexpr NotYetHappened IsTowerTutorial{"UIIsTowerTutorial"}, IsTowerSkillTutorial{"UIIsTowerSkillTutorial"},
      IsCallArmorTutorial{"UIIsCallArmorTutorial"}, UINewPlayerGifFirst{"UINewPlayerGifFirst"},
      UIIsTaskFirst{"UIIsTaskFirst"};
  static bool IsCgStartPlay() { return true; }  // the opening scene is always shown
  static void SetIsCgStartPlay(int value) { PlayerUtils::Save("IsCgStartPlay", value); }
  static bool HasGetLevelFrag();  // did the current level bring its fragment?

  // ---- The hero ----
  void ShowResurrect();  // pauses the run and offers a revive
  void PlayerResurrection();
  static constexpr StoredCount IsFirstResurrect{"UIIsFirstResurrect"};  // revives so far: the first one is free
  static bool IsResurrectFree();
  void PayResurrect();                                   // and revives, if it was paid
  void PayPlayerResurrection(CallBack_Void_B callback);  // the same, for whoever wants to know
  void OnResurrectResult(bool isPaid);
  void OnPlayerHurt(int health);
  void onPlayerHealed();  // he has all the hearts of his level
  void OnGameEnd(bool isGameWin, int point);
  void SendGameOverLog(bool result);

  // ---- The aim; places on the screen are pixels ----
  void SetIsShowCross(bool isShow);
  void SetCrossPosition(Vec2 pixel, bool isLoading, bool isFlash);
  void UpdateCross(bool isLoading, bool isFlash);

  // ---- Bosses and other monsters ----
  void SetBossHealth(float current, float full, BossType);
  void HideBossHealth();
  static bool HideGoal();  // which stands where the boss's health does; false: it wasn't shown
  static void ShowGoal();
  void UpdateBossBlood(float current, float full);  // of a boss that is no monster; 0 of 0: it is gone
  void ShowBossWarning();
  void ShowBossHurtInfo(const BossHurtInfo&);
  void OnLvelTargetChange(Vec3 place);  // one of those that the level asks for has died there
  void ShowMonsterWorld(Vec3 place, const std::string& text, float seconds, Vec3 scale, int kind);  // what it says
  void ShowMonsterWorldTest() { ShowMonsterWorld({-10, 0, 0}, "", 2, Vec3::one, 0); }

  // ---- Numbers of damage, in the world; one that has faded is used again ----
  // As a whole number; what hurts is at least 1.
  void ShowBulletDamage(float damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void ShowTextureLabel(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void DeleteAllLabel();

  // ---- Coins and gifts ----
  int GetPlayerSingleRoundCurrency() const;         // the run's coins
  int GetPlayerSingleRoundCurrencyWithAdd() const;  // with what hero, pet and VIP bring on top, as the score below
  int GetPlayerSingleRoundCurrencyAdd() const;      // only that
  void PayRunCoins(int total);                      // what of it he hasn't been paid yet in this run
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

  // ---- The menu's hero and pet move, a moment later ----
  void PlayPlayerAni();
  void PlayPetAnim(int petId);
  void PlayNeedPetAnim();

  // ---- What it asks; a role id below 100 is an index ----
  int GetRoleLevel(int roleId) const;  // at least 1
  static int GetRoleMaxLevel() { return 5; }
  static int GetRolesNum() { return 6; }
  int GetPlayerMaxHealth(int roleId) const;
  void UpgradeRole(int roleId);                      // by a level
  void UpgradeMax(int roleId);                       // a run goes on with the hero as he is then
  static int GetTopDepth();                          // the top panel's priority
  int GetWeaponPos(int roleId) const;                // in which hand he has his weapon; 0: he has none
  int GetBuyItemPrice(int itemId) const;             // of a hero, weapon or armour; 0: none
  Ref<SceneObject> GetItemPrefab(int itemId) const;  // its model's template; may be none
  bool IsAllGet() const;                             // is there nothing left to buy?
  bool HasGotGameGifts() const;                      // is every hero unlocked?
  bool IsShowGameGifts() const;
  bool IsPointOnUI() const;  // then a touch does not aim

 private:
  Routine PlayPlayerAnim();
  Routine doPlayIdleAni(int petId);
  Routine askForPet();
  void buyRevival(int requestCode, int id, int num);
  CallBack_Void_B onResurrectResult;
  void keepRunCoins();
  Routine LoadLevelModelScene();
  Routine LoadMenuScene(CallBack_Void onLoaded);
  bool isLoading() const;
  std::vector<PushShowPage> pushPages;        // once the server has told them
  std::shared_ptr<Scenes::Loading> async;     // the scene on its way
  bool isOnItsWay = false, mayEnter = false;  // is the door shutting on it; was it let in?
  std::vector<Ref<TextureLabel>> normalLabels, critLabel;
};

}  // namespace game
