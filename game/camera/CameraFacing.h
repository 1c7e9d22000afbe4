// Components that move, turn or resize objects, such as markers, to suit the main camera. CameraTexture shows the image
// of another camera.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Renderer;
class RenderTexture;
}  // namespace engine

namespace game {

// Keeps an object on the side of `rotCenter` that faces the camera.
class BiaoJiRotToCamera final : public Component {
 public:
  COMPONENT(BiaoJiRotToCamera, Component, rotCenter, orilocalPosition, self, dis, camTrans)
  void onCreate() override;
  void onFrame() override;
  void onDisable() override;
  Ref<SceneObject> rotCenter;  // the object to orbit; it is turned towards the camera
  Vec3 orilocalPosition;       // position to restore when the component is disabled
  Ref<SceneObject> self;
  float dis = 0;  // distance from `rotCenter`
  Ref<SceneObject> camTrans;

 private:
  void place();
};

// Turns an object towards the main camera.
class LookAtMainCamera final : public Component {
 public:
  // The first value turns the object towards the camera's position; the second keeps it parallel to the screen.
  ENUM_INSIDE(LOOKTYPE, 面朝摄像机, 面朝摄像机角度不变)
  COMPONENT(LookAtMainCamera, Component, LookType)
  void onFrame() override;
  LOOKTYPE LookType{};
};

// Enlarges a marker as it gets farther from the camera, so that it stays easy to see.
class FixScaleByCameraDistance final : public Component {
 public:
  COMPONENT(FixScaleByCameraDistance, Component, mainCam, self, dis, maxScaleDis, scalefactor, oriScale)
  void onCreate() override;
  void onLateFrame() override;
  void onDisable() override;
  Ref<Camera> mainCam;
  Ref<SceneObject> self;
  float dis = 0;
  float maxScaleDis = 0;  // the marker is enlarged only while it is closer than this
  float scalefactor = 0.01f;
  Vec3 oriScale;
};

class CameraTexture final : public Component {  // shows the image of another camera on this object
 public:
  COMPONENT(CameraTexture, Component, t)
  void onFrame() override;
  Ref<RenderTexture> t;

 private:
  Ref<Renderer> _render;
};

}  // namespace game
