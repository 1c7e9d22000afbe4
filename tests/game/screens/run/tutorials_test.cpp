// Tests the tutorials during a run: gestures, tips, and guides that stop the run.
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Label.h"
#include "engine/picture/Camera.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Master.h"
#include "game/screens/run/GuidUI.h"
#include "game/screens/run/TutorialUI.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Tutorials : Game {
  Ref<SceneObject> screen;
  int ended = 0;
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;
    screen = &make<Canvas>("Screens")->object();
  }
  void TearDown() override {
    Input::releaseAll();
    Game::TearDown();
    EXPECT_EQ(Time::scale, 1) << "a destroyed guide must restore the time scale";
  }
  static void play(double seconds, double frame = 0.01) {
    for (double t = 0; t < seconds - 1e-6; t += frame) world.frame(frame);
  }
  static void tap() {
    Input::touch(0, TouchPhase::Began, {5, 5});
    world.frame(0.01);
    Input::touch(0, TouchPhase::Ended, {5, 5});
    world.frame(0.01);
  }
  template <class T> Ref<T> open(const char* path) { return copy(loadTemplate(path), screen)->get<T>(); }
  CallBack_Void counted() {
    return [this] { ++ended; };
  }
};

TEST_F(Tutorials, ShowOneGestureAtATime) {
  auto panel = open<TutorialUI>("UI/TutorialPanel");
  const Ref<SceneObject> hints[] = {panel->leftPanel, panel->rightPanel, panel->upPanel, panel->downPanel,
                                    panel->textPanel};
  for (int shown = 0; shown < 5; ++shown) {
    panel->ShowWithDuration(Gesture(shown), nullptr, 2);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(hints[i]->isActive(), i == shown) << shown << i;
  }
  EXPECT_TRUE(panel->showClick);
  panel->ShowTip("?", 0.1f);
  panel->ShowWithDuration(Gesture::Click, nullptr, 2);
  play(0.5);
  EXPECT_TRUE(panel->textPanel->isActive()) << "the end of the tip must not hide the new gesture";
  EXPECT_NE(panel->contentLabel->text, "?");
  panel->Hide();
  EXPECT_FALSE(panel->showClick || panel->textPanel->isActive());
}

TEST_F(Tutorials, TypeEachTipFromItsFirstPage) {
  auto panel = open<TutorialUI>("UI/TutorialPanel");
  panel->ShowTip("向上滑动_later", 9);
  EXPECT_EQ(panel->contentLabel->text, "向");
  play(0.07);
  EXPECT_EQ(panel->contentLabel->text, "向上");
  panel->ShowTip("first_later", 1);  // while the previous tip is still being typed
  play(0.5);
  EXPECT_EQ(panel->contentLabel->text, "first");
  EXPECT_TRUE(panel->canTouch);
  panel->ShowTip("second", 1);
  panel->isBreak = true;
  play(0.1);
  EXPECT_EQ(panel->contentLabel->text, "second");
  play(1);
  EXPECT_FALSE(panel->textPanel->isActive() || panel->canTouch);
}

TEST_F(Tutorials, KeepTipUntilInterruptedRunContinues) {
  screen->keepOnLoad();  // keeps it active during a pause, like the game's screens
  auto panel = open<TutorialUI>("UI/TutorialPanel");
  struct {
    const char* name;
    std::function<void()> interrupt, resume;
  } interruptions[] = {
      {"pause", [] { ASSERT_TRUE(RunKeeper::pause()); }, RunKeeper::resume},
      {"death", [] { Master::SetState(GameState::Die); }, [] { Master::SetState(GameState::Running); }},
  };
  for (auto& [name, interrupt, resume] : interruptions) {
    Master::SetState(GameState::Running);
    panel->ShowTip("?", 1);
    play(0.5);
    interrupt();
    play(5);
    resume();
    play(0.4);
    EXPECT_TRUE(panel->textPanel->isActive()) << name;
    play(0.2);
    EXPECT_FALSE(panel->textPanel->isActive()) << name;
  }
  // A cutscene stops the hero, but its tips have to end.
  panel->ShowTip("?", 1);
  RunKeeper::hold(panel);
  play(1.1);
  EXPECT_FALSE(panel->textPanel->isActive());
  RunKeeper::release(panel);
}

TEST_F(Tutorials, StopRunUntilPlayerShoots) {
  auto guide = open<GuidUI>("UI/Run/Guide");
  for (int i = 1; i <= 5; ++i) {
    guide->Show(UITutorialType::Shoot, nullptr, {}, nullptr, counted());
    EXPECT_TRUE(guide->Background->isActive() && guide->LeftRightMoveFinger->isActive());
    play(4, i % 2 ? 1 / 15. : 1 / 144.);
    EXPECT_EQ(Time::scale, 0);
    EXPECT_EQ(guide->talkLab->text, guide->ShowMessage[size_t(std::min(i, 4) - 1)]);
    tap();
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(ended, i);
    EXPECT_FALSE(guide->Background->isActive() || guide->textArea->isActive());
  }
  guide->Show(UITutorialType::Skill, nullptr, {}, nullptr, counted());
  EXPECT_TRUE(hasLogged("射击引导输入有误！"));
  EXPECT_EQ(guide->tutorialType, UITutorialType::None);
  guide->Show(UITutorialType::Shoot, nullptr, {}, nullptr, counted());
  play(1);
  EXPECT_LT(Time::scale, 1);
}

TEST_F(Tutorials, WaitForSkillButton) {
  auto guide = open<GuidUI>("UI/Run/Guide");
  auto button = SceneObject::create("Skill", screen);
  Pointers::selected = button;  // pressed before the tutorial
  guide->Show(UITutorialType::Skill, button, {}, nullptr, counted());
  play(4);
  tap();
  EXPECT_EQ(ended, 0);
  EXPECT_LT(guide->Background->siblingIndex(), button->siblingIndex());
  EXPECT_LT(button->siblingIndex(), guide->ClickPanel->siblingIndex());
  Pointers::selected = button;
  play(0.01);
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(Time::scale, 1);
  EXPECT_EQ(guide->tutorialType, UITutorialType::Skill) << "the guide must continue until the skill is used";
}

TEST_F(Tutorials, ShowEachWeakPointForTwoSeconds) {
  auto guide = open<GuidUI>("UI/Run/Guide");
  auto camera = make<Camera>("Main");
  auto point = SceneObject::create("Point"), edge = SceneObject::create("Edge", point);
  point->layer = Layer::Monster;
  for (int i = 1; i <= 2; ++i) {
    guide->Show(UITutorialType::Enengy, point, {}, camera, counted());
    EXPECT_EQ(edge->layer, Layer::UI);
    for (int frames = 0; !guide->isShowEnergyGuider && frames < 500; ++frames) play(0.01);
    EXPECT_TRUE(guide->ClickFingerInGame->isActive());
    play(1.9);
    EXPECT_EQ(ended, i - 1);
    play(0.2);
    EXPECT_EQ(ended, i);
    EXPECT_EQ(point->layer, Layer::Monster) << "it must be possible to hit the weak point again";
    EXPECT_EQ(edge->layer, Layer::Default);
    EXPECT_EQ(camera->object().childCount(), 0);
  }
  guide->Show(UITutorialType::Enengy, point, {}, camera, counted());
  destroyNow(point);
  play(0.01);
  EXPECT_EQ(ended, 3);
}

TEST_F(Tutorials, PointAtWeakPointWithTextBesideIt) {
  screen->keepOnLoad();  // keeps it active during a pause, like the game's screens
  auto guide = open<GuidUI>("UI/Run/Guide");
  auto camera = make<Camera>("Main");
  auto point = SceneObject::create("Point");
  for (float height : {4.f, -4.f, 4.f}) {
    point->setPosition({0, height, 20});
    guide->Show(UITutorialType::Enengy, point, {}, camera, counted());
    point->translate({-2, 0, 0});  // the weak point moves and the camera zooms out while time slows down
    camera->fieldOfView += 5;
    play(3);
    ASSERT_TRUE(guide->isShowEnergyGuider);
    auto highlight = guide->GameCamera->get<Camera>();
    Vec3 seen = camera->worldToScreen(point->position());
    for (auto& shown : {point, guide->ClickFingerInGame}) {
      EXPECT_NEAR(highlight->worldToScreen(shown->position()).x, seen.x, 1) << shown->name;
      EXPECT_NEAR(highlight->worldToScreen(shown->position()).y, seen.y, 1) << shown->name;
    }
    EXPECT_LT(guide->textArea->localPosition().y * height, 0);
  }
  Master::GameState = GameState::Running;
  ASSERT_TRUE(RunKeeper::pause());
  play(0.01);
  EXPECT_FALSE(guide->GameCamera->isActive()) << "must not be visible through the pause screen";
  RunKeeper::resume();
  guide->Show(UITutorialType::Shoot, nullptr, {}, nullptr, counted());
  play(1);
  EXPECT_LT(guide->textArea->localPosition().y, 0) << "the text must not hide the monsters";
}

}  // namespace game
