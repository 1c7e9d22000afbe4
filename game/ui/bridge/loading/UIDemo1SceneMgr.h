#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// The root of the stage behind the menu's screens. It stays through a run, whose screens use it, too; with the next menu
// comes a new one.
class UIDemo1SceneMgr final : public Component {
 public:
  COMPONENT(UIDemo1SceneMgr, Component, ClearPos, objNormalBG, objIptvBG, SetVisible, Reset)
  static inline Ref<UIDemo1SceneMgr> instance;
  std::vector<Ref<SceneObject>> ClearPos;  // where models stand
  Ref<SceneObject> objNormalBG, objIptvBG;
  void onCreate() override;
  void onStart() override;

  void SetVisible(bool isShow);   // without the models that stood on it
  void Reset();                   // it goes
  static void show(bool isShow);  // if there is one, and it isn't so already
};

}  // namespace game
