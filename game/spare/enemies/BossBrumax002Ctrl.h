// A brute that runs ahead of the hero and attacks when it is told to.
#pragma once
#include "game/enemies/bosses/brute/BrumaxBoss.h"

namespace game {

class BossBrumax002Ctrl final : public BrumaxBoss {
 public:
  using BossBrumax002Stats = BossBrumaxStats;
  COMPONENT(BossBrumax002Ctrl, BrumaxBoss, FinishedCGPrefab, normalSpeed, adjustSpeed, CheckAttackPrepare)
  void OnAttackAnimStart(int attackId) override;
  void CheckAttackPrepare();  // asked in every frame, it attacks every four seconds
  void DoMyWindow(int /*windowID*/) {}

  Ref<SceneObject> FinishedCGPrefab;
  float normalSpeed = 20;
  float adjustSpeed = 0.1f;  // by how much faster for each unit that it is too near

 private:
  void act() override;
  float distanceToHero() const override;
  void keep(float distance);
};

}  // namespace game
