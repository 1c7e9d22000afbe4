/*
 * Steps an image through a list of sprite names in three ways: by accumulated frame time, by
 * delayed calls that schedule their successors, and by comparing clock readings. An empty list
 * leaves the image as it is.
 */
#include "game/spare/ui/SpriteAnimations.h"

#include "game/ui/framework/ImageUtil.h"

namespace game {

REGISTER(ImageSpriteAnimation)
REGISTER(ImageAnimation)
REGISTER(ImageAnimIgnoreTimeScale)

void ImageSpriteAnimation::onCreate() {
  mImage = get<Image>();
  m_spriteList = ImageUtil::GetSpriteWithPrefix(imagePrefix);
  m_play = !m_spriteList.empty();
}
void ImageSpriteAnimation::onFrame() {
  if (!m_play || m_fps < 1) return;
  m_delta += Time::delta;
  float period = 1 / float(m_fps);
  if (m_delta <= period) return;
  // Keeping the remainder preserves the average rate. At 5 sprites per second, 0.23 seconds leave
  // 0.03 for the next sprite.
  m_delta -= period;
  m_curIndex = (m_curIndex + 1) % m_spriteList.size();
  // The index is 0 again only after a full round, so without `m_loop` the first sprite is set once
  // more and playing ends.
  if (m_curIndex == 0) m_play = m_loop;
  ImageUtil::SetSprite(mImage, m_spriteList[m_curIndex]);
}

void ImageAnimation::onEnable() {
  curIndex = 0;
  // A call still pending from an earlier enable would start a second chain of changes.
  cancelCalls();
  image = get<Image>();
  callLater("change", double(delyTime));
}
void ImageAnimation::change() {
  if (ImageNames.empty()) return;
  ++curIndex;
  ImageUtil::SetSprite(image, ImageNames[size_t(curIndex) % ImageNames.size()]);
  // With a `loopTime` of 1, the first change schedules another and the second doesn't.
  if (loopTime < 0 || loopTime >= curIndex) callLater("change", double(inTime));
}

void ImageAnimIgnoreTimeScale::onEnable() {
  curIndex = 0;
  image = get<Image>();
  LastTime = CurTime = now();
  if (!ImageName.empty()) ImageUtil::SetSprite(image, ImageName[0]);
}
void ImageAnimIgnoreTimeScale::onFrame() {
  if (loopTime == 0 || ImageName.empty()) return;
  if (CurTime - LastTime >= double(period)) {
    curIndex = (curIndex + 1) % ImageName.size();
    // A negative `loopTime` is never counted down, so it never reaches the 0 that ends the
    // animation.
    if (curIndex == 0 && loopTime > 0) --loopTime;
    ImageUtil::SetSprite(image, ImageName[curIndex]);
    LastTime = CurTime;
  }
  CurTime = now();
}

}  // namespace game
