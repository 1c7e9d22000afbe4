// Builds the road with a given name and flies the camera along it in a loop, so that the road can be inspected.
#pragma once
#include "game/road/model/Segment.h"

namespace game {

class RoadFlight final : public Component {
 public:
  COMPONENT(RoadFlight, Component, wanted, road, track, camera, speed, height, distance, length, Fly)
  static inline std::string wanted;  // if set before the scene is loaded, replaces `road`
  std::string road = "Road_1_1";
  int track = 0;  // the track that the camera follows, counted from 0
  Ref<SceneObject> camera;
  float speed = 20, height = 5;
  float distance = 0;  // position of the camera along the road
  float length = 0;    // length of the track

  void onStart() override;
  void onLateFrame() override;
  bool Fly(const std::string& road);  // switches to another road; returns false if it can't be loaded

 private:
  void placeCamera() const;
  Waypoints path_;  // waypoints of the track, relative to this object
};

}  // namespace game
