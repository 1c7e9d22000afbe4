// Tests level goals, and that each level ends only once.
#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/run/level/ActivityManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/LevelRewardBoxControl.h"
#include "game/run/skills/SkillControl.h"
#include "tests/game/common/Fixture.h"
#include "tests/game/run/player/Hero.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

static Ref<LevelModelManager> addLevel() {
  auto levels = SceneObject::create("Levels")->getOrAdd<ModelLevelManager>();
  levels->Initialize();
  levels->curLevelID = 1;
  auto level = SceneObject::create("Level")->add<LevelModelManager>();
  level->Initialize();
  return level;
}
struct Results : LogLines {  // counts the results that the level has logged
  long count(float value) const { return LogLines::count("[GameFinish]  [" + toString(value) + "]"); }
  long count() const { return LogLines::count("[GameFinish]"); }
};

struct Goals : testing::Test {
  ~Goals() override {
    Master::GameState = GameState::None;
    world.clear();
  }
  static void play(float seconds) {
    for (int i = 0; i < int(seconds * 60); ++i) world.frame(1 / 60.);
  }
};

struct LevelGoals : Game {};

TEST_F(LevelGoals, AreReadFromTable) {
  writeContent("data/ModelLevelData.xml",
               "<ArrayOfModelLevelMessage><ModelLevelMessage><levelID>1</levelID><levelType>6</levelType>"
               "<levelTargetID>-1</levelTargetID><Star_Condition_Str>10#20#30</Star_Condition_Str></ModelLevelMessage>"
               "</ArrayOfModelLevelMessage>");
  auto level = addLevel();
  EXPECT_EQ(level->levelID, 1);
  EXPECT_EQ(level->type, LevelType::GetPickup);
  EXPECT_EQ(level->minStartNum, 10);
  EXPECT_EQ(level->targetNum, 30);
  EXPECT_FALSE(level->GetStartShootMode());
  EXPECT_FALSE(level->CompareTarget(LevelType::KillSpecialEnemy, 7, 1));
  EXPECT_TRUE(level->CompareTarget(LevelType::GetPickup, 7, 1));
  level->targetIDDic = {{3, true}};
  EXPECT_FALSE(level->CompareTarget(LevelType::GetPickup, 7, 1));
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Collect_Item), 1);
  level->SetTargetNum(12);
  EXPECT_EQ(level->targetNum, 12);
  level->type = LevelType::KillBoss;
  level->SetTargetNum(12);
  EXPECT_EQ(level->targetNum, 1);
}

TEST_F(Goals, DecideResultOnce) {
  auto slot = [](G_DataType s) { return [s](int n) { GameDataManager::setVal(s, n); }; };
  struct Case {
    LevelType type;
    std::function<void(int)> reach;
  };
  GameDataManager::Initialize();
  for (auto& c : std::vector<Case>{{LevelType::KillEnemy, slot(G_DataType::Kill_NPC)},
                                   {LevelType::Protect, slot(G_DataType::Kill_NPC)},
                                   {LevelType::KillSpecialEnemy, slot(G_DataType::Tmp_Data1)},
                                   {LevelType::KillBoss, slot(G_DataType::Kill_NPC_Batter)},
                                   {LevelType::HoldTime, [](int n) { DynamicData::SetRunTime(float(n)); }},
                                   {LevelType::GetPickup, slot(G_DataType::Collect_Item)}})
    for (int reached : {2, 3, 5})
      for (bool isShown : {false, true}) {
        SCOPED_TRACE(testing::Message() << int(c.type) << " reached " << reached << ", shown " << isShown);
        world.clear();
        GameDataManager::ResetInGame();
        auto level = addLevel();
        level->type = c.type;
        level->minStartNum = 3;
        Master::GameState = GameState::Start;  // clears the state of the previous run
        Master::GameState = GameState::Running;
        c.reach(reached - 1);
        play(0.05f);
        c.reach(reached);  // in the frame in which the level ends

        Results results;
        level->OnLevelEnd(!isShown);
        EXPECT_EQ(level->isComplete, reached >= 3);
        EXPECT_EQ(results.count(), reached >= 3 && !isShown);
        level->OnLevelEnd(false);  // as if the hero had reached another LevelEndTrigger
        level->DoLevelComplete();
        c.reach(9);
        play(6);
        EXPECT_EQ(LevelModelManager::reached(), reached);
        EXPECT_EQ(results.count(), 1);
        EXPECT_EQ(results.count(reached >= 3 ? float(reached) : -1), 1);
        EXPECT_EQ(Master::GameState, GameState::Pause);
      }
}

// ---- With the hero -------------------------------------------------------------------------------------
struct Ending : Hero {
  Ref<LevelModelManager> level = addLevel();
  Results results;
  Ending() { level->type = LevelType::KillEnemy; }
  void jump() { player->playerInput->HandleSwipe(SwipeDir::Up); }
};

TEST_F(Ending, WinLetsHeroRunOnBeforeResult) {
  level->minStartNum = 0;
  spawn("Level/End", Vec3{0, 0, 40});
  spawn("Level/End", Vec3{0, 0, 50});
  play(5, 60, [] { return Master::GameState == GameState::LevelComplete; });
  EXPECT_NEAR(at().z, 40, 2);
  EXPECT_TRUE(character->isInvicinble);
  play(0.8f);
  EXPECT_GT(at().z, 52);
  jump();
  play(0.15f);
  EXPECT_GT(at().y, 0.5f);
  EXPECT_EQ(Master::GameState, GameState::LevelComplete);
  play(0.1f);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  EXPECT_NEAR(at().y, 0, 0.05f);  // the hero isn't left hanging in the air
  EXPECT_EQ(count(AnimatorEventType::Mission_Success), 1);
  play(4);
  EXPECT_EQ(results.count(), 0);
  play(3);
  EXPECT_EQ(results.count(), 1);
  EXPECT_EQ(results.count(0), 1);
}

TEST_F(Ending, LossStopsHeroImmediately) {
  level->minStartNum = 1000;
  spawn("Level/End", Vec3{0, 0, 40});
  play(5, 60, [&] { return at().z > 38; });
  jump();
  play(1, 60, [] { return Master::GameState == GameState::Pause; });
  EXPECT_NEAR(at().z, 41, 2);
  EXPECT_NEAR(at().y, 0, 0.05f);
  EXPECT_EQ(count(AnimatorEventType::Mission_Failed), 1);
  play(1.9f);
  EXPECT_EQ(results.count(), 0);
  play(0.2f);
  EXPECT_EQ(results.count(-1), 1);
}

TEST_F(Ending, WaitsUntilDeadHeroIsRevived) {
  level->minStartNum = 0;
  hurt(1000);
  ASSERT_EQ(Master::GameState, GameState::Die);
  Vec3 place = at();
  level->OnLevelEnd(false);
  play(3);
  EXPECT_EQ(at(), place);
  EXPECT_EQ(count(AnimatorEventType::Mission_Success), 0);
  player->Resurrection();
  play(0.1f);
  EXPECT_EQ(Master::GameState, GameState::LevelComplete);
  play(1);
  EXPECT_EQ(count(AnimatorEventType::Mission_Success), 1);
}

TEST_F(Ending, LandsFlyingHeroAndEndsHisBuffs) {
  for (int least : {0, 1000}) {  // the hero wins the first time and loses the second time
    SCOPED_TRACE(least);
    Master::GameState = GameState::Start;
    Master::GameState = GameState::Running;
    level->minStartNum = float(least);
    character->skillCtrl->StartFly(20, 2);
    character->skillCtrl->EquipShield(20);
    character->skillCtrl->SpeedUp(20);
    character->skillCtrl->UseMagnet(20, SkillLauncher::PLAYER);
    play(2);
    EXPECT_GT(at().y, 5);
    level->OnLevelEnd(false);
    play(1.1f);
    EXPECT_NEAR(at().y, 0, 0.05f);
    EXPECT_FALSE(character->isShield || character->isSpeedUp || character->isMagnet || character->isInArir);
    EXPECT_TRUE(character->isInvicinble);
  }
}

TEST_F(Ending, WinnerDoesntFallIntoPit) {
  destroyNow(Ref<SceneObject>(&road->curGround->object().getInChildren<Collider>()->object()));
  block({-5, -1, 0}, {5, 0, 30});
  block({-5, -1, 45}, {5, 0, 400});
  level->minStartNum = 0;
  for (float depth : {0.f, 0.5f}) {  // the hero wins at the edge of the gap, then inside it
    SCOPED_TRACE(depth);
    Master::GameState = GameState::Start;
    Master::GameState = GameState::Running;
    player->ResetPosition({0, 0, 10});
    play(5, 60, [&] { return at().z > 28 && at().y <= -depth; });
    level->OnLevelEnd(false);
    auto coin = spawn("Spawns/Coin", Vec3{0, 1, 50});
    play(0.05f);
    float lowest = 0, highest = 0;
    play(1.1f, 60, [&] {
      lowest = std::min(lowest, at().y), highest = std::max(highest, at().y);
      return false;
    });
    EXPECT_GT(lowest, -0.3f);
    EXPECT_LT(highest, 0.3f);
    EXPECT_EQ(Master::GameState, GameState::Pause);
    EXPECT_FALSE(coin && coin->isActive());  // coins near the hero are removed
  }
}

TEST_F(Ending, RideIsHiddenWhileHeroIsDead) {
  character->skillCtrl->StartRideDriver(20);
  play(1);
  hurt(1000);
  play(0.1f);
  ASSERT_EQ(Master::GameState, GameState::Die);
  EXPECT_FALSE(ships->Driver->isActive());
  player->Resurrection();
  play(0.1f);
  EXPECT_TRUE(ships->Driver->isActive());
}

TEST_F(Ending, PutsHeroBackOnHisFeet) {
  destroyNow(Ref<SceneObject>(&road->curGround->object().getInChildren<Collider>()->object()));
  // The level ends just in front of the gap between these floors.
  block({-5, -1, 0}, {5, 0, 30});
  block({-5, -1, 60}, {5, 0, 400});
  level->minStartNum = 0;
  ships->CallMech();
  character->skillCtrl->StartRideDriver(20);
  play(5, 60, [&] { return at().z > 25; });
  level->OnLevelEnd(false);
  play(1.3f);
  look();
  EXPECT_FALSE(character->isRide || ships->Driver);
  EXPECT_TRUE(ships->playerObj->name.starts_with("Player")) << ships->playerObj->name;
  EXPECT_EQ(state(), "Win");
  EXPECT_NEAR(at().y, 0, 0.05f);
  EXPECT_GT(at().z, 60);
}

// ---- The reward box ------------------------------------------------------------------------------------
TEST_F(Hero, RewardBoxWaitsForTap) {
  struct Case {
    int levelID;
    LevelRewardBoxControl::State waiting;
    bool isOver;
  };
  auto levels = SceneObject::create("Levels")->getOrAdd<ModelLevelManager>();
  levels->Initialize();
  levels->curLevelID = 1;
  auto level = SceneObject::create("Level")->add<LevelModelManager>();
  level->Initialize();
  level->type = LevelType::KillEnemy;
  using State = LevelRewardBoxControl::State;
  for (Case c : {Case{1, State::新手引导, false}, {2, State::等待点击, true}}) {
    auto chest = SceneObject::create("Chest")->add<LevelRewardBoxControl>();
    level->levelID = c.levelID;
    chest->MoveTime = 0.5f;
    chest->leftTime = 1;
    chest->Init(level);
    play(0.7f);
    EXPECT_EQ(chest->object().position(), (Vec3{0, 0, 7}));
    EXPECT_EQ(chest->state, c.waiting);
    play(1.5f);
    EXPECT_EQ(!chest, c.isOver);
    EXPECT_EQ(level->isComplete, c.isOver);
  }
}

TEST_F(Ending, ResultWaitsForRewardBox) {
  struct Case {
    const char* situation;
    int levelID;
    bool isClaimed, hasBox, isTapped;
  };
  auto eyes = SceneObject::create("Eyes");
  eyes->tag = "MainCamera";
  auto camera = eyes->add<Camera>();
  level->rewardBox = findTemplate("Level/RewardBox");
  for (auto& c : {Case{"first level", 1, false, false, false},
                  {"claimed", 2, true, false, false},
                  {"ignored", 2, false, true, false},
                  {"tapped", 2, false, true, true}}) {
    SCOPED_TRACE(c.situation);
    ModelLevelManager::instance()->curLevelID = c.levelID;
    PlayerUtils::Save("UIHasGetLevelFrag2", c.isClaimed);
    level->Initialize();
    level->minStartNum = 0;
    Master::GameState = GameState::Start;  // clears the state of the previous run
    Master::GameState = GameState::Running;

    Results wins;
    player->ResetPosition({0, 3, 10});
    level->OnLevelEnd(true);
    EXPECT_NEAR(at().y, 0, 0.05f);  // the hero doesn't hang in the air while the box waits
    EXPECT_EQ(wins.count(), !c.hasBox);
    play(1);
    auto box = world.findFirst<LevelRewardBoxControl>();
    ASSERT_EQ(!!box, c.hasBox);
    if (c.isTapped) {
      Vec3 place = camera->worldToScreen(box->object().position());
      Input::touch(1, TouchPhase::Began, {place.x, place.y});
      play(0.1f);
      Input::touch(1, TouchPhase::Ended, {place.x, place.y});
    }
    play(6);
    EXPECT_FALSE(box);
    EXPECT_EQ(wins.count(), !c.isTapped);
    level->DoLevelComplete();  // as if the player had closed the panel with the gift
    play(0.1f);
    EXPECT_EQ(wins.count(), 1);
  }
}

TEST_F(Ending, ActivityEndsWhenRivalIsCaught) {
  auto activity = SceneObject::create("Activity")->add<ActivityManager>();
  GameDataManager::setVal(G_DataType::Game_Mode, int(GameModel::NormalType));
  activity->Initialize();
  EXPECT_FALSE(activity->isEnabled());
  activity->setEnabled(true);
  GameDataManager::setVal(G_DataType::Game_Mode, int(GameModel::活动));
  activity->Initialize();
  EXPECT_TRUE(activity->isEnabled() && activity->IsGameMode(GameModel::活动));

  activity->PlayerCatchNPC(0);
  EXPECT_EQ(Master::GameState, GameState::LevelComplete);
  play(1.1f);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  EXPECT_LT(running->speed, 15);
  EXPECT_EQ(count(AnimatorEventType::Mission_Success), 1);
}

}  // namespace game
