// A curved rail on which the hero can slide.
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
  int SplineStep = 20;  // number of sections along the rail
  std::vector<Ref<SceneObject>> points;
  Ref<Material> mat;
  std::shared_ptr<ISRSpline> spline = std::make_shared<SRCubicBSpline>();

  void onEnable() override;
  void onLateFrame() override;  // draws the rail in the editor
  void onDestroy() override;

  void InitRail();
  // If `splineType` is Hermit, the results are in world space. Otherwise, they are relative to the points' parent.
  void GetPositionAtDistance(float distance, Vec3& position, Quat& rotation) const;
  Ref<Mesh> GetMesh(int splineStep, Ref<Mesh>& slot) const;

 private:
  void updateSpline();
  SRSplineType curSplineType = SRSplineType::BSpline;
  Ref<Mesh> mesh, colliderMesh;
};

// Marks a point of a rail in the editor.
class SRRailPoint final : public Component {
 public:
  COMPONENT(SRRailPoint, Component)
  void onLateFrame() override;
};

// Moves an object along a rail, for testing.
class SRTest final : public Component {
 public:
  COMPONENT(SRTest, Component, rail, player, speed, distance)
  Ref<SRSplineRail> rail;
  Ref<SceneObject> player;
  float speed = 1, distance = 0;
  void onFrame() override;
};

}  // namespace game
