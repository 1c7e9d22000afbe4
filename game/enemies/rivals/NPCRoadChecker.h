// The eyes of a rival: he dodges most obstacles in his lane, and goes for most props.
#pragma once
#include <array>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

class NPCControl;
class ObstacleComponent;

struct CheckObstacleInfo {             // a lane
  Ref<ObstacleComponent> roadObjInfo;  // the last thing seen on it
  bool isHaveObstacle = false;
  SwipeDir dir = SwipeDir::None;  // what dodges it
  int trackId = 0;
};

class NPCRoadChecker final : public Component {
 public:
  COMPONENT(NPCRoadChecker, Component, AIWatchDistance, AIHideObsProbably, autoFindProp, AIFindPropProbably,
            showRayLine)
  void Init();
  void checkRoadObstacle();
  void handleControl(SwipeDir);
  void getNextPath();  // one lane nearer to `targetPath`
  bool isPassThisObs() const;
  bool isFindThisProp() const;

  Ref<NPCControl> npcCtrl;
  float AIWatchDistance = 0.7f;                         // how far he looks, in seconds of his way
  int AIHideObsProbably = 80, AIFindPropProbably = 80;  // of 0 to 99, inclusive
  bool autoFindProp = true;
  bool showRayLine = false;
  std::array<CheckObstacleInfo, 3> roadObsInfo;  // left to right
  int targetPath = 0, nextPath = 0;
  bool isMoving = false;  // he has just moved, and doesn't look

 private:
  enum Seen { Nothing, SameAsBefore, Obstacle, Prop };
  Seen look(CheckObstacleInfo& lane);
  Ref<ObstacleComponent> thingOn(int lane) const;
  void goForProp();
  Routine waitShortly();
};

}  // namespace game
