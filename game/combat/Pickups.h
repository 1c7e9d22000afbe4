// What lies on the road to be taken.
#pragma once
#include "game/common/gamedata/GameDataTypes.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

struct PickupData {  // what a pickup is worth
  RECORD(PickupData, type, num)
  PickUpType type = PickUpType::积分;
  int num = 0;
};

class PickupSpawn final : public SpawnBase {
 public:
  COMPONENT(PickupSpawn, SpawnBase, pickupDatas, particle, HasHit, Init, OnContackPlayer)
  std::vector<PickupData> pickupDatas;
  Ref<SceneObject> particle;  // the effect of taking it; may be none
  bool HasHit = false;        // already taken
  void onEnable() override { HasHit = false; }
  void onTriggerEnter(Ref<Collider>) override;

  void Init();  // may be taken from now on
  void OnContackPlayer();

 private:
  void AddPickupData();
};

struct PropSpawnInfo {  // a prop as a layout places it
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int spawnID = 0;  // among the registry's props, from 1
  float duration = 0, colliderRadius = 1, showRate = 1;
};

class PropSpawn final : public SpawnBase {  // gives the runner a buff
 public:
  COMPONENT(PropSpawn, SpawnBase, propType, particle, isTriggered)
  std::shared_ptr<PropSpawnInfo> Serialize() const;
  void DeSerialize(const PropSpawnInfo&);
  PropSpawnType propType{};
  Ref<SceneObject> particle;  // the effect of taking it; may be none
  bool isTriggered = false;   // already taken
  void onEnable() override;
  void GetProp(Ref<CharacterControl> runner);  // once
};

}  // namespace game
