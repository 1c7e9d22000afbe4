#include "game/obstacles/movement/MoveToTarget.h"

#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(MoveToTarget)

void MoveToTarget::MoveTo(Vec3 position) {
  target = position;
  startPosition_ = Self->position();
  Vec3 way = target - startPosition_;
  bounceDiretion = Vec3{way.x, 0, way.z}.normalized();
  bounceSpeedY = GetBounceSpeedY(startPosition_, target, speed, gravity);
  VelkarLog::Log("bounceSpeedY:", bounceSpeedY);
  isMove = moveTime > 0;
  time = 0;
  setCollectable(false);
  destroy(Ref<SceneObject>(&object()), destroyTime);
}
float MoveToTarget::GetBounceSpeedY(Vec3 start, Vec3 end, float pace, float fall) {
  Vec3 way = end - start;
  moveTime = pace > 5 ? Vec3{way.x, 0, way.z}.length() / pace : 0;
  return moveTime > 0 ? way.y / moveTime + moveTime * fall * 0.5f : 0;
}

void MoveToTarget::onFrame() {
  if (!isMove) return;
  time += Time::delta;
  if (time < moveTime) return Bounce();
  isMove = false;
  Self->setPosition(target);
  setCollectable(true);
}
void MoveToTarget::Bounce() {
  float rise = bounceSpeedY * time - gravity * time * time / 2;
  Self->setPosition(startPosition_ + bounceDiretion * (speed * time) + Vec3::up * rise);
}
void MoveToTarget::setCollectable(bool isOn) {
  if (auto collider = get<Collider>()) collider->setEnabled(isOn);
}

}  // namespace game
