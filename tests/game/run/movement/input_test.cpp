// Tests how touches and keys control the runner.
#include "engine/input/Input.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/movement/PlayerActionInput.h"
#include "game/screens/run/RunWidgets.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Steering : Track {
  Ref<PlayerInput> input;
  Steering() {
    addPiece({straight(0, 400)});
    addPlayer();
    input = player->playerInput;
    auto eye = SceneObject::create("Camera");
    eye->tag = "MainCamera";
    eye->setPosition({0, 3, -5});
    eye->add<Camera>();
    Input::releaseAll();
    world.frame(1 / 60.);
    told.clear();
  }
  ~Steering() override {
    Input::releaseAll();
    world.frame(1 / 60.);
  }
  void finger(TouchPhase phase, Vec2 at, int id = 1) {
    Input::touch(id, phase, at);
    world.frame(1 / 60.);
  }
  void land() {
    play(2, 60, [&] { return !character->isJump && !character->isRoll && !character->isShiftMove; });
    told.clear();
  }
};

TEST_F(Steering, AcceptsOneDirectionPerTouch) {
  struct Case {
    Vec2 way;
    std::vector<AnimatorEventType> expected;
  };
  using enum AnimatorEventType;
  for (auto& c :
       {Case{{200, 0}, {Turn_Right}}, Case{{-200, 0}, {Turn_Left}}, Case{{0, 200}, {Jump}}, Case{{0, -200}, {Roll}},
        Case{{200, 200}, {Jump}}, Case{{-200, -200}, {Roll}}, Case{{200, 190}, {Turn_Right}}, Case{{3, 0}, {}}}) {
    land();
    finger(TouchPhase::Began, {300, 300});
    finger(TouchPhase::Moved, Vec2{300, 300} + c.way);
    finger(TouchPhase::Moved, {300, 900});  // counts only if no direction has been recognised yet
    finger(TouchPhase::Ended, {300, 900});
    auto expected = c.expected.empty() ? std::vector{Jump} : c.expected;
    EXPECT_EQ(told, expected) << c.way.x << " " << c.way.y;
  }
}

TEST_F(Steering, FollowsOnlyFirstFinger) {
  finger(TouchPhase::Began, {300, 300});
  finger(TouchPhase::Began, {100, 300}, 2);
  finger(TouchPhase::Moved, {100, 800}, 2);
  finger(TouchPhase::Ended, {300, 300});
  finger(TouchPhase::Moved, {100, 900}, 2);  // the only finger left, but it hasn't started a swipe
  finger(TouchPhase::Ended, {100, 900}, 2);
  EXPECT_TRUE(told.empty());
}

TEST_F(Steering, PauseCancelsSwipe) {
  finger(TouchPhase::Began, {300, 300});
  Master::GameState = GameState::Pause;
  world.frame(1 / 60.);
  Master::GameState = GameState::Running;
  finger(TouchPhase::Moved, {300, 600});
  EXPECT_TRUE(told.empty());
}

TEST_F(Steering, TouchOnButtonPressesOrSwipes) {
  auto ground = SceneObject::create("Canvas")->add<Canvas>()->object().add<SwipeGround>();
  auto button = SceneObject::create("Button", &ground->object());
  button->add<Box>()->size = {4000, 4000};
  button->add<Toggle>();
  auto obstacle = SceneObject::create("Obstacle")->add<ObstacleComponent>();
  obstacle->object().setPosition(Camera::main()->screenToWorld({300, 310, 8}));
  SceneObject::create("body", &obstacle->object())->add<SphereCollider>();
  world.frame(1 / 60.);
  for (float way : {10.f, 300.f}) {
    bool isSwipe = way > 100;
    button->get<Toggle>()->isOn = false;
    finger(TouchPhase::Began, {300, 300});
    finger(TouchPhase::Ended, {300, 300 + way});  // ends on the button one frame later
    EXPECT_EQ(told, isSwipe ? std::vector{AnimatorEventType::Jump} : std::vector<AnimatorEventType>());
    EXPECT_EQ(button->get<Toggle>()->isOn, !isSwipe);
  }
  input->inputMode = InputMode::CutTarget;
  for (bool isCovered : {true, false}) {
    button->setActive(isCovered);
    world.frame(1 / 60.);
    finger(TouchPhase::Began, {300, 310});
    finger(TouchPhase::Ended, {300, 310});
    EXPECT_EQ(obstacle->object().isActive(), isCovered) << "a tap must reach the obstacle unless a button covers it";
  }
}

TEST_F(Steering, CanBeMirroredAndLocked) {
  using enum AnimatorEventType;
  input->ReserveHorizon();
  for (Key k : {Key::A, Key::D, Key::Left, Key::Right}) {
    Input::key(k, true);
    world.frame(1 / 60.);
    Input::key(k, false);
    world.frame(1 / 60.);
  }
  EXPECT_EQ(told, (std::vector{Turn_Right, Turn_Left, Turn_Right, Turn_Left}));
  told.clear();
  input->SetVerticleMove(false);
  EXPECT_TRUE(character->isRollLoop);
  for (auto dir : {SwipeDir::Up, SwipeDir::Down, SwipeDir::Left}) input->HandleSwipe(dir);
  EXPECT_EQ(told, std::vector{Turn_Right});
  input->SetVerticleMove(true);
  input->HandleSwipe(SwipeDir::Up);
  EXPECT_EQ(told.back(), Jump);
}

TEST_F(Steering, IsIgnoredWhileHeroWaits) {
  auto swipe = [&] {
    for (auto dir : {SwipeDir::Up, SwipeDir::Down, SwipeDir::Left}) input->HandleSwipe(dir);
    return std::exchange(told, {}).size();
  };
  for (GameMode mode : {GameMode::Defense, GameMode::PassCGing}) {
    Master::gameMode = mode;
    EXPECT_EQ(swipe(), 0);
  }
  Master::gameMode = GameMode::NormalRun;
  RunKeeper::hold(input);  // as a cutscene does
  EXPECT_EQ(swipe(), 0);
  RunKeeper::release(input);
  EXPECT_EQ(swipe(), 3);
}

TEST_F(Steering, TriggersActOncePerActivation) {
  auto volume = SceneObject::create("Volume")->add<PlayerActionInput>();
  auto enter = [&](PlayerAction action) {
    volume->action = action;
    volume->setEnabled(false);
    volume->setEnabled(true);
    volume->onTriggerEnter(player->get<CapsuleMover>());
  };
  volume->onTriggerEnter(block({}, Vec3::one));  // this isn't the hero
  EXPECT_FALSE(volume->isTriggered);
  enter(PlayerAction::SwipeRight);
  volume->onTriggerEnter(player->get<CapsuleMover>());
  EXPECT_EQ(count(AnimatorEventType::Turn_Right), 1);

  enter(PlayerAction::RollTillStop);
  input->HandleSwipe(SwipeDir::Up);
  EXPECT_TRUE(character->isRollLoop);
  EXPECT_FALSE(character->isJump);
  enter(PlayerAction::StopRoll);
  input->HandleSwipe(SwipeDir::Up);
  EXPECT_TRUE(character->isJump);
  EXPECT_EQ(count(AnimatorEventType::RollLoop), 2);

  enter(PlayerAction::CreateSceneObject);  // there is nothing to create yet
  volume->prefab = SceneObject::create("Gate");
  volume->objTrans = SceneObject::create("Place");
  volume->objTrans->setPosition({1, 2, 3});
  size_t before = world.roots().size();
  enter(PlayerAction::CreateSceneObject);
  ASSERT_EQ(world.roots().size(), before + 1);
  EXPECT_EQ(world.roots().back()->name, "Gate");
  EXPECT_EQ(world.roots().back()->position(), (Vec3{1, 2, 3}));

  character->trackId = 1;
  enter(PlayerAction::StopAndDefense);  // must work even though this test has no attacks, skills or screens
  EXPECT_FALSE(player->EnableInput);
  EXPECT_EQ(character->trackId, 0);
  enter(PlayerAction::ChangeMoveDirect);
  EXPECT_TRUE(road->isReverse && character->isRunBack);
}

TEST_F(Steering, TapsRemoveObstacles) {
  input->inputMode = InputMode::CutTarget;
  auto obstacle = SceneObject::create("Obstacle")->add<ObstacleComponent>();
  auto camera = Camera::main();
  obstacle->object().setPosition(camera->screenToWorld({300, 900, 8}));
  SceneObject::create("body", &obstacle->object())->add<SphereCollider>();
  finger(TouchPhase::Began, {300, 900});
  EXPECT_FALSE(obstacle->object().isActive());
}

}  // namespace game
