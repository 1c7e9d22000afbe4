// Connects the run and the screens. The run calls the functions of this class to show something, and the screens
// control the run through `mInf`.
#pragma once
#include "engine/core/Names.h"
#include "engine/data/Templates.h"
#include "game/common/Common.h"
#include "game/common/settings/StoredValues.h"
#include "game/progression/levels/LevelType.h"
#include "game/ui/bridge/IgnoredCalls.h"
#include "game/ui/bridge/PushShowPage.h"
#include "game/ui/bridge/RunGuides.h"
#include "game/ui/bridge/UnusedOffers.h"

namespace game {

class TextureLabel;
class UIInterface;
enum class BossType : int;
enum class GameModel : int;
enum class ItemID : int;
enum class PropType : int;
struct BossHurtInfo;

class KVUIInterface final : public Component, public RunGuides, public UnusedOffers, public IgnoredCalls {
 public:
  COMPONENT(KVUIInterface, Component, isTestPet, isUseMissile, isSkillAvailable, CurLevelType, CurChallengeId,
            GoToLevelModelScene, (GotoMenuScene, overload<void()>), ShowRandomRolePanel, PayResurrect, ShowResurrect,
            OnPlayerHurt, OnGameEnd, ShowFragGifPanel, GetRoleLevel, GetWeaponPos, HasGotGameGifts, IsPointOnUI,
            SetIsShowCross, ShowTestPetPanl, ResumeGame, SaveGameStateAndPause, ReverseGameState, PlayerResurrection,
            SendGameOverLog, SetCrossPosition, ShowMonsterWorld, ShowMonsterWorldTest, ShowBossWarning, SetBossHealth,
            ShowBossHurtInfo, ShowBulletDamage, DeleteAllLabel, textureLabel, critTextureLabel)
  static inline Ref<KVUIInterface> instance;  // null if the screens haven't been loaded, for example in tests
  std::shared_ptr<UIInterface> mInf;          // never null
  bool isTestPet = false;
  bool isUseMissile = false;  // if true, touches don't fire the hero's weapon; never set by the game
  bool isSkillAvailable = true;
  Ref<SceneObject> textureLabel, critTextureLabel;  // templates for the damage numbers of normal and critical hits
  KVUIInterface();
  void onCreate() override;
  void onStart() override;                                // gives a new player the first hero and 10 diamonds
  void onProgramPause(bool) override { saveRunCoins(); }  // the system may kill the game in the background
  void onProgramQuit() override { saveRunCoins(); }

  void SetUIInterface(std::shared_ptr<UIInterface>);

  // ---- Pausing the run while a screen is open ----
  // Returns false if the run is already paused or can't be paused. If `screen` is given, the run is resumed
  // automatically when the screen is closed.
  bool PauseGame(Ref<Component> screen = nullptr);
  bool InterruptGame(Ref<Component> screen);  // like PauseGame, but works even while the player isn't allowed to pause
  void ResumeGame();
  void SaveGameStateAndPause();
  void ReverseGameState();  // restores the state from before SaveGameStateAndPause
  bool IsGameRunState() const;
  static float runDelta();           // Time::delta, or 0 while the run isn't in progress
  static bool IsDravo();             // true in every scene except the menu
  static void ShowRunScreen();       // shows the run's screen instead of the menu's
  void HandleSwipe(int _swiperDir);  // 0: up, 1: down, 2: left, 3: right

  // ---- Changing the scene, usually behind the loading screen (LoadGameSceneUI) ----
  void GoToLevelModelScene();                  // starts a run: the selected level or a race
  void GotoMenuScene(CallBack_Void onLoaded);  // leaves the run and closes all panels except the loading screen
  void GotoMenuScene() { GotoMenuScene(nullptr); }
  void FreezeRun();                           // freezes the run until the menu has been loaded
  void GotoGameScene();                       // not used; starts a run without the loading screen
  void ActivateScene();                       // lets the run start as soon as its scene has been loaded
  float GetLevelLoadProgress() const;         // fraction from 0 to 1
  int loadScene = 1;                          // scene that was requested last: 1 is the menu, 2 is a run
  void ShowRandomRolePanel(bool isfromGame);  // opens the hero screen; may show a random hero, depending on the server
  void UIOpenPageId(int pageId);              // call this when the player opens a page, see PushShowPage

  // ---- The current level or challenge ----
  GameModel gameModel{};
  LevelType CurLevelType = LevelType::KillEnemy;
  int CurChallengeId = -1;

  // ---- The selected hero and weapon. The functions accept an item ID or an index. ----
  int SelectRoleId = 0, EquipID = 850;
  void SelectRole(int roleId) { SelectRoleId = roleId < 100 ? roleId + 100 : roleId; }
  int GetSelectedRoleId() const { return SelectRoleId; }
  void SelectEquip(int equipId) { EquipID = equipId < 850 ? equipId + 850 : equipId; }
  int GetSelectEquip() const { return EquipID; }
  bool isCameraMove = false;  // initial value of `StartSceneCtrl::isCameraMove`

  // ---- Stored values ----
  static constexpr StoredFlag IsMute{"IsMute"};
  static constexpr StoredCount UIGameDifficulty{"UIGameDifficulty", 2}, TowerPropBuyCount{"UITowerPropBuyCount"};
  static constexpr HasHappened IsFirstPlayerGif{"UIIsFirstPlayerGif"}, HasChooseDifficult{"HasChooseDifficult"},
      HasQihuLogin{"UIHasQihuLogin"};
  // IsCallArmorTutorial is true until the player has seen the tutorial for summoning the armour, and
  // UINewPlayerGifFirst until they have bought the pack for new players. The others aren't used.
  static constexpr NotYetHappened IsTowerTutorial{"UIIsTowerTutorial"}, IsTowerSkillTutorial{"UIIsTowerSkillTutorial"},
      IsCallArmorTutorial{"UIIsCallArmorTutorial"}, UINewPlayerGifFirst{"UINewPlayerGifFirst"},
      UIIsTaskFirst{"UIIsTaskFirst"};
  static bool IsCgStartPlay() { return true; }  // whether to show the intro; not used
  static void SetIsCgStartPlay(int value) { PlayerUtils::Save("IsCgStartPlay", value); }
  static bool HasGetLevelFrag();  // whether the player has claimed the current level's gift pack (FragGifPanel)

  // ---- The hero ----
  void ShowResurrect();  // pauses the run and offers to revive the hero
  void PlayerResurrection();
  // Number of revives in all runs. Some free ones aren't counted, for example those for watching a video. For customers
  // of China Telecom, the first revive counts as two.
  static constexpr StoredCount IsFirstResurrect{"UIIsFirstResurrect"};
  static bool IsResurrectFree();
  // Revives the hero using the first available option: a free revive, one that the player owns, diamonds (only on
  // iPhones) or real money.
  void PayResurrect();
  // Not used by the game. Revives the hero for free or for real money, without using revives that the player owns.
  // Calls the callback with true if the hero is revived.
  void PayPlayerResurrection(CallBack_Void_B callback);
  void OnResurrectResult(bool isPaid);
  void OnPlayerHurt(int health);
  void fillHearts();  // call this when the hero's health is full again
  void OnGameEnd(bool isGameWin, int point);
  void SendGameOverLog(bool result);

  // ---- The crosshair ----
  void SetIsShowCross(bool isShow);
  void SetCrossPosition(Vec2 pixel, bool isLoading, bool isFlash);
  void UpdateCross(bool isLoading, bool isFlash);

  // ---- Bosses and other monsters ----
  void SetBossHealth(float current, float full, BossType);
  void HideBossHealth();
  // Hides the level's goal to make room for the boss's health. Returns false if it wasn't visible.
  static bool HideGoal();
  static void ShowGoal();
  // Shows the health of a boss, or hides it if `full` is 0.
  void UpdateBossBlood(float current, float full);
  void ShowBossWarning();
  void ShowBossHurtInfo(const BossHurtInfo&);
  void OnLvelTargetChange(Vec3 place);  // has no effect
  // Shows a speech bubble at a position in the 3D world.
  void ShowMonsterWorld(Vec3 place, const std::string& text, float seconds, Vec3 scale, int kind);
  void ShowMonsterWorldTest() { ShowMonsterWorld({-10, 0, 0}, "", 2, Vec3::one, 0); }

  // ---- Damage numbers in the 3D world ----
  // Rounds the damage down, but shows at least 1 if there is any.
  void ShowBulletDamage(float damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void ShowTextureLabel(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent);
  void DeleteAllLabel();

  // ---- Coins and gifts ----
  int GetPlayerSingleRoundCurrency() const;         // coins collected in the run
  int GetPlayerSingleRoundCurrencyWithAdd() const;  // coins including bonuses
  int GetPlayerSingleRoundCurrencyAdd() const;      // coins from bonuses only
  // Adds the coins earned in the run to the inventory. `total` is how many the player has earned so far. Coins that
  // have already been added aren't added again.
  void PayRunCoins(int total);
  void AddRunCoins(int count);  // gives the player coins at once, and counts them as collected in the run
  static int GetPlayerRunScore();
  static int GetPlayerRunScoreWithAdd();  // score including bonuses
  static int GetPlayerRunScoreAdd() { return GetPlayerRunScoreWithAdd() - GetPlayerRunScore(); }
  static std::string GetPlayerRunTime();  // "00:01:30"
  static int GetPlayerDebris();           // not used; number of treasure boxes collected in the run
  static int GetItemTotalCount();         // number of toy cards that the player owns
  void ShowCollectCoinAni(int itemId);
  // Offers a pack of all heroes. `onClosed` receives true if the player has bought it.
  void ShowGameGifts(const CallBack_Void_B& onClosed);
  void ShowFragGifPanel();

  void SkillAvailable(bool is) { isSkillAvailable = is; }
  void ShowTestPetPanl() { isTestPet = true; }

  // ---- Animations of the hero and the pet in the menu ----
  void PlayPlayerAni();
  void PlayPetAnim(int petId);
  void PlayNeedPetAnim();

  // ---- Heroes and items. A role ID below 100 is a hero's index. ----
  int GetRoleLevel(int roleId) const;  // at least 1
  static int GetRoleMaxLevel() { return 5; }
  static int GetRolesNum() { return 6; }
  int GetPlayerMaxHealth(int roleId) const;
  void UpgradeRole(int roleId);        // upgrades the hero by one level
  void UpgradeMax(int roleId);         // upgrades the hero to the highest level; also takes effect in the current run
  static int GetTopDepth();            // priority of the panel that was opened last
  int GetWeaponPos(int roleId) const;  // which hand or hands hold the hero's weapon (see WeaponPos); 0 if he has none
  int GetBuyItemPrice(int itemId) const;             // price ID of a hero, weapon or armour; 0 for other items
  Ref<SceneObject> GetItemPrefab(int itemId) const;  // template of the item's model; may be null
  // Not used. Returns whether the player owns all heroes and pets, the selected hero has reached level 5, and the
  // selected pet, if any, has reached evolution stage 5.
  bool IsAllGet() const;
  bool HasGotGameGifts() const;  // whether the player owns all heroes
  bool IsShowGameGifts() const;
  bool IsPointOnUI() const;  // whether the current touch is on a control; always true if `isUseMissile` is set

 private:
  Routine PlayPlayerAnim();
  Routine doPlayIdleAni(int petId);
  Routine playNeedPetAnimation();
  void buyRevive(int requestCode, int id, int num);
  CallBack_Void_B onResurrectResult;
  void saveRunCoins();
  Routine LoadLevelModelScene();
  Routine LoadMenuScene(CallBack_Void onLoaded);
  bool isLoading() const;
  std::vector<PushShowPage> pushPages;     // filled by `UIOpenPageId` with data from the server
  std::shared_ptr<Scenes::Loading> async;  // the scene that is being loaded or was loaded last
  bool isRunLoadPending = false;           // true from when a run is requested until its scene starts to load
  bool canRunStart = false;                // whether the run may start when it has been loaded
  std::vector<Ref<TextureLabel>> normalLabels, critLabel;
};

}  // namespace game
