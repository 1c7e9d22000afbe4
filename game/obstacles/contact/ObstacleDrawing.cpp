// Draws paths in the level editor: how the obstacle flies after a kick, and how a runner flies off a bounce pad.
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

static constexpr float step = 0.01f;  // seconds between two points on a path

void ObstacleComponent::drawPaths() const {
  if (triggerResult == TriggerResult::碰撞击飞) DrawBeHitPath();
  if (triggerResult == TriggerResult::弹跳 && triggerData.bounceTarget && triggerData.bounceStart) DrawBounceLine();
}

void ObstacleComponent::DrawBeHitPath() const {
  Vec3 at = body().position(), away = Quat::fromEuler({0, triggerData.shiftAngle, 0}) * -object().forward();
  for (float time = 0; time < triggerData.flyTime; time += step) {
    float rise = triggerData.upSpeed - time * triggerData.gravity;
    Vec3 next = at + (away * triggerData.flySpeed + Vec3::up * rise) * step;
    SceneView::Line(at, next, Colour::red);
    at = next;
  }
}

void ObstacleComponent::DrawBounceLine() const {
  Vec3 start = triggerData.bounceStart->position(), target = triggerData.bounceTarget->position(), at = start;
  if (triggerData.gravity == 0) return SceneView::Line(start, target, Colour::red);
  float speed = std::max(triggerData.flySpeed, 5.f), gravity = std::max(triggerData.gravity, 5.f);
  float rise = GetBounceSpeedY(target, speed, gravity);
  Vec3 ahead = Vec3{target.x - start.x, 0, target.z - start.z}.normalized();
  for (int i = 1; i <= 1000 && distance(at, target) >= 1; ++i) {
    float time = float(i) * step;
    Vec3 next = start + ahead * (speed * time) + Vec3::up * (rise * time - gravity * time * time / 2);
    SceneView::Line(at, next, Colour::red);
    at = next;
  }
}

float ObstacleComponent::GetBounceSpeedY(Vec3 target, float speed, float gravity) const {
  Vec3 way = target - triggerData.bounceStart->position();
  float time = speed > 5 ? Vec3{way.x, 0, way.z}.length() / speed : 0;
  return time > 0.3f ? way.y / time + time * gravity * 0.5f : 0;
}

}  // namespace game
