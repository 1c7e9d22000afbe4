// Controls the robot on the deck of the hauler (see BossCtrl). The robot throws child robots and missiles at the hero.
// Some of the children are bombs, which fly back and hurt the robot when the hero touches them. The robot's clips call
// `AttackLeft`, `AttackRight` and `AttackMissle`.
//
// The game doesn't use the states `MoveToPlayer`, `WaitTap` and `Recover`. In `MoveToPlayer`, time slows down. In
// `WaitTap`, the player can destroy thrown children by tapping them. In `Recover`, tapping the robot hurts it.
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

// Settings for the state `Recover`, which the game doesn't use.
struct BossAction {
  RECORD(BossAction, attackNum, attackCD, recoverTime)
  BossAction() = default;
  explicit BossAction(const std::string& text);  // reads "attackNum_attackCD_recoverTime", such as "3_3_3"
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

  void Init(Ref<BossCtrl>);  // also copies the robot's health and the timing of its attacks from the given `BossCtrl`
  void Hurt();               // reduces the health by one point

  // ---- For clips ----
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

  // ---- Attacks. The time between attacks drops from `MaxCD` to `MinCD` seconds. ----
  float MaxCD = 2, MinCD = 0.8f, RecoverSpeed = 0.05f;
  float attackCD = 2, attackTime = 0;
  int attackNum = 0, attackID = 0;
  float updateTime = 0;       // seconds since `Init`
  float Phase2Duration = 20;  // the attacks become stronger after this many seconds
  int Phase3Health = 6;       // below this health, the robot may use its strongest attack (only after `Phase2Duration`)
  int phase2AttackNum = 10;   // after this many attacks, children may also land in neighbouring lanes

  // ---- Child robots ----
  std::vector<Ref<SceneObject>> childPoses;  // positions of the waiting children: left, middle, right
  std::vector<Ref<SceneObject>> ChildPrefabs, ChildBombPrefabs;
  std::vector<Ref<SceneObject>> childRobots;     // the child waiting in each position, or null
  std::vector<Ref<ChildRobotCtrl>> childThrows;  // the last child thrown from each position, or null
  std::vector<Ref<SceneObject>> thrown;          // thrown children and missiles; destroyed ones are null
  bool isReady = false;                          // true if the children for the next attack are waiting
  Ref<SceneObject> missleBornTr, MisslePrefab;
  Ref<SceneObject> throwChildParticle, beHurtParticle;
  Vec3 getHurtPos;

  // ---- Tapping ----
  float PlayerAttackTime = 3;  // how long the player can tap, in real seconds
  float enemyNum = 0;          // number of thrown children that haven't been tapped
  Ref<ChildRobotCtrl> leftChildThrow, rightChildThrow;
  std::vector<BossAction> bossActions;

 private:
  static constexpr size_t places = 3;
  void attack();
  int chooseAttackId() const;
  void act();
  void createMissingChildren();
  void throwFromSide(size_t place);
  void throwChild(size_t place);
  void slow();
  void handleTaps();
  void recover();
  Ref<SceneObject> tapped() const;
  void killTappedChild();
  void addThrown(Ref<SceneObject> child);
  // Counted in real seconds, excluding pauses. Reset by `Init`, by each attack and at the start of `WaitTap` and `Die`.
  float stateTime = 0;
  size_t actionID = 0;
  BossAction curAction;
};

}  // namespace game
