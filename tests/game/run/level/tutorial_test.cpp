// Tests the tutorial of the first level, which accepts only the requested gesture.
#include "engine/data/Settings.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct Lessons : Hero {
  Ref<LevelModelManager> level = SceneObject::create("Level")->add<LevelModelManager>();
  Ref<TutorialManager> tutorial = SceneObject::create("Tutorial")->add<TutorialManager>();
  Lessons() {
    Settings::remove("IsTutorial");
    SceneObject::create("Screens")->add<UIManager>();
    level->levelID = 1;
    tutorial->Initialize();
    player->playerInput->tutorialManager = tutorial;
  }
  ~Lessons() override {
    Settings::remove("IsTutorial");
    Time::scale = 1;
  }
  void swipe(SwipeDir way) { player->playerInput->HandleSwipe(way); }
  bool isMoving() const { return character->isShiftMove || character->isJump || character->isRoll; }
};

TEST_F(Lessons, AppearOnceInFirstLevel) {
  EXPECT_TRUE(tutorial->IsTutorial);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Tutorial), 1);
  EXPECT_TRUE(UIManager::instance->GetPanel(PanelNames::TutorialPanel()));
  level->levelID = 2;
  EXPECT_FALSE(tutorial->IsTutorialByStoredSetting());
  EXPECT_FALSE(Settings::has("IsTutorial"));
  level->levelID = 1;
  tutorial->skipTotorial = true;
  EXPECT_FALSE(tutorial->IsTutorialByStoredSetting());
  tutorial->skipTotorial = false;
  tutorial->EndTutorial();
  EXPECT_EQ(Settings::getInt("IsTutorial", 1), 0);
  EXPECT_FALSE(tutorial->IsTutorialByStoredSetting());
}

TEST_F(Lessons, AcceptOnlyRequestedGesture) {
  spawn("装饰物/Test/Lessons");
  spawn("装饰物/Test/TapLesson", {0, 0, 186});
  SceneObject::create("Run")->add<GameControl>()->setEnabled(false);
  GameControl::Instance();
  using enum SwipeDir;
  for (SwipeDir asked : {Left, Right, Up, Down}) {
    SCOPED_TRACE(int(asked));
    for (SwipeDir way : {Left, Right, Up, Down}) swipe(way);
    EXPECT_FALSE(isMoving());  // input is ignored until a gesture is requested
    ASSERT_LT(play(5, 60, [&] { return tutorial->isShowUI; }), 5);
    float from = at().z;
    play(4);
    EXPECT_LT(Time::scale, 0.05f);
    EXPECT_LT(at().z - from, 25);
    for (SwipeDir way : {Left, Right, Up, Down})
      if (way != asked) swipe(way);
    EXPECT_FALSE(isMoving());
    EXPECT_TRUE(tutorial->isShowUI);
    swipe(asked);
    EXPECT_EQ(Time::scale, 1);
    EXPECT_FALSE(tutorial->isShowUI);
    play(0.05f);
    EXPECT_TRUE(isMoving());
    play(1, 60, [&] { return !isMoving(); });
  }
  ASSERT_LT(play(5, 60, [&] { return tutorial->isShowUI; }), 5);
  EXPECT_EQ(tutorial->showGesture, Gesture::Click);
  for (SwipeDir way : {Left, Right, Up, Down}) swipe(way);
  EXPECT_FALSE(isMoving());
  play(5);
  EXPECT_TRUE(tutorial->isShowUI);
  play(5);
  EXPECT_FALSE(tutorial->isShowUI) << "a player who can't hit the target must not have to wait forever";
  play(5, 60, [&] { return !tutorial->IsTutorial; });
  EXPECT_FALSE(tutorial->IsTutorial);
  swipe(Left);
  play(0.05f);
  EXPECT_TRUE(isMoving());
}

TEST_F(Lessons, ResetCountersAtTheEnd) {
  SceneObject::create("Run")->add<GameControl>()->setEnabled(false);
  GameControl::Instance()->isLevelMode = true;
  GameDataManager::setVal(G_DataType::Collect_Item, 4);
  DynamicData::SetRunTime(9);
  tutorial->ShowTutorial(Gesture::Left, nullptr);
  Time::scale = 0.1f;
  tutorial->EndTutorial();
  EXPECT_EQ(Time::scale, 1);  // the prompt that slowed time down is closed as well
  EXPECT_FALSE(tutorial->isShowUI);
  EXPECT_TRUE(tutorial->isEnableInput);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Collect_Item), 0);
  EXPECT_EQ(DynamicData::RunTime(), 0);
}

TEST_F(Lessons, TapPromptIgnoresSwipes) {
  tutorial->ShowTutorial(Gesture::Click, nullptr);
  for (SwipeDir way : {SwipeDir::Left, SwipeDir::Right, SwipeDir::Up, SwipeDir::Down}) swipe(way);
  EXPECT_TRUE(tutorial->isShowUI);
  tutorial->InputCorrect();
  EXPECT_FALSE(tutorial->isShowUI);
  EXPECT_FALSE(tutorial->isEnableInput);
}

}  // namespace game
