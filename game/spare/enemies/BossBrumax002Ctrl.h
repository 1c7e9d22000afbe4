// A boss that runs ahead of the hero. To make it attack, call `CheckAttackPrepare` every frame.
#pragma once
#include "game/enemies/bosses/brute/BrumaxBoss.h"

namespace game {

class BossBrumax002Ctrl final : public BrumaxBoss {
 public:
  using BossBrumax002Stats = BossBrumaxStats;
  COMPONENT(BossBrumax002Ctrl, BrumaxBoss, FinishedCGPrefab, normalSpeed, adjustSpeed, CheckAttackPrepare)
  void OnAttackAnimStart(int attackId) override;
  void CheckAttackPrepare();  // starts an attack after every four seconds of running
  void DoMyWindow(int /*windowID*/) {}

  Ref<SceneObject> FinishedCGPrefab;
  float normalSpeed = 20;
  float adjustSpeed = 0.1f;  // additional speed for each metre by which the boss is too close to the hero

 private:
  void act() override;
  float distanceToHero() const override;
  void keep(float distance);
};

}  // namespace game
