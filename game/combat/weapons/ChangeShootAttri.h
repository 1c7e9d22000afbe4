// A level script's change of the hero's shots: another way to shoot, and bullets for a while.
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
  bool useTempBullet = false;  // false: one that is in use ends
  Ref<SceneObject> bulletPrefab;
  std::shared_ptr<BulletLevelPropertyConfig> rbpcfg;  // of the bullets for a while
};

}  // namespace game
