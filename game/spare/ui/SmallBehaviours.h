// What templates put on their elements, a few lines each.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Button.h"
#include "game/common/Common.h"

namespace engine {
class Canvas;
class Material;
}  // namespace engine

namespace game {

class AniActiveAnimation final : public Component {  // shows an object a while after it was enabled
 public:
  COMPONENT(AniActiveAnimation, Component, delyTime, isAutoPlay, aniObj, Show)
  float delyTime = 0;
  bool isAutoPlay = true;  // hides it until then
  Ref<SceneObject> aniObj;
  void onEnable() override;
  void Show() { aniObj->setActive(true); }
};

class CanvasRectManager final : public Component {  // the canvas that `PanelRectItem` goes by
 public:
  COMPONENT(CanvasRectManager, Component, canvas)
  static inline Ref<CanvasRectManager> instance;
  Ref<Canvas> canvas;
  void onCreate() override { instance = this; }
  Vec2 canvasRect() const;
};

class PanelRectItem final : public Component {  // stretches its object, made for that size, over the canvas
 public:
  COMPONENT(PanelRectItem, Component, width, height)
  float width = 720, height = 1280;
  void onStart() override;
};

class GunRotation final : public Component {  // turns around where it looked when it was enabled
 public:
  COMPONENT(GunRotation, Component, rotateSpeed)
  float rotateSpeed = 0;  // degrees a frame
  void onEnable() override { axis = object().forward(); }
  void onFrame() override { object().setRotation(Quat::around(axis, rotateSpeed) * object().rotation()); }

 private:
  Vec3 axis;
};

class UIUVAni final : public Component {  // lets its picture flow sideways
 public:
  COMPONENT(UIUVAni, Component, mt, UVSpeed, vec)
  Ref<Material> mt;
  float UVSpeed = 1;
  Vec2 vec;
  void onStart() override;
  void onFrame() override;
};

class TestStringBuilder final : public Component {
 public:
  COMPONENT(TestStringBuilder, Component)
};

ENUM(KVFuncType, 无, 修改昵称, 兑换码功能, 邮箱功能, 打开客服)  // what a KVFuncButton stands for

class KVFuncButton final : public Button {
 public:
  COMPONENT(KVFuncButton, Button)
};

}  // namespace game
