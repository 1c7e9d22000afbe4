// A fork of the road: the hero waits until the player has chosen, then walks onto the road that is built for him.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/obstacles/scripts/PassingMode.h"

namespace game {

class Ground;
struct ObstacleTriggerInfo;

class RoadChooser final : public Component {  // beside the level script that offers it
 public:
  COMPONENT(RoadChooser, Component, LeftRoadStartTrans, RightRoadStartTrans, useCurRoad, useLeftRoad, useRightRoad,
            curRoadEndTrans, enable, roadid, StartUpdate, choose, stay)
  static inline Ref<RoadChooser> latest;  // of those that have offered a choice
  void onLateFrame() override;            // a remote's arrows choose: last, or they would move him as well
  void onDisable() override { mode_.drop(); }

  void DeSerialize(const ObstacleTriggerInfo&);
  void Serialize(ObstacleTriggerInfo&) const;  // for the level editor
  void OnDrawGizmos() const;
  void StartUpdate();  // offers the choice
  bool isOffering() const;
  void choose(bool isLeft);
  void stay();  // on the present road

  Ref<SceneObject> LeftRoadStartTrans, RightRoadStartTrans;
  bool useCurRoad = false, useLeftRoad = true, useRightRoad = true;  // what is offered
  Ref<SceneObject> curRoadEndTrans;                                  // where he turns into the chosen road
  bool enable = false;                                               // the choice is on offer
  int roadid = 0;                                                    // chosen: 0 left, 1 right

 private:
  Routine MovePlayer(bool isLeft);
  Ref<Ground> chosen_;
  PassingMode mode_;
};

}  // namespace game
