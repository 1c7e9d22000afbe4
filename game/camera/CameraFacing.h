// Markers, labels and surfaces that keep to the main camera.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Renderer;
class RenderTexture;
}  // namespace engine

namespace game {

class BiaoJiRotToCamera final : public Component {  // on the side of its centre that faces the camera
 public:
  COMPONENT(BiaoJiRotToCamera, Component, rotCenter, orilocalPosition, self, dis, camTrans)
  void onCreate() override;
  void onFrame() override;
  void onDisable() override;
  Ref<SceneObject> rotCenter;  // is turned with it
  Vec3 orilocalPosition;       // to which it goes back
  Ref<SceneObject> self;
  float dis = 0;  // from the centre
  Ref<SceneObject> camTrans;

 private:
  void place();
};

class LookAtMainCamera final : public Component {
 public:
  ENUM_INSIDE(LOOKTYPE, 面朝摄像机, 面朝摄像机角度不变)  // towards its place; against its direction
  COMPONENT(LookAtMainCamera, Component, LookType)
  void onFrame() override;
  LOOKTYPE LookType{};
};

class FixScaleByCameraDistance final : public Component {  // grows with the distance, so that it can be read
 public:
  COMPONENT(FixScaleByCameraDistance, Component, mainCam, self, dis, maxScaleDis, scalefactor, oriScale)
  void onCreate() override;
  void onLateFrame() override;
  void onDisable() override;
  Ref<Camera> mainCam;
  Ref<SceneObject> self;
  float dis = 0;
  float maxScaleDis = 0;  // from here on it has its own size
  float scalefactor = 0.01f;
  Vec3 oriScale;
};

class CameraTexture final : public Component {  // shows what another camera draws
 public:
  COMPONENT(CameraTexture, Component, t)
  void onFrame() override;
  Ref<RenderTexture> t;

 private:
  Ref<Renderer> _render;
};

}  // namespace game
