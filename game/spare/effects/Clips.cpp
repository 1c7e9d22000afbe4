/*
 * Holds three independent clip components. The airship one switches between showing weapon
 * renderers and activating fire points, the ordered player steps through a list by watching the
 * state of the current clip, and the last poses a model each time it is enabled.
 */
#include "game/spare/effects/Clips.h"

#include "engine/core/Text.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Renderer.h"
#include "game/common/log/VelkarLog.h"
#include "game/effects/Poses.h"

namespace game {

REGISTER(AirShipCtrl)

// ---- Airship ----------------------------------------------------------------------------------------
void AirShipCtrl::arm(bool isReady) {
  for (size_t i = 0; i < weapons.size(); ++i) {
    if (auto shown = weapons[i] ? weapons[i]->get<Renderer>() : nullptr) shown->setEnabled(!isReady);
    // Fire points are matched to weapons by index, and their list may be shorter.
    if (i < firePoints.size() && firePoints[i]) firePoints[i]->setActive(isReady);
  }
}

REGISTER(AnimationOrderPlay)

// ---- Playing clips in order -------------------------------------------------------------------------
void AnimationOrderPlay::onEnable() { begin(0); }
void AnimationOrderPlay::begin(size_t index) {
  index_ = index;
  clipState_ = nullptr;
  // An index past the end finishes the sequence, and so does an empty entry, even if more clips
  // follow it.
  if (!anim || index >= animClips.size() || !animClips[index]) return setEnabled(false);
  anim->stop();
  anim->play(animClips[index]->name);
  clipState_ = anim->state(animClips[index]->name);
}
void AnimationOrderPlay::onFrame() {
  if (!clipState_) return;
  if (VelkarLog::isOpen) VelkarLog::Log(toString(clipState_->time) + "/" + toString(clipState_->length()));
  // With two clips, the end of the second calls `begin(2)`, which fails the size check and
  // disables the component.
  if (clipState_->time >= clipState_->length()) begin(index_ + 1);
}

REGISTER(StartWithFirstFrame)

void StartWithFirstFrame::onCreate() { anim = get<ClipPlayer>(); }
void StartWithFirstFrame::onEnable() {
  if (anim && aniClip) showFirstPose(*anim, *aniClip);
}

}  // namespace game
