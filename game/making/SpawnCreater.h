// For the level editor: lays a row of coins along a curve through a few points. Its pickup group stores both.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"

namespace game {

using SpawnSplineInterpolator = SplineObstacleInterpolator;
ENUM(SpawnOrientationMode, NODE, TANGENT)  // each point's own rotation, or towards the next one

struct SpawnSplineController {  // the curve's points and times
  RECORD(SpawnSplineController, Duration, OrientationMode, AutoClose, drawGizmos, mTransforms)
  using Points = std::vector<Ref<SceneObject>>;
  void SetupSplineController(const Points& points) { mTransforms = points; }
  void Clear() { mTransforms.clear(); }
  void Setup(bool isRot, Ref<SpawnSplineInterpolator>);
  void SetupSplineInterpolator(SpawnSplineInterpolator&, const Points&) const;
  Vec3 getPointAtTime(float time) const { return mSplineInterp->GetHermiteAtTime(time); }
  Quat GetQuaternionAtTime(float time) const { return mSplineInterp->GetQuaternionAtTime(time); }

  float Duration = 10;
  SpawnOrientationMode OrientationMode = SpawnOrientationMode::NODE;
  ObstacleWrapMode WrapMode = ObstacleWrapMode::ONCE;
  bool AutoClose = false, drawGizmos = true;
  Ref<SpawnSplineInterpolator> mSplineInterp;
  Points mTransforms;
};

class SpawnCreater final : public Component {
 public:
  COMPONENT(SpawnCreater, Component, splineController, splinePoints, golds, goldNum, isHideSpline, isCreatedGold,
            CreateSpawnCreater, ShowSpineController, HideSplineController, CreateSpawn, ClearSpawns, Clear)
  void onCreate() override;
  void onFrame() override;  // draws the curve and its coins' places while the level is edited

  void SetupSplineController(const SpawnSplineController::Points&);
  void CreateSpawnCreater();    // takes over the group's points
  void ShowSpineController();   // positions become objects that can be moved
  void HideSplineController();  // and objects positions
  bool CreateSpawn();           // the coins; false if there are none to make
  std::vector<Ref<SceneObject>> GetGolds() const;
  void ClearSpawns();
  void Clear();
  void ClearSplineController();

  SpawnSplineController splineController;
  Ref<SpawnSplineInterpolator> splineInterpolator;
  std::vector<Ref<SceneObject>> splinePoints, golds;
  int goldNum = 10;
  bool isHideSpline = false;
  std::vector<Vec3> splinePointsPos;  // while they are hidden
  bool isCreatedGold = false;
  int normalGoldCount = 0;  // before low quality halves it

 private:
  bool setUpCurve();
  float timeOfCoin(int i) const;  // on the curve, counted from 0
};

}  // namespace game
