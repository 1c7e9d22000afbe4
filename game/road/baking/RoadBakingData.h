// The light maps of road pieces, as a baking scene recorded them.
#pragma once
#include "game/leveldata/format/DataSerializable.h"
#include "game/road/Common.h"

namespace game {

struct LightmapBakingData : IDataSerializable {  // of one renderer
  int lightmapIndex = 0;
  Vec4 lightmapTilingOffset;  // scale, then offset
  void Serialize(DataSerializer&) override;
};
using LightmapBakingFactory = DefaultDataSerializableFactory<LightmapBakingData>;

struct LightmapBakingArrayData : IDataSerializable {
  DataRecords<LightmapBakingData> lightmapBakingData;
  void Serialize(DataSerializer&) override;
};
using LightmapBakingArrayFactory = DefaultDataSerializableFactory<LightmapBakingArrayData>;

// Of one road piece with one scenery layout.
struct RoadBakingData : IDataSerializable {
  int buildId = 0;                                       // the layout's position, from 0
  DataRecords<LightmapBakingData> roadBakingData;        // the renderers below "model", in their order
  DataRecords<LightmapBakingArrayData> buildBakingData;  // those of each decoration
  void Serialize(DataSerializer&) override;
};
using RoadBakingFactory = DefaultDataSerializableFactory<RoadBakingData>;

struct RoadBakingListData : IDataSerializable {  // all of one road's
  std::string name;
  DataRecords<RoadBakingData> bakings;
  void Serialize(DataSerializer&) override;
};
struct RoadBakingFileData : IDataSerializable {
  DataRecords<RoadBakingListData> roads;
  void Serialize(DataSerializer&) override;
};

}  // namespace game
