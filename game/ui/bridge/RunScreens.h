// The screens shown during a run, as far as the run reaches them itself.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

ENUM(Gesture, Left, Right, Up, Down, Click, ShowTip, None)

class TutorialUI final : public Component {  // on the panel PanelNames::TutorialPanel, over its text
 public:
  COMPONENT(TutorialUI, Component, ShowWithDuration, Hide, ShowTip)
  void ShowWithDuration(Gesture, Ref<SceneObject> clickTarget, float seconds);  // until the gesture is made
  void Hide();
  void ShowTip(std::string text, float seconds);
};

class ShootCanvas final : public Component {  // the aim cross over the picture
 public:
  COMPONENT(ShootCanvas, Component, HideCross)
  static inline Ref<ShootCanvas> instance;
  void onCreate() override;
  void HideCross() {}
};

struct ItemDropMgr {  // the boxes dropped in a run
  static inline int ownBox = 0;
  static void LevelInit() { ownBox = 1; }
};

struct PickUpPetEvent : GameEvent {
  static constexpr const char* name = "PickUpPetEvent";
  explicit PickUpPetEvent(int petId) : GameEvent(name), petId(petId) {}
  int petId;
};
struct PickUpPropEvent : GameEvent {
  static constexpr const char* name = "PickUpPropEvent";
  explicit PickUpPropEvent(int propId) : GameEvent(name), propId(propId) {}
  int propId;
};

}  // namespace game
