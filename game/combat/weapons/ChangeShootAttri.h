// Lets a level script change how the hero fires, and replace his shots temporarily.
#pragma once
#include "engine/core/Names.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"

namespace game {

struct ObstacleTriggerInfo;

class ChangeShootAttri final : public Component {
 public:
  COMPONENT(ChangeShootAttri, Component, changeShootType, shootType, useTempBullet, bulletPrefab, StartUpdate)
  void DeSerialize(const ObstacleTriggerInfo&);
  void Serialize(ObstacleTriggerInfo&) const;  // for the level editor
  void StartUpdate();

  bool changeShootType = false;
  BulletEmitterType shootType{};
  bool useTempBullet = false;  // if false, the hero's own shots are restored
  Ref<SceneObject> bulletPrefab;
  std::shared_ptr<BulletLevelPropertyConfig> rbpcfg;  // properties of the temporary shots
};

}  // namespace game
