// Looks for obstacles and props (items to collect) on the road ahead of a rival. The rival dodges most obstacles in its
// lane and moves towards most props.
#pragma once
#include <array>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

class NPCControl;
class ObstacleComponent;

// What a rival sees in one lane.
struct CheckObstacleInfo {
  Ref<ObstacleComponent> roadObjInfo;  // the object that the rival has noticed; null if there is none
  bool isHaveObstacle = false;
  SwipeDir dir = SwipeDir::None;  // the move that dodges the obstacle
  int trackId = 0;
};

class NPCRoadChecker final : public Component {
 public:
  COMPONENT(NPCRoadChecker, Component, AIWatchDistance, AIHideObsProbably, autoFindProp, AIFindPropProbably,
            showRayLine)
  void Init();
  void checkRoadObstacle();
  void handleControl(SwipeDir);
  void getNextPath();  // moves one lane closer to `targetPath`
  bool isPassThisObs() const;
  bool isFindThisProp() const;

  Ref<NPCControl> npcCtrl;
  float AIWatchDistance = 0.7f;  // how far the rival looks ahead, in seconds at its current speed
  // Approximate chances, in percent, of dodging an obstacle and of moving towards a prop.
  int AIHideObsProbably = 80, AIFindPropProbably = 80;
  bool autoFindProp = true;
  bool showRayLine = false;
  std::array<CheckObstacleInfo, 3> roadObsInfo;  // from left to right
  int targetPath = 0, nextPath = 0;
  bool isMoving = false;  // true for a moment after each move; the rival doesn't look ahead during that time

 private:
  enum Sighting { Nothing, SameAsBefore, Obstacle, Prop };
  Sighting look(CheckObstacleInfo& lane);
  Ref<ObstacleComponent> findObjectInLane(int lane) const;
  void moveTowardsProp();
  Routine waitAfterMove();
};

}  // namespace game
