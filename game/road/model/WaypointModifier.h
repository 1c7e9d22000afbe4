// Changes a chunk's interpolated waypoints before the meshes are built from them.
#pragma once
#include <vector>

#include "engine/core/Names.h"
#include "game/road/Common.h"
#include "game/road/model/KindFactory.h"

namespace game {

ENUM(WaypointModifierType, None, CaveLighting)

class WaypointModifier : public IDataSerializable {
 public:
  WaypointModifierType type;
  explicit WaypointModifier(WaypointModifierType type = WaypointModifierType::None) : type(type) {}
  void Serialize(DataSerializer&) override {}
  virtual void Modify(const TrackChunk&, std::vector<TrackWaypoint>&) const {}
  void Modify(TrackChunk&) const;  // changes the chunk's own interpolated waypoints
};

// Colours the road as if it were lit by lamps that are at least `lightsDistance` metres apart. The cross-sections at
// the lamps are bright, and the others are dark.
class WaypointModifierCaveLighting final : public WaypointModifier {
 public:
  float lightsDistance = 20;
  Colour8 lightColor{255, 255, 255, 255}, noLightColor{127, 127, 127, 255};
  WaypointModifierCaveLighting() : WaypointModifier(WaypointModifierType::CaveLighting) {}
  void Serialize(DataSerializer&) override;
  using WaypointModifier::Modify;
  void Modify(const TrackChunk&, std::vector<TrackWaypoint>&) const override;
};

using WaypointModifierFactory = KindFactory<WaypointModifier>;
template <> const std::vector<WaypointModifierFactory::Kind>& WaypointModifierFactory::kinds();

}  // namespace game
