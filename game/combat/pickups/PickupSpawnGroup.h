// A row or figure of pickups on a layout: they come from the pools as the hero nears, one a frame.
#pragma once
#include "game/combat/pickups/PickupSpawn.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

ENUM(SpawnGroupType, 曲线, 手动)  // laid out along a curve, or by hand
ENUM(SpawnGroupTriggerType, 默认距离激活, 自定义距离激活,
     触发器激活)                              // shows at the layout's distance, at its own, on contact
ENUM(SpawnGroupShowType, 同时出现, 顺序出现)  // one a frame, or one each `interval`

class PickupSpawnGroup final : public Component {
 public:
  COMPONENT(PickupSpawnGroup, Component, spawnGroupType, spawnGroupTriggerType, spawnGroupShowType,
            spawnGroupEffectType, distance, interval, startSpeed, height, time, shift, forward, containerId, position,
            spawnType, spawnID, pickupArr, fruitRate, isAllFruit, minFruitIndex, maxFruitIndex, isTriggerCreate,
            splinePointsPos, isAutoAbsorb, isSpawned, isInvitation, isTelephoneFare, money, boxPosId, isDropBinggan,
            isDropBox, ShowPickup, HidePickup, placePickups)
  void onTriggerEnter(Ref<Collider>) override;

  void ShowPickup();
  void HidePickup(int i);            // one that was not taken goes back to its pool
  Vec3 StartPickupPosition() const;  // in the world

  // ---- For the level editor ----
  void Serialize();  // its children become positions
  void ManualSerialize();
  void SplineSerialize();
  void Deserialize();  // and positions become children

  SpawnGroupType spawnGroupType{};
  SpawnGroupTriggerType spawnGroupTriggerType{};
  SpawnGroupShowType spawnGroupShowType{};
  SpawnGroupEffectType spawnGroupEffectType{};
  float distance = 0;  // at which it shows, if it has its own
  float interval = 0;
  float startSpeed = 0, height = 0, time = 0, shift = 0, forward = 0;  // of the way in which pickups appear
  int containerId = 0;
  DataList<Vec3> position;  // of the pickups, within the group
  SpawnType spawnType{};
  int spawnID = 0;                          // among the registry's pickups, from 1
  std::vector<Ref<SceneObject>> pickupArr;  // those out now, by position
  float fruitRate = 0;                      // percent: is one of them marked?
  bool isAllFruit = false;
  int minFruitIndex = 0, maxFruitIndex = 0;  // which one it may be, from 1
  bool isTriggerCreate = false;              // shown by a level script alone
  DataList<Vec3> splinePointsPos;            // for the level editor
  bool isAutoAbsorb = false;
  bool isSpawned = false;
  bool isInvitation = false, isTelephoneFare = false;  // one is marked for sure
  std::string money;
  int boxPosId = -1;  // the marked one; -1: none
  bool isDropBinggan = false, isDropBox = false;

 private:
  Routine placePickups();
  void chooseMarked();
  Ref<SceneObject> place(int i);
};

}  // namespace game
