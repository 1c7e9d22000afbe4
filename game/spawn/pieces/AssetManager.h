// Owns all road pieces of a run. Before the run it builds those that the level's map plan can use; during it,
// idle ones are taken out and put back by their road name, as in "Road_2_15": theme 2, map 15.
#pragma once
#include <deque>
#include <map>
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/spawn/pool/PrefabLightData.h"

namespace game {

class Segment;

using OnAssetLoaded = CallBack_Void;

class AssetManager final : public Component {
 public:
  COMPONENT(AssetManager, Component, countThemes, initLocation, TutorialRoads, tutorialRoadsNum, tutorialId, SceneId,
            loadPercent, GetRoad, getObject, addObject, GetRoadSystemObj, IsTutorialEnd, GetTutorialRoad, RoadAssetPath,
            TutorialRoadAssetPath, LoadSceneAsset, LoadDefenseSceneAsset, ImportLightData, AddLightData)
  static Ref<AssetManager> Instance();  // the scene's, or none
  void onCreate() override;

  // ---- Before the run: calls back when all is there, for an empty plan before it returns ----
  void LoadAsset(OnAssetLoaded callBack);
  Routine LoadSceneAsset();
  Routine LoadDefenseSceneAsset();  // a defence level's scene in place of road pieces

  // ---- Idle pieces, the longest idle first. One taken out is inactive until its taker places it ----
  Ref<SceneObject> GetRoad(int themeId, int id);
  Ref<SceneObject> getObject(const std::string& _tag);  // a new one if none is idle
  void addObject(Ref<SceneObject> _obj, bool isActive);
  Ref<SceneObject> GetRoadSystemObj(const std::string& segmentName) const;  // a new piece, or none
  static std::shared_ptr<Segment> LoadRoadSystemSegment(const std::string& segmentName);
  static std::string RoadAssetPath(int sceneID, int mapID);

  // ---- A tutorial's pieces, which stand in the scene ----
  bool IsTutorialEnd() const { return tutorialId >= tutorialRoadsNum; }
  Ref<SceneObject> GetTutorialRoad();
  static std::string TutorialRoadAssetPath(int roadID) { return "Tutorial/Tutorial_" + std::to_string(roadID); }

  // ---- Light maps of level templates ----
  void ImportLightData();  // once
  void AddLightData(Ref<SceneObject> obj) const;
  static std::optional<std::vector<PrefabLightData>> ImportXMLDataInPlayingMode(const std::string& path);

  static inline Ref<AssetManager> instance;
  std::vector<std::map<std::string, std::deque<Ref<SceneObject>>>> dicArrys;  // theme 1 is the first
  int countThemes = 4;
  Vec3 initLocation{0, 10000, 0};  // where idle pieces wait
  std::vector<Ref<SceneObject>> TutorialRoads;
  int tutorialRoadsNum = 3;
  int tutorialId = 0;  // the next of them
  int SceneId = 1;     // the theme that follows the gold road
  OnAssetLoaded assetLoadedCallBack;
  std::shared_ptr<LightList> lightList;  // none until imported
  float loadPercent = 0;                 // of all that the run loads; others carry it on

 private:
  Ref<SceneObject> holderOf(int theme);
  static bool keepsOneCopy();
  void finishLoading();
};

}  // namespace game
