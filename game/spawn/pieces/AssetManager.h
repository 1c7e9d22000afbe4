// The pool of road pieces. Before a run, it builds the pieces that the level's map plan can use. Pieces are identified
// by their names. For example, "Road_2_15" is piece 15 of theme 2.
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
  static Ref<AssetManager> Instance();  // returns null if the scene has none
  void onCreate() override;

  // ---- Loading before the run ----
  // Calls `callBack` when all road pieces have been built. If the map plan is empty, this happens immediately.
  void LoadAsset(OnAssetLoaded callBack);
  Routine LoadSceneAsset();
  Routine LoadDefenseSceneAsset();  // creates the defence level from its template

  // ---- Idle pieces: the one that has been idle longest is reused first, and the caller has to activate it ----
  Ref<SceneObject> GetRoad(int themeId, int id);
  Ref<SceneObject> getObject(const std::string& _tag);   // creates a new road piece if none is idle
  void addObject(Ref<SceneObject> _obj, bool isActive);  // returns a piece to the pool; `isActive` is ignored
  // Returns a new road piece, or null if there is no such segment or it doesn't contain a complete road.
  Ref<SceneObject> GetRoadSystemObj(const std::string& segmentName) const;
  static std::shared_ptr<Segment> LoadRoadSystemSegment(const std::string& segmentName);
  static std::string RoadAssetPath(int sceneID, int mapID);

  // ---- Tutorial pieces, which are part of the scene ----
  bool IsTutorialEnd() const { return tutorialId >= tutorialRoadsNum; }
  Ref<SceneObject> GetTutorialRoad();
  static std::string TutorialRoadAssetPath(int roadID) { return "Tutorial/Tutorial_" + std::to_string(roadID); }

  // ---- Light maps of templates (see PrefabLightData.h) ----
  void ImportLightData();  // loads the data if it hasn't been loaded yet
  void AddLightData(Ref<SceneObject> obj) const;
  static std::optional<std::vector<PrefabLightData>> ImportXMLDataInPlayingMode(const std::string& path);

  static inline Ref<AssetManager> instance;
  // Idle road pieces by theme and name; theme 1 comes first.
  std::vector<std::map<std::string, std::deque<Ref<SceneObject>>>> dicArrys;
  int countThemes = 4;
  Vec3 initLocation{0, 10000, 0};  // position of idle road pieces
  std::vector<Ref<SceneObject>> TutorialRoads;
  int tutorialRoadsNum = 3;
  int tutorialId = 0;  // index of the next tutorial road piece
  int SceneId = 1;     // `GroundManager::SceneID` is set to this when the rainbow road ends
  OnAssetLoaded assetLoadedCallBack;
  std::shared_ptr<LightList> lightList;  // null until imported
  // Loading progress from 0 to 1. After the road pieces have been loaded, SpawnManager increases it further.
  float loadPercent = 0;

 private:
  Ref<SceneObject> findOrCreateThemeParent(int theme);
  static bool shouldKeepOneCopy();
  void finishLoading();
};

}  // namespace game
