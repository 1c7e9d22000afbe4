// Animations that switch between sprites.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// Plays all sprites whose names start with `imagePrefix`, at `m_fps` sprites per second.
class ImageSpriteAnimation final : public Component {
 public:
  COMPONENT(ImageSpriteAnimation, Component, imagePrefix, m_fps, m_loop)
  std::string imagePrefix = "finger";
  int m_fps = 5;
  bool m_loop = true;  // if false, plays once and returns to the first sprite
  void onCreate() override;
  void onFrame() override;

 private:
  Ref<Image> mImage;
  std::vector<std::string> m_spriteList;
  bool m_play = false;
  size_t m_curIndex = 0;
  float m_delta = 0;
};

// Shows the second sprite after `delyTime` seconds, and the next one every `inTime` seconds. The number of changes is
// one more than `loopTime`, or unlimited if `loopTime` is negative.
class ImageAnimation final : public Component {
 public:
  COMPONENT(ImageAnimation, Component, ImageNames, inTime, delyTime, loopTime, change)
  std::vector<std::string> ImageNames;
  float inTime = 0.5f, delyTime = 0;
  int loopTime = 1;
  void onEnable() override;

 private:
  void change();
  int curIndex = 0;
  Ref<Image> image;
};

// Plays its sprites `loopTime` times, or endlessly if `loopTime` is negative. `loopTime` counts down to 0, so the
// animation isn't repeated when the component is enabled again.
class ImageAnimIgnoreTimeScale final : public Component {
 public:
  COMPONENT(ImageAnimIgnoreTimeScale, Component, IgnoreTimeScale, ImageName, period, loopTime)
  bool IgnoreTimeScale = false;
  std::vector<std::string> ImageName;
  float period = 0.5f;
  int loopTime = 1;
  void onEnable() override;
  void onFrame() override;

 private:
  double now() const { return IgnoreTimeScale ? Time::realNow : Time::now; }
  size_t curIndex = 0;
  Ref<Image> image;
  double LastTime = 0, CurTime = 0;
};

}  // namespace game
