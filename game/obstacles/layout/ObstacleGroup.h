// One layout of a road piece: everything on it except the road itself and its scenery. When the layout is shown, its
// props and triggers are created without waiting for the hero. Obstacles, pickups and monsters are taken from the pools
// when the hero approaches them, and obstacles are returned when he has left them behind.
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

  void CreateObstacleGroup(const ObstacleGroupData&, bool isPlaying);  // `isPlaying` is false in the level editor
  void WriteObstacleGroup(ObstacleGroupData&) const;
  void ShowObstacles();
  void StopCheckShow() { startShow = false; }  // stops showing further objects, but keeps the existing ones
  // Called when the hero is about to stop until `most` monsters of the types in `ids` have been killed. Shows these
  // monsters immediately, however far away they are, but no more than `most`. Returns how many he has to kill, or
  // `most` if the layout contains none of them.
  int showTargets(const std::vector<int>& ids, int most);
  void PutbackObstacles();  // removes the objects that have been shown, and notifies the road piece
  // Returns the parent for the obstacles and triggers of the container with this ID, or null if there is none.
  Ref<SceneObject> GetObstacleContainerTrans(int id, bool isPlaying) const;

  // ---- For the level editor: conversion between placed objects and records ----
  void SerializeObstacles();
  void DeserializeObstacles();
  void TransObstacleGroupData() const;  // writes the layout to the record in its DataSerializableProxyBehavior
  void TransObstacleGroup();            // reads the layout from the record in its DataSerializableProxyBehavior
  void CreateObstacleContainer();
  void CreateCoinSpline();

  // ---- Show or hide at most one obstacle per call, in the order of the records; not used by the game ----
  void UpdateShowObstacles();
  void UpdateHideObstacles();

  static inline float HideDistance = 200;  // distance behind the hero at which obstacles return to the pools
  // Obstacles use these instead of `ShowDistance` and `HideDistance` on a reversed road, where the hero runs backwards.
  static inline float ReverseShowDistance = 40, ReverseHideDistance = 120;
  float ShowDistance = 300;
  bool canUseDriver = true;  // unused, but stored in road files

  std::vector<std::shared_ptr<ObstacleComponentFieldInfo>> obstacleInfoList;  // `ShowObstacles` sorts this by position
  std::vector<std::shared_ptr<ObstacleContainerFieldInfo>> obstacleContainerList;
  std::vector<std::shared_ptr<PropSpawnInfoData>> propSpawnInfos;
  std::vector<std::shared_ptr<MonsterFieldInfo>> monsterInfoList;
  std::vector<std::shared_ptr<ObstacleTriggerInfo>> obstacleTriggerInfoList;
  std::vector<Ref<PickupSpawnGroup>> pickupGroups;

  // ---- One element for each of the records above; may be null ----
  std::vector<Ref<ObstacleContainer>> obstacleContainers;
  std::vector<Ref<SceneObject>> obstacleObjs, props, monsterObjs;
  std::vector<Ref<ObstacleComponent>> obstacleComps;

  std::vector<Ref<ObstacleTrigger>> obstacleTriggerList;  // only the triggers that have been created
  std::vector<Ref<SceneObject>> buffProps;                // always empty

  Ref<Ground> parentGround;
  bool startShow = false;
  bool showAllContainer = false;  // if true, the containers are reset in the next frame
  bool isSorted = false, sortOrder = false;
  int curObstacleTriggerIndex = 0;         // the next trigger to create
  int curObsShowID = 0, curObsHideID = 0;  // indices for `UpdateShowObstacles` and `UpdateHideObstacles`

 private:
  struct Waiting {  // an obstacle that hasn't been shown yet
    Vec3 place;
    float showDistanceSquared;  // squared distance at which it is shown, unless the road is reversed
    int record;                 // index in `obstacleInfoList`; -1 once the obstacle has been shown
  };
  // ---- Building ----
  Ref<ObstacleContainer> createContainer(size_t i);
  void createPickups(const ObstacleGroupData&, bool isPlaying);
  // ---- Showing ----
  void sortObstacles();
  void collectWaitingObstacles();
  void placeProps();
  void resetContainers();
  void showObstacles(const HeroView&);
  void hideObstacles(const HeroView&);
  bool isLeftBehind(size_t i, const HeroView&) const;
  void showPickups(const HeroView&);
  bool isInShowRange(Vec3 localPosition, float near, const HeroView&) const;
  void showMonsters(const HeroView&);
  void createNextTrigger();
  void ShowObstacleByInfo(size_t i);
  void HideObstacleByInfo(size_t i);
  void ShowMonsterByInfo(size_t i);
  Ref<SceneObject> containerOrSelf(int containerId);
  // ---- Returning objects to the pools ----
  void putBackChildren(std::vector<Ref<SceneObject>>& objects);
  void putBackPickups();
  void putBackMonsters();
  void removeTriggers();

  std::vector<Waiting> waiting_;           // in the order of `obstacleInfoList`
  std::vector<int> shownIndices_;          // indices of the records whose obstacles are shown
  uint32_t poseVersionWhenCollected_ = 0;  // the object's `poseVersion()` when `waiting_` was filled
  bool isShown_ = false;                   // true from `ShowObstacles` to `PutbackObstacles`
};

}  // namespace game
