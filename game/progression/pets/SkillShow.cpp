/*
 * Plays skill previews, in which pooled shots fly at moving dummies. fireShots takes an idle shot
 * from the pool or copies the template, places it and calls Init, which starts the flight. When a
 * shot touches a dummy, onTriggerEnter takes a hit point from it through OnObstacleHurt. Shots and
 * dummies stand still until they are initialized, and both take their direction from their
 * rotation at that moment, so they must be turned first.
 */
#include "game/progression/pets/SkillShow.h"

#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER(ShowSkillMoveCtr)
REGISTER(UIObstacleCtr)

Ref<SceneObject> copyIntoStage(const SceneObject& maker, Ref<SceneObject> source, Vec3 place, Quat turn) {
  return world.copy(source, place, turn, maker.parent());
}

// ---- Shots ---------------------------------------------------------------------------------------
void ShowSkillMoveCtr::Init(int index, float duration, bool isDestroy) {
  // Reused shots were deactivated and disabled by `end`, and new ones were disabled in onCreate.
  object().setActive(true);
  setEnabled(true);
  isDestroyPref = isDestroy;
  isAvailable = false;
  object().send("DisableScript", Need::None);
  time = 0;
  lifeTime = duration;
  startFlag = true;
  moveDir = object().forward();
  float ahead = 1;
  if (!skillObjs.empty()) ShowSkillObjs(index % int(skillObjs.size()));
  // With distances {0, 2}, shot 3 uses entry 3 % 2 = 1 and starts 1 + 2 = 3 metres ahead.
  if (!trackStartDistances.empty()) ahead += trackStartDistances[size_t(index) % trackStartDistances.size()];
  object().setPosition(object().position() + moveDir * ahead);
}
void ShowSkillMoveCtr::ShowSkillObjs(int index) {
  for (int i = 0; i < int(skillObjs.size()); ++i)
    if (skillObjs[size_t(i)]) skillObjs[size_t(i)]->setActive(i == index);
}
void ShowSkillMoveCtr::onFrame() {
  if (!startFlag) return;
  time += Time::delta;
  if (time > lifeTime) return end();
  // The delay counts towards the lifetime: with a delay of 0.5 s, a duration of 2 s and a speed of
  // 20, the shot covers about 30 metres.
  if (!dnotMove && time > MoveDelay) object().setPosition(object().position() + moveDir * (Time::delta * speed));
}
void ShowSkillMoveCtr::end() {
  if (isDestroyPref) return destroy(refTo(&object()));
  startFlag = false;
  isAvailable = true;
  setEnabled(false);
  object().setActive(false);
}
void ShowSkillMoveCtr::onTriggerEnter(Ref<Collider> other) {
  if (!startFlag || other->object().tag != "Obstacle") return;
  auto dummy = other->object().get<UIObstacleCtr>();
  // The order matters: the dummy is hurt even if there is no effect to show. A result of 0 is the
  // fatal hit and still shows the effect. The shot flies on and can hit further dummies.
  if (!dummy || dummy->OnObstacleHurt() < 0 || !HitEffect) return;
  auto spread = [](int most) { return float(Random::range(-most, most)); };
  Vec3 place =
      object().position() + FixHitPos + Vec3{spread(HitPosOffsetX), spread(HitPosOffsetY), spread(HitPosOffsetZ)};
  constexpr double effectDuration = 2;
  destroy(copyIntoStage(object(), HitEffect, place), effectDuration);
}

static Ref<ShowSkillMoveCtr> getOrCreateShot(ShotPool& pool, const SceneObject& from, const Ref<SceneObject>& prefab) {
  // Entries whose shot is gone are skipped but stay in the list until clearShots empties it.
  for (auto& shot : pool)
    if (shot && shot->isAvailable) return shot;
  auto shot = copyIntoStage(from, prefab, from.position())->get<ShowSkillMoveCtr>();
  if (shot) pool.push_back(shot);
  return shot;
}
// `from` and `shots` are passed by value because the routine goes on after the caller's arguments
// may have ended.
Routine fireShots(Ref<SceneObject> from, ShotSettings shots, ShotPool& pool, float& timer) {
  for (int i = 0; shots.prefab && i < shots.count; ++i) {
    auto shot = getOrCreateShot(pool, *from, shots.prefab);
    if (!shot) break;
    // Position and rotation must be set before Init, which moves the shot forward from here.
    shot->object().setPosition(from->position() + shots.fixPos);
    shot->object().setEulerAngles(from->eulerAngles() + shots.fixEuler);
    shot->Init(i, shots.duration, shots.isDestroy);
    timer = 0;
    // Waits at least one frame, so an interval of 0 fires one shot per frame. With an interval of
    // 0.1 s and frames of 0.04 s, the next shot follows after three frames.
    do {
      co_await nextFrame();
      timer += Time::delta;
    } while (timer < shots.interval);
  }
}
void clearShots(ShotPool& pool) {
  for (auto& shot : std::exchange(pool, {}))
    if (shot) destroy(refTo(&shot->object()));
}

// ---- Dummies -------------------------------------------------------------------------------------
void UIObstacleCtr::init(int blood) {
  aniCtr = get<ClipPlayer>();
  time = 0;
  startFlag = true;
  moveDir = object().forward();
  object().setPosition(object().position() + moveDir);
  // Only -1 selects the default.
  tempBlood = blood == -1 ? Blood : blood;
  canHit = true;
}
void UIObstacleCtr::onFrame() {
  if (!startFlag) return;
  time += Time::delta;
  if (time > LifeTime) return destroy(refTo(&object()));
  object().setPosition(object().position() + moveDir * (Time::delta * MoveSpeed));
}
int UIObstacleCtr::OnObstacleHurt() {
  // Once the last hit point is gone, further hits return -1, so OnDie is called only once from
  // here. With 5 hit points, the hits return 4, 3, 2, 1 and 0.
  if (!canHit) return -1;
  if (--tempBlood <= 0) {
    canHit = false;
    OnDie();
  } else if (aniCtr) {
    aniCtr->play("受伤");
  }
  return tempBlood;
}
void UIObstacleCtr::OnDie() { startRoutine(die()); }
Routine UIObstacleCtr::die() {
  // Waits for the clip so that it can be seen. Meanwhile onFrame keeps moving the dummy, and may
  // remove it earlier if `LifeTime` runs out.
  if (aniCtr && aniCtr->play("死亡")) co_await seconds(aniCtr->state("死亡")->length());
  destroy(refTo(&object()));
}

}  // namespace game
