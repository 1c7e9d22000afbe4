// Power-ups on the road. A runner who touches one calls `GetProp`; his SkillControl turns its event into the buff.
#pragma once
#include "game/run/movement/CharacterEvents.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

struct PropSpawnInfo {  // a prop as a layout places it
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int spawnID = 0;  // among the registry's props, from 1
  float duration = 0, colliderRadius = 1, showRate = 1;
};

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
