// Builds any road by its name and flies the camera along it, round and round.
#pragma once
#include "game/road/model/Segment.h"

namespace game {

class RoadFlight final : public Component {
 public:
  COMPONENT(RoadFlight, Component, wanted, road, track, camera, speed, height, distance, length, Fly)
  static inline std::string wanted;  // set before the scene loads, it goes before `road`
  std::string road = "Road_1_1";
  int track = 0;  // that the camera follows, from 0
  Ref<SceneObject> camera;
  float speed = 20, height = 5;
  float distance = 0;  // where the camera is along the road
  float length = 0;    // of the road

  void onStart() override;
  void onLateFrame() override;
  bool Fly(const std::string& road);  // another road in place of this one; false if there is none

 private:
  void placeCamera() const;
  Waypoints path_;  // in the frame of this object
};

}  // namespace game
