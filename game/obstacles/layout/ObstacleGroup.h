// One layout of a road piece: all that the hero meets on it besides the road itself. While it is shown, its objects
// come from the pools as the hero nears, and obstacles go back behind him.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/obstacles/HeroView.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

class Ground;
class ObstacleTrigger;
class PickupSpawnGroup;
struct MonsterFieldInfo;
struct ObstacleGroupData;
struct ObstacleTriggerInfo;
struct PropSpawnInfoData;

class ObstacleGroup final : public Component {
 public:
  COMPONENT(ObstacleGroup, Component, ShowDistance, HideDistance, ReverseShowDistance, ReverseHideDistance,
            canUseDriver, obstacleInfoList, obstacleContainerList, propSpawnInfos, pickupGroups, monsterInfoList,
            obstacleTriggerInfoList, obstacleContainers, obstacleObjs, props, monsterObjs, obstacleTriggerList,
            buffProps, parentGround, startShow, showAllContainer, isSorted, sortOrder, ShowObstacles, StopCheckShow,
            PutbackObstacles, SerializeObstacles, DeserializeObstacles, TransObstacleGroup, CreateObstacleContainer,
            CreateCoinSpline)
  void onFrame() override;

  void CreateObstacleGroup(const ObstacleGroupData&, bool isPlaying);  // not playing: for the level editor
  void WriteObstacleGroup(ObstacleGroupData&) const;
  void ShowObstacles();
  void StopCheckShow() { startShow = false; }  // what is out stays
  // The hero is about to stand until `most` monsters of these kinds have fallen: those that he wouldn't get near to come
  // at once. Tells how many there are to wait for, `most` if the layout has none of them.
  int CallMonsters(const std::vector<int>& ids, int most);
  void PutbackObstacles();  // at once; then the piece is told so
  // What its obstacles and triggers hang below; none for an unknown id.
  Ref<SceneObject> GetObstacleContainerTrans(int id, bool isPlaying) const;

  // ---- For the level editor: placed objects become records, and records objects ----
  void SerializeObstacles();
  void DeserializeObstacles();
  void TransObstacleGroupData() const;  // into the record at its object
  void TransObstacleGroup();            // out of it
  void CreateObstacleContainer();
  void CreateCoinSpline();

  // ---- At most one obstacle a call, in the order of the records ----
  void UpdateShowObstacles();
  void UpdateHideObstacles();

  static inline float HideDistance = 200;  // this far behind the hero, obstacles go back to the pools
  static inline float ReverseShowDistance = 40, ReverseHideDistance = 120;  // while he runs back
  float ShowDistance = 300;
  bool canUseDriver = true;  // carried

  std::vector<std::shared_ptr<ObstacleComponentFieldInfo>> obstacleInfoList;  // along the road, once shown
  std::vector<std::shared_ptr<ObstacleContainerFieldInfo>> obstacleContainerList;
  std::vector<std::shared_ptr<PropSpawnInfoData>> propSpawnInfos;
  std::vector<std::shared_ptr<MonsterFieldInfo>> monsterInfoList;
  std::vector<std::shared_ptr<ObstacleTriggerInfo>> obstacleTriggerInfoList;
  std::vector<Ref<PickupSpawnGroup>> pickupGroups;

  // ---- Those out now, by record ----
  std::vector<Ref<ObstacleContainer>> obstacleContainers;
  std::vector<Ref<SceneObject>> obstacleObjs, props, monsterObjs;
  std::vector<Ref<ObstacleComponent>> obstacleComps;
  std::vector<Ref<ObstacleTrigger>> obstacleTriggerList;
  std::vector<Ref<SceneObject>> buffProps;  // only stored layouts have some

  Ref<Ground> parentGround;
  bool startShow = false;
  bool showAllContainer = false;  // the carriers begin anew
  bool isSorted = false, sortOrder = false;
  int curObstacleTriggerIndex = 0;         // the next one to appear
  int curObsShowID = 0, curObsHideID = 0;  // the next ones of UpdateShowObstacles and UpdateHideObstacles

 private:
  struct Waiting {  // an obstacle that has not come yet
    Vec3 place;
    float nearSquared;  // at which it comes on a road run forwards
    int record;         // -1: it has come
  };
  // ---- Building ----
  Ref<ObstacleContainer> createContainer(size_t i);
  void createPickups(const ObstacleGroupData&, bool isPlaying);
  // ---- Showing ----
  void sortObstacles();
  void listWaiting();
  void placeProps();
  void resetContainers();
  void showObstacles(const HeroView&);
  void hideObstacles(const HeroView&);
  bool isLeftBehind(size_t i, const HeroView&) const;
  void showPickups(const HeroView&);
  bool isInView(Vec3 localPosition, float near, const HeroView&) const;
  void showMonsters(const HeroView&);
  void showNextTrigger();
  void ShowObstacleByInfo(size_t i);
  void HideObstacleByInfo(size_t i);
  void ShowMonsterByInfo(size_t i);
  Ref<SceneObject> holderOf(int containerId);
  // ---- Putting back ----
  void putBackOwn(std::vector<Ref<SceneObject>>& objects);
  void putBackPickups();
  void putBackMonsters();
  void removeTriggers();

  std::vector<Waiting> waiting_;  // in the order of their records
  std::vector<int> out_;          // records whose obstacles are out
  uint32_t placedAt_ = 0;         // the layout's moves when `waiting_` was listed
  bool isShown_ = false;          // until it is put back
};

}  // namespace game
