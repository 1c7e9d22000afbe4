// The hero's hit points, and the time in which nothing takes any.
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
  void onFrame() override;  // blinks while it is invincible

  void Init();         // once the hero's model is there
  void ResetHealth();  // full, by the role's present level
  // Gives `t` seconds of invincibility; false if nothing was taken. Without a runner, whoever hurts him tells him.
  bool OnHurt(float damage, float t, Ref<CharacterControl> characterCtrl);
  void SetInvincible(float time) { this->time = time; }  // in place of what is left
  void OnResurrection();
  int HealthyValue() const { return healthyValue; }
  void SetHealthyValue(int value) { healthyValue = value; }

  float time = 0;                      // of invincibility left
  std::vector<Ref<Renderer>> renders;  // of the hero's model
  bool isDie = false;                  // in this life
  int healthyValue = 100;
  float resurrectTime = 3;  // of invincibility after a revive
  int hpScale = 3;          // times the role level's `blood`
  std::vector<Ref<SceneObject>> objWingsEffect;
  float ss = 0;  // the phase of blinking
  std::shared_ptr<RoleLevelAttr> currlAttr;

 private:
  int fullHealth();
  void show(bool);
};

}  // namespace game
