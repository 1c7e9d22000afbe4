// Plays clips by name on its object and what lies below it.
#pragma once
#include <memory>

#include "engine/motion/Clip.h"
#include "engine/motion/Motion.h"

namespace engine {

class Pose;

class ClipState final : public Object {  // one clip as one player plays it
 public:
  COMPONENT(ClipState, Object, name, time, speed, weight, wrap)
  std::string name;
  Ref<Clip> clip;
  float time = 0;  // seconds; goes on past the length while it loops or holds its end
  float speed = 1;
  float weight = 1;  // its share where several clips move the same thing
  WrapMode wrap = WrapMode::Once;

  float length() const { return clip ? clip->length : 0; }
  float normalizedTime() const { return length() > 0 ? time / length() : 0; }
  void setNormalizedTime(float t) { time = t * length(); }
  bool isPlaying() const { return isPlaying_; }

 private:
  friend class ClipPlayer;
  bool isPlaying_ = false, isOver_ = false;
  float fade_ = 0;  // change of the weight a second
  int id_ = -1;     // within the pose
};

class ClipPlayer final : public Motion {
 public:
  COMPONENT(ClipPlayer, Motion, clip, clips, playsAutomatically)
  Ref<Clip> clip;  // the one to play without a name; else the first of `clips`
  std::vector<Ref<Clip>> clips;
  bool playsAutomatically = true;  // each time the object is activated

  ClipPlayer();
  ~ClipPlayer() override;
  void onEnable() override;
  void onDisable() override;
  void onContentCheck() override;

  // A clip starts at its state's `time`, one that had ended at its beginning. False if there is no such clip.
  bool play(std::string_view name = {});  // at once, instead of all others
  bool crossFade(std::string_view name, float seconds = 0.3f);
  bool queue(std::string_view name);  // from its beginning, once what plays now has ended
  void stop();                        // rewinds; the object stays as it is
  void stop(std::string_view name);
  void sample();  // poses the object now, as of the playing clips' times
  bool isPlaying() const;
  bool isPlaying(std::string_view name) const;

  Ref<ClipState> state(std::string_view name);  // none if there is no such clip
  const std::vector<Ref<ClipState>>&
  states();  // those of `clip` and `clips`, whenever they were set, and the added ones
  Ref<ClipState> add(Ref<Clip>, std::string name = {});  // under its own name if none is given

  void update(float seconds) override;

 private:
  Ref<ClipState> wanted(std::string_view name);  // logs a name that there is not
  bool begin(Ref<ClipState>);
  void halt(ClipState&);
  void move(ClipState&, float seconds);
  void note(Ref<Clip> own);
  Ref<ClipState> put(Ref<Clip>, std::string name);
  std::vector<Ref<ClipState>> states_, queue_;
  std::vector<Ref<Clip>> known_;  // of `clip` and `clips`
  std::unique_ptr<Pose> pose_;
  bool wasInactive_ = true, isDue_ = false;  // due: to play by itself, once it has a clip
};

}  // namespace engine
