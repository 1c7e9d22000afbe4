#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

// A short message that rises after a delay, first slowly to `toPos`, then quickly to `endPos`, where it disappears.
class UIAlertItem final : public Component {
 public:
  COMPONENT(UIAlertItem, Component, tipLabel, tipStr, time, delayTime, fromPos, toPos, endPos)
  using OnAlertTipFinish = std::function<void(Ref<UIAlertItem>, bool isHalf)>;
  Ref<Label> tipLabel;  // if null, the first label on this object or its children is used
  std::string tipStr;
  float time = 0;       // seconds; the message reaches `toPos` after half of this time
  float delayTime = 0;  // seconds before the message starts to rise
  const double shownAt = Time::realNow;
  Vec3 fromPos, toPos, endPos;
  OnAlertTipFinish mEvt;  // called with isHalf = true at toPos, and with false at endPos
  void onCreate() override;

  void showTip(std::string tips, float delayTime, float time, Vec3 fromPos, Vec3 toPos, Vec3 endPos, OnAlertTipFinish);
  void showTip(std::string tips);  // not used by the game; doesn't change the label
  // Moves this message so that it doesn't cover the others.
  void moveBelow(const std::vector<Ref<UIAlertItem>>& others);

 private:
  void showText();  // also makes the background taller if there are several lines
  void replay();
  Routine rise();
  Vec3 defaultFromPos{0, 100, 0}, defaultTopPos{0, 250, 0}, defaultEndPos{0, 400, 0};  // copied from UIManager
  float defaultTime = 3;
};

}  // namespace game
