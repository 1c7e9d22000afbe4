// A tool of the level editor: finds out how many copies of each obstacle and decoration a map plan needs at once, and
// which monsters, by moving a runner along its road, and writes that as the level's preloading table.
//
//   tool->AddMapRandomInfoOneKey();              // the plans on its children
//   tool->Calculate(plan, "Level1", true);       // writes content/PreloadingData/Level1.xml
#pragma once
#include <deque>
#include <map>
#include <optional>

#include "game/road/maps/MapContent.h"
#include "game/road/model/Segment.h"
#include "game/spawn/ground/MapRandomManager.h"

namespace game {

struct CalculateBuildData {  // a decoration on the road
  std::string buildName;
  Vec3 position;
  Quat rotation;
  float showDistance = 0;
};

struct CalculateObstacleData {
  int obstalceID = 0;
  Vec3 position;
  Quat rotation;
  float showDistance = 0;
};

template <class Key> class Counts {  // in the order in which the keys were first met
 public:
  int& operator[](const Key& key) {
    auto known = std::find_if(items_.begin(), items_.end(), [&](auto& item) { return item.first == key; });
    return known != items_.end() ? known->second : items_.emplace_back(key, 0).second;
  }
  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }
  auto begin() { return items_.begin(); }
  auto end() { return items_.end(); }
  void clear() { items_.clear(); }

 private:
  std::vector<std::pair<Key, int>> items_;
};

class PreloadingResources final : public Component {
 public:
  COMPONENT(PreloadingResources, Component, mapRandomList, MonsterCount, AddMapRandomInfoOneKey, Calculate, ExportXML,
            Clear)
  using Waypoints = std::vector<TrackWaypoint>;

  void AddMapRandomInfoOneKey();
  void Calculate(Ref<MapRandom> mapRandom, const std::string& fileName, bool isBuildStatic);
  void ExportXML(const std::string& name);
  void Clear();

  // ---- The plan: an entry's position counts on through its scenes ----
  static std::optional<MapContent> GetMapContent(const std::vector<MapContentArr>& list, int& sceneID, int index);
  std::vector<int> GetNextMapIndexBySpecial(int start) const;
  void CalculateBossSegmentLoop();  // the entries that a special one covers, the last followed by the first
  void CalculateSegmentSkip(Ref<MapRandom> mapRandom);  // followed by the entry behind them

  // ---- The road ----
  std::shared_ptr<SegmentSequence> ReadSegment(int sceneID, int roadID);
  static std::optional<Waypoints> GetSegmentWayPoints(const std::shared_ptr<Segment>&, int trackId);
  static Quat TransformLocalRot(const TrackWaypoint& w) { return w.modelRotation * w.rotation; }
  static Vec3 TransformLocalPos(const TrackWaypoint& w) { return w.modelRotation * w.position + w.modelPosition; }
  static Quat TransformRot(const TrackWaypoint& w, Quat rot) { return rot * TransformLocalRot(w); }
  static Vec3 TransformPos(const TrackWaypoint& w, Vec3 pos, Quat rot) { return rot * TransformLocalPos(w) + pos; }
  void Move(const Waypoints& wayPoints, Vec3 pos, Quat rot, float speed);

  // ---- What stands on it ----
  void GetObstacleData(const SegmentSequence&, const DataRecords<ObstacleComponentFieldInfoData>&, Vec3 pos, Quat rot,
                       float showDistance, const DataRecords<ObstacleTriggerInfoData>&, int obstacleID);
  static std::vector<CalculateObstacleData> GetObstacleDataList(const DataRecords<ObstacleComponentFieldInfoData>&,
                                                                Vec3 pos, Quat rot, float showDistance);
  static std::vector<CalculateObstacleData> GetObstacleTriggerDataList(const DataRecords<ObstacleTriggerInfoData>&,
                                                                       Vec3 pos, Quat rot, float showDistance);
  static CalculateObstacleData GetSmsInfoData(const ObstacleTriggerInfoData&, int obstacleID, Vec3 pos, Quat rot,
                                              float showDistance);
  static std::vector<CalculateBuildData> GetBuildDataList(const DataRecords<BuildInfoData>&, Vec3 pos, Quat rot,
                                                          float showDistance);

  // ---- Counting ----
  void CalculateObstacles(Vec3 position, Vec3 forward);  // what the runner sees, and what he has left behind
  void CalculateBuilds(Vec3 position, Vec3 forward);
  void CalculateObstacle(int id);  // one comes into view
  void CalculateBuild(const std::string& name);
  void CalculateBuildStatic(const DataRecords<BuildInfoData>&);  // all of a layout at once
  void CalculateBuildsStatic(const DataRecords<BuildInfoData>& cur, const DataRecords<BuildInfoData>& next);
  void CalculateBuildRecycleStatic(const DataRecords<BuildInfoData>&);
  bool CheckMonsterExist(int id) const;
  template <class Key> static void DictionaryCopy(Counts<Key>& d1, Counts<Key>& d2) {
    for (auto& [key, count] : d1) count = d2[key];
  }

  std::vector<MapRandomInfo> mapRandomList;
  bool isFirstObstacle = true;  // the first piece's own content is still to come
  bool isBuildStatic = false;   // decorations come with their piece, not by distance
  int curSceneID = -1, nextSceneID = -1;
  int curMapIndex = 0, nextMapIndex = 0;
  std::optional<MapContent> curMapContent, nextMapContent;
  Vec3 curSegmentPos, nextSegmentPos;
  Quat curSegmentRot, nextSegmentRot;
  std::vector<MapContentArr> mapContentArrList;
  std::map<std::string, std::shared_ptr<SegmentSequence>> segmentList;  // none: there is no such road
  Counts<std::string> buildList, buildPoolList;                   // copies needed, and those of them that are free
  std::vector<CalculateBuildData> buildOpenList, buildCloseList;  // still to be seen; shown
  Counts<int> obstacleList, obstaclePoolList;
  std::vector<CalculateObstacleData> obstacleOpenList, obstacleCloseList;
  std::vector<int> monsterList;
  float MonsterCount = 0;

 private:
  struct Piece {  // an entry's road with the layouts that it shows
    std::shared_ptr<SegmentSequence> segment;
    std::shared_ptr<ObstacleGroupData> obstacles;
    std::shared_ptr<BuildGroupData> builds;
    int obstacleID = 0;
    bool hasStaticBuilds() const;
  };
  struct Stretch {  // of road in a run
    Piece piece;
    Waypoints path;
    Vec3 position;
    Quat rotation;
    Vec3 end;
    float speed = 0, length = 0;
  };
  std::vector<MapContent> expansionsOf(const MapContent&);
  void calculatePairs();  // the current entry with those that may follow
  void calculateEach(const std::vector<MapContent>& cur, const std::vector<MapContent>& next);
  void CalculateSegment();
  void calculateRun();
  void simulateSpecial(bool isLoop);
  bool layNext(const MapContent&, int sceneID, std::deque<Stretch>& road);
  std::optional<Piece> pieceOf(const MapContent&, int sceneID);
  void placeNext(const TrackWaypoint& end, const TrackWaypoint& start);
  void addContent(const Piece&, Vec3 pos, Quat rot);
  void addShownSchemes(const SegmentSequence&, const ObstacleTriggerInfoData&, Vec3 pos, Quat rot, float showDistance);
  void addGenerated(const ObstacleTriggerInfoData&, Vec3 pos, Quat rot, float showDistance);
  void addMonster(int id, int count);

  Ref<MapRandom> plan_;
  std::vector<int> openSchemes_;  // being added: a script may show one from within itself
};

}  // namespace game
