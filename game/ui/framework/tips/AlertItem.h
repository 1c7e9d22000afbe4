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

// A short message that rises and fades in, stops for a moment, then rises further as it fades out.
class AlertItem final : public Component {
 public:
  COMPONENT(AlertItem, Component, FromPosDefault, StayPosDefault, ToPosDefault, TipState, appearTime, stayTime,
            disappearTime, tipLabel, tipStr, showTip)
  Vec3 FromPosDefault{0, 100, -1000}, StayPosDefault{0, 250, -1000}, ToPosDefault{0, 400, -1000};
  TipMoveState TipState = TipMoveState::None;
  float appearTime = 0.5f;     // seconds
  float stayTime = 1.5f;       // seconds until the message starts to disappear, including appearTime
  float disappearTime = 0.5f;  // seconds
  Ref<Label> tipLabel;         // if null, the first label on this object or its children is used
  std::string tipStr;
  void onCreate() override;

  Vec3& FromPos() { return useCustomPos ? _from : FromPosDefault; }
  Vec3& StayPos() { return useCustomPos ? _stay : StayPosDefault; }
  Vec3& ToPos() { return useCustomPos ? _to : ToPosDefault; }
  // Expects {from, stay, to}. Any other number of positions restores the defaults.
  void setCustomPos(const std::vector<Vec3>& positons);

  void showTip(std::string tips);
  void ChangeMoveTo(Vec3 newPos);  // moves the message to this position over appearTime seconds

 private:
  Routine play();
  void fade(float to, float seconds);
  Vec3 _from, _stay, _to;
  bool useCustomPos = false;
  Ref<Tweening> moving;
};

struct UIManagerExtension {
  RECORD(UIManagerExtension, (showMyTips, overload<void(Ref<UIManager>, std::string, bool)>))
  // Shows a message. If `showSingle` is true, all other messages are removed. Otherwise, they move up.
  static void showMyTips(Ref<UIManager>, std::string tips, bool showSingle);
  static void showMyTips(Ref<UIManager>, const std::string& tips, bool showSingle, Vec3 from, Vec3 stay, Vec3 to);
  static float tipScale();  // all messages are larger on a TV, so that they can be read from a sofa
};

}  // namespace game
