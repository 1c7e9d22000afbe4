#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// The root object of the 3D scene behind the screens of the menu. It is kept during a run and replaced when the menu
// is loaded again.
class UIDemo1SceneMgr final : public Component {
 public:
  COMPONENT(UIDemo1SceneMgr, Component, ClearPos, objNormalBG, objIptvBG, SetVisible, Reset)
  static inline Ref<UIDemo1SceneMgr> instance;
  std::vector<Ref<SceneObject>> ClearPos;   // parents of the hero, weapon, pet and gadget models
  Ref<SceneObject> objNormalBG, objIptvBG;  // backgrounds; the second one is for the TV-box edition
  void onCreate() override;
  void onStart() override;

  void SetVisible(bool isShow);   // also removes the models from `ClearPos`
  void Reset();                   // destroys this object
  static void show(bool isShow);  // calls SetVisible if `isShow` differs from the current state

 private:
  void moveStageToLeftHalf();  // for TVs, where the menu's screens fill the right half
};

}  // namespace game
