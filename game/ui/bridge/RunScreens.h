// A simple crosshair, and the events for picking up pets and items.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

// A crosshair that is used if there is no KVUIInterface. If there is one, this object deactivates itself.
class ShootCanvas final : public Component {
 public:
  COMPONENT(ShootCanvas, Component, CrossIcon, EventSystemObj, tempTime, HideCross)
  static inline Ref<ShootCanvas> instance;
  Ref<SceneObject> CrossIcon, EventSystemObj;
  float tempTime = 0;  // seconds until the crosshair is hidden
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onFrame() override;
  void ShowCross(Vec2 pixel, float showTime);
  void HideCross();
};

struct PickUpPetEvent : GameEvent {
  static constexpr const char* Evt_Tag = "PickUpPetEvent";
  explicit PickUpPetEvent(int petId) : GameEvent(Evt_Tag), petId(petId) {}
  int petId;
};
struct PickUpPropEvent : GameEvent {
  static constexpr const char* Evt_Tag = "PickUpPropEvent";
  explicit PickUpPropEvent(int propId) : GameEvent(Evt_Tag), propId(propId) {}
  int propId;
};

}  // namespace game
