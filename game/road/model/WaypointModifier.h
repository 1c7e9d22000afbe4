// Changes a chunk's interpolated waypoints before its meshes are made from them.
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
  void Modify(TrackChunk&) const;  // its own interpolated ones
};

// A lit cross-section at the chunk's start and after every `lightsDistance` of road, dark ones between.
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
