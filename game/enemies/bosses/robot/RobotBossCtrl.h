// The robot on the hauler's deck. It throws its children at the hero, and missiles; some children are bombs that he
// sends back, which hurt it. Its clips call `AttackLeft`, `AttackRight` and `AttackMissle`.
//
// Two states are there for content: in `MoveToPlayer` time slows, then the player taps thrown children away; in
// `Recover` he taps the robot itself.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class BossCtrl;
class ChildRobotCtrl;

ENUM(RobotBossState, Show, MoveToPlayer, WaitTap, Attack, Recover, Die)

struct BossAction {  // a recovery
  RECORD(BossAction, attackNum, attackCD, recoverTime)
  BossAction() = default;
  explicit BossAction(const std::string& text);  // "3_3_3"
  int attackNum = 0;
  float attackCD = 0, recoverTime = 0;
};

class RobotBossCtrl final : public Component {
 public:
  COMPONENT(RobotBossCtrl, Component, bossCtrl, animator, state, Health, PlayerAttackTime, attackTime, attackNum,
            attackCD, attackID, isReady, enemyNum, leftChildThrow, rightChildThrow, missleBornTr, childPoses,
            ChildPrefabs, ChildBombPrefabs, MisslePrefab, phase2AttackNum, bossActions, MaxCD, MinCD, RecoverSpeed,
            Phase2Duration, Phase3Health, updateTime, throwChildParticle, beHurtParticle, getHurtPos, childRobots,
            thrown, AttackLeft, AttackRight, AttackMissle, CreateMissle, UpdateAction, EnterWaitTapState, Hurt)
  void onCreate() override;
  void onFrame() override;
  void onDestroy() override;

  void Init(Ref<BossCtrl>);
  void Hurt();  // one point

  // ---- For its clips ----
  void AttackLeft() { throwFromSide(0); }
  void AttackRight() { throwFromSide(2); }
  void AttackMissle();
  void CreateMissle() {}

  void UpdateAction() { attackCD = curAction.attackCD; }
  void EnterWaitTapState();

  Ref<BossCtrl> bossCtrl;
  Ref<Animator> animator;
  RobotBossState state = RobotBossState::Attack;
  int Health = 30;

  // ---- Attacks: seconds between them, from max down to min ----
  float MaxCD = 2, MinCD = 0.8f, RecoverSpeed = 0.05f;
  float attackCD = 2, attackTime = 0;
  int attackNum = 0, attackID = 0;
  float updateTime = 0;       // since Init
  float Phase2Duration = 20;  // from then on the attacks are stronger
  int Phase3Health = 6;       // below that there is a still stronger one
  int phase2AttackNum = 10;   // after so many, children choose their lanes

  // ---- Its children ----
  std::vector<Ref<SceneObject>> childPoses;  // where they wait: left, middle, right
  std::vector<Ref<SceneObject>> ChildPrefabs, ChildBombPrefabs;
  std::vector<Ref<SceneObject>> childRobots;     // waiting
  std::vector<Ref<ChildRobotCtrl>> childThrows;  // the last thrown from each place
  std::vector<Ref<SceneObject>> thrown;          // on their way, missiles too
  bool isReady = false;                          // those for the next attack wait
  Ref<SceneObject> missleBornTr, MisslePrefab;
  Ref<SceneObject> throwChildParticle, beHurtParticle;
  Vec3 getHurtPos;

  // ---- Tapping ----
  float PlayerAttackTime = 3;  // real seconds
  float enemyNum = 0;          // thrown and not tapped away
  Ref<ChildRobotCtrl> leftChildThrow, rightChildThrow;
  std::vector<BossAction> bossActions;

 private:
  static constexpr size_t places = 3;
  void attack();
  int drawAttack() const;
  void act();
  void fillPlaces();
  void throwFromSide(size_t place);
  void throwChild(size_t place);
  void slow();
  void waitForTaps();
  void recover();
  Ref<SceneObject> tapped() const;
  void tapChild();
  void keep(Ref<SceneObject> child);
  float stateTime = 0;  // real seconds of the run since the present state began: its time may be slowed
  size_t actionID = 0;
  BossAction curAction;
};

}  // namespace game
