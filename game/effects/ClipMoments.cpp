/*
 * Compares the normalised time of a clip with a chosen moment in each frame, then plays a sound,
 * shows an object or copies particles. The components that act once set `pendingClip_` to null
 * when they fire, which keeps them quiet until `onEnable` looks the state up again. The sound
 * component instead wraps the clip's time, so that it can fire in each loop. `OnHitGround` needs
 * no clip and reacts to a collider.
 */
#include "game/effects/ClipMoments.h"

#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioSource.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/Master.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(AduioWithAnimation)
REGISTER(AnimationActiveObject)
REGISTER(OnAnimationEnd)
REGISTER(OnHitGround)

static Ref<ClipState> findClipState(const Component& c, Ref<Clip> clip) {
  auto player = clip ? c.get<ClipPlayer>() : nullptr;
  return player ? player->state(clip->name) : nullptr;
}
// A null state counts as not past, so callers can use null for "nothing to wait for".
static bool isPast(Ref<ClipState> state, float moment) { return state && state->normalizedTime() > moment; }

// ---- Playing a sound --------------------------------------------------------------------------------
void AduioWithAnimation::onEnable() {
  sound_ = get<AudioSource>();
  hasPlayed_ = false;
  clipState_ = animation && ani ? animation->state(ani->name) : nullptr;
  if (clipState_) {
    // The division is done in `float`: 37 gives 0.37, where whole numbers would give 0.
    clipState_->setNormalizedTime(float(Random::range(0, 100)) / 100);
    animation->play(ani->name);
  }
  if (MusicManager::instance && !MusicManager::instance->IsMusicOn()) setEnabled(false);
}
void AduioWithAnimation::onFrame() {
  if (!clipState_ || Master::GameState != GameState::Running) return;
  if (!hasPlayed_ && isPast(clipState_, playAudioTime)) {
    // Set even if the music is off, so that turning it on in the middle of a loop doesn't play the
    // sound late.
    hasPlayed_ = true;
    if (sound_ && MusicManager::instance && MusicManager::instance->IsMusicOn()) sound_->play();
  }
  if (!hasPlayed_ || !isPast(clipState_, 1)) return;
  // Keeps the part beyond the end, so 1.03 becomes 0.03 and the rhythm isn't shifted by the length
  // of a frame.
  clipState_->setNormalizedTime(std::fmod(clipState_->normalizedTime(), 1.f));
  hasPlayed_ = false;
}

// ---- Showing an object and creating particles -------------------------------------------------------
void AnimationActiveObject::onEnable() {
  pendingClip_ = findClipState(*this, animClip);
  if (obj) obj->setActive(false);
}
void AnimationActiveObject::onFrame() {
  if (!isPast(pendingClip_, time)) return;
  pendingClip_ = nullptr;
  if (obj) obj->setActive(true);
}
void AnimationActiveObject::onDisable() {
  if (obj) obj->setActive(false);
}

void OnAnimationEnd::onEnable() { pendingClip_ = particle ? findClipState(*this, animClip) : nullptr; }
void OnAnimationEnd::onFrame() {
  if (!isPast(pendingClip_, createTime)) return;
  pendingClip_ = nullptr;
  // Without `particleTr`, the copy is placed at this object and gets no parent, even if `isFollow`
  // is true.
  auto& place = particleTr ? *particleTr : object();
  world.copy(particle, place.position(), place.rotation(), isFollow ? particleTr : nullptr);
}

void OnHitGround::onTriggerEnter(Ref<Collider> other) {
  VelkarLog::Log(other->object().name);
  if (other->object().layer != Layer::Ground || !particle) return;
  constexpr float reach = 1000;
  // The callback delivers a collider but no point of contact, so a ray straight down finds the
  // place. If it meets no ground within reach, no particles are created.
  if (auto hit = Physics::ray(object().position(), Vec3::down, reach, 1u << Layer::Ground))
    world.copy(particle, hit->point, Quat::identity);
}

}  // namespace game
