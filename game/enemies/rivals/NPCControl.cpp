/*
 * Runs a rival in two passes per frame. onFrame moves the character state and then lets the road
 * checker look ahead; the checker's decisions come back through HandleControl as swipes for that
 * same state. UpdateLate lets the state finish, then measures the hero's lead and reports a catch
 * once. Init has to come first, because it gives the checker its link back to this rival. The
 * movement callbacks, such as OnJump, become animator events sent with this rival as the source.
 */
#include "game/enemies/rivals/NPCControl.h"

#include "engine/data/Templates.h"
#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/rivals/NPCManager.h"
#include "game/enemies/rivals/NPCRoadChecker.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(NPCControl)

void NPCControl::Init() {
  CharacterControl::Init();
  isCatch = false;
  if (npcModel) npcModelCtrl = npcModel->get<PlayerModelController>();
  if (npcModelCtrl) npcModelCtrl->Init(this, true);
  roadChecker = get<NPCRoadChecker>();
  if (roadChecker) {
    // The checker uses npcCtrl without a null check, so it must be set before the first
    // checkRoadObstacle.
    roadChecker->npcCtrl = this;
    roadChecker->Init();
  }
  VelkarLog::Log("NpcControl is Init.");
}

void NPCControl::onFrame() {
  auto hero = PlayerControl::Instance();
  // Comes before the early return, so that the mark is also updated while the game isn't running.
  if (mark) mark->setActive(!isCatch && !RunKeeper::hasEnded());
  if (!Master::IsGameRun() || !hero) return;
  // Makes the rival wait when it is 100 or more ahead along world z: with the hero at 50, it moves
  // at 149 but not at 150.
  bool isNear = object().position().z < hero->object().position().z + 100;
  if (characterState && isNear) characterState->Move();
  if (roadChecker) roadChecker->checkRoadObstacle();
}

// Ignores monsters and bombs. The base class would hurt the player's hero, even though it was the rival that touched
// them.
void NPCControl::onTriggerEnter(Ref<Collider> other) {
  if (other->object().layer != Layer::Monster && other->object().tag != "Bomb") CharacterControl::onTriggerEnter(other);
}

void NPCControl::UpdateLate() {
  if (!Master::IsGameRun()) return;
  if (characterState) characterState->UpdateLate();
  checkIfCaught();
  // Negated, so a hero 30 behind the rival (-30) is sent as 30. After the catch, checkIfCaught no
  // longer updates dis2Player, so the same number keeps being sent.
  if (KVUIInterface::instance) KVUIInterface::instance->SetEnemyPosition(int(-dis2Player));
}
void NPCControl::checkIfCaught() {
  auto hero = PlayerControl::Instance();
  if (isCatch || !hero) return;
  // Uses the rival's own axes, so the lead follows the direction it faces and not world z.
  dis2Player = object().toLocal(hero->object().position()).z;
  if (dis2Player <= 0) return;
  isCatch = true;
  if (auto rivals = NPCManager::Instance()) rivals->CatchByPlayer();
  GameDataManager::setVal(G_DataType::Kill_NPC, 1);
}

void NPCControl::HandleControl(SwipeDir dir) {
  if (characterState) characterState->HandleSwipe(dir);
}

void NPCControl::createNpcModel() {
  npcModel = copy(loadTemplate("Npc/Npc_" + std::to_string(npcModelId + 1)), &object());
  npcModel->setLocalPosition({});
  npcModel->setLocalRotation({});
  npcModelCtrl = npcModel->get<PlayerModelController>();
  if (npcModelCtrl) npcModelCtrl->Init(this, false);
}

// ---- Animation events -------------------------------------------------------------------------------
void NPCControl::sendAnimationEvent(AnimatorEventType type, int param) {
  GameEventDispatcher::dispatcherEvent(this, AnimatorEvent(type, param, 0));
}
void NPCControl::OnJump() { sendAnimationEvent(AnimatorEventType::Jump); }
void NPCControl::OnRoll() { sendAnimationEvent(AnimatorEventType::Roll); }
void NPCControl::OnTurnLeft(bool isTurnBack) { sendAnimationEvent(AnimatorEventType::Turn_Left, isTurnBack); }
void NPCControl::OnTurnRight(bool isTurnBack) { sendAnimationEvent(AnimatorEventType::Turn_Right, isTurnBack); }
void NPCControl::OnBounceJump() { sendAnimationEvent(AnimatorEventType::HighJump); }
void NPCControl::OnGround() { sendAnimationEvent(AnimatorEventType::Fall_To_Ground); }
void NPCControl::OnHurt() { sendAnimationEvent(AnimatorEventType::Hurt); }
void NPCControl::OnDead() { sendAnimationEvent(AnimatorEventType::Dead); }

}  // namespace game
