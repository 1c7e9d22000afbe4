// The state of a runner, shared by its components and read by enemies, obstacles and pickups: what it is doing, its
// lane and its active effects.
#pragma once
#include "engine/core/Names.h"
#include "game/common/utility/Holds.h"
#include "game/run/movement/SwipeDir.h"

namespace engine {
class CapsuleMover;
}

namespace game {

class CharacterControl;
class Healthy;
class SkillControl;
struct TrackInfo;

ENUM(TurnDir, None, Left, Right)

class Character final : public Component {
 public:
  ENUM_INSIDE(Position, Middle, Left, Right)
  REFLECTED(Character)
  using Super = Component;
  Type* classType() const override { return &reflectedType; }
  template <class D> static void reflect(D&& d);
  Ref<CharacterControl> playerCtrl;  // set in the runner's template
  Ref<CapsuleMover> characterController;
  Ref<SkillControl> skillCtrl;
  Position positionStand = Position::Middle;
  SwipeDir directInput = SwipeDir::Up;
  TurnDir turnInput = TurnDir::None;
  float y = 0;
  Ref<Healthy> healthy;     // set in the hero's template; null for other runners
  bool isAutoMove = false;  // whether an obstacle is moving the runner
  int trackId = 0;          // current lane: -1 left, 0 middle, 1 right
  Held isInvicinble;        // protects the runner from damage
  bool isGrowUp = false, isRideShark = false;
  bool isShield = false, isMagnet = false;
  bool isMusic = false, isSkillEquip = false;
  bool isRide = false, isRideStop = false;
  bool isClimp = false;
  bool isSpeedUp = false;
  bool isJump = false, isRoll = false, isFly = false;
  bool isInArir = false;  // true from the end of a flight until the runner lands
  bool isFall = false;
  bool isBounce = false;     // whether the runner is flying from a bounce obstacle to its target
  bool isShiftMove = false;  // whether the runner is changing lanes
  bool isShipEat = false, isShipFire = false;
  bool isAcc = false;    // true while the runner is speeding up or slowing down
  bool isAccUp = false;  // used while `isAcc` is true: true to speed up, false to slow down
  bool isCanShift = true, isCanControl = true;
  bool isShot = false;  // whether to fly to the bounce target in a straight line; never true in the game
  bool isSnowing = false;
  bool isDriverTiger = false;
  float rollTime = 0;         // seconds left in the current roll
  float MaxRollTime = 1;      // length of a roll in seconds
  float acceleratorTime = 0;  // seconds since the acceleration began
  float MaxAccTime = 0.6f;    // length of the acceleration in seconds
  float warpTime = 0;
  Held isShootDoubleDamage;
  float shotDamageFactor() const { return isShootDoubleDamage ? 2 : 1; }
  float flyHeight = 0, flySpeedMultiplier = 0, flySpeed = 0;
  float magnetDis = 25;
  float jumpTime = 0;  // seconds in the air since the last jump or bounce began
  float jump_y = 0, cur_y = 0;
  bool isRunBack = false, isReverse = false;
  // Whether a fall or a `DeadTrigger` killed the runner; see `PlayerControl::resurrectPosition`.
  bool isDieByTrigger = false;
  bool isRollLoop = false;  // whether the runner keeps rolling until this is set to false
  bool isDead = false;
  static inline float InvicinbleTime = 3;  // seconds of invincibility after a collision with an obstacle
  float changeTrackTime = 0.5f;
  Vec3 shiftDistance, targetPosition, moveDir;

  void onStart() override;
  void ChangeTrack(int track);
  void SetTurnInput(TurnDir turnInput) { this->turnInput = turnInput; }
  // Returns the position on the road that is nearest to `position`, or null if the scene has no GroundManager. All
  // callers get the same object, which the next call overwrites.
  std::shared_ptr<TrackInfo> GetMoveDirection(Vec3 position);
  void JumpSeccond();
  int GetCurrrentTrackIdByPos() const { return 0; }
  void CheckTrack();

 private:
  template <Held Character::* flag> bool is() const { return this->*flag; }
  template <Held Character::* flag> void put(bool on) { this->*flag = on; }
};

}  // namespace game
