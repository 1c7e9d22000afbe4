#include "game/road/model/WaypointModifier.h"

#include "game/leveldata/format/DataSerializer.h"
#include "game/road/model/TrackChunk.h"

namespace game {

template <> const std::vector<WaypointModifierFactory::Kind>& WaypointModifierFactory::kinds() {
  static const std::vector<Kind> all{{0, "无", make<WaypointModifier>},
                                     {1, "CaveLightning", make<WaypointModifierCaveLighting>}};
  return all;
}

void WaypointModifier::Modify(TrackChunk& chunk) const { Modify(chunk, chunk.interpolatedWaypoints); }

void WaypointModifierCaveLighting::Serialize(DataSerializer& serializer) {
  serializer.Serialize("lightsDistance", lightsDistance);
  serializer.Serialize("lightColor", lightColor);
  serializer.Serialize("noLightColor", noLightColor);
}

void WaypointModifierCaveLighting::Modify(const TrackChunk&, std::vector<TrackWaypoint>& waypoints) const {
  if (waypoints.size() < 2) return;
  float start = waypoints[0].trackDistanceAbsolute, lastLit = 0;
  waypoints[0].trackColor = waypoints[0].sidewallColor = lightColor;
  for (size_t i = 1; i < waypoints.size(); ++i) {
    TrackWaypoint& w = waypoints[i];
    float along = w.trackDistanceAbsolute - start;
    bool isLit = along > lastLit + lightsDistance;
    if (isLit) lastLit = along;
    w.trackColor = w.sidewallColor = isLit ? lightColor : noLightColor;
  }
}

}  // namespace game
