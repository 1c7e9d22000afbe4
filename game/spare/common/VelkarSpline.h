// Paths through a row of scene objects: position, rotation and scale for any time within the path's duration.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(VelkarSplineTimeType, 空, 点, 距离)  // none, the same time for each segment, time by distance

struct VelkarSplinePointVO {
  RECORD(VelkarSplinePointVO, isControl, pos, quat, scale, distance, time)
  bool isControl = true;  // made between the anchors
  Vec3 pos;
  Quat quat;
  Vec3 scale;
  float distance = 0, time = 0;  // of anchors: from the first one
  VelkarSplinePointVO() = default;
  explicit VelkarSplinePointVO(const SceneObject& anchor)
      : isControl(false), pos(anchor.position()), quat(anchor.rotation()), scale(anchor.localScale()) {}
};

class VelkarSplineLogic {
 public:
  RECORD(VelkarSplineLogic, isClose, isLoop, duration, timeType, pointList)
  static constexpr float LERP = 0.3f, LERP_ROT = 0.25f;
  bool isClose = false;  // returns to the first anchor
  bool isLoop = false;   // times wrap around the duration
  float duration = 1;
  VelkarSplineTimeType timeType = VelkarSplineTimeType::距离;
  std::vector<VelkarSplinePointVO> pointList;  // anchors at 0, 3, 6 …, two control points between them

  void Init(bool isClose, bool isLoop, float duration, VelkarSplineTimeType timeType,
            const std::vector<Ref<SceneObject>>& anchors);
  void SetInitData(bool isClose, bool isLoop, float duration, VelkarSplineTimeType timeType);
  Vec3 GetPos(float time) const;  // of an empty chain: throws std::out_of_range
  Quat GetRot(float time) const;
  Vec3 GetScale(float time) const;

 private:
  void addAnchors(const std::vector<VelkarSplinePointVO>& anchors);
  void addTimes();
  template <class V> V valueAt(float time, V VelkarSplinePointVO::*field) const;
};

class VelkarSpline final : public Component {
 public:
  COMPONENT(VelkarSpline, Component, isClose, isLoop, duration, timeType, distance, transList, AutoAddPoint1Bln, Init,
            GetPos, GetRot, GetScale, RenameChildren, AutoAddPoint1)
  bool isClose = false, isLoop = false;
  float duration = 1;
  VelkarSplineTimeType timeType = VelkarSplineTimeType::距离;
  float distance = 0;                       // of all anchors, as last drawn
  std::vector<Ref<SceneObject>> transList;  // the anchors
  bool AutoAddPoint1Bln = false;
  VelkarSplineLogic logic;

  void Init();  // before the path is asked; nothing with fewer than two anchors
  Vec3 GetPos(float time) const { return logic.GetPos(time); }
  Quat GetRot(float time) const { return logic.GetRot(time); }
  Vec3 GetScale(float time) const { return logic.GetScale(time); }
  void RenameChildren();            // P_00, P_01 …
  void AutoAddPoint1();             // the children, sorted by name, become the anchors
  void onImmediateDraw() override;  // outside a running game: follows anchors that are being moved
};

class VelkarSplineDraw final : public Component {  // what a scene editor shows of the path beside it
 public:
  COMPONENT(VelkarSplineDraw, Component, isDrawDirection, isDrawLine, isDrawTrans, isDrawControl, isDrawScenePos,
            isDrawSceneRot)
  bool isDrawDirection = false, isDrawLine = true, isDrawTrans = false, isDrawControl = false;
  bool isDrawScenePos = false, isDrawSceneRot = false;
};

}  // namespace game
