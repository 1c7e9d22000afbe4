/*
 * Decides when a `ClipPlayer` starts a clip, either once when the hero is near enough or again and
 * again from a weighted random choice. `Reset` arms the first component and `onFrame` disarms it
 * when the clip starts. The second times the current clip itself and queues the next one when the
 * clip's length has passed.
 */
#include "game/effects/ClipOrders.h"

#include <numeric>

#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "game/effects/Poses.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(AnimationByDistance)
REGISTER(RandomAnimation)

// ---- Playing a clip when the hero comes near --------------------------------------------------------
void AnimationByDistance::Reset() {
  auto player = get<ClipPlayer>();
  if (!animClip || !player) return setEnabled(false);
  showFirstPose(*player, *animClip);
  isWaitingForHero_ = true;
  // If there is no hero yet and none was found before, `hero_` stays null and `onFrame` does
  // nothing until another `Reset` finds one.
  if (auto hero = PlayerControl::Instance()) hero_ = &hero->object();
}
void AnimationByDistance::onFrame() {
  if (!isWaitingForHero_ || !hero_) return;
  // Compares squares, which avoids a root: with a distance of 50, the squared distance must be
  // below 2500.
  if ((hero_->position() - object().position()).lengthSquared() >= activeDistance * activeDistance) return;
  isWaitingForHero_ = false;
  get<ClipPlayer>()->play(animClip->name);
}

// ---- Random clips -----------------------------------------------------------------------------------
void RandomAnimation::onEnable() {
  clipPlayer_ = get<ClipPlayer>();
  totalP = std::accumulate(p.begin(), p.end(), 0);
  upTime = 0;
  currentClip_ = next();
  if (currentClip_ && clipPlayer_) clipPlayer_->play(currentClip_->name);
}
void RandomAnimation::onFrame() {
  if (!currentClip_ || !clipPlayer_) return;
  upTime += Time::delta;
  if (upTime <= currentClip_->length) return;
  upTime = 0;
  currentClip_ = next();
  if (currentClip_) clipPlayer_->queue(currentClip_->name);
}
Ref<Clip> RandomAnimation::next() {
  auto index = size_t(Draw(Random::range(0, 100)));
  // An empty `anims` gives null here, after which `onFrame` chooses no more clips until the
  // component is enabled again.
  return index < anims.size() ? anims[index] : nullptr;
}
int RandomAnimation::Draw(int r) const {
  // With weights 1 and 3, `totalP` is 4. An `r` of 20 gives 80, which lies between 0 and 100 and
  // selects clip 0, while 50 gives 200, which lies between 100 and 400 and selects clip 1. An `r`
  // of 25 gives exactly 100 and falls through to the final return.
  int drawn = r * totalP, before = 0;  // both scaled by 100, because `r` is a percentage
  for (size_t i = 0; i < std::min(anims.size(), p.size()); ++i) {
    if (before < drawn && drawn < before + 100 * p[i]) return int(i);
    before += 100 * p[i];
  }
  return 0;  // reached if `drawn` is 0 or exactly on the boundary between two clips
}

}  // namespace game
