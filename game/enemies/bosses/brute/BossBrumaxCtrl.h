// The brute boss: it waits on the road, drives the hero back along it, and keeps its distance to him.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/enemies/bosses/brute/BrumaxBoss.h"

namespace game {

class BossBrumaxMoveCtrl;

class BossBrumaxCtrl final : public BrumaxBoss {
 public:
  COMPONENT(BossBrumaxCtrl, BrumaxBoss, FinishedCGPrefab, completeCameraAnimID, tutorialAttackID, tutorialAPCorssID,
            isShowTutorial, shakeCamInterval, shakeCamIntensity, shakeCamLength)
  void onEnable() override;
  void onDestroy() override;

  void OnAttackAnimStart(int attackId) override;
  void OnAttackAnimEnd() override;
  void CreateLaser() override;
  void OnVictoryCGEnd() override;
  void OnCharacterDie(Ref<Object> sender, const GameEvent&);
  void UpdateMove(float distance, float multi);

  std::vector<Ref<SceneObject>> FinishedCGPrefab;  // the scenes of its defeat, by the hero's number from 0
  int completeCameraAnimID = 0;                    // the level's last view
  int tutorialAttackID = 1, tutorialAPCorssID = 1;
  bool isShowTutorial = false;  // one attack with one set of crosses, until it staggers
  float shakeCamTimer = 0, shakeCamInterval = 2, shakeCamIntensity = 0.2f, shakeCamLength = 0.2f;
  Ref<BossBrumaxMoveCtrl> moveCtrl;

 private:
  void act() override;
  AttackPointData chooseSet() override;
  int chooseAttack() const override;
  void showCrosses(bool areShown) override;
  void stagger() override;
  bool laserHurts() const override { return stats != BossBrumaxStats::受伤; }
  void enter();
  void approach();
  void decide();
  void keep(float distance);  // with heavy steps
  bool isDying();
  void die();
  void showHealth() const;
};

}  // namespace game
