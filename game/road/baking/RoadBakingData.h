// The light maps of the road pieces, as recorded by RoadBakingReceiver.
#pragma once
#include "game/leveldata/format/DataSerializable.h"
#include "game/road/Common.h"

namespace game {

struct LightmapBakingData : IDataSerializable {  // light map of a single renderer
  int lightmapIndex = 0;
  Vec4 lightmapTilingOffset;  // x and y: scale; z and w: offset
  void Serialize(DataSerializer&) override;
};
using LightmapBakingFactory = DefaultDataSerializableFactory<LightmapBakingData>;

struct LightmapBakingArrayData : IDataSerializable {
  DataRecords<LightmapBakingData> lightmapBakingData;
  void Serialize(DataSerializer&) override;
};
using LightmapBakingArrayFactory = DefaultDataSerializableFactory<LightmapBakingArrayData>;

// The light maps for one scenery layout of a road piece.
struct RoadBakingData : IDataSerializable {
  int buildId = 0;                                       // index of the layout, counted from 0
  DataRecords<LightmapBakingData> roadBakingData;        // light map of each renderer under the object "model"
  DataRecords<LightmapBakingArrayData> buildBakingData;  // light maps of the decorations; only recorded, not used
  void Serialize(DataSerializer&) override;
};
using RoadBakingFactory = DefaultDataSerializableFactory<RoadBakingData>;

struct RoadBakingListData : IDataSerializable {  // the light maps of a road piece, for each of its layouts
  std::string name;
  DataRecords<RoadBakingData> bakings;
  void Serialize(DataSerializer&) override;
};
struct RoadBakingFileData : IDataSerializable {
  DataRecords<RoadBakingListData> roads;
  void Serialize(DataSerializer&) override;
};

}  // namespace game
