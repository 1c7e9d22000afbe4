/*
 * Casts a ray forward each frame and, when it meets an obstacle, starts a routine that passes the
 * obstacle's direction to the NPC as a swipe. The routine and the frame check share `isShift`,
 * which suspends detection until the routine has finished waiting.
 */
#include "game/spare/enemies/NPCTrigger.h"

#include "engine/physics/Physics.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/rivals/NPCControl.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

REGISTER(NPCTrigger)

void NPCTrigger::onFrame() {
  if (isShift) return;
  // The ray starts one unit above the object's position. With the default values it reaches 20
  // units ahead.
  Vec3 from = object().position() + Vec3::up, way = object().forward() * (curSpeed * hideObsPerFrame);
  SceneView::Line(from, from + way, Colour::yellow);
  auto hit = Physics::ray(from, way.normalized(), way.length(), 1u << Layer::Obstacle);
  if (!hit) return;
  VelkarLog::Log("Raycast ", hit->object().name);
  // The collider that was hit may belong to a child, so the obstacle component is also looked for
  // in its parents.
  if (auto obstacle = hit->object().getInParents<ObstacleComponent>()) startRoutine(dodge(obstacle));
}
Routine NPCTrigger::dodge(Ref<ObstacleComponent> obstacle) {
  isShift = true;
  VelkarLog::Log("NPC Trigger: ", obstacle->object().name);
  if (npcControl) npcControl->HandleControl(SwipeDir(obstacle->GetMoveDir()));
  co_await seconds(0.7);
  isShift = false;
}

}  // namespace game
