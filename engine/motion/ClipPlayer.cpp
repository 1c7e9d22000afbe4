/*
 * Keeps a playback state per clip name and turns the playing states into a pose. `states` creates
 * the states of `clip` and `clips` on demand, so lookups by name go through it before they read
 * `states_`. Each update moves times and fades first, then samples, and only then ends finished
 * clips and starts a queued one, so that a clip's last pose is still shown. Animation events are
 * collected while the times move and called at the very end, because their handlers may start or
 * stop clips.
 */
#include "engine/motion/ClipPlayer.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/motion/Pose.h"

namespace engine {

REGISTER(ClipState)
REGISTER(ClipPlayer)

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() {
  for (auto& s : states_) destroyNow(s);
}

void ClipPlayer::onEnable() {
  Motion::onEnable();
  // `wasInactive_` is set by `onDisable` only if the object itself is inactive, so switching just
  // this component off and on neither stops nor restarts clips. Without a clip yet, `update`
  // starts the first one that turns up.
  if (!std::exchange(wasInactive_, false) || !playsAutomatically || isPlaying()) return;
  isAutoplayPending_ = states().empty();
  if (!isAutoplayPending_) play();
}
void ClipPlayer::onDisable() {
  if (object().isActive()) return;
  wasInactive_ = true;
  stop();
}

void ClipPlayer::onContentCheck() {
  checkClip(object(), clip);
  for (auto& c : clips) checkClip(object(), c);
}

// ---- States --------------------------------------------------------------------------------------
const std::vector<Ref<ClipState>>& ClipPlayer::states() {
  addIfNew(clip);
  for (size_t i = 0; i < clips.size(); ++i) addIfNew(clips[i]);
  return states_;
}
void ClipPlayer::addIfNew(Ref<Clip> own) {
  // `ownClips_` makes sure that a clip becomes a state only once. Otherwise the next call of
  // `states` would overwrite a state that `add` has replaced under the same name.
  if (!own || std::ranges::find(ownClips_, own) != ownClips_.end()) return;
  ownClips_.push_back(own);
  addOrReplaceState(own, own->name);
}
Ref<ClipState> ClipPlayer::state(std::string_view name) {
  for (auto& s : states())
    if (s->name == name) return s;
  return nullptr;
}
Ref<ClipState> ClipPlayer::add(Ref<Clip> added, std::string name) {
  // The player's own clips must have their states first, so that the added clip replaces one of
  // the same name and the default clip stays in front.
  states();
  return added ? addOrReplaceState(added, name.empty() ? added->name : std::move(name)) : nullptr;
}
Ref<ClipState> ClipPlayer::addOrReplaceState(Ref<Clip> added, std::string name) {
  auto known = std::ranges::find(states_, name, [](auto& s) -> auto& { return s->name; });
  if (known == states_.end()) known = states_.insert(known, new ClipState);
  Ref<ClipState> s = *known;
  s->name = std::move(name);
  s->clip = added;
  s->wrap = added->wrap == WrapMode::Default ? WrapMode::Once : added->wrap;
  // Makes `sample` look up the new clip in the pose. With the old index it would go on mixing the
  // replaced clip.
  s->id_ = -1;
  return s;
}
Ref<ClipState> ClipPlayer::wanted(std::string_view name) {
  if (name.empty() && !states().empty()) return states_.front();
  if (auto s = state(name)) return s;
  std::vector<std::string_view> names;
  for (auto& s : states_) names.push_back(s->name);
  Log::warning("'" + object().path() + "' has no clip '" + std::string(name) + "'" + didYouMean(name, names));
  return nullptr;
}

// ---- Playing -------------------------------------------------------------------------------------
static bool isEndless(const ClipState& s) { return s.wrap == WrapMode::Loop || s.wrap == WrapMode::PingPong; }

bool ClipPlayer::begin(Ref<ClipState> s) {
  if (!s) return false;
  // A state at time 0 with a negative speed counts as ended too, so a clip of 2 seconds played
  // backwards starts at 2.
  bool hasEnded = !isEndless(*s) && (s->speed < 0 ? s->time <= 0 : s->time >= s->length());
  if (hasEnded) s->time = s->speed < 0 ? s->length() : 0;
  s->isPlaying_ = true;
  isAutoplayPending_ = false;
  queue_.clear();
  return true;
}
void ClipPlayer::stopAndRewind(ClipState& s) {
  s.isPlaying_ = false;
  s.time = s.fadeSpeed_ = 0;
}
bool ClipPlayer::play(std::string_view name) {
  auto s = wanted(name);
  if (!begin(s)) return false;
  for (auto& other : states_)
    if (other != s && other->isPlaying_) stopAndRewind(*other);
  s->weight = 1;
  s->fadeSpeed_ = 0;
  return true;
}
bool ClipPlayer::crossFade(std::string_view name, float seconds) {
  auto s = wanted(name);
  if (!s || seconds <= 0 || std::ranges::none_of(states_, [&](auto& o) { return o != s && o->isPlaying_; }))
    return play(name);
  if (!s->isPlaying_) s->weight = 0;
  begin(s);
  for (auto& other : states_) {
    // A clip without weight would get a fade speed of 0 here, and `update` stops only clips whose
    // fade speed is negative.
    if (other != s && other->weight <= 0) stopAndRewind(*other);
    // Each weight reaches its target after `seconds`: with 0.3 seconds, a clip at 0.6 gets -2 per
    // second, and a new one at 0 gets about 3.3.
    if (other->isPlaying_) other->fadeSpeed_ = ((other == s ? 1 : 0) - other->weight) / seconds;
  }
  return true;
}
bool ClipPlayer::queue(std::string_view name) {
  if (!isPlaying()) return play(name);
  auto s = wanted(name);
  if (s) queue_.push_back(s);
  return bool(s);
}
void ClipPlayer::stop() {
  for (auto& s : states_) stopAndRewind(*s);
  isAutoplayPending_ = false;
  queue_.clear();
}
void ClipPlayer::stop(std::string_view name) {
  if (auto s = state(name)) stopAndRewind(*s);
}
bool ClipPlayer::isPlaying() const {
  return std::ranges::any_of(states_, [](auto& s) { return s->isPlaying_; });
}
bool ClipPlayer::isPlaying(std::string_view name) const {
  return std::ranges::any_of(states_, [&](auto& s) { return s->isPlaying_ && s->name == name; });
}

// ---- Updates -------------------------------------------------------------------------------------
void ClipPlayer::sample() {
  if (!isPlaying()) return;
  if (!pose_) pose_ = std::make_unique<Pose>(object(), false);
  for (auto& s : states_) {
    if (!s->isPlaying_ || !s->clip) continue;
    if (s->id_ < 0) s->id_ = pose_->add(s->clip);
    pose_->mix(s->id_, wrapTime(*s->clip, s->wrap, s->time), s->weight);
  }
  pose_->finishLayer();
  pose_->write();
}

void ClipPlayer::move(ClipState& s, float seconds) {
  float from = s.time, length = s.length();
  s.time += s.speed * seconds;
  bool isFinished = s.wrap == WrapMode::Once && (s.speed < 0 ? s.time <= 0 : s.time >= length);
  if (isFinished) s.time = s.speed < 0 ? 0 : length;
  if (s.speed != 0 && seconds > 0) DueEvents::add(s.clip, s.wrap, from, s.time, isFinished);
  if (s.fadeSpeed_ != 0) {
    s.weight += s.fadeSpeed_ * seconds;
    if (s.fadeSpeed_ > 0 && s.weight >= 1) s.weight = 1, s.fadeSpeed_ = 0;
  }
  s.isFinished_ = isFinished;
}

void ClipPlayer::update(float seconds) {
  if (isAutoplayPending_ && !states().empty()) play();
  if (!isPlaying()) return;
  DueEvents events(object());
  for (auto& s : states_) {
    if (s->isPlaying_) move(*s, seconds);
    if (s->isPlaying_ && s->fadeSpeed_ < 0 && s->weight <= 0) stopAndRewind(*s);
  }
  sample();
  for (auto& s : states_)
    if (std::exchange(s->isFinished_, false)) s->isPlaying_ = false;  // keeps `time`, so that it can still be read
  if (!queue_.empty() && !isPlaying()) {
    // `play` clears `queue_` through `begin`, so the queue is taken out first and the rest is put
    // back afterwards: from A, B, C, A plays and B, C remain.
    auto waiting = std::exchange(queue_, {});
    stopAndRewind(*waiting.front());
    play(waiting.front()->name);
    queue_.assign(waiting.begin() + 1, waiting.end());
  }
  events.call();
}

}  // namespace engine
