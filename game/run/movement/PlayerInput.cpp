#include "game/run/movement/PlayerInput.h"

#include "engine/core/Program.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/utility/Taps.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(Swipe)
REGISTER(PlayerInput)

void PlayerInput::Init() {
  tutorialManager = TutorialManager::Instance();
  playerControl = get<PlayerControl>();
  isHorizonReverse = false;
  isEnableVerticleMove = true;
  currentSwipe = {};
}

void PlayerInput::HandleInput() {
  // After a pause, ignore a finger that is already down.
  if (Time::frames != std::exchange(lastFrame_, Time::frames) + 1) Clean();
  if (inputMode == InputMode::CutTarget) return processTap();
  processSwipe();
  processKeys();
}

static bool canSteerHero() {  // false while the hero is halted, dead or in a cutscene
  GameState state = Master::GameState;
  return (state == GameState::Running || state == GameState::LevelComplete) && !Master::isHeroHalted();
}
void PlayerInput::HandleSwipe(SwipeDir dir) {
  bool isSideways = dir == SwipeDir::Left || dir == SwipeDir::Right;
  if (isHorizonReverse && isSideways)
    dir = dir == SwipeDir::Left ? SwipeDir::Right : SwipeDir::Left;
  else if (!isEnableVerticleMove && (dir == SwipeDir::Up || dir == SwipeDir::Down))
    return;
  // A trigger on the road may open a prompt even after the tutorial has ended.
  if (tutorialManager && (tutorialManager->IsTutorial || tutorialManager->isShowUI)) tutorialManager->HandelInput(dir);
  if (auto state = playerControl->characterState; state && canSteerHero()) state->HandleSwipe(dir);
}

void PlayerInput::SetVerticleMove(bool isEnable) {
  isEnableVerticleMove = isEnable;
  playerControl->character->isRollLoop = !isEnable;
}

// ---- Touches -----------------------------------------------------------------------------------------
void PlayerInput::processSwipe() {
  if (Input::touchCount() == 0) return;
  const Touch& touch = Input::touches()[0];
  Vec3 place{touch.position.x, touch.position.y, 0};
  if (touch.phase == TouchPhase::Began) currentSwipe = {place, float(Time::now), place, float(Time::now), true};
  if (touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Stationary || !currentSwipe.active) return;
  currentSwipe.endTime = float(Time::now);
  currentSwipe.end = place;
  SwipeDir dir = AnalyzeSwipe(currentSwipe);
  // A swipe ends when its direction is known or the finger is lifted.
  if (dir != SwipeDir::None || touch.phase != TouchPhase::Moved) currentSwipe.active = false;
  if (dir != SwipeDir::None) HandleSwipe(dir);
}

SwipeDir PlayerInput::AnalyzeSwipe(const Swipe& swipe) const {
  auto camera = Camera::main();
  if (!camera) return SwipeDir::None;
  auto toWorld = [&](Vec3 place) { return camera->screenToWorld({place.x, place.y, 2}); };
  if (distance(toWorld(swipe.start), toWorld(swipe.end)) < SWIPE_MIN_DISTANCE) return SwipeDir::None;

  static constexpr std::pair<SwipeDir, Vec2> directions[] = {
      {SwipeDir::Up, {0, 1}}, {SwipeDir::Down, {0, -1}}, {SwipeDir::Left, {-1, 0}}, {SwipeDir::Right, {1, 0}}};
  Vec3 movement = swipe.end - swipe.start;
  SwipeDir best = SwipeDir::None;
  float longest = 0;
  for (auto& [dir, axis] : directions) {  // if a swipe is exactly diagonal, the vertical direction wins
    float length = movement.x * axis.x + movement.y * axis.y;
    if (length > longest) longest = length, best = dir;
  }
  return best;
}

void PlayerInput::processTap() {
  if (Input::touchCount() == 0) return;
  if (!Cam) Cam = Camera::main();
  auto hit = Taps::hitUnderPointer(Cam, laserLength * 1.5f);
  if (!hit) return;
  auto obstacle = hit->object().get<ObstacleComponent>();
  if (!obstacle && hit->object().parent()) obstacle = hit->object().parent()->get<ObstacleComponent>();
  if (obstacle) obstacle->Remove();
}

// ---- Keys --------------------------------------------------------------------------------------------
// On a TV box, the arrow keys are ignored here, because the run screen handles the remote control.
static bool wasPressed(Key letter, Key arrow) {
  return Input::wasPressed(letter) || (Program::platform != Platform::TvBox && Input::wasPressed(arrow));
}
void PlayerInput::processKeys() {
  if (!playerControl->characterState) return;
  if (wasPressed(Key::W, Key::Up)) HandleSwipe(SwipeDir::Up);
  if (wasPressed(Key::S, Key::Down)) HandleSwipe(SwipeDir::Down);
  if (wasPressed(Key::A, Key::Left)) HandleSwipe(SwipeDir::Left);
  if (wasPressed(Key::D, Key::Right)) HandleSwipe(SwipeDir::Right);
  if (Input::wasPressed(Key::I))
    GameEventDispatcher::dispatcherEvent(nullptr, AnimatorEvent(AnimatorEventType::Need_Pet, 0, 0));
}

}  // namespace game
