/*
 * Passes the fields of the light map records to a DataSerializer under fixed string keys.
 * RoadBakingReceiver uses these methods for both reading and writing, so a changed key affects
 * files that already exist. The records nest from the file through roads and layouts to single
 * renderers.
 */
#include "game/road/baking/RoadBakingData.h"

#include "game/leveldata/format/DataSerializer.h"

namespace game {

void LightmapBakingData::Serialize(DataSerializer& serializer) {
  serializer.Serialize("lightmapIndex", lightmapIndex);
  serializer.Serialize("lightmapTilingOffset", lightmapTilingOffset);
}
void LightmapBakingArrayData::Serialize(DataSerializer& serializer) {
  serializer.Serialize("lightmapBakingData", lightmapBakingData);
}
void RoadBakingData::Serialize(DataSerializer& serializer) {
  serializer.Serialize("buildId", buildId);
  serializer.Serialize("roadBakingData", roadBakingData);
  serializer.Serialize("buildBakingData", buildBakingData);
}
void RoadBakingListData::Serialize(DataSerializer& serializer) {
  serializer.Serialize("name", name);
  serializer.Serialize("bakings", bakings);
}
void RoadBakingFileData::Serialize(DataSerializer& serializer) { serializer.Serialize("roads", roads); }

}  // namespace game
