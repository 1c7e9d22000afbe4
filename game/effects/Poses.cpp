/*
 * Sets poses directly, either by sampling a clip that is stopped again at once or by computing a
 * rotation from the game's time.
 */
#include "game/effects/Poses.h"

#include "engine/motion/ClipPlayer.h"

namespace game {

REGISTER(SimpleRotation)

void showFirstPose(ClipPlayer& player, const Clip& clip) {
  player.stop();
  if (!player.play(clip.name)) return;
  player.sample();
  player.stop();
}

void SimpleRotation::onStart() {
  trans = &object();
  originalRotation = trans->localRotation();
}
void SimpleRotation::onFrame() {
  // Reduces the angle before narrowing it to `float`: 90 degrees per second give 450 after 5
  // seconds, which becomes 90.
  auto angle = [&](float axis) { return float(std::fmod(Time::now * velocity * axis, 360)); };
  Quat turned = Quat::fromEuler({angle(rotationVector.x), angle(rotationVector.y), angle(rotationVector.z)});
  trans->setLocalRotation(mantainOriginalRotation ? originalRotation * turned : turned);
}

}  // namespace game
