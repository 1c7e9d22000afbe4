// The hauler, a boss's vehicle. It keeps ahead of the hero, throws mines and lays coins across the lanes; then it opens
// and shows the robot on its deck, which fights on. It goes straight on, so its road has to be straight.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/enemies/bosses/BossBar.h"

namespace engine {
class ClipPlayer;
}

namespace game {

ENUM(BossState, InActive, Active, Transform, Phase2, Exit, Die, None)

class BossCtrl final : public Component {
 public:
  COMPONENT(BossCtrl, Component, ActiveDistance, Phase1Disance, Phase2Disance, adjustSpeed, bomb, Phase1MaxCD,
            Phase1MinCD, RecoverSpeed, Phase1Duration, TransformDuration, anim, deck, robot, Phase2health, Phase2MaxCD,
            Phase2MinCD, Phase2RecoverSpeed, Phase2Duration, Phase3Health, upTime, skillTime, skillCD, state, roadWidth,
            speed, wreckEffect, reward, roadObs, coinList, bombList, Active, Die)
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;

  void Active();
  void ShowHealth(int robot) const;
  void Die() { state = BossState::Die; }  // the robot is beaten

  // ---- Where it is ----
  float ActiveDistance = 60;                     // it wakes when the hero is nearer
  float Phase1Disance = 60, Phase2Disance = 30;  // ahead of him: alone, with its robot
  float adjustSpeed = 15;                        // how hard it holds that
  float speed = 0;

  // ---- Alone: seconds between its throws, from max down to min ----
  float Phase1MaxCD = 2, Phase1MinCD = 0.8f, RecoverSpeed = 0.05f;
  float Phase1Duration = 20, TransformDuration = 3;
  Ref<SceneObject> bomb;

  // ---- Its robot ----
  int Phase2health = 30, Phase3Health = 6;
  float Phase2MaxCD = 2, Phase2MinCD = 0.8f, Phase2RecoverSpeed = 0.05f, Phase2Duration = 20;

  Ref<ClipPlayer> anim;          // plays "move" and "transform"
  Ref<SceneObject> deck, robot;  // shown when it has opened
  Ref<SceneObject> wreckEffect;  // again and again once it is beaten; may be none
  Ref<SceneObject> reward;       // left where it was beaten; may be none

  // ---- Its state ----
  BossState state = BossState::InActive;
  float upTime = 0, skillTime = 0, skillCD = 2;      // seconds since it woke and since its last throw; to the next one
  float roadWidth = 0;                               // of a lane
  std::vector<int> roadObs{0, 1, 0};                 // the pattern of later throws
  std::vector<Ref<SceneObject>> coinList, bombList;  // laid by this one

 private:
  void act();
  void keepAhead(float distance);
  void open();
  void showRobot();
  void throwAll();
  void throwFirst();
  void throwLater();
  void flipPattern();
  Vec3 lane(int offset) const;
  void layBomb(int offset, float height = 0.5f);
  void layCoin(int offset);
  void leave();
  Routine remove();
  void blast(Ref<SceneObject> parent);
  void returnCoins();
  bool isOver_ = false;
  BossBar bossBar;
};

}  // namespace game
