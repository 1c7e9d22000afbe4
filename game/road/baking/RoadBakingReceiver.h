// Holds the recorded light maps of the road pieces, on the scene object "Baking".
#pragma once
#include <map>

#include "game/road/baking/RoadBakingData.h"

namespace game {

class RoadBakingReceiver final : public Component {
 public:
  COMPONENT(RoadBakingReceiver, Component, file, SaveData, ClearData)
  std::string file = "Baking/RoadBaking";  // the resource that brings them from the baking scene to the game
  std::map<std::string, DataRecords<RoadBakingData>> roadBakingDic;  // by road name

  void onCreate() override;                   // reads the file, if there is one
  static Ref<RoadBakingReceiver> Instance();  // none without an object "Baking"

  // For the baking scene: records the light maps of the road pieces below this object, which are destroyed,
  // and writes the file.
  void SaveData();
  void ClearData() { roadBakingDic.clear(); }

  DataRecords<LightmapBakingData> GetRoadBakingData(SceneObject& road) const;
  DataRecords<LightmapBakingArrayData> GetBuildBakingData(SceneObject& layout) const;
  static bool CheckBakingExist(const DataRecords<RoadBakingData>&, int buildId);
  std::shared_ptr<RoadBakingData> GetRoadBakingData(const std::string& roadName, int buildId) const;

 private:
  void readFile();
  void writeFile() const;
  static inline Ref<RoadBakingReceiver> instance;
};

}  // namespace game
