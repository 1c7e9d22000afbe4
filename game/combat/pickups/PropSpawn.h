// A prop on the road, such as a magnet or a shield. When a runner touches the prop, `GetProp` sends an event. If the
// runner is the hero, his SkillControl starts the prop's effect.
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
  void GetProp(Ref<CharacterControl> runner);  // collects the prop; further calls do nothing

  PropSpawnType propType{};
  Ref<SceneObject> particle;  // shown when the prop is collected; may be null
  bool isTriggered = false;   // true once the prop has been collected
};

}  // namespace game
