#include "game/obstacles/contact/ObstacleAnimComponent.h"

#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/HeroView.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"

namespace game {

REGISTER(ObstacleAnimComponent)

static const ObstacleAnimClip* pickRandom(const ObstacleAnimComponent::Clips& clips) {
  return clips.empty() ? nullptr : &clips[size_t(Random::range(0, int(clips.size())))];
}
static std::string nameOf(const ObstacleAnimClip* clip) { return clip ? clip->clip : std::string(); }

// ---- Records ----------------------------------------------------------------------------------------
static void readClips(ObstacleAnimComponent::Clips& to, const DataRecords<ObstacleAnimClipData>& from) {
  to.clear();
  for (auto& clip : from)
    if (clip) to.emplace_back(*clip);
}
static void writeClips(DataRecords<ObstacleAnimClipData>& to, const ObstacleAnimComponent::Clips& from) {
  to = emptyValue;
  for (auto& clip : from) to.push_back(clip.record());
}

void ObstacleAnimComponent::Deserialize(const ObstacleComponentFieldInfo& info) {
  bool hasClips = info.showAnimClips.IsPresent() || info.idleAnimClips.IsPresent() ||
                  info.activeAnimClips.IsPresent() || info.activedAnimClips.IsPresent();
  if (!hasClips) return;  // keep the template's settings
  activeType = ActiveType(info.activeType);
  readClips(showAnimClips, info.showAnimClips);
  readClips(idleAnimClips, info.idleAnimClips);
  readClips(activeAnimClips, info.activeAnimClips);
  readClips(activedAnimClips, info.activedAnimClips);
  showAnimDis = info.showAnimDis;
  activeAnimDis = info.activeAnimDis;
}
void ObstacleAnimComponent::Serialized(ObstacleComponentFieldInfo& info) const {
  info.activeType = int(activeType);
  writeClips(info.showAnimClips, showAnimClips);
  writeClips(info.idleAnimClips, idleAnimClips);
  writeClips(info.activeAnimClips, activeAnimClips);
  writeClips(info.activedAnimClips, activedAnimClips);
  info.showAnimDis = showAnimDis;
  info.activeAnimDis = activeAnimDis;
}

// ---- Reset ------------------------------------------------------------------------------------------
void ObstacleAnimComponent::Reset() {
  if (!anim) anim = object().getInChildren<ClipPlayer>(true);
  if (!anim) return;
  stopRoutine("PlayActiveAnim");
  activeAnimName.clear();
  animClipName.clear();
  if (showAnimClips.empty()) {
    anim->object().setActive(true);
    return AfterShow();
  }
  animState = AnimState::Hide;
  showAnimName = nameOf(pickRandom(showAnimClips));
  anim->object().setActive(false);
}

void ObstacleAnimComponent::AfterShow() {
  animState = AnimState::Idle;
  if (ResetIdleAnim()) {
    loop(animClipName);
  } else if (activeType != ActiveType::无 && ResetActiveAnim() && anim->play(activeAnimName)) {
    // Show only the first frame of the clip.
    anim->sample();
    anim->stop();
  }
}

bool ObstacleAnimComponent::ResetIdleAnim() {
  animClipName = nameOf(pickRandom(idleAnimClips));
  return !animClipName.empty();
}

bool ObstacleAnimComponent::ResetActiveAnim() {
  auto* clip = pickRandom(activeAnimClips);
  activeAnimName = nameOf(clip);
  auto state = activeAnimName.empty() ? nullptr : anim->state(activeAnimName);
  if (!state) {
    activeAnimName.clear();
    return false;
  }
  state->speed = 1;
  state->time = 0;
  state->wrap = clip->wrapMode;
  return true;
}

void ObstacleAnimComponent::loop(const std::string& clip) {
  auto state = anim->state(clip);
  if (!state) return;
  state->speed = 1;
  state->setNormalizedTime(Random::value());
  state->wrap = WrapMode::Loop;
  anim->play(clip);
}

// ---- Every frame ------------------------------------------------------------------------------------
void ObstacleAnimComponent::UpdateAnimation() {
  if (!anim) return;
  if (animState == AnimState::Hide) CheckShow();
  if (animState == AnimState::Show) {
    auto state = anim->state(showAnimName);
    if (!state || !state->isPlaying() || state->normalizedTime() > 0.95f) AfterShow();
  } else if (animState == AnimState::Idle) {
    CheckActive();
  } else if (animState == AnimState::Active) {
    startActiveAnimation();
  }
}

ObstacleAnimComponent::Near ObstacleAnimComponent::checkDistance(float distance) const {
  auto hero = HeroView::now();
  if (!hero) return Near::No;
  Vec3 place = object().position();
  float ahead = hero->ahead(place), away = hero->distanceSquared(place), limit = distance * distance;
  bool isOnCorrectSide = distance > 0 ? !hero->isReverse || ahead > 0 : ahead < 0;
  if (!isOnCorrectSide) return Near::No;
  bool isAtRequiredDistance = (distance > 0) != hero->isReverse ? away < limit : away > limit;
  return isAtRequiredDistance ? Near::Yes : Near::NotYet;
}

void ObstacleAnimComponent::CheckShow() {
  auto near = checkDistance(showAnimDis);
  if (near == Near::NotYet && anim->object().isSelfActive()) anim->object().setActive(false);
  if (near != Near::Yes) return;
  anim->object().setActive(true);
  auto state = showAnimName.empty() ? nullptr : anim->state(showAnimName);
  if (!state) return AfterShow();
  state->time = 0;
  anim->play(showAnimName);
  animState = AnimState::Show;
}

void ObstacleAnimComponent::CheckActive() {
  if (activeType == ActiveType::主角距离 && checkDistance(activeAnimDis) == Near::Yes) animState = AnimState::Active;
}

// ---- Activation -------------------------------------------------------------------------------------
void ObstacleAnimComponent::activate(ActiveType by) {
  if (animState == AnimState::Idle && activeType == by) animState = AnimState::Active;
}
void ObstacleAnimComponent::GetTrigger() { activate(ActiveType::主角碰撞); }
void ObstacleAnimComponent::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Obstacle") return;
  VelkarLog::Log("OnTriggerEnter", &other->object());
  activate(ActiveType::障碍碰撞);
}

void ObstacleAnimComponent::startActiveAnimation() {
  animState = AnimState::Actived;
  if (activeAnimName.empty() && !ResetActiveAnim()) return PlayActivedAnim();
  startRoutine(PlayActiveAnim());
}

Routine ObstacleAnimComponent::PlayActiveAnim() {
  if (animClipName.empty())
    anim->play(activeAnimName);
  else
    anim->crossFade(activeAnimName);
  co_await seconds(0.5);
  PlayActivedAnim();
}

// Plays the clip that belongs to the hero's last attack or, if there is none, a random one.
void ObstacleAnimComponent::PlayActivedAnim() {
  auto hero = PlayerControl::Instance();
  int strike = hero && hero->attackCtrl ? hero->attackCtrl->AttackAnimID : 0;
  bool hasClipForAttack = strike >= 1 && strike <= int(activedAnimClips.size());
  auto name = nameOf(hasClipForAttack ? &activedAnimClips[size_t(strike) - 1] : pickRandom(activedAnimClips));
  if (!name.empty()) loop(name);
}

}  // namespace game
