// Paths through a list of scene objects. A path gives the position, rotation and scale at any time within its duration.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// 空 gives the whole duration to the last segment, 点 divides it equally, and 距离 in proportion to segment length.
ENUM(VelkarSplineTimeType, 空, 点, 距离)

struct VelkarSplinePointVO {
  RECORD(VelkarSplinePointVO, isControl, pos, quat, scale, distance, time)
  bool isControl = true;  // false for anchors, true for the points that are generated between them
  Vec3 pos;
  Quat quat;
  Vec3 scale;
  float distance = 0, time = 0;  // both measured from the first anchor; 0 for control points
  VelkarSplinePointVO() = default;
  explicit VelkarSplinePointVO(const SceneObject& anchor)
      : isControl(false), pos(anchor.position()), quat(anchor.rotation()), scale(anchor.localScale()) {}
};

class VelkarSplineLogic {
 public:
  RECORD(VelkarSplineLogic, isClose, isLoop, duration, timeType, pointList)
  static constexpr float LERP = 0.3f, LERP_ROT = 0.25f;
  bool isClose = false;  // whether the path returns to the first anchor
  bool isLoop = false;   // whether the path starts again after `duration`
  float duration = 1;
  VelkarSplineTimeType timeType = VelkarSplineTimeType::距离;
  std::vector<VelkarSplinePointVO> pointList;  // anchors at indices 0, 3, 6 …, with two control points in between

  void Init(bool isClose, bool isLoop, float duration, VelkarSplineTimeType timeType,
            const std::vector<Ref<SceneObject>>& anchors);
  void SetInitData(bool isClose, bool isLoop, float duration, VelkarSplineTimeType timeType);
  Vec3 GetPos(float time) const;  // throws std::out_of_range if there are no points
  Quat GetRot(float time) const;
  Vec3 GetScale(float time) const;

 private:
  void addAnchors(const std::vector<VelkarSplinePointVO>& anchors);
  void computeTimes();
  template <class V> V valueAt(float time, V VelkarSplinePointVO::* field) const;
};

class VelkarSpline final : public Component {
 public:
  COMPONENT(VelkarSpline, Component, isClose, isLoop, duration, timeType, distance, transList, AutoAddPoint1Bln, Init,
            GetPos, GetRot, GetScale, RenameChildren, AutoAddPoint1)
  bool isClose = false, isLoop = false;
  float duration = 1;
  VelkarSplineTimeType timeType = VelkarSplineTimeType::距离;
  float distance = 0;                       // length of the straight lines between the anchors; only set in the editor
  std::vector<Ref<SceneObject>> transList;  // the anchors
  bool AutoAddPoint1Bln = false;
  VelkarSplineLogic logic;

  void Init();  // must be called before the path is used; has no effect with fewer than two anchors
  Vec3 GetPos(float time) const { return logic.GetPos(time); }
  Quat GetRot(float time) const { return logic.GetRot(time); }
  Vec3 GetScale(float time) const { return logic.GetScale(time); }
  void RenameChildren();            // renames the anchors to P_00, P_01 …
  void AutoAddPoint1();             // uses the children, sorted by name, as anchors
  void onImmediateDraw() override;  // in the editor, calls `Init` every frame
};

// Options for drawing a spline in the editor. Nothing reads them.
class VelkarSplineDraw final : public Component {
 public:
  COMPONENT(VelkarSplineDraw, Component, isDrawDirection, isDrawLine, isDrawTrans, isDrawControl, isDrawScenePos,
            isDrawSceneRot)
  bool isDrawDirection = false, isDrawLine = true, isDrawTrans = false, isDrawControl = false;
  bool isDrawScenePos = false, isDrawSceneRot = false;
};

}  // namespace game
