// What lies on the road to be taken.
#pragma once
#include "game/run/movement/CharacterEvents.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class PickupSpawn final : public SpawnBase {
 public:
  COMPONENT(PickupSpawn, SpawnBase)
};

class PropSpawn final : public SpawnBase {  // gives the runner a buff
 public:
  COMPONENT(PropSpawn, SpawnBase, propType, particle, isTriggered)
  PropSpawnType propType{};
  Ref<SceneObject> particle;  // the effect of taking it; may be none
  bool isTriggered = false;   // already taken
  void onEnable() override;
  void GetProp(Ref<CharacterControl> runner);  // once
};

}  // namespace game
