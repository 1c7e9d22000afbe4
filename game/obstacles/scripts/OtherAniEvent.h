// Lets a level script play an animation on scenery near its trigger, such as a gate.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class ClipPlayer;
}

namespace game {

struct OtherAniEvent : GameEvent {
  static constexpr const char* Name = "Other_Ani_Evt";
  OtherAniEvent(int id, std::string name, float limitDis)
      : GameEvent(Name), id(id), name(std::move(name)), limitDis(limitDis) {}
  int id;  // the `AniObjID` of the receivers that should react
  std::string name;
  float limitDis;  // maximum distance from the sender, which must be a SceneObject
};

class OtherAniEventReceiver final : public Component {
 public:
  COMPONENT(OtherAniEventReceiver, Component, AniObjID, ani, receiverDistance)
  int AniObjID = 0;
  Ref<ClipPlayer> ani;
  float receiverDistance = 50;
  void onEnable() override;
  void onDisable() override;

 private:
  void OnGetAniEvt(Ref<Object> sender, const GameEvent&);
};

}  // namespace game
