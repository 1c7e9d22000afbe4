#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

// A tip that waits for its turn, rises to a middle point and on to an end, and goes.
class UIAlertItem final : public Component {
 public:
  COMPONENT(UIAlertItem, Component, tipLabel, tipStr, time, delayTime, fromPos, toPos, endPos)
  using OnAlertTipFinish = std::function<void(Ref<UIAlertItem>, bool isHalf)>;
  Ref<Label> tipLabel;  // none: one on the object or below it
  std::string tipStr;
  float time = 0, delayTime = 0;
  const double shownAt = Time::realNow;
  Vec3 fromPos, toPos, endPos;
  OnAlertTipFinish mEvt;  // at the middle point, and at the end
  void onCreate() override;

  void showTip(std::string tips, float delayTime, float time, Vec3 fromPos, Vec3 toPos, Vec3 endPos, OnAlertTipFinish);
  void showTip(std::string tips);                             // the same way as always, from where it is
  void goBelow(const std::vector<Ref<UIAlertItem>>& others);  // so that each can be read

 private:
  void showText();  // a line each makes it higher
  void replay();
  Routine rise();
  Vec3 defaultFromPos{0, 100, 0}, defaultTopPos{0, 250, 0}, defaultEndPos{0, 400, 0};  // the manager's
  float defaultTime = 3;
};

}  // namespace game
