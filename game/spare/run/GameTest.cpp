/*
 * Runs the end of a level on a key press and draws debug text. Both keys lead to the routine
 * `end`; V first plays a copy of the cutscene, whose callback `succeed` starts the routine. The
 * cutscene is held from before `Play` until `succeed` releases it, so the two calls must stay
 * paired.
 */
#include "game/spare/run/GameTest.h"

#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/picture/Immediate.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/level/LevelEnding.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Master.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/Obstacles.h"

namespace game {

REGISTER(GameTest)
REGISTER(DebugLog)

void GameTest::onFrame() {
  if (Input::wasPressed(Key::V)) playEndCutscene();
  if (Input::wasPressed(Key::B)) startRoutine(end(AnimatorEventType::Mission_Failed));
}
void GameTest::playEndCutscene() {
  auto cutscene = CGEndPrefab ? copy(CGEndPrefab) : nullptr;
  cgCtrl = cutscene ? cutscene->get<LevelCGCtrl>() : nullptr;
  // Without a template or its `LevelCGCtrl`, the key does nothing, and the success ending isn't
  // played either.
  if (!cgCtrl) return;
  RunKeeper::hold(cgCtrl);
  cgCtrl->Play(whileAlive(this, &GameTest::succeed));
}
void GameTest::succeed() {
  RunKeeper::release(cgCtrl);
  destroy(refTo(&cgCtrl->object()));
  startRoutine(end(AnimatorEventType::Mission_Success));
}
// The hero is invincible at once, slows down after 1 second, and is paused and animated after 3.
// `result` selects only the animation, so a failed run passes through `LevelComplete` too.
Routine GameTest::end(AnimatorEventType result) {
  ending::makeHeroInvincible();
  Master::SetState(GameState::LevelComplete);
  co_await seconds(1);
  ending::slowDownHero();
  ending::moveCameraToEndView();
  co_await seconds(2);
  Master::SetState(GameState::Pause);
  ending::playHeroAnimation(result);
}

void DebugLog::onImmediateDraw() {
  constexpr int size = 32;
  auto road = GroundManager::Instance();
  // The road, its current piece or the obstacles may be missing. Then only the distance is drawn.
  if (auto piece = road ? road->curGround : nullptr; piece && piece->obstacles)
    Immediate::text({0, 0, 800, 100}, piece->obstacles->GetObstacleName() + "_" + toString(piece->Speed()), {}, size);
  Immediate::text({0, 50, 900, 100}, toString(DynamicData::RunDistance()), {}, size);
}

}  // namespace game
