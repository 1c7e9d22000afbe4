// Builds the models of a road piece from its segment.
#pragma once
#include "game/road/baking/TrackBuilder.h"

namespace game {

class RoadBakingTools final : public Component {
 public:
  COMPONENT(RoadBakingTools, Component, buildId, CreateRoadModel, SaveRoadModel, GetBuildGroupCount)
  int buildId = 0;  // index of the scenery layout to show, counted from 0

  // Creates the objects "track1", "track2", … under `parent`, with the children "chunk1", "chunk2", …
  static void CreateSegments(const std::shared_ptr<Segment>&, Ref<SceneObject> parent);
  static void CreateSegment(const std::shared_ptr<Segment>&, Ref<SceneObject> parent, int trackId);

  // ---- In edit mode ----
  void CreateRoadModel();  // builds the object "model" and the decorations of the layout
  void SaveRoadModel();    // stores the edited objects in the segment and removes them from the scene
  int GetBuildGroupCount() const;
  Ref<SceneObject> GetBuildLayout() const;  // the object of the layout `buildId`, or null
};

}  // namespace game
