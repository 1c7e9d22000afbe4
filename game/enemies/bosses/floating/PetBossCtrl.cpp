/*
 * Sets the boss up, keeps it ahead of the hero on the road and cleans up after it. onCreate
 * registers the listener for charges and onEnable resets the health, but the fight starts with
 * Init, which opens the road loop and schedules the calls that reveal the model. While the game
 * runs, onFrame moves the boss along the road, lets act advance the attacks and then shifts the
 * model towards the lane in petPos, which the attacks may have changed.
 */
#include "game/enemies/bosses/floating/PetBossCtrl.h"

#include "engine/motion/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/Thrown.h"
#include "game/run/level/GameControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PetBossCtrl)

using enum PetBossStatus;

// ---- Setup ------------------------------------------------------------------------------------------
void PetBossCtrl::onCreate() {
  Instance = this;
  self = &object();
  GameEventDispatcher::addListener(CharacterAccHitEvent::Name, {this, &PetBossCtrl::OnAccHit});
  if (PetBossObtacleMgrObj) world.copy(PetBossObtacleMgrObj);
}

void PetBossCtrl::onEnable() {
  if (!petMesh && monsterTrans) petMesh = monsterTrans->getInChildren<Renderer>(true);
  // The material must be replaced first, because flash writes to the current one.
  if (petMesh && hurtMat) petMesh->material = hurtMat;
  flash(false);
  if (auto camera = Camera::main()) mainCamTrans = &camera->object();
  curHealth = health;
  ChangeOrderConfig(1);
  if (monsterTrans) monsterTrans->setActive(false);
}

// Ends the slow motion, stops repeating the road piece and allows skills again, no matter why the boss disappears.
void PetBossCtrl::onDisable() {
  MonsterControl::onDisable();
  // A boss that was never started through Init has nothing to undo.
  if (!std::exchange(hasStarted_, false)) return;
  endSlowMotion();
  // OnAccHit blocks skills even if no slow motion follows, so endSlowMotion alone isn't enough.
  SetSkillValiable();
  flash(false);
  CloseRoadLoop();
}
void PetBossCtrl::onDestroy() {
  GameEventDispatcher::removeListener(CharacterAccHitEvent::Name, {this, &PetBossCtrl::OnAccHit});
  destroyAll(thrownObstacles_);
}

void PetBossCtrl::Init(const BaseMonsterGenerator*, Ref<SceneObject>, int) {
  MonsterControl::Init();
  hasStarted_ = true;
  enter(出场);
  OpenRoadLoop();
  auto hero = PlayerControl::Instance();
  // Starting from the actual distance keeps the boss from jumping; followRoad then eases it to
  // normalDistance.
  curDistance = hero ? distance(object().position(), hero->object().position()) : normalDistance;
  object().setParent(nullptr);
  callLater("ShowBossModel", showParAnimTime);
  callLater("HideTeleEffect", showAnimTime);
  bossBar.show(health, bossType);
  DontMove = false;
}
void PetBossCtrl::ShowBossModel() {
  if (monsterTrans) monsterTrans->setActive(true);
  MusicManager::PlayOneShotGame("BossKrell开场音", false, 0);
}
void PetBossCtrl::HideTeleEffect() {
  if (parAni) parAni->setActive(false);
}

void PetBossCtrl::onFrame() {
  MonsterControl::onFrame();
  // The attack times stand still together with the movement while the game isn't running.
  if (!Master::IsGameRun()) return;
  if (!DontMove) followRoad();
  act();
  moveToLane();
  destroyPassed(thrownObstacles_);
}

// ---- Moving -----------------------------------------------------------------------------------------
void PetBossCtrl::followRoad() {
  auto hero = PlayerControl::Instance();
  if (!hero || hadRunAfteredInCurFrame || Master::gameMode == GameMode::Defense) return;
  if (!enemyTrackInfo || !enemyTrackInfo->curGround) InitTrackInfo(&object());
  if (!enemyTrackInfo) return VelkarLog::Log(std::string(objectName()) + ":没有获取到道路信息！检查追赶起始点位置！");
  hadRunAfteredInCurFrame = true;
  // At 0.02 seconds a frame this closes 1% of the remaining gap.
  curDistance = lerp(curDistance, normalDistance, 0.5f * Time::delta);
  float ahead = dot(object().position() - hero->object().position(), hero->object().forward());
  // Corrects the hero's speed by the error in distance: at speed 10 with 15 wanted, a boss 12
  // ahead moves at 13 and one 18 ahead at 7.
  float speed = hero->currentSpeed - (ahead - curDistance);
  MoveForward(*enemyTrackInfo, speed * Time::delta, true);
  object().setPosition(GetEnemyTrackPosition());
  moveDirect = object().position() - preTrackPosition;
  preTrackPosition = object().position();
  // Without movement there is no direction to look along, so the identity rotation is used.
  targetRot = moveDirect == Vec3::zero ? Quat() : Quat::looking(moveDirect);
  object().setRotation(slerp(object().rotation(), targetRot, clamp01(5 * Time::delta)));
}

void PetBossCtrl::moveToLane() {
  if (!monsterTrans) return;
  // With an offset of 4, 左道 gives x = 4, 中道 0 and 右道 -4.
  float x = petPosOffset * float(1 - int(petPos));
  Vec3 place = monsterTrans->localPosition();
  if (std::abs(place.x - x) <= 0.1f) return;
  monsterTrans->setLocalPosition({lerp(place.x, x, 5 * Time::delta), place.y, place.z});
}

void PetBossCtrl::faceCamera() {
  if (mainCamTrans && monsterTrans) monsterTrans->lookAt(mainCamTrans->position());
}
bool PetBossCtrl::LineMove(Vec3 place) {
  constexpr float near = 20;  // square of the distance
  if (!monsterTrans) return true;
  monsterTrans->setPosition(moveTowards(monsterTrans->position(), place, attackMoveSpeed * Time::delta));
  // True within about 4.5 units of the place.
  return (monsterTrans->position() - place).lengthSquared() < near;
}

// ---- Called by content files ------------------------------------------------------------------------
static void setHeadColliderEnabled(Ref<SceneObject> model, bool isOn) {
  if (auto head = model ? model->get<SphereCollider>() : nullptr) head->setEnabled(isOn);
}
void PetBossCtrl::ShowAttackCross() {
  prepareAttack();
  setHeadColliderEnabled(monsterTrans, false);
}
void PetBossCtrl::HideAttackPointCross() {
  // Emptying the list first keeps a second call from destroying the same objects again.
  for (auto& cross : std::exchange(attackCrossObjs, {})) destroy(cross, 0.1);
  setHeadColliderEnabled(monsterTrans, true);
}
void PetBossCtrl::OnVictoryCGEnd() {
  if (!GameControl::Instance() || !GameControl::Instance()->isLevelMode) return;
  Master::SetState(GameState::Running);
  GameDataManager::addVal(G_DataType::Kill_NPC, 1);
  destroy(Ref(&object()));
}

}  // namespace game
