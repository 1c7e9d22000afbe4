// The ally's cutscenes in defence mode: one call for help and two rescues.
#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/defence/DefenseProtectObj.h"
#include "game/enemies/defence/NPCCGController.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/run/level/LevelEnding.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/ShipsControl.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

// ---- The camera -------------------------------------------------------------------------------------
static void moveCameraTo(Vec3 place, bool isBack, float speed) {
  if (CameraFollow::Instance) CameraFollow::Instance->SetSpecialShow(place, isBack, speed, 3);
}
void DefenseProtectObj::storeCameraPosition() {
  if (auto camera = Camera::main()) preCameraPos = camera->object().position();
}
static void moveCameraTo(Ref<SceneObject> place) {
  if (place) moveCameraTo(place->position(), false, 3);
}

void DefenseProtectObj::ShowHintArrow(bool isShow) {
  if (hintArrowObj) hintArrowObj->setActive(isShow);
  if (!isShow) return moveCameraTo(preCameraPos, true, 3);
  moveCameraTo(cameraTrans_Step1);
  storeCameraPosition();
}

// ---- The call for help ------------------------------------------------------------------------------
Routine DefenseProtectObj::PlayHelpCG(OnCGEnded onEnded) {
  isShowCG = true;
  RunKeeper::hold(this);
  storeCameraPosition();
  co_await seconds(0.5);
  moveCameraTo(helpTextShowCameraPos);
  setHealthBarVisible(false);
  co_await seconds(1);
  say(helpShowText, helpTextSize);
  co_await seconds(2);
  moveCameraTo(preCameraPos, true, 6);
  co_await seconds(1);
  setHealthBarVisible(true);
  RunKeeper::release(this);
  if (CameraFollow::Instance) CameraFollow::Instance->isSpecialCam = false;
  isShowCG = false;
  if (onEnded) onEnded();
}

// ---- The rescues ------------------------------------------------------------------------------------
static void face(SceneObject& who, Vec3 place) { who.lookAt({place.x, who.position().y, place.z}); }
static void runTo(SceneObject& who, Vec3 place, float time) {
  face(who, place);
  tween::position(&who, place, time);
}

Ref<NPCCGController> DefenseProtectObj::createRescuer(Ref<SceneObject> parent) {
  int role = GameDataManager::getCurrentRoleIndex();
  auto templatePathForRole = [](int role) { return "Players/FenloInCG/FenloInCG_" + std::to_string(role + 1); };
  auto figure = spawn(templatePathForRole(hasTemplate(templatePathForRole(role)) ? role : 0), parent);
  figure->setLocalPosition({});
  figure->setLocalRotation({});
  figure->setLocalScale(Vec3::one);
  auto rescuer = figure->getOrAdd<NPCCGController>();
  rescuer->Init(role);
  return rescuer;
}

Routine DefenseProtectObj::playRescue(Ref<NPCCGController> rescuer, float runTime) {
  Vec3 place = object().position(), back = -object().forward();
  rescuer->playRunAni();
  runTo(rescuer->object(), place + back * 3, runTime);
  co_await seconds(runTime);
  face(rescuer->object(), place);
  rescuer->playAttackAni();
  if (muzhuangAnimator) muzhuangAnimator->setTrigger("UnLockTrigger");
  co_await seconds(1);
  rescuer->playRunAni();
  tween::position(&rescuer->object(), place + back * 4, 1);
  if (curPlayerAnimator) curPlayerAnimator->setTrigger("UnLockTrigger");
  co_await seconds(1.5);
}

Routine DefenseProtectObj::PlayTutorialSaveFenloCG() {
  isShowCG = true;
  RunKeeper::hold(this);
  GameEventDispatcher::dispatcherEvent(this, ClearBulletEvent());
  if (uiCamera) uiCamera->setEnabled(false);
  setHealthBarVisible(false);
  auto hero = ShipsControl::instance;
  if (hero) hero->object().setLocalEulerAngles({});
  co_await seconds(1);
  auto rescuer = createRescuer(hero ? hero->PlayerContainer : nullptr);
  tween::position(&rescuer->object(), {0, 0, 4.3f}, 1);
  co_await seconds(1);
  Routine rescue = playRescue(rescuer, 2);
  co_await std::move(rescue);
  if (uiCamera) uiCamera->setEnabled(true);
  isShowCG = false;
  RunKeeper::release(this);
  destroy(Ref<SceneObject>(&rescuer->object()));
  destroy(Ref<SceneObject>(&object()));
}

Routine DefenseProtectObj::PlaySaveFenloCG(float showNum) {
  isShowCG = true;
  auto levels = ModelLevelManager::instance();
  if (levels) levels->storePendingResult(this, showNum);
  Master::SetState(GameState::LevelComplete);
  ending::makeHeroInvincible();
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::GameRun(), false);
  setHealthBarVisible(false);
  co_await seconds(1);
  ending::landHero();
  RunKeeper::hold(this);
  moveCameraTo(cameraTrans_Step1);
  co_await seconds(1);
  auto rescuer = createRescuer(fenloStartTrans);
  Routine rescue = playRescue(rescuer, 1);
  co_await std::move(rescue);

  // The stake to which the ally was tied stays behind.
  if (muzhuangAnimator) muzhuangAnimator->object().setParent(object().parent());
  if (curPlayerAnimator) curPlayerAnimator->setTrigger("RunTrigger");
  runTo(object(), findVisibleGround(0.35f), 1);
  runTo(rescuer->object(), findVisibleGround(0.65f), 1);
  co_await seconds(1);
  for (auto* who : {&object(), &rescuer->object()}) who->setForward({0, 0, -1});
  auto level = LevelModelManager::Instance();
  if (level) level->offerReward();
  ending::playResultSound(true);
  ending::playHeroAnimation(AnimatorEventType::Mission_Success);
  rescuer->playSucessAni();
  if (curPlayerAnimator) curPlayerAnimator->setTrigger("WinTrigger");
  co_await seconds(1);
  rescuer->playDanceAni();
  if (curPlayerAnimator) curPlayerAnimator->setTrigger("DanceTrigger");
  co_await seconds(1.5);
  rescuer->StopAni();
  while (level && level->isWaitBigRewardState) co_await nextFrame();
  if (levels) levels->reportPendingResult();
  isShowCG = false;
}

// Returns the point on the ground that is visible at `screenX`, a fraction of the screen's width. If no ground is
// visible at `screenX`, returns a point beside the ally.
Vec3 DefenseProtectObj::findVisibleGround(float screenX) const {
  auto camera = Camera::main();
  if (!camera) return object().position();
  Ray sight = camera->viewportPointToRay({screenX, 0.4f, 0});
  auto hit = Physics::ray(sight.origin, sight.direction, camera->farClip, 1u << Layer::Ground);
  Vec3 place = hit ? hit->point : object().position() + camera->object().right() * (screenX < 0.5f ? -1.5f : 1.5f);
  return {place.x, 0, place.z};
}

}  // namespace game
