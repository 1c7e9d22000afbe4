#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SplineObstacleInterpolator;

ENUM(SplineWrapMode, ONCE, LOOP)

// Moves an object along a smooth curve through the positions of other objects. It starts when `Play` is called, and
// uses real time.
class SplineMoveAni final : public Component {
 public:
  COMPONENT(SplineMoveAni, Component, MoveTrans, speed, Duration, WrapMode, isLoop, AutoClose, mTransforms, FinalEvent,
            Play, Init, Reset, getPointAtTime, GetQuaternionAtTime, RenameChildren, Sort, Inverse)
  Ref<SceneObject> MoveTrans;
  float speed = 1;      // speed factor; 2 moves the object twice as fast
  float Duration = 10;  // seconds for the whole curve if `speed` is 1
  SplineWrapMode WrapMode = SplineWrapMode::ONCE;
  bool isLoop = false;
  bool AutoClose = false;                     // whether the curve returns to the first point
  std::vector<Ref<SceneObject>> mTransforms;  // the points of the curve; MoveTrans is moved to their local positions
  Binding FinalEvent;                         // called at the end, unless isLoop is true

  void onEnable() override { Init(); }
  void onDisable() override { moveFlag = false; }
  void onFrame() override;

  void Play();
  void Init();
  void Reset();  // starts again from the first point
  Vec3 getPointAtTime(float time) const;
  Quat GetQuaternionAtTime(float time) const;

  // ---- Tools for setting up the points ----
  void RenameChildren();  // renames the points to pivot01, pivot02 and so on
  void Sort();            // sorts points named ScenePoint__1, ScenePoint__2 and so on by number
  void Inverse();

 private:
  void buildSpline();
  Ref<SplineObstacleInterpolator> mSplineInterp;
  float updateTime = 0;
  bool moveFlag = false;
};

}  // namespace game
