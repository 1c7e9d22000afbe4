// Small components for the user interface.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Button.h"
#include "game/common/Common.h"

namespace engine {
class Canvas;
class Material;
}  // namespace engine

namespace game {

// Shows an object `delyTime` seconds after this component is enabled.
class AniActiveAnimation final : public Component {
 public:
  COMPONENT(AniActiveAnimation, Component, delyTime, isAutoPlay, aniObj, Show)
  float delyTime = 0;
  bool isAutoPlay = true;  // whether to hide the object until `delyTime` has elapsed
  Ref<SceneObject> aniObj;
  void onEnable() override;
  void Show() { aniObj->setActive(true); }
};

// Provides the size of the canvas for `PanelRectItem`.
class CanvasRectManager final : public Component {
 public:
  COMPONENT(CanvasRectManager, Component, canvas)
  static inline Ref<CanvasRectManager> instance;
  Ref<Canvas> canvas;
  void onCreate() override { instance = this; }
  Vec2 canvasRect() const;
};

// Scales its object, which was designed for the given width and height, to the size of the canvas.
class PanelRectItem final : public Component {
 public:
  COMPONENT(PanelRectItem, Component, width, height)
  float width = 720, height = 1280;
  void onStart() override;
};

// Rotates its object around the forward axis that the object had when this component was enabled.
class GunRotation final : public Component {
 public:
  COMPONENT(GunRotation, Component, rotateSpeed)
  float rotateSpeed = 0;  // degrees per frame
  void onEnable() override { axis = object().forward(); }
  void onFrame() override { object().setRotation(Quat::around(axis, rotateSpeed) * object().rotation()); }

 private:
  Vec3 axis;
};

// Scrolls the texture of its material sideways.
class UIUVAni final : public Component {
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

// Not used. The values mean: none, change the nickname, redeem a code, open the mailbox, contact customer service.
ENUM(KVFuncType, 无, 修改昵称, 兑换码功能, 邮箱功能, 打开客服)

class KVFuncButton final : public Button {
 public:
  COMPONENT(KVFuncButton, Button)
};

}  // namespace game
