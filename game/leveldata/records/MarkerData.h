// Markers in level layouts. The file format supports these records, but no level contains any, and the game ignores
// them.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct SwitchRoadModeData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, center, size;
  int roadType = 0;

  void Serialize(DataSerializer&) override;
};
using SwicthRoadModeFactory = DefaultDataSerializableFactory<SwitchRoadModeData>;

struct StoryControlData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, center, size;
  int storyID = 0;

  void Serialize(DataSerializer&) override;
};
using StoryControlFactory = DefaultDataSerializableFactory<StoryControlData>;

struct TutorialShowData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  float radius = 0;
  Vec3 center;
  int type = 0;

  void Serialize(DataSerializer&) override;
};
using TutorialShowFactory = DefaultDataSerializableFactory<TutorialShowData>;

}  // namespace game
