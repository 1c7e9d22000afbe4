// What lies on the road to be taken.
#pragma once
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class CharacterControl;

class PickupSpawn final : public SpawnBase {
 public:
  COMPONENT(PickupSpawn, SpawnBase)
};

class PropSpawn final : public SpawnBase {
 public:
  COMPONENT(PropSpawn, SpawnBase, isTriggered)
  bool isTriggered = false;  // already taken
  void onEnable() override;
  void GetProp(Ref<CharacterControl> runner);  // once
};

}  // namespace game
