#include "game/run/movement/CharacterControl.h"

#include "engine/physics/Collider.h"
#include "game/combat/pickups/PropSpawn.h"
#include "game/combat/shots/Bullet.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Running.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/CharacterEventReceiver.h"

namespace game {

REGISTER(CharacterControl)

void CharacterControl::Init() {
  trans = &object();
  eventReveiver = get<CharacterEventReceiver>();
  character = get<Character>();
  running = get<Running>();
  if (running) running->Init();
  splineRun = get<SplineRun>();
  if (splineRun) splineRun->Init();
  obstacleCompDic.clear();
  characterState = running;
}

void CharacterControl::SetCharacterState(const CharacterStateChangeEvent& evt) {
  if (evt.characterStateType == CharacterStateType::SplineRun)
    characterState = splineRun;
  else if (evt.characterStateType == CharacterStateType::Running)
    characterState = running;
}

Vec3 CharacterControl::GetMoveDirect() {
  if (!changeCharacterState) return characterStateMoveDirect = characterState->GetMoveDirect();
  changeCharacterState = false;
  return characterStateMoveDirect;
}

float CharacterControl::GetCurrentSpeed() const { return characterState->speed * CharacterState::speedMultiplier; }
bool CharacterControl::IsPlayer() const { return object().tag == "Player"; }

void CharacterControl::HandleSwipe(SwipeDir dir) {
  if (characterState && isDirKey) characterState->HandleSwipe(dir);
}

void CharacterControl::SetBuffProp() {
  curBuffTime = 0;
  isBuffProp = true;
}

// ---- Contacts ----------------------------------------------------------------------------------------
void CharacterControl::onTriggerEnter(Ref<Collider> other) {
  Ref<SceneObject> touched = &other->object();
  if (touched->tag == "Obstacle" || touched->tag == "Obstacle_Interective")
    handleObstacleContact(touched);
  else if (touched->tag == "Prop") {
    if (auto prop = touched->get<PropSpawn>()) prop->GetProp(this);
  } else if (touched->tag == "Bomb")
    GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(1, true));
  else if (touched->layer == Layer::Monster)
    handleMonsterContact(touched);
}

void CharacterControl::handleObstacleContact(Ref<SceneObject> touched) {
  auto obstacle = GetObstacleComponentUpwards(touched);
  // At low frame rates, an obstacle that was knocked away may touch the hero again while it flies off.
  if (!obstacle || obstacle->CheckHitFly()) return;
  if (character->isRide && obstacle->CanBeHitFly()) return obstacle->OnHitFly();
  switch (obstacle->triggerType) {
    case TriggerType::普通: break;
    case TriggerType::上跳:
      if (character->isJump) return;
      break;
    case TriggerType::下滑:
      if (character->isRoll || character->isRollLoop) return;
      break;
    default: return;
  }
  obstacle->GetObstacle(this);
  if (IsPlayer() && obstacle && obstacle->staticsticsType == StatisticsType::怪物)
    GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(obstacle));
}

void CharacterControl::handleMonsterContact(Ref<SceneObject> touched) {
  // Bullets and thrown stones deal their own damage.
  if (touched->getInParents<Bullet>() || touched->getInParents<BossBrumaxStoneCtrl>()) return;
  auto monster = touched->getInParents<MonsterControl>();
  // A monster that has just been killed lies on the road for a moment. It must not hurt the hero.
  if (monster && (monster->isBoss || monster->curHealth <= 0)) return;
  float damage = monster ? float(monster->attackforce) : 1;
  GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(damage, true));
  if (monster) monster->OnSkillKilled();
}

Ref<ObstacleComponent> CharacterControl::GetObstacleComponentUpwards(Ref<SceneObject> col) {
  auto known = obstacleCompDic.find(col.index);
  if (known != obstacleCompDic.end() && known->second.object == col && known->second.obstacle)
    return known->second.obstacle;
  auto obstacle = col->getInParents<ObstacleComponent>();
  if (obstacle) obstacleCompDic[col.index] = {col, obstacle};
  return obstacle;
}

}  // namespace game
