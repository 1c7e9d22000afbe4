// The hero's hit points and his invincibility after a hit.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Renderer;
}

namespace game {

class CharacterControl;
struct RoleLevelAttr;

class Healthy final : public Component {
 public:
  COMPONENT(Healthy, Component, time, renders, isDie, healthyValue, resurrectTime, hpScale, objWingsEffect, Init,
            ResetHealth, OnHurt, SetInvincible, OnResurrection)
  static inline Ref<Healthy> instance;
  void onCreate() override { instance = this; }
  void onFrame() override;  // makes the hero blink while `time` is above 0

  void Init();         // call this when the hero's model has been created
  void ResetHealth();  // restores full health
  // Removes `damage` hit points and makes the hero invincible for `t` seconds. Does nothing and returns false if he is
  // already invincible or dead. If `characterCtrl` is null, the caller must call the hero's `OnHurt` or `OnDead`.
  bool OnHurt(float damage, float t, Ref<CharacterControl> characterCtrl);
  void SetInvincible(float time) { this->time = time; }  // replaces the remaining time
  void OnResurrection();
  int HealthyValue() const { return healthyValue; }
  void SetHealthyValue(int value) { healthyValue = value; }

  float time = 0;                      // seconds of invincibility left
  std::vector<Ref<Renderer>> renders;  // renderers that blink while `time` is above 0
  bool isDie = false;                  // true from the hero's death to his revival
  int healthyValue = 100;
  float resurrectTime = 3;  // seconds of invincibility after a revival
  int hpScale = 3;          // full health is `RoleLevelAttr::blood` multiplied by this
  std::vector<Ref<SceneObject>> objWingsEffect;
  float ss = 0;  // goes back and forth between 0 and 0.2 while the hero blinks; he is visible above 0.1
  std::shared_ptr<RoleLevelAttr> currlAttr;

 private:
  int maxHealth();
  void show(bool);
};

}  // namespace game
