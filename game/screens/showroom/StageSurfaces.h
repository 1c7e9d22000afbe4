// What shows itself around the showroom, without being asked.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
}

namespace game {

class UIAnimatorControl;

class CameraRenderPrefab final : public Component {  // a hero before a camera of his own, for a CameraTexture
 public:
  COMPONENT(CameraRenderPrefab, Component, rolePos, targetCamera, roleModel, roleAni, ShowRole)
  Ref<SceneObject> rolePos;
  Ref<Camera> targetCamera;
  Ref<SceneObject> roleModel;
  Ref<UIAnimatorControl> roleAni;
  void ShowRole(int roleId);
};

class BacLoop final : public Component {  // tiles that move down without end
 public:
  COMPONENT(BacLoop, Component, bac, BacMoveSpeed, YPositionForMoveTop)
  std::vector<Ref<SceneObject>> bac;
  float BacMoveSpeed = 1;            // a second
  float YPositionForMoveTop = -497;  // from here each goes above the one before it
  void onFrame() override;
};

}  // namespace game
