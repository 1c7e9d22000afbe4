#include "game/effects/TapAttack.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/Taps.h"
#include "game/effects/Poses.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(TapTarget)
REGISTER(TapAttack)
REGISTER(TapAttackLocal)

static void playLooped(ClipPlayer& player, std::string_view clip, bool (ClipPlayer::*play)(std::string_view)) {
  if (auto state = player.state(clip)) state->wrap = WrapMode::Loop;
  (player.*play)(clip);
}

// ---- What both do -----------------------------------------------------------------------------------
void TapTarget::onEnable() {
  fly = false;
  flyTime = 0;
}
void TapTarget::onDisable() {
  if (child) child->setLocalPosition(home());
}

TapTarget::Tap TapTarget::findTap(float reach) const {
  if (!Cam || !Taps::isTap()) return Tap::None;
  auto hit = Taps::underPointer(Cam, reach);
  return !hit ? Tap::Missed : &hit->object() == &object() ? Tap::Hit : Tap::Elsewhere;
}
void TapTarget::knockAway() {
  fly = true;
  if (ani) ani->play("DeadFly");
}
void TapTarget::flyOn() {
  constexpr float longest = 2;
  if (!child || flyTime > longest) return;
  float middle = flyTime + Time::delta / 2;  // the same arc at any frame rate
  flyTime += Time::delta;
  Vec3 back = child->directionToLocal(-object().forward()).normalized();
  child->translate((back + Vec3::up * (upSpeed - gravity * middle)) * (Time::delta * flySpeed));
}

// ---- Out of the water -------------------------------------------------------------------------------
void TapAttack::onEnable() {
  TapTarget::onEnable();
  isJump = false;
  if (ani && JumpFromWater) showFirstPose(*ani, *JumpFromWater);
}
void TapAttack::findRun() {
  if (auto hero = boat ? nullptr : PlayerControl::Instance()) boat = &hero->object();
  if (!Cam && CameraFollow::Instance) Cam = CameraFollow::Instance->cam;
}
void TapAttack::onFrame() {
  if (fly) return flyOn();
  findRun();
  if (!isJump) {
    if (boat && (boat->position() - object().position()).lengthSquared() < gap * gap) jump();
  } else if (findTap(100) == Tap::Hit) {
    knockAway();
    DynamicData::SetRunScore(DynamicData::RunScore() + 50);
  }
}
void TapAttack::jump() {
  isJump = true;
  if (!ani) return;
  ani->play("JumpFromWater");
  playLooped(*ani, "AwaitLocal", &ClipPlayer::queue);
}

// ---- In the lesson ----------------------------------------------------------------------------------
void TapAttackLocal::onEnable() {
  TapTarget::onEnable();
  Cam = Camera::main();
  if (ani) playLooped(*ani, "AwaitJump", &ClipPlayer::play);
}
void TapAttackLocal::onFrame() {
  if (fly) return flyOn();
  Tap tap = findTap(1000);
  if (tap == Tap::Missed) VelkarLog::Log("Miss!!!");
  if (tap != Tap::Hit) return;
  knockAway();
  VelkarLog::Log("Be Attack!!!");
  if (auto lesson = TutorialManager::Instance(); lesson && lesson->IsTutorial) lesson->InputCorrect();
}

}  // namespace game
