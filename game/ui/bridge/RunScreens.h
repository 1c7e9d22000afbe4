// The screens shown during a run, as far as the run reaches them itself.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

// The aim cross in scenes without the run's own screen, on a canvas of its own; with one it only tells that.
class ShootCanvas final : public Component {
 public:
  COMPONENT(ShootCanvas, Component, CrossIcon, EventSystemObj, tempTime, HideCross)
  static inline Ref<ShootCanvas> instance;
  Ref<SceneObject> CrossIcon, EventSystemObj;
  float tempTime = 0;  // until it hides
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
