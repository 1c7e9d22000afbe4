/*
 * Loops a waiting clip until a tap hits the enemy, then knocks it away and reports the tap to the
 * tutorial. While `fly` is set, frames only continue the flight and taps aren't examined.
 */
#include "game/spare/effects/TapAttackLocal.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/TutorialManager.h"

namespace game {

REGISTER(TapAttackLocal)

void TapAttackLocal::onEnable() {
  TapTarget::onEnable();
  Cam = Camera::main();
  if (!ani) return;
  if (auto waiting = ani->state("AwaitJump")) waiting->wrap = WrapMode::Loop;
  ani->play("AwaitJump");
}
void TapAttackLocal::onFrame() {
  if (fly) return continueFlight();
  Tap tap = detectTap(1000);
  if (tap == Tap::Missed) VelkarLog::Log("Miss!!!");
  if (tap != Tap::Hit) return;
  knockAway();
  VelkarLog::Log("Be Attack!!!");
  // Outside a tutorial the enemy is still knocked away, but nothing is reported.
  if (auto lesson = TutorialManager::Instance(); lesson && lesson->IsTutorial) lesson->InputCorrect();
}

}  // namespace game
