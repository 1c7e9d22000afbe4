// Power-ups on the road. A runner who touches one calls `GetProp`; his SkillControl turns its event into the buff.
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
  void GetProp(Ref<CharacterControl> runner);  // once

  PropSpawnType propType{};
  Ref<SceneObject> particle;  // the effect of taking it; may be none
  bool isTriggered = false;   // already taken
};

}  // namespace game
