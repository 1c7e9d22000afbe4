// Records the light maps of road pieces in a file and provides them to the road. Currently, no scene of the game
// contains this component, so the roads have no light maps.
#pragma once
#include <map>

#include "game/road/baking/RoadBakingData.h"

namespace game {

class RoadBakingReceiver final : public Component {
 public:
  COMPONENT(RoadBakingReceiver, Component, file, SaveData, ClearData)
  std::string file = "Baking/RoadBaking";                            // resource file that contains the light maps
  std::map<std::string, DataRecords<RoadBakingData>> roadBakingDic;  // light maps by road name

  void onCreate() override;                   // reads the file if it exists
  static Ref<RoadBakingReceiver> Instance();  // returns null if the scene has none

  // Records the light maps of the road pieces that are children of this object, destroys the road pieces and writes the
  // file.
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
