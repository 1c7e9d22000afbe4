// Controls the brute, a boss that waits on the road. The brute chases the hero back along the road and stays at a set
// distance from him.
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

  std::vector<Ref<SceneObject>> FinishedCGPrefab;  // cutscenes of the boss's defeat, one for each hero
  int completeCameraAnimID = 0;                    // passed to `CameraFollow::SetCompleteAnimID` after the defeat
  int tutorialAttackID = 1, tutorialAPCorssID = 1;
  // True during the tutorial, which ends when the boss staggers. Until then, the boss repeats one attack with the
  // same weak points, and the player is shown what to do.
  bool isShowTutorial = false;
  float shakeCamTimer = 0, shakeCamInterval = 2, shakeCamIntensity = 0.2f, shakeCamLength = 0.2f;
  Ref<BossBrumaxMoveCtrl> moveCtrl;

 private:
  void act() override;
  AttackPointData chooseAttackPoints() override;
  int chooseAttack() const override;
  void onCrossesToggled(bool areShown) override;
  void stagger() override;
  bool canLaserHurt() const override { return stats != BossBrumaxStats::受伤; }
  void enter();
  void approach();
  void decide();
  void keepDistance(float distance);  // stays this far from the hero and shakes the camera at regular intervals
  bool checkDefeat();
  void die();
  void showHealth() const;
};

}  // namespace game
