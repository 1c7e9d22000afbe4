#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SplineObstacleInterpolator;

ENUM(SplineWrapMode, ONCE, LOOP)

// Moves an element along a smooth way through a row of objects. It starts when it is played, and goes by real time.
class SplineMoveAni final : public Component {
 public:
  COMPONENT(SplineMoveAni, Component, MoveTrans, speed, Duration, WrapMode, isLoop, AutoClose, mTransforms, FinalEvent,
            Play, Init, Reset, getPointAtTime, GetQuaternionAtTime, RenameChildren, Sort, Inverse)
  Ref<SceneObject> MoveTrans;
  float speed = 1;      // of time
  float Duration = 10;  // seconds from the first point to the last
  SplineWrapMode WrapMode = SplineWrapMode::ONCE;
  bool isLoop = false;
  bool AutoClose = false;                     // back to the first point
  std::vector<Ref<SceneObject>> mTransforms;  // the points; they count within their parents, as MoveTrans does
  Binding FinalEvent;                         // at the end, unless it loops

  void onEnable() override { Init(); }
  void onDisable() override { moveFlag = false; }
  void onFrame() override;

  void Play();
  void Init();
  void Reset();  // from the beginning
  Vec3 getPointAtTime(float time) const;
  Quat GetQuaternionAtTime(float time) const;

  // ---- For who sets up the points ----
  void RenameChildren();  // pivot01, pivot02 …
  void Sort();            // by the numbers of ScenePoint__1, ScenePoint__2 …
  void Inverse();

 private:
  void buildSpline();
  Ref<SplineObstacleInterpolator> mSplineInterp;
  float updateTime = 0;
  bool moveFlag = false;
};

}  // namespace game
