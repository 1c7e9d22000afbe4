#include "game/enemies/bosses/robot/BossBomb.h"

#include "engine/physics/Collider.h"
#include "game/enemies/bosses/robot/BossCtrl.h"

namespace game {

REGISTER(BossBomb)

void BossBomb::onFrame() {
  Vec3 place = object().position(), local = object().localPosition();
  float wave = WaterClip.at(float(Time::now) + place.z + place.x);
  object().setLocalPosition({local.x, TempPos.y + 0.3f * wave, local.z});
}

// The road, the boss and objects on the default layer don't set off the mine.
void BossBomb::onTriggerEnter(Ref<Collider> other) {
  SceneObject& touched = other->object();
  if (touched.layer == Layer::Ground || touched.layer == Layer::Default || touched.getInParents<BossCtrl>()) return;
  if (explosion) destroy(world.copy(explosion, object().position() + Vec3::up, Quat()), 2);
  destroy(Ref(&object()));
}

void BossBomb::GetCurve() {
  WaterClip = {WrapMode::PingPong, WrapMode::PingPong, {}};
  for (float height : {0.f, 0.5f, 0.f, -0.5f, 0.f}) WaterClip.add(float(WaterClip.keys.size()) / 4, height);
  WaterClip.keys.erase(WaterClip.keys.begin() + 2);
}

}  // namespace game
