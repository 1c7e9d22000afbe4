// The part of PlayerModelController that implements `ScanEnemy` and `ScanEnemy1`. They show a marker on each target on
// the screen, one by one. Then `ScanEnemy` fires a beam at each target, and `ScanEnemy1` moves a single beam across
// them. The beams do no damage. At the end, all targets are hit at once.
#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/enemies/bosses/brute/BrumaxBoss.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/LaserControl.h"
#include "game/run/skills/SkillHits.h"

namespace game {

namespace {

struct Targets {
  std::vector<Ref<SceneObject>> points;  // points to aim at
  std::vector<Ref<ObstacleComponent>> obstacles;
  std::vector<Ref<MonsterControl>> monsters;
};

bool isOnScreen(const Camera& camera, Vec3 place, float margin) {
  Vec3 p = camera.worldToScreen(place);
  Rect screen = camera.pixelRect();
  return p.z > 0 && p.x > -margin && p.x < screen.width + margin && p.y > -margin && p.y < screen.height + margin;
}

// `model.mainCamera` may have been destroyed since it was set.
Ref<Camera> cameraOf(const PlayerModelController& model) {
  return model.mainCamera ? model.mainCamera : Camera::main();
}

Ref<SceneObject> bodyOf(MonsterControl& m) { return m.monsterTrans ? m.monsterTrans : Ref<SceneObject>(&m.object()); }

Targets findTargets(const Camera& camera, float margin) {
  Targets found;
  Vec3 hero = PlayerControl::Instance()->object().position();
  for (auto& collider : Physics::overlapSphere(hero, camera.farClip, 1u << Layer::Obstacle)) {
    auto obstacle = obstacleOf(*collider);
    if (!obstacle || !obstacle->CanBeHitFly()) continue;
    if (std::ranges::count(found.obstacles, obstacle)) continue;  // an obstacle may have several colliders
    if (!isOnScreen(camera, obstacle->body().position(), margin)) continue;
    found.obstacles.push_back(obstacle);
    found.points.push_back(&obstacle->centre());
  }
  // Adds only a point to aim at, because `SkillManager` hits this boss when the skill ends.
  for (auto& brute : world.findAll<BrumaxBoss>()) {
    auto centre = brute->laserTR ? brute->laserTR : brute->bossModel;
    if (brute->bossModel->isActive() && isOnScreen(camera, centre->position(), margin)) found.points.push_back(centre);
  }
  if (!MonsterManager::Instance) return found;
  for (auto& monster : MonsterManager::Instance->monsters) {
    if (!monster || monster->curHealth <= 0) continue;
    auto body = bodyOf(*monster);
    if (!isOnScreen(camera, body->position(), margin)) continue;
    found.monsters.push_back(monster);
    found.points.push_back(monster->monsterCenterTrans ? monster->monsterCenterTrans : body);
  }
  return found;
}

void hitTargets(const Targets& targets, Ref<SceneObject> effect) {
  for (auto& obstacle : targets.obstacles) {
    if (!obstacle) continue;
    if (effect) destroy(world.copy(effect, obstacle->centre().position(), Quat()), 1);
    obstacle->OnHitBySkill();
  }
  for (auto& monster : targets.monsters)
    if (monster) hitMonsterWithSkill(monster);
}

// Returns the muzzle of the hero's own weapon, even if he is using the tank.
Ref<SceneObject> gunMuzzle(const PlayerModelController& model) {
  auto emitter = model.BulletEmitters.empty() ? nullptr : model.BulletEmitters[0];
  return emitter && emitter->launchportTrans ? emitter->launchportTrans : Ref<SceneObject>(&model.object());
}

Ref<LaserControl> makeLaser(const PlayerModelController& model, Quat rotation) {
  if (!model.laserPrefab) return nullptr;
  return world.copy(model.laserPrefab, gunMuzzle(model)->position(), rotation)->get<LaserControl>();
}
void shootAt(const PlayerModelController& model, Vec3 screen) {
  Vec3 from = gunMuzzle(model)->position(),
       aim = LaserControl::screenAimPoint(*cameraOf(model), *gunMuzzle(model), screen);
  if (auto laser = makeLaser(model, Quat::looking(aim - from))) laser->init(distance(from, aim));
}

Routine mark(Ref<PlayerModelController> model, std::vector<Ref<SceneObject>> points) {
  for (auto& point : points) {
    if (point && model->biaojiPrefab) destroy(world.copy(model->biaojiPrefab, point->position(), Quat()), 2);
    co_await seconds(2. / double(points.size()));
  }
}
Routine shootRandomly(Ref<PlayerModelController> model) {  // used if there are no targets; shoots in random directions
  co_await seconds(2);
  for (int i = 0; i < 5; ++i) {
    Rect screen = cameraOf(*model)->pixelRect();
    float x = Random::range(0.2f, 0.8f), y = Random::range(0.3f, 1.f);
    shootAt(*model, {x * screen.width, y * screen.height, 0});
    co_await seconds(0.05);
  }
  co_await seconds(3);
}

}  // namespace

Routine PlayerModelController::ScanEnemy() {
  co_await endOfFrame();  // if the skill has interrupted a camera flight, the camera returns to the hero first
  Targets targets = findTargets(*cameraOf(*this), 0);
  if (targets.points.empty()) {
    co_await shootRandomly(this);
  } else {
    co_await mark(this, targets.points);
    for (auto& point : targets.points) {
      if (point) shootAt(*this, cameraOf(*this)->worldToScreen(point->position()));
      co_await seconds(1. / double(targets.points.size()));
    }
    hitTargets(targets, hitObstacleEffect);
    co_await seconds(3);
  }
  endRoadClearingSkill();
  co_await nextFrame();
  figure()->resetTrigger("EquipSkillOverTrigger");
}

Routine PlayerModelController::ScanEnemy1() {
  Targets targets = findTargets(*cameraOf(*this), 20);
  if (targets.points.empty()) {
    co_await shootRandomly(this);
  } else {
    co_await mark(this, targets.points);
    auto laser = makeLaser(*this, object().rotation());
    co_await seconds(laser ? laser->init(targets.points) : 0);
    hitTargets(targets, hitObstacleEffect);
  }
  endRoadClearingSkill();
}

}  // namespace game
