// A beam along a curve that the runner slides on.
#pragma once
#include "engine/core/Mesh.h"
#include "engine/picture/Material.h"
#include "game/road/splines/SRSpline.h"

namespace game {

class SRSplineRail final : public Component {
 public:
  static constexpr int NUMBER_OF_FACES = 4;
  static constexpr float QUALITY_LOD_FOR_COLLIDER = 0.5f;
  COMPONENT(SRSplineRail, Component, splineType, Width, Height, SplineStep, points, mat, InitRail)
  SRSplineType splineType = SRSplineType::BSpline;
  float Width = 2, Height = 2;
  int SplineStep = 20;  // sections along the beam
  std::vector<Ref<SceneObject>> points;
  Ref<Material> mat;
  std::shared_ptr<ISRSpline> spline = std::make_shared<SRCubicBSpline>();

  void onEnable() override;
  void onLateFrame() override;  // in edit mode the beam follows its points
  void onDestroy() override;

  void InitRail();
  // In the rail's own frame.
  void GetPositionAtDistance(float distance, Vec3& position, Quat& rotation) const;
  Ref<Mesh> GetMesh(int splineStep, Ref<Mesh>& slot) const;

 private:
  void updateSpline();
  SRSplineType curSplineType = SRSplineType::BSpline;
  Ref<Mesh> mesh, colliderMesh;
};

class SRRailPoint final : public Component {  // marks a rail's point
 public:
  COMPONENT(SRRailPoint, Component)
  void onLateFrame() override;
};

class SRTest final : public Component {  // sends an object along a rail
 public:
  COMPONENT(SRTest, Component, rail, player, speed, distance)
  Ref<SRSplineRail> rail;
  Ref<SceneObject> player;
  float speed = 1, distance = 0;
  void onFrame() override;
};

}  // namespace game
