// A tool for the level editor that places a row of coins along a curve through a few points. The PickupSpawnGroup on
// the same object stores the coins and the points.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"

namespace game {

using SpawnSplineInterpolator = SplineObstacleInterpolator;
// How the coins are rotated: like the points of the curve (NODE), or towards the next point (TANGENT).
ENUM(SpawnOrientationMode, NODE, TANGENT)

// The curve and its settings. A position on the curve is given as a time from 0 to `Duration`.
struct SpawnSplineController {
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
  void onFrame() override;  // draws the curve and the positions of the coins while the level is being edited

  void SetupSplineController(const SpawnSplineController::Points&);
  void CreateSpawnCreater();    // loads the points and the number of coins from the pickup group
  void ShowSpineController();   // creates an object for each point, so that the points can be moved
  void HideSplineController();  // removes these objects and remembers their positions
  bool CreateSpawn();           // returns false if no coins can be created
  std::vector<Ref<SceneObject>> GetGolds() const;
  void ClearSpawns();
  void Clear();
  void ClearSplineController();

  SpawnSplineController splineController;
  Ref<SpawnSplineInterpolator> splineInterpolator;
  std::vector<Ref<SceneObject>> splinePoints, golds;
  int goldNum = 10;
  bool isHideSpline = false;
  std::vector<Vec3> splinePointsPos;  // positions of the points while they are hidden
  bool isCreatedGold = false;
  int normalGoldCount = 0;  // the initial `goldNum`; with low graphics quality, half as many coins are created

 private:
  bool setUpCurve();
  float timeAtCoin(int i) const;  // where on the curve the coin with index `i` is; needs at least two coins
};

}  // namespace game
