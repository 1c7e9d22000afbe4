// Controls the hauler, a boss in the form of a vehicle. It drives ahead of the hero and lays mines and coins across the
// lanes. Then it opens to reveal a robot on its deck, which continues the fight. The hauler can't steer, so the road
// must be straight.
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
  void ShowHealth(int robot) const;       // shows the robot's health on the boss bar
  void Die() { state = BossState::Die; }  // called when the robot has been defeated

  // ---- Movement ----
  float ActiveDistance = 60;  // the boss vehicle starts when the hero is closer than this
  float Phase1Disance = 60;   // distance that the vehicle keeps from the hero until it starts to open
  float Phase2Disance = 30;   // distance that the vehicle keeps after that
  float adjustSpeed = 15;     // how quickly the vehicle corrects its distance
  float speed = 0;

  // ---- First phase. The time between throws drops from `Phase1MaxCD` towards `Phase1MinCD`. ----
  float Phase1MaxCD = 2, Phase1MinCD = 0.8f, RecoverSpeed = 0.05f;
  float Phase1Duration = 20, TransformDuration = 3;
  Ref<SceneObject> bomb;

  // ---- Second phase. These values are passed to the robot. ----
  int Phase2health = 30, Phase3Health = 6;
  float Phase2MaxCD = 2, Phase2MinCD = 0.8f, Phase2RecoverSpeed = 0.05f, Phase2Duration = 20;

  Ref<ClipPlayer> anim;          // needs the clips "move" and "transform"
  Ref<SceneObject> deck, robot;  // shown after the boss vehicle has opened
  Ref<SceneObject> wreckEffect;  // shown several times when the boss is defeated; may be null
  Ref<SceneObject> reward;       // created where the boss was defeated; may be null

  // ---- State ----
  BossState state = BossState::InActive;
  float upTime = 0;     // seconds since the start of the fight; stops when the robot appears
  float skillTime = 0;  // seconds since the last throw
  float skillCD = 2;    // seconds between throws
  float roadWidth = 0;  // width of a lane
  // Controls what `throwPattern` puts in the middle lane: a mine if the list contains 1 twice, or a coin if it contains
  // 1 only once. Each throw swaps the 0s and 1s.
  std::vector<int> roadObs{0, 1, 0};
  std::vector<Ref<SceneObject>> coinList, bombList;  // coins and mines that the boss has laid

 private:
  void act();
  void keepAhead(float distance);
  void open();
  void showRobot();
  void throwRow();
  void throwEasyPattern();
  void throwPattern();
  void flipPattern();
  Vec3 lane(int offset) const;
  void placeBomb(int offset, float height = 0.5f);
  void placeCoin(int offset);
  void leave();
  Routine remove();
  void blast(Ref<SceneObject> parent);
  void returnCoinsToPool();
  bool isDefeated_ = false;
  BossBar bossBar;
};

}  // namespace game
