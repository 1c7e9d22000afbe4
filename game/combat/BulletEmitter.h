// The weapon of a hero, mech or air-ship model.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class LineRenderer;
}

namespace game {

struct BulletLevelPropertyConfig;

ENUM(BulletEmitterType, 单粒子弹, 自由方向弹幕, 水平旋转弹幕)

struct BulletEmitterConfig {  // one of the emitter's ways to fire
  RECORD(BulletEmitterConfig, firePoint)
  Ref<SceneObject> firePoint;  // its children are the bullets fired
};

class BulletEmitter final : public Component {
 public:
  COMPONENT(BulletEmitter, Component, type, pretype, firerayLine, launchportTrans, emitterConfigs, CdTime, damage,
            ChangeShootBulletType, HideAllFireParticles, ResetFireWave)
  void onLateFrame() override;
  BulletEmitterType type = BulletEmitterType::单粒子弹;
  BulletEmitterType pretype = BulletEmitterType::单粒子弹;
  Ref<LineRenderer> firerayLine;  // may be none
  Ref<SceneObject> launchportTrans;
  std::vector<BulletEmitterConfig> emitterConfigs;
  float CdTime = 0.16f;  // seconds from shot to shot
  float damage = 1;
  bool needCreateFireWave = false;

  void ChangeShootBulletType(int newType);
  void HideAllFireParticles() {}
  void StartMechPreView(int /*mechIndex*/, int /*lev*/) {}
  void ResetFireWave() { needCreateFireWave = true; }  // the next shot wakes the monsters around
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);

 private:
  void fire(Vec3 target);
  float cdtime = 0;
};

}  // namespace game
