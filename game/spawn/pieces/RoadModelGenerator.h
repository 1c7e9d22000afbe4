// Builds a road piece from the segment data stored in its template, before the piece is first used.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SegmentGeneratorEditorBehavior;

class RoadModelGenerator final : public Component {
 public:
  COMPONENT(RoadModelGenerator, Component, isCreated, behavior, CreateRoadModel, DeleteRoadMode)
  bool isCreated = false;
  Ref<SegmentGeneratorEditorBehavior> behavior;  // contains the segment until the road has been built
  void onStart() override { CreateRoadModel(); }

  void CreateRoadModel();  // does nothing if the road already exists
  void DeleteRoadMode();   // removes the road again; only in edit mode
};

}  // namespace game
