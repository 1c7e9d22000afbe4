// The screens shown during a run, as far as the run reaches them itself.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Camera;
}

namespace game {

ENUM(UITutorialType, None, Shoot, Skill, Enengy)
ENUM(Gesture, Left, Right, Up, Down, Click, ShowTip, None)

class TutorialUI final : public Component {  // on the panel PanelNames::TutorialPanel, over its text
 public:
  COMPONENT(TutorialUI, Component, ShowWithDuration, Hide, ShowTip)
  void ShowWithDuration(Gesture, Ref<SceneObject> clickTarget, float seconds);  // until the gesture is made
  void Hide();
  void ShowTip(std::string text, float seconds);
};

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

class GuidUI final : public Component {  // points at what the player is to touch
 public:
  COMPONENT(GuidUI, Component, SkillBtn, WeaponBtn, kind, target, Complete)
  static inline Ref<GuidUI> Instance;
  void onCreate() override { Instance = this; }
  void Show(UITutorialType, Ref<SceneObject> target, Vec3 clickOffset, Ref<Camera>, CallBack_Void onComplete);
  void Complete();  // the player has touched it
  Ref<SceneObject> SkillBtn, WeaponBtn;
  UITutorialType kind = UITutorialType::None;  // asked for now
  Ref<SceneObject> target;

 private:
  CallBack_Void onComplete_;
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
