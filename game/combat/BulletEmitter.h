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
  COMPONENT(BulletEmitter, Component, type, pretype, firerayLine, launchportTrans, emitterConfigs,
            ChangeShootBulletType, HideAllFireParticles, ResetFireWave)
  BulletEmitterType type = BulletEmitterType::单粒子弹;
  BulletEmitterType pretype = BulletEmitterType::单粒子弹;
  Ref<LineRenderer> firerayLine;  // may be none
  Ref<SceneObject> launchportTrans;
  std::vector<BulletEmitterConfig> emitterConfigs;

  void ChangeShootBulletType(int newType);
  void HideAllFireParticles() {}
  void ResetFireWave() {}  // the next shot shows a new one
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);
};

class Bullet final : public Component {
 public:
  COMPONENT(Bullet, Component, needClearBullet, OnBulletHurt, ForceClearBullet)
  bool needClearBullet = false;
  void OnBulletHurt(float /*damage*/) {}
  void ForceClearBullet() { needClearBullet = true; }
};

}  // namespace game
