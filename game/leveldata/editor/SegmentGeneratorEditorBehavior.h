// A component that holds a road segment. In edit mode, it draws the road. It can also draw marks at regular
// intervals along the road.
#pragma once
#include <deque>

#include "game/leveldata/editor/DataSerializableBehavior.h"
#include "game/leveldata/editor/TrackChunkEditorBehavior.h"
#include "game/road/model/Segment.h"

namespace game {

class SegmentGeneratorEditorBehavior final : public DataSerializableBehavior {
 public:
  COMPONENT(SegmentGeneratorEditorBehavior, DataSerializableBehavior, testRandomSeed, useGizmos, size, useTimeLine,
            interval, speed, probability)
  int testRandomSeed = 0;
  std::shared_ptr<Segment> segmentGenerator;
  bool useGizmos = false;  // draws a mark every `size` metres along the road
  float size = 0;
  bool useTimeLine = false;  // draws a mark every `interval` seconds of a run at `speed`
  float interval = 0, speed = 0;
  float probability = 0;

  void onLateFrame() override;

  const IDataSerializableFactory* GetFactory() override { return &SegmentFactory::Instance(); }
  std::shared_ptr<IDataSerializable> GetDataSerializable() override { return segmentGenerator; }
  void SetDataSerializable(std::shared_ptr<IDataSerializable> record) override {
    segmentGenerator = std::dynamic_pointer_cast<Segment>(record);
  }

 private:
  void DrawRoad();
  void DrawLine(bool show, Colour, float step);
  std::deque<TrackPreview> previews;  // one for each chunk that is drawn; reused each frame
};

}  // namespace game
