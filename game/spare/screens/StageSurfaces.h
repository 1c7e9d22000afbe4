// Small components for the showroom. The game doesn't use them at present.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
}

namespace game {

class UIAnimatorControl;

// Places a hero in front of a separate camera, whose picture a CameraTexture can display.
class CameraRenderPrefab final : public Component {
 public:
  COMPONENT(CameraRenderPrefab, Component, rolePos, targetCamera, roleModel, roleAni, ShowRole)
  Ref<SceneObject> rolePos;
  Ref<Camera> targetCamera;
  Ref<SceneObject> roleModel;
  Ref<UIAnimatorControl> roleAni;
  void ShowRole(int roleId);
};

class BacLoop final : public Component {  // background tiles that scroll down endlessly
 public:
  COMPONENT(BacLoop, Component, bac, BacMoveSpeed, YPositionForMoveTop)
  std::vector<Ref<SceneObject>> bac;
  float BacMoveSpeed = 1;            // units per second
  float YPositionForMoveTop = -497;  // a tile that has moved down to this height returns to the top
  void onFrame() override;
};

}  // namespace game
