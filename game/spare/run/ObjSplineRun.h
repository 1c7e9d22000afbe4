// Moves an object along the splines of the road pieces.
#pragma once
#include "game/road/splines/Spline.h"

namespace game {

class Ground;

class ObjSplineRun final : public Component {
 public:
  COMPONENT(ObjSplineRun, Component, curDistance, rotSpeed, spline, curGround, Init, Move)
  void Init();
  void Move() { MoveForward(); }
  void MoveForward();
  Vec3 GetMoveDirect() const;

  Quat targetRot;
  Ref<Spline> spline;
  float curDistance = 0;
  Ref<SceneObject> objTransform;
  float rotSpeed = 10;
  Ref<Ground> curGround;
  Vec3 splinePosition, preSplinePosition, moveDirect, shiftPoint;
  float height = 0;
  SplineTrackInfo trackInfo;
};

}  // namespace game
