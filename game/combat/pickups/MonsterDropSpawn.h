// A drop that flies to the hero or his pet in an arc as soon as it appears. Its rewards are credited when it arrives.
#pragma once
#include "game/combat/pickups/PickupData.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class MonsterDropSpawn final : public SpawnBase {
 public:
  COMPONENT(MonsterDropSpawn, SpawnBase, showRatex, HasHit, startSpeed, maxSpeed, distance, pickupDatas, startMagnet,
            canBeMagnet, particle, speed, maxDistance, yOffset, yPer, xOffset, destroyDis)
  void onEnable() override;
  void onFrame() override;

  Ref<SceneObject> playerTransform;  // the object that the drop flies to
  float showRatex = 1;               // probability that the drop appears, from 0 to 1
  bool HasHit = false;               // true once the drop has been credited
  float startSpeed = 0, maxSpeed = 10, speed = 10, velocity = 0;
  float distance = 0, maxDistance = 0;  // remaining and total length of the flight
  std::vector<PickupData> pickupDatas;
  bool startMagnet = false, canBeMagnet = true;
  Ref<SceneObject> particle;  // shown when the drop arrives; may be null
  float yOffset = 10;         // height of the target above the start of the flight
  float yPer = 0.5f, xOffset = 2;
  float destroyDis = 1;  // the drop has arrived when `distance` is less than this
  float startX = 0, startY = 0;
  Vec3 moveDirect, tempPos;

 private:
  void start();
  void fly();
  void arrive();
  void credit();
  bool tryPlayBiscuitAnimation() const;
};

}  // namespace game
