// Animates its object and the objects below it with clips that are played by name.
#pragma once
#include <memory>

#include "engine/motion/Clip.h"
#include "engine/motion/Motion.h"

namespace engine {

class Pose;

class ClipState final : public Object {  // the playback state of a clip in a ClipPlayer
 public:
  COMPONENT(ClipState, Object, name, time, speed, weight, wrap)
  std::string name;
  Ref<Clip> clip;
  float time = 0;  // seconds; can exceed the length of the clip if the clip loops or holds its last pose
  float speed = 1;
  float weight = 1;  // relative to the other clips that animate the same value
  WrapMode wrap = WrapMode::Once;

  float length() const { return clip ? clip->length : 0; }
  float normalizedTime() const { return length() > 0 ? time / length() : 0; }
  void setNormalizedTime(float t) { time = t * length(); }
  bool isPlaying() const { return isPlaying_; }

 private:
  friend class ClipPlayer;
  bool isPlaying_ = false, isFinished_ = false;
  float fadeSpeed_ = 0;  // how much the weight changes per second
  int id_ = -1;          // index of the clip in the player's `Pose`; -1 until `sample` adds it
};

class ClipPlayer final : public Motion {
 public:
  COMPONENT(ClipPlayer, Motion, clip, clips, playsAutomatically)
  Ref<Clip> clip;  // the default clip; if it isn't set, the first of `clips` is the default
  std::vector<Ref<Clip>> clips;
  bool playsAutomatically = true;  // plays the default clip when the object is activated, unless a clip is playing

  ClipPlayer();
  ~ClipPlayer() override;
  void onEnable() override;
  void onDisable() override;
  void onContentCheck() override;

  // These three functions return false if there is no such clip. `play` and `crossFade` continue the clip at
  // `ClipState::time` or, if it has already ended, restart it.
  bool play(std::string_view name = {});  // stops all other clips
  bool crossFade(std::string_view name, float seconds = 0.3f);
  bool queue(std::string_view name);  // plays the clip when all current and queued clips have ended
  void stop();                        // stops and rewinds all clips; the object keeps its pose
  void stop(std::string_view name);
  void sample();  // poses the object immediately, according to `ClipState::time` of the playing clips
  bool isPlaying() const;
  bool isPlaying(std::string_view name) const;

  Ref<ClipState> state(std::string_view name);           // null if there is no such clip
  const std::vector<Ref<ClipState>>& states();           // the states of `clip`, `clips` and all clips that were added
  Ref<ClipState> add(Ref<Clip>, std::string name = {});  // `name` is the clip's own name by default

  void update(float seconds) override;

 private:
  Ref<ClipState> wanted(std::string_view name);  // logs a warning if there is no such clip
  bool begin(Ref<ClipState>);
  void stopAndRewind(ClipState&);
  void move(ClipState&, float seconds);
  void addIfNew(Ref<Clip> own);
  Ref<ClipState> addOrReplaceState(Ref<Clip>, std::string name);
  std::vector<Ref<ClipState>> states_, queue_;
  std::vector<Ref<Clip>> ownClips_;  // the clips from `clip` and `clips` for which a state has been created
  std::unique_ptr<Pose> pose_;
  bool wasInactive_ = true;
  // True if there was no clip to play automatically, so the first clip added will be played.
  bool isAutoplayPending_ = false;
};

}  // namespace engine
