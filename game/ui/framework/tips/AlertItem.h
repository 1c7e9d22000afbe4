#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
class Tweening;
}  // namespace engine

namespace game {

class UIManager;

ENUM(TipMoveState, None, Appear, Show, Disappera)

// A toast: fades in as it rises, rests, and fades out as it rises on.
class AlertItem final : public Component {
 public:
  COMPONENT(AlertItem, Component, FromPosDefault, StayPosDefault, ToPosDefault, TipState, appearTime, stayTime,
            disappearTime, tipLabel, tipStr, showTip)
  Vec3 FromPosDefault{0, 100, -1000}, StayPosDefault{0, 250, -1000}, ToPosDefault{0, 400, -1000};
  TipMoveState TipState = TipMoveState::None;
  float appearTime = 0.5f, stayTime = 1.5f, disappearTime = 0.5f;  // stayTime: until it begins to disappear
  Ref<Label> tipLabel;                                             // none: one on the object or below it
  std::string tipStr;
  void onCreate() override;

  Vec3& FromPos() { return useCustomPos ? _from : FromPosDefault; }
  Vec3& StayPos() { return useCustomPos ? _stay : StayPosDefault; }
  Vec3& ToPos() { return useCustomPos ? _to : ToPosDefault; }
  void setCustomPos(const std::vector<Vec3>& positons);  // from, stay, to; any other number: the usual ones

  void showTip(std::string tips);
  void ChangeMoveTo(Vec3 newPos);  // makes room for another one

 private:
  Routine play();
  void fade(float to, float seconds);
  Vec3 _from, _stay, _to;
  bool useCustomPos = false;
  Ref<Tweening> moving;
};

struct UIManagerExtension {
  RECORD(UIManagerExtension, (showMyTips, overload<void(Ref<UIManager>, std::string, bool)>))
  // `showSingle` clears all tips first; without it the older ones move up.
  static void showMyTips(Ref<UIManager>, std::string tips, bool showSingle);
  static void showMyTips(Ref<UIManager>, const std::string& tips, bool showSingle, Vec3 from, Vec3 stay, Vec3 to);
};

}  // namespace game
