// A drop that flies to the hero in an arc from the moment it is there, and is credited when it arrives.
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

  Ref<SceneObject> playerTransform;  // whom it flies to
  float showRatex = 1;               // the chance that it stays
  bool HasHit = false;               // credited
  float startSpeed = 0, maxSpeed = 10, speed = 10, velocity = 0;
  float distance = 0, maxDistance = 0;  // left, and all of it
  std::vector<PickupData> pickupDatas;
  bool startMagnet = false, canBeMagnet = true;
  Ref<SceneObject> particle;  // where it arrives; may be none
  float yOffset = 10;         // of the target above it
  float yPer = 0.5f, xOffset = 2;
  float destroyDis = 1;  // nearer than this it has arrived
  float startX = 0, startY = 0;
  Vec3 moveDirect, tempPos;

 private:
  void start();
  void fly();
  void arrive();
  void credit();
  bool isShownAsBiscuit() const;
};

}  // namespace game
