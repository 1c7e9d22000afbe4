#include <algorithm>

#include "engine/data/Templates.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/obstacles/triggers/RoadChooser.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/PauseUI.h"
#include "game/screens/run/PropItem.h"
#include "game/screens/run/RunWidgets.h"
#include "game/screens/run/SkillCdItem.h"
#include "game/screens/shop/GameGiftsPanel.h"
#include "game/services/payment/IPay.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TestUIInterface.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/widgets/TextureLabel.h"
#include "tests/Allocations.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct ScriptedRun : TestUIInterface {
  bool isRunning = true, isInTutorial = false, isShooting = false;
  bool canUseWeapon = true, canUseRole = false;
  std::string asked;
  bool isTutorial() override { return isInTutorial; }
  bool IsGameRunState() override { return isRunning; }
  bool PauseGame() override { return std::exchange(isRunning, false); }
  void ResumeGame() override { isRunning = true; }
  bool IsShootMode() override { return isShooting; }
  bool UseWeaponSkill() override { return asked += "weapon ", canUseWeapon; }
  bool UsePlayerSkill() override { return asked += "role ", canUseRole; }
  void HandleSwipe(int way) override { asked += std::to_string(way); }
};

struct RunScreen : Game {
  std::shared_ptr<ScriptedRun> run = std::make_shared<ScriptedRun>();
  Ref<KVUIInterface> facade;
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;
    make<ItemManager>();
    make<PaymentManager>();
    make<EquipManagerV2>();
    make<DeviceManager>();
    PAY_Editor::answers.after = 0;  // payment requests are answered immediately
    auto root = make<Canvas>("Screens");
    root->object().add<UIManager>();
    facade = root->object().add<KVUIInterface>();
    facade->SetUIInterface(run);
    make<Camera>("Main")->object().tag = "MainCamera";
    GameDataManager::ResetInGame();
    GameDataManager::setVal(G_DataType::Role_Id, 100);
    GameDataManager::setVal(G_DataType::Pet_ID, -1);
  }
  GameRunUI& open(int level = 4) {
    auto levels = make<ModelLevelManager>();
    levels->Initialize();
    levels->curLevelID = level;
    GameRunUI::Show();
    play(4.05);
    return *GameRunUI::instance;
  }
  static void play(double seconds) {
    for (int i = 0; i < int(seconds * 100 + 0.5); ++i) world.frame(0.01);
  }
  void kill(bool isShoot = true) {
    GameDataManager::addVal(G_DataType::Tmp_Data1, 1);
    GameEventDispatcher::dispatcherEvent(nullptr, KillMosterEvent({}, isShoot));
  }
  static std::string hearts(const GameRunUI& screen) {  // returns how many thirds of each heart are shown
    std::string shown;
    for (auto& heart : screen.RoleHp)
      if (heart->object().isSelfActive()) shown += std::to_string(int(heart->fill * 3 + 0.5f));
    return shown;
  }
};

// ---- The goal ------------------------------------------------------------------------------------
TEST_F(RunScreen, ShowsProgressTowardsGoal) {
  const std::vector<int> stars{10, 20, 30};
  EXPECT_FLOAT_EQ(GameRunUI::goalProgress(5, stars, 0), 0.165f);
  EXPECT_FLOAT_EQ(GameRunUI::goalProgress(15, stars, 1), 0.495f);
  EXPECT_FLOAT_EQ(GameRunUI::goalProgress(30, stars, 2), 1);
  EXPECT_FLOAT_EQ(GameRunUI::goalProgress(0, {0, 0, 5}, 0), 0.33f);
  EXPECT_FLOAT_EQ(GameRunUI::goalProgress(5, {}, 0), 0);

  auto& screen = open(4);  // the three stars require 60, 120 and 180 coins
  EXPECT_TRUE(screen.TaskTarget->isActive());
  EXPECT_EQ(screen.TaskDescription->text, "收集180个金币，\n跑到终点");
  auto level = make<LevelModelManager>();
  level->setEnabled(false);  // keeps the level from updating `showNum`
  level->showNum = 130;
  play(6);  // until the goal has been shown and hidden again
  EXPECT_FALSE(screen.TaskTarget->isActive());
  EXPECT_TRUE(screen.TargetProgress->isActive());
  EXPECT_EQ(screen.collectionCoinNumOrKillNum->text, "130");
  EXPECT_EQ(screen.nowStar, 2);
  EXPECT_EQ(screen.stars[1]->sprite, "gkxq_xin");
  kill();
  GameDataManager::setVal(G_DataType::Coin_Collection, 180);
  play(0.1);
  EXPECT_EQ(screen.collectionCoinNumOrKillNum->text, "130") << "must show only what the level has counted";
  EXPECT_EQ(screen.nowStar, 2);
  EXPECT_EQ(screen.KillNum->text, "1");

  GameRunUI::Show();
  EXPECT_EQ(screen.nowStar, 0);
  EXPECT_NE(screen.stars[0]->sprite, "gkxq_xin");
}
TEST_F(RunScreen, WorksWithoutLevel) {
  GameRunUI::Show();
  play(5);
  GameDataManager::setVal(G_DataType::Coin_Collection, 7);
  kill();
  facade->SetBossHealth(1, 0, BossType::Boss1);
  play(0.1);
  EXPECT_EQ(GameRunUI::instance->CoinNum->text, "7");
  EXPECT_FALSE(GameRunUI::instance->TaskTarget->isActive());
}

// ---- Hearts, combo, pause ------------------------------------------------------------------------
TEST_F(RunScreen, DrawsHearts) {
  auto& screen = open();
  EXPECT_EQ(hearts(screen), std::string(size_t(screen.curHealth), '3'));
  const struct {
    int health;
    bool isShooting;
    const char* shown;
  } cases[] = {{8, true, "332"}, {8, false, "33"}, {9, true, "333"}, {1, true, "1"},
               {2, false, "2"},  {0, true, ""},    {-4, false, ""}};
  for (auto& c : cases) {
    run->isShooting = c.isShooting;
    screen.OnPlayerHurt(c.health);
    EXPECT_EQ(hearts(screen), c.shown) << c.health;
    EXPECT_EQ(screen.curHealth, std::max(c.health, 0));
  }
}
TEST_F(RunScreen, CountsKillsInARow) {
  auto& screen = open();
  kill();
  kill(false);  // an obstacle doesn't count
  EXPECT_EQ(screen.comboCount, 1);
  play(0.2);
  EXPECT_NEAR(screen.comboPos->localScale().x, 2, 0.1);
  play(1.7);
  kill();
  EXPECT_EQ(screen.comboCount, 2);
  play(2.1);
  EXPECT_FALSE(screen.comboObject->isActive());
  kill();
  EXPECT_EQ(screen.comboCount, 1);
}
TEST_F(RunScreen, ResumesAfterCountdown) {
  auto& screen = open();
  run->isInTutorial = true;
  screen.OnPause();
  run->isInTutorial = false;
  screen.OnPlayerHurt(0);
  screen.OnPause();
  EXPECT_TRUE(run->isRunning);
  screen.OnPlayerHurt(3);

  for (int time = 0; time < 2; ++time) {
    screen.OnPause();
    EXPECT_FALSE(run->isRunning);
    ASSERT_TRUE(PauseUI::instance->object().isActive());
    PauseUI::instance->ContinueGame();
    play(1.5);
    screen.OnPause();
    EXPECT_TRUE(screen.TimeCountObj->isActive()) << "the pause button must be ignored during the countdown";
    screen.onProgramPause(true);  // a phone call interrupts the countdown
    screen.onProgramPause(false);
    play(5);
    EXPECT_FALSE(run->isRunning);
    ASSERT_TRUE(PauseUI::instance->object().isActive());
    PauseUI::instance->ContinueGame();
    std::string seen;
    for (int i = 0; i < 500 && !run->isRunning; ++i) {
      std::string now = screen.TextGo->isActive() ? "!" : screen.TimeCountNum->text;
      if (!seen.ends_with(now)) seen += now;
      play(0.01);
    }
    EXPECT_EQ(seen, "321!");
    EXPECT_TRUE(run->isRunning);
    EXPECT_FALSE(screen.TimeCountObj->isActive());
  }
}

TEST_F(RunScreen, PauseAtStartKeepsGoalAndCountdownVisible) {
  auto& screen = open();
  GameRunUI::Show();
  play(0.5);
  screen.OnPause();
  play(6);
  PauseUI::instance->ContinueGame();
  play(0.1);
  EXPECT_TRUE(screen.TimeCountNum->object().isActive());
  while (!run->isRunning) play(0.1);
  EXPECT_TRUE(screen.TaskTarget->isActive());
  play(4);
  EXPECT_FALSE(screen.TaskTarget->isActive());
}
TEST_F(RunScreen, PauseShowsHeartsAndStopsCooldowns) {
  auto& screen = open();
  ItemManager::instance->AddItem(ItemID::Shield, 2);
  PropManger::UseProp(PropType::Shield);
  screen.WeaponSCItem->StartSkill(10, 0);
  for (int health : {8, 2}) {
    screen.OnPlayerHurt(health);
    screen.OnPause();
    EXPECT_EQ(PauseUI::instance->currentDistance->text, std::to_string(hearts(screen).size())) << health;
    play(20);
    EXPECT_TRUE(PropManger::propItems[PropType::Shield]->isCDing);
    EXPECT_TRUE(screen.WeaponSCItem->IsCd());
    run->isRunning = true;
    play(0.1);
  }
  play(10);
  EXPECT_FALSE(PropManger::propItems[PropType::Shield]->isCDing);
  EXPECT_FALSE(screen.WeaponSCItem->IsCd());
}

// ---- Skills and props ----------------------------------------------------------------------------
TEST_F(RunScreen, UsesOnlyOwnedSkills) {
  auto& screen = open();
  UIManager::instance->ShowPanel(PanelNames::TutorialPanel());
  auto lesson = UIManager::instance->GetPanel(PanelNames::TutorialPanel())->get<Box>();
  screen.UseWeaponSkill();
  EXPECT_EQ(run->asked, "") << "the player doesn't own the weapon yet";
  EXPECT_FALSE(run->isRunning) << "the run must be paused while the screen that sells the weapon is open";
  EXPECT_EQ(lesson->alpha, 0) << "the tutorial's finger must not cover the screen";
  DemoWeaponUI::instance->OnClose();
  EXPECT_EQ(lesson->alpha, 1);
  EXPECT_TRUE(run->isRunning);
  EXPECT_EQ(screen.GetRandomSkill(), -1);
  ItemManager::instance->AddItem(850, 1);
  ItemManager::instance->AddItem(300, 1);

  run->canUseRole = true;  // if the run accepts both skills, no cooldown starts
  screen.UseWeaponSkill();
  EXPECT_FALSE(screen.WeaponSCItem->IsCd());
  run->canUseRole = false;
  screen.UseWeaponSkill();
  EXPECT_EQ(run->asked, "weapon role weapon role ");
  EXPECT_GT(screen.WeaponSCItem->curCd, 10);
  screen.UseWeaponSkill();  // the weapon is still cooling down
  EXPECT_EQ(run->asked, "weapon role weapon role ");

  run->asked = "";
  run->canUseRole = true, run->canUseWeapon = false;
  screen.UseDeviceSkill();
  EXPECT_EQ(run->asked, "role weapon ");
  EXPECT_FLOAT_EQ(screen.DeviceSCItem->curCd, 40);
  screen.DeviceSCItem->Init();
  ItemManager::instance->AddItem(305, 1);
  screen.roleId = 105;
  run->asked = "";
  screen.UseDeviceSkill();
  EXPECT_EQ(run->asked, "role ");
}
TEST_F(RunScreen, ShowsItemsReceivedDuringRun) {
  auto& screen = open();
  auto& shield = *PropManger::propItems[PropType::Shield];
  ItemManager::instance->AddItem(ItemID::Shield, 5);
  EXPECT_EQ(shield.labPropNum->text, "5");
  EXPECT_FALSE(screen.CallRobotBtn->isSelfActive());
  ItemManager::instance->AddItem(ItemID::RideShard, 1);
  EXPECT_TRUE(screen.CallRobotBtn->isSelfActive());

  ItemManager::instance->UseItem(ItemID::RideShard, 1);
  screen.UseWeaponSkill();  // opens the weapon screen, which covers the run
  for (ItemID bought : {ItemID::Shield, ItemID::RideShard}) ItemManager::instance->AddItem(bought, 1);
  DemoWeaponUI::instance->OnClose();
  EXPECT_EQ(shield.labPropNum->text, "6");
  EXPECT_TRUE(screen.CallRobotBtn->isSelfActive());
}
TEST_F(RunScreen, SellsMissingProps) {
  open();
  auto count = [](ItemID id) { return ItemManager::instance->GetItem(id)->Count(); };
  ItemManager::instance->AddItem(ItemID::Coin, 10000);
  GameDataManager::setVal(G_DataType::Tutorial, 1);
  PropManger::UseProp(PropType::Magnet);
  EXPECT_TRUE(run->isRunning);
  GameDataManager::setVal(G_DataType::Tutorial, 0);

  for (auto [type, bought] : {std::pair{PropType::Magnet, 4}, {PropType::Shield, 2}}) {
    ItemID id = ItemID(int(type));
    PropManger::UseProp(type);
    EXPECT_FALSE(run->isRunning);
    NoticeUI::instance->OnConfirm();
    EXPECT_TRUE(run->isRunning);
    EXPECT_EQ(count(id), bought - 1) << "one of the new props must be used immediately";
    PropManger::UseProp(type);  // the previous prop is still active
    EXPECT_EQ(count(id), bought - 1);
    play(10.1);
    PropManger::UseProp(type);
    EXPECT_EQ(count(id), bought - 2);
  }

  ItemManager::instance->UseItem(ItemID::Coin, count(ItemID::Coin));
  PropManger::UseProp(PropType::DoubleCoin);
  NoticeUI::instance->OnConfirm();  // coins are bought first
  EXPECT_EQ(count(ItemID::DoubleCoin), 1);
  EXPECT_TRUE(run->isRunning);
}
TEST_F(RunScreen, BackKeyPausesDuringTutorial) {
  open();
  UIManager::instance->ShowPanel(PanelNames::TutorialPanel());
  UIManager::instance->GetTopVisiblePanel()->send("OnClose");
  EXPECT_FALSE(run->isRunning);
  EXPECT_TRUE(PauseUI::instance->object().isActive());
}
TEST_F(RunScreen, CanBePausedDuringPayment) {
  auto& screen = open();
  ItemManager::instance->UseItem(ItemID::Coin, ItemManager::instance->GetItem(ItemID::Coin)->Count());
  PAY_Editor::answers.after = 1;
  PropManger::UseProp(PropType::Magnet);
  NoticeUI::instance->OnConfirm();
  EXPECT_FALSE(run->isRunning);
  screen.OnPause();
  EXPECT_TRUE(PauseUI::instance->object().isActive());
  play(1.5);
  EXPECT_FALSE(run->isRunning) << "the answer must not end the pause";
  EXPECT_EQ(ItemManager::instance->GetItem(ItemID::Magnet)->Count(), 4);
}
TEST_F(RunScreen, IsPausedIfPaymentIsntAnswered) {
  open();
  UIManager::instance->ShowPanel(PanelNames::TutorialPanel());  // remains open after a tip
  PAY_Editor::answers.after = 1000;
  PropManger::UseProp(PropType::Magnet);
  NoticeUI::instance->OnConfirm();
  play(3.5);
  ASSERT_TRUE(PauseUI::instance && PauseUI::instance->object().isActive());
}
TEST_F(RunScreen, RemoteControlSteersUnlessAiming) {
  auto& screen = open();
  for (bool isAiming : {false, true}) {
    facade->SetIsShowCross(isAiming);
    screen.OnPressedUp();
    screen.OnPressedRight();
  }
  EXPECT_EQ(run->asked, "03");
}
TEST_F(RunScreen, ShowsDirectionsAtFork) {
  auto& screen = open();
  auto fork = make<RoadChooser>();
  fork->useCurRoad = true;
  fork->useRightRoad = false;
  auto shown = [&] {
    std::string ways;
    for (auto way : {"Left", "Ahead", "Right"})
      if (screen.object().find("Content/Fork")->find(way)->isActive()) ways += way;
    return ways;
  };
  Master::GameState = GameState::Running;
  play(0.1);
  EXPECT_EQ(shown(), "");
  fork->StartUpdate();
  play(0.1);
  EXPECT_EQ(shown(), "LeftAhead");
  screen.object().find("Content/Fork/Ahead")->get<Button>()->click();
  play(0.1);
  EXPECT_FALSE(fork->enable);
  EXPECT_EQ(shown(), "");
}

// ---- Fights --------------------------------------------------------------------------------------
TEST_F(RunScreen, ReusesDamageNumbers) {
  auto all = [](bool hidden) {
    size_t found = 0;
    for (auto& o : world.roots())
      if (auto label = o->get<TextureLabel>()) found += label->isHiden == hidden;
    return found;
  };
  facade->ShowBulletDamage(5, {}, false, nullptr);  // there is no template yet
  EXPECT_EQ(all(false), 0u);
  facade->textureLabel = loadTemplate("UI/Item/Damage");
  facade->critTextureLabel = loadTemplate("UI/Item/CriticalDamage");
  for (int round = 0; round < 2; ++round) {
    Vec3 eye{float(round) * 40, 0, 0};  // the second time, the camera has moved
    Camera::main()->object().setPosition(eye);
    for (int i = 0; i < 5; ++i) facade->ShowBulletDamage(i, {0, 0, 9}, false, nullptr);
    EXPECT_EQ(all(false), 5u);
    SceneObject& number = world.findFirst<TextureLabel>()->object();
    EXPECT_GT(dot(number.forward(), (eye - number.position()).normalized()), 0.9f) << round;
    play(1);
    EXPECT_EQ(all(true), 5u);
  }
  facade->ShowBulletDamage(0.8f, {}, true, nullptr);
  EXPECT_EQ(all(true), 5u) << "critical hits use a different template";
  EXPECT_EQ(world.findFirst<TextureLabel>()->mText, "1") << "damage below 1 must be shown as 1";
  facade->DeleteAllLabel();
  play(0.01);
  EXPECT_EQ(all(true) + all(false), 0u);
}
TEST_F(RunScreen, ShowsBossInformation) {
  auto& screen = open();
  facade->SetBossHealth(12.2f, 30.9f, BossType::Boss1);
  EXPECT_EQ(screen.BossHealthLbl->text, "13 / 30");
  facade->SetBossHealth(-5, 100, BossType::Boss2);
  EXPECT_EQ(screen.BossHealthLbl->text, "0 / 100");
  EXPECT_EQ(screen.bossHealthPercent, 0);
  facade->HideBossHealth();
  EXPECT_FALSE(screen.BossHealthObj->isActive());

  for (int round = 0; round < 2; ++round) {
    for (int i = 0; i < 10; ++i) facade->ShowBossHurtInfo({AttackBossType::小球攻击, {0, 0, 9}, i});
    EXPECT_EQ(screen.HurtTipsContainer->childCount(), 10);
    play(1.6);
  }
  for (int kind : {0, 1}) {
    facade->ShowMonsterWorld({0, 0, 9}, "!", 1, Vec3::one, kind);
    auto bubble = screen.object().getInChildren<MonsterWorldItem>();
    ASSERT_TRUE(bubble);
    EXPECT_EQ(bubble->talkBac->sprite, kind == 0 ? "baozakuang" : "duihuakuang");
    play(1.1);
    EXPECT_FALSE(bubble);
  }
}
TEST_F(RunScreen, DoesntAllocateInNormalFrame) {
  auto& screen = open();
  play(8);  // until the goal has been shown and hidden again
  facade->SetBossHealth(100, 100, BossType::Boss1);
  facade->SetBossHealth(1, 100, BossType::Boss1);
  screen.WeaponSCItem->StartSkill(30, 10);
  kill();
  play(0.1);
  size_t before = allocations;
  play(1);
  EXPECT_EQ(allocations, before);
}
TEST_F(RunScreen, RunWorksWithoutScreen) {
  facade->SetIsShowCross(true);
  facade->SetCrossPosition({}, false, false);
  facade->UpdateCross(false, false);
  facade->ShowMonsterWorldTest();
  facade->ShowBossWarning();
  facade->SetBossHealth(1, 2, BossType::Boss1);
  facade->ShowBossHurtInfo({});
  facade->HideBossHealth();
  facade->ShowCollectCoinAni(2);
  bool isTold = false;
  facade->ShowGameGifts([&](bool) { isTold = true; });
  GameGiftsPanel::instance->OnClose();
  EXPECT_TRUE(isTold);
}

}  // namespace game
