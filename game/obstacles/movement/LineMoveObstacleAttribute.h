// Moves an object along straight lines from node to node.
#pragma once
#include "game/obstacles/movement/PathMoveAttribute.h"
#include "game/obstacles/movement/PathNodes.h"

namespace game {

struct BaseMovePathInfoData;
struct ObstacleComponentFieldInfo;

class LineMoveObstacleAttribute final : public PathMoveAttribute {
 public:
  RECORD_OF(LineMoveObstacleAttribute, PathMoveAttribute, speed, AutoClose, drawGizmos, mTransforms, Duration,
            updateTime, curStepIndex)
  struct LineMoveNode {
    Vec3 Point;
    float Time = 0;  // distance from the first node along the path
  };
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void Reset() override;
  float PathLength(const PathNodes& nodes, bool isClose) const;
  void SetupLineMove(const PathNodes& nodes);

  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&, Ref<SceneObject> owner);
  void DeSerialize(const BaseMovePathInfoData&, Ref<SceneObject> owner);
  void SetData(const LineMoveObstacleAttribute&);
  void DrawGizmos();
  void RenameChildren() { renameNodes(mTransforms); }
  void Sort() { sortNodes(mTransforms); }
  void Inverse() { std::reverse(mTransforms.begin(), mTransforms.end()); }

  float speed = 1;
  float Duration = 10;     // total length of the path in metres; not a time
  bool AutoClose = false;  // whether the path returns to the first node
  bool drawGizmos = true;
  PathNodes mTransforms;
  std::vector<LineMoveNode> lineMoveNodes;
  float updateTime = 0;  // current distance from the first node along the path
  int curStepIndex = 0;
  Vec3 curMoveDir;

 protected:
  float pathSpeed() const override { return speed; }
  float pathLength() const override { return Duration; }
  float progress() const override { return Duration > 0 ? updateTime / Duration : 0; }
  float distanceLeft(bool toEnd) const override { return toEnd ? Duration - updateTime : updateTime; }
  void walk(float length, bool toEnd) override;
  bool canWrap() const override { return true; }  // at the end, the child repeats the movement from where it is
  void wrap(bool toEnd) override;
  void move(float speedPercent, bool /*isMoveBack*/) override { PathMoveAttribute::move(speedPercent, false); }
  void place(float seconds, float speedPercent) override;

 private:
  float distanceInStep() const;
  void updateCurrentStep();
};

}  // namespace game
