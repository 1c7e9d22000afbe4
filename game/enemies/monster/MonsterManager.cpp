#include "game/enemies/monster/MonsterManager.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/ground/RoadPosition.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(MonsterManager)
REGISTER(BossHurtInfo)

void MonsterManager::onCreate() {
  Instance = this;
  // Avoids a large number of contacts when many monsters are close together.
  Physics::ignore(Layer::Monster, Layer::Monster);
  GameEventDispatcher::addListener(MonsterDieEvent::name, {this, &MonsterManager::OnMonsterDie});
}
void MonsterManager::onDestroy() {
  GameEventDispatcher::removeListener(MonsterDieEvent::name, {this, &MonsterManager::OnMonsterDie});
}

// ---- Registration -----------------------------------------------------------------------------------
void MonsterManager::RegMonster(Ref<MonsterControl> monster) {
  if (std::ranges::find(monsters, monster) == monsters.end()) monsters.push_back(monster);
}
void MonsterManager::RemoveMonster(Ref<MonsterControl> monster) { std::erase(monsters, monster); }

void MonsterManager::RemoveMonsterOutGround(Ref<SceneObject> monster, int addCount) {
  std::erase(monsterInGroundList, monster);
  monsterRemovedNum += addCount;
  SpawnManager::returnToPool(monster);
}

// ---- Deaths -----------------------------------------------------------------------------------------
void MonsterManager::OnMonsterDie(Ref<Object>, const GameEvent& event) {
  auto& death = static_cast<const MonsterDieEvent&>(event);
  ++monsterKilledNum;
  GameDataManager::addVal(G_DataType::Tmp_Data1, 1);
  if (auto monster = death.monsterCtrl) {
    Vec3 place = (monster->monsterTrans ? *monster->monsterTrans : monster->object()).position();
    GameEventDispatcher::dispatcherEvent(this, KillMosterEvent(place, true));
    countKillForLevel(monster->monsterID, place);
    CreateAward(place);
  } else if (auto obstacle = death.obstacleComp) {
    GameEventDispatcher::dispatcherEvent(this, KillMosterEvent(obstacle->body().position(), false));
  }
}
void MonsterManager::countKillForLevel(int monsterID, Vec3 place) {
  auto run = GameControl::Instance();
  if (!run || !run->isLevelMode) return;
  auto level = LevelModelManager::Instance();
  bool isTarget = level && level->CompareTarget(LevelType::KillSpecialEnemy, monsterID, 1);
  if (isTarget && KVUIInterface::instance) KVUIInterface::instance->OnLvelTargetChange(place);
  GameDataManager::addVal(G_DataType::Kill_NPC, 1);
}

// Moves a position sideways to the middle of the nearest lane, so that the hero can reach it. In shooting mode, he
// can't change lanes, so his own lane is used.
static Vec3 reachablePosition(Vec3 place) {
  auto hero = PlayerControl::Instance();
  auto road = GroundManager::Instance();
  auto spot = hero && road ? RoadPosition::nearestOnRoad(road->curGround, place, 1) : RoadPosition();
  if (!spot.piece) return place;
  auto& nodes = spot.piece->trackNode;
  Vec3 way = nodes[size_t(spot.segment) + 1]->position() - nodes[size_t(spot.segment)]->position();
  Vec3 right = cross(Vec3::up, way).normalized();  // the hero's right side, even if he is running backwards
  float width = hero->roadWidth, aside = dot(spot.offset, right);
  int nearest = int(aside > width / 2) - int(aside < -width / 2);
  int lane = hero->isShootMode ? hero->character->trackId : nearest;
  return place + right * (float(lane) * width - aside);
}
void MonsterManager::CreateAward(Vec3 position) {
  int drawn = Random::range(0, 101);
  if (awardRate <= float(drawn) / 100 || awards.empty()) return;
  auto award = awards[size_t(Random::range(0, int(awards.size())))];
  if (!award) return;
  removeDistantAwards();
  position = reachablePosition(position);
  constexpr float height = 1;  // height above the road at which the hero can reach the award
  auto ground = Physics::ray(position + Vec3::up * 2, Vec3::down, 10, 1u << Layer::Ground);
  auto hero = PlayerControl::Instance();
  Quat roadRotation = hero ? hero->object().rotation() : Quat();
  awardsOnRoad_.push_back(
      world.copy(award, (ground ? ground->point : position) + Vec3::up * height, roadRotation * award->rotation()));
}
// Removes awards that are at least 100 m away from the hero.
void MonsterManager::removeDistantAwards() {
  constexpr float reach = 100;
  auto hero = PlayerControl::Instance();
  std::erase_if(awardsOnRoad_, [&](auto& award) {
    if (award && (!hero || distance(award->position(), hero->object().position()) < reach)) return false;
    if (award) destroy(award);
    return true;
  });
}

// ---- Other functions --------------------------------------------------------------------------------
void MonsterManager::ClearMonsterBehindRole(float Ang) {
  auto camera = Camera::main();
  if (!camera) return;
  Vec3 from = camera->object().position(), forward = camera->object().forward();
  for (auto& monster : std::vector(monsters)) {
    if (!monster || !monster->monsterTrans) continue;
    Vec3 way = monster->monsterTrans->position() - from;
    if (dot(forward, way) >= 0 && Ang <= 90 - angle(forward, way)) continue;
    monster->AddDieCount();
    RemoveMonster(monster);
    destroy(Ref<SceneObject>(&monster->object()));
  }
}

Ref<MonsterControl> MonsterManager::GetNearestMonster() {
  auto hero = PlayerControl::Instance();
  if (!hero) return nullptr;
  Ref<SceneObject> nearest;
  float least = 100 * 100;
  for (auto& monster : monsterInGroundList) {
    if (!monster || hero->object().toLocal(monster->position()).z <= 5) continue;
    float away = (monster->position() - hero->object().position()).lengthSquared();
    if (away < least) nearest = monster, least = away;
  }
  return nearest ? nearest->get<MonsterControl>() : nullptr;
}

void MonsterManager::AddUnHurtMonsterID(int id) {
  if (!isUnHurt(id)) unHurtMonsterIDList.push_back(id);
}
bool MonsterManager::isUnHurt(int id) const { return std::ranges::count(unHurtMonsterIDList, id) > 0; }

}  // namespace game
