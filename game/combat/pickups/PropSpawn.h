// A power-up on the road. A runner who touches it calls `GetProp`, which sends an event. The runner's SkillControl then
// starts the power-up.
#pragma once
#include "game/leveldata/records/PickupSpawnGroupData.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class PropSpawn final : public SpawnBase {
 public:
  COMPONENT(PropSpawn, SpawnBase, propType, particle, isTriggered)
  std::shared_ptr<PropSpawnInfo> Serialize() const;
  void DeSerialize(const PropSpawnInfo&);
  void onEnable() override;
  void GetProp(Ref<CharacterControl> runner);  // collects the power-up; further calls do nothing

  PropSpawnType propType{};
  Ref<SceneObject> particle;  // shown when the power-up is collected; may be null
  bool isTriggered = false;   // true once it has been collected
};

}  // namespace game
