#include "game/screens/showroom/ModelRelays.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/screens/showroom/DemoSceneManager.h"

namespace game {

REGISTER(PlayerModelAniListener)

void forwardClipEvents(Animator& animator) { animator.object().getOrAdd<PlayerModelAniListener>(); }
void playSelectAnimation(Animator& animator, int aniId, bool fromLeft, bool isSelectIn) {
  animator.setTrigger("UI_IsPlaySelect");
  animator.setInt("UI_SelectId", aniId);
  animator.setBool("UI_SelectLeft", fromLeft);
  animator.setBool("UI_SelectIn", isSelectIn);
}

static void sendTo(const Ref<SceneObject>& target, const char* message, Need need) {
  if (target) target->send(message, need);
}
static Ref<SceneObject> grandparent(const SceneObject& o) { return o.parent() ? o.parent()->parent() : nullptr; }

void PlayerModelAniListener::ShowRoleEffect() { sendTo(object().parent(), "ShowRoleEffect", Need::Receiver); }
void PlayerModelAniListener::ShowExistPar() {
  VelkarLog::Log("showexitpar1");
  sendTo(object().parent(), "ShowExistPar", Need::Receiver);
}
void PlayerModelAniListener::HideExistPar() {
  VelkarLog::Log("hideexitpar1");
  sendTo(object().parent(), "HideExistPar", Need::Receiver);
}
void PlayerModelAniListener::HideAni() {
  VelkarLog::Log("HideAni");
  sendTo(object().parent(), "HideAni", Need::None);
}
void PlayerModelAniListener::ShaderAniOver() { sendTo(grandparent(object()), "ShaderAniOver", Need::None); }
void PlayerModelAniListener::ShowAni() {
  VelkarLog::Log("ShowAni");
  sendTo(grandparent(object()), "ShowAni", Need::None);
}
void PlayerModelAniListener::ShakeCamera() {
  VelkarLog::Log("ShakeCamera");
  auto& stage = DemoSceneManager::instance;
  if (!stage || !stage->scCamera) return;
  Ref<SceneObject> camera = &stage->scCamera->object();
  // End earlier shakes first. Otherwise, the new one would start from a shifted position and return to it.
  for (auto& shake : Tweening::of(camera)) shake->complete();
  tween::shake(camera, 1, 5, 10);
}

}  // namespace game
