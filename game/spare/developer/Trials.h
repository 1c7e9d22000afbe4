// Small experiments by developers. The game doesn't use them.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"
#include "game/developer/Developer.h"

namespace game {

// A bullet that turns towards its target.
class BulletMove final : public Component {
 public:
  COMPONENT(BulletMove, Component, speed, acceleration, _skewing, turnSpeed, turnacceleration, _target)
  void onFrame() override;
  float speed = 14, acceleration = 0.5f, _skewing = 1.4f, turnSpeed = 0.5f, turnacceleration = 0;
  Ref<SceneObject> _target;
};

// Fires a copy of `bullet` every `delyTime` seconds.
class ButtelCreater final : public Component {
 public:
  COMPONENT(ButtelCreater, Component, bullet, target, delyTime, startTime)
  void onFrame() override;
  Ref<SceneObject> bullet, target;
  float delyTime = 0.5f;
  double startTime = 0;
};

class RotateTest final : public Component {
 public:
  COMPONENT(RotateTest, Component, speed)
  void onFrame() override { object().rotate({0, float(speed) * Time::delta, 0}); }
  int speed = 0;
};

class MouseTest final : public Control {
 public:
  COMPONENT(MouseTest, Control)
  void press(const Pointer&) override;
  void enter(const Pointer&) override;
  void leave(const Pointer&) override;
};

class QuaterionTest final : public Component {
 public:
  COMPONENT(QuaterionTest, Component, Target)
  void onFrame() override;
  Ref<SceneObject> Target;
};

// Scrolls the object "SymbolPosition" vertically. If it has been dragged too far, it springs back.
class ScrollObject final : public Component {
 public:
  COMPONENT(ScrollObject, Component, instance, ItemPrefab, maxItem, maxHight, moveSpeed, dragSpeed, OnDrag, Refresh)
  void onCreate() override { instance = this; }
  void onEnable() override { target_ = {}; }
  void onStart() override { moved_ = world.find("SymbolPosition"); }
  void onFrame() override;
  void OnDrag(Vec2 alt);
  void Refresh() {}
  static inline Ref<ScrollObject> instance;
  Ref<SceneObject> ItemPrefab;
  int maxItem = 20;
  float maxHight = 0, moveSpeed = 0, dragSpeed = 0;

 private:
  Ref<SceneObject> moved_;
  Vec3 target_;
};

// A list that keeps scrolling after a fling.
class UIScrollViewTest final : public DeveloperPart {
 public:
  COMPONENT(UIScrollViewTest, DeveloperPart, inertiaDuration, scrollY)
  void onFrame() override;
  void onImmediateDraw() override;
  float inertiaDuration = 0.5f, scrollY = 0;

 private:
  void onTouchEnded();
  float moved_ = 0, fling_ = 0;
  double flingStartTime_ = 0;
};

class Test2 final : public Component {
 public:
  COMPONENT(Test2, Component)
  void onCreate() override;
};

class UIRoleAniListener final : public Component {
 public:
  COMPONENT(UIRoleAniListener, Component, DebugLos)
  void DebugLos();
};

// `OnDrawGizmos` draws the path of a jump from this position for the level editor. Nothing calls it yet.
class JumpTipGizmos final : public Component {
 public:
  COMPONENT(JumpTipGizmos, Component, MaxJumpTime, speed_Move, speedY, gravity, OnDrawGizmos)
  void OnDrawGizmos();
  float MaxJumpTime = 1, speed_Move = 25, speedY = 10, gravity = 20;
};

// ---- Fields of all kinds, to test how the editor shows them ----
ENUM(InspectorType, A, B, C)
struct InspectorVO {
  RECORD(InspectorVO, num, bln, f, str, cc, type, vec, qut, obj)
  int num = 0;
  bool bln = false;
  float f = 0;
  std::string str;
  Colour cc;
  InspectorType type{};
  Vec3 vec;
  Quat qut;
  Ref<SceneObject> obj;
};
class InspectorVO1 final : public Component {
 public:
  COMPONENT(InspectorVO1, Component, bln, str, num, cc)
  bool bln = false;
  std::string str;
  int num = 0;
  Colour cc;
};
class InspectorMain final : public Component {
 public:
  COMPONENT(InspectorMain, Component, mineType, a1, ff1, horPlayerSpeedMax, horSpeedCurve, horPlayerSpeedMax2, rect,
            horSpeedCurve2, methodBln, f2, f3, voTitle, intArr, voTitle1, MethodLog)
  void MethodLog();
  InspectorType mineType{};
  int a1 = 0;
  float ff1 = 0, horPlayerSpeedMax = 80, horPlayerSpeedMax2 = 80, f2 = 0, f3 = 0;
  Curve horSpeedCurve = Curve::linear(0, 0, 1, 1), horSpeedCurve2 = Curve::linear(0, 0, 1, 1);
  Rect rect;
  bool methodBln = false;
  InspectorVO voTitle;
  std::vector<int> intArr;
  Ref<InspectorVO1> voTitle1;
};

}  // namespace game
