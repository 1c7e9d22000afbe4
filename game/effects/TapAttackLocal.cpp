/*
 * Runs a tap target that waits in a looping clip and needs no jump before it can be hit. During a
 * tutorial, taps count only while the lesson shows its click gesture, and a hit is then also
 * reported to the lesson.
 */
#include "game/effects/TapAttackLocal.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/TutorialManager.h"
#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(TapAttackLocal)

void TapAttackLocal::onEnable() {
  TapTarget::onEnable();
  if (!ani) return;
  if (auto waiting = ani->state("AwaitJump")) waiting->wrap = WrapMode::Loop;
  ani->play("AwaitJump");
}
void TapAttackLocal::onFrame() {
  if (fly) return continueFlight();
  auto lesson = TutorialManager::Instance();
  bool isTutorial = lesson && lesson->IsTutorial;
  bool isRequested = isTutorial && lesson->isShowUI && lesson->showGesture == Gesture::Click;
  // Outside a tutorial `isRequested` is false, so the sign stays hidden although the enemy can be
  // tapped.
  if (sign) sign->setActive(isRequested && !DataController::IsIPTV);
  if (isTutorial && !isRequested) return;
  if (!Cam) Cam = Camera::main();
  Tap tap = detectTap(1000);
  if (tap == Tap::Missed) VelkarLog::Log("Miss!!!");
  if (tap != Tap::Hit) return;
  knockAway();
  VelkarLog::Log("Be Attack!!!");
  // `isRequested` can only be true if `lesson` isn't null, so no further check is needed.
  if (isRequested) lesson->InputCorrect();
}

}  // namespace game
