// A fork in the road. The hero waits until the player has chosen a road and then walks onto it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/obstacles/scripts/TemporaryMode.h"

namespace game {

class Ground;
struct ObstacleTriggerInfo;

class RoadChooser final : public Component {  // sits on the same object as the level script that starts it
 public:
  COMPONENT(RoadChooser, Component, LeftRoadStartTrans, RightRoadStartTrans, useCurRoad, useLeftRoad, useRightRoad,
            curRoadEndTrans, enable, roadid, StartUpdate, choose, stay)
  static inline Ref<RoadChooser> latest;  // the fork that most recently offered a choice
  // Lets the player choose with the arrow keys. The hero's own input is handled earlier in the frame, so the key that
  // chooses a road doesn't also move him.
  void onLateFrame() override;
  void onDisable() override { mode_.drop(); }

  void DeSerialize(const ObstacleTriggerInfo&);
  void Serialize(ObstacleTriggerInfo&) const;  // for the level editor
  void OnDrawGizmos() const;
  void StartUpdate();  // lets the player choose
  bool canChoose() const;
  void choose(bool isLeft);
  void stay();  // lets the hero continue on the current road

  Ref<SceneObject> LeftRoadStartTrans, RightRoadStartTrans;
  bool useCurRoad = false, useLeftRoad = true, useRightRoad = true;  // the roads that the player can choose
  Ref<SceneObject> curRoadEndTrans;                                  // where the hero leaves the current road
  bool enable = false;                                               // true while the player can choose
  int roadid = 0;                                                    // the chosen road: 0 left, 1 right

 private:
  Routine MovePlayer(bool isLeft);
  Ref<Ground> chosenRoad_;
  TemporaryMode mode_;
};

}  // namespace game
