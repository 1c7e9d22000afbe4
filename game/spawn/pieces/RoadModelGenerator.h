// On a road piece template that carries its segment as a record: builds the piece's road before it is first used.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SegmentGeneratorEditorBehavior;

class RoadModelGenerator final : public Component {
 public:
  COMPONENT(RoadModelGenerator, Component, isCreated, behavior, CreateRoadModel, DeleteRoadMode)
  bool isCreated = false;
  Ref<SegmentGeneratorEditorBehavior> behavior;  // holds the segment, until the road stands
  void onStart() override { CreateRoadModel(); }

  void CreateRoadModel();  // once
  void DeleteRoadMode();   // takes it down again, in edit mode only
};

}  // namespace game
