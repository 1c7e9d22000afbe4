// A group of pickups in a level layout. When the group appears, the pickups are taken from their pools one by one.
//
// One of the pickups can be marked, which means that it stands upright even if the group is rotated.
#pragma once
#include "game/combat/pickups/PickupSpawn.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

ENUM(SpawnGroupType, 曲线, 手动)  // whether the pickups are placed along a curve or by hand
// What makes the group appear: the hero coming within the layout's `ShowDistance`, coming within the group's own
// `distance`, or touching the group.
ENUM(SpawnGroupTriggerType, 默认距离激活, 自定义距离激活, 触发器激活)
ENUM(SpawnGroupShowType, 同时出现, 顺序出现)  // one pickup each frame, or one every `interval` seconds

class PickupSpawnGroup final : public Component {
 public:
  COMPONENT(PickupSpawnGroup, Component, spawnGroupType, spawnGroupTriggerType, spawnGroupShowType,
            spawnGroupEffectType, distance, interval, startSpeed, height, time, shift, forward, containerId, position,
            spawnType, spawnID, pickupArr, fruitRate, isAllFruit, minFruitIndex, maxFruitIndex, isTriggerCreate,
            splinePointsPos, isAutoAbsorb, isSpawned, isInvitation, isTelephoneFare, money, boxPosId, isDropBinggan,
            isDropBox, ShowPickup, HidePickup, placePickups)
  void onTriggerEnter(Ref<Collider>) override;

  void ShowPickup();
  // Returns pickup `i` to its pool unless it has been collected. Also stops the group from creating more pickups.
  void HidePickup(int i);
  Vec3 StartPickupPosition() const;  // world position of the first pickup, or of the group if it is empty

  // ---- For the level editor ----
  void Serialize();  // stores the children's positions, then removes the children
  void ManualSerialize();
  void SplineSerialize();
  void Deserialize();  // creates children at the stored positions if there are none yet

  SpawnGroupType spawnGroupType{};
  SpawnGroupTriggerType spawnGroupTriggerType{};
  SpawnGroupShowType spawnGroupShowType{};
  SpawnGroupEffectType spawnGroupEffectType{};
  // Distance from the hero at which the group appears, if `spawnGroupTriggerType` is 自定义距离激活 (own distance).
  float distance = 0;
  float interval = 0;
  float startSpeed = 0, height = 0, time = 0, shift = 0, forward = 0;  // see `PickupSpawn::SetParabolaAttribute`
  int containerId = 0;
  DataList<Vec3> position;  // positions of the pickups, relative to the group
  SpawnType spawnType{};
  int spawnID = 0;                          // ID of the pickups in the spawn registry (SpawnManager), starting at 1
  std::vector<Ref<SceneObject>> pickupArr;  // a pickup for each `position`; null until it appears
  float fruitRate = 0;                      // probability in percent that one pickup stands upright
  bool isAllFruit = false;
  int minFruitIndex = 0, maxFruitIndex = 0;  // range from which the upright pickup is chosen, counted from 1
  bool isTriggerCreate = false;              // if true, the group can only appear when the hero touches it
  DataList<Vec3> splinePointsPos;            // only used by the level editor
  bool isAutoAbsorb = false;
  bool isSpawned = false;
  // If either of these is true, one pickup from the whole group always stands upright. `fruitRate`, `minFruitIndex` and
  // `maxFruitIndex` are then ignored.
  bool isInvitation = false, isTelephoneFare = false;
  std::string money;
  int boxPosId = -1;  // index of the pickup that stands upright even if the group is rotated; -1 if there is none
  bool isDropBinggan = false, isDropBox = false;

 private:
  Routine placePickups();
  void chooseMarkedPickup();
  Ref<SceneObject> place(int i);
};

}  // namespace game
