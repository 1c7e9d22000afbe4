// Elements whose picture changes from sprite to sprite.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// All sprites whose names begin alike, so many a second.
class ImageSpriteAnimation final : public Component {
 public:
  COMPONENT(ImageSpriteAnimation, Component, imagePrefix, m_fps, m_loop)
  std::string imagePrefix = "finger";
  int m_fps = 5;
  bool m_loop = true;  // if not, it ends on the first one
  void onCreate() override;
  void onFrame() override;

 private:
  Ref<Image> mImage;
  std::vector<std::string> m_spriteList;
  bool m_play = false;
  size_t m_curIndex = 0;
  float m_delta = 0;
};

// The second name after `delyTime`, then on to the next ones: loopTime + 1 changes, or without end below 0.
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

// So many rounds, below 0 without end, which are used up: enabled again it rests on the first one.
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
