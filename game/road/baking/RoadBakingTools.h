// Builds the visible road of a road piece that holds its segment, for editing, for baking and for the opening roads.
#pragma once
#include "game/road/baking/TrackBuilder.h"

namespace game {

class RoadBakingTools final : public Component {
 public:
  COMPONENT(RoadBakingTools, Component, buildId, CreateRoadModel, SaveRoadModel, GetBuildGroupCount)
  int buildId = 0;  // the scenery layout to show, from 0

  // "track1", "track2" … below the parent, each with "chunk1", "chunk2" …
  static void CreateSegments(const std::shared_ptr<Segment>&, Ref<SceneObject> parent);
  static void CreateSegment(const std::shared_ptr<Segment>&, Ref<SceneObject> parent, int trackId);

  // ---- In edit mode ----
  void CreateRoadModel();  // builds "model" and the layout's decorations
  void SaveRoadModel();    // takes all of it down again and keeps the record
  int GetBuildGroupCount() const;
  Ref<SceneObject> GetBuildLayout() const;  // the object of the layout `buildId`
};

}  // namespace game
