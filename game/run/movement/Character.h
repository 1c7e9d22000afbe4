// What a runner is doing, as all of its parts and its opponents see it.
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
  Ref<CharacterControl> playerCtrl;  // from the template
  Ref<CapsuleMover> characterController;
  Ref<SkillControl> skillCtrl;
  Position positionStand = Position::Middle;
  SwipeDir directInput = SwipeDir::Up;
  TurnDir turnInput = TurnDir::None;
  float y = 0;
  Ref<Healthy> healthy;     // from the template
  bool isAutoMove = false;  // an obstacle carries the runner
  int trackId = 0;          // the lane: -1 left, 0 middle, 1 right
  Held isInvicinble;        // nothing takes his health
  bool isGrowUp = false, isRideShark = false;
  bool isShield = false, isMagnet = false;
  bool isMusic = false, isSkillEquip = false;
  bool isRide = false, isRideStop = false;
  bool isClimp = false;
  bool isSpeedUp = false;
  bool isJump = false, isRoll = false, isFly = false;
  bool isInArir = false;  // as the animation sees it
  bool isFall = false;
  bool isBounce = false;     // on its way from a bounce obstacle to its target
  bool isShiftMove = false;  // changing lanes
  bool isShipEat = false, isShipFire = false;
  bool isAcc = false, isAccUp = false;  // isAccUp: towards the highest speed, not the lowest
  bool isCanShift = true, isCanControl = true;
  bool isShot = false;  // straight towards the bounce's target
  bool isSnowing = false;
  bool isDriverTiger = false;
  float rollTime = 0, MaxRollTime = 1;           // left, and of a whole roll
  float acceleratorTime = 0, MaxAccTime = 0.6f;  // past, and of the whole acceleration
  float warpTime = 0;
  Held isShootDoubleDamage;
  float shotPower() const { return isShootDoubleDamage ? 2 : 1; }  // by which his shots' damage is multiplied
  float flyHeight = 0, flySpeedMultiplier = 0, flySpeed = 0;
  float magnetDis = 25;
  float jumpTime = 0;  // since the take-off
  float jump_y = 0, cur_y = 0;
  bool isRunBack = false, isReverse = false;
  bool isDieByTrigger = false;  // by the road: revives at the trigger's point
  bool isRollLoop = false;      // rolls until told to stop
  bool isDead = false;
  static inline float InvicinbleTime = 3;  // after an obstacle's hit
  float changeTrackTime = 0.5f;
  Vec3 shiftDistance, targetPosition, moveDir;

  void onStart() override;
  void ChangeTrack(int track);
  void SetTurnInput(TurnDir turnInput) { this->turnInput = turnInput; }
  // Where on the road that is: in the road's one record, which the next question overwrites. May be none.
  std::shared_ptr<TrackInfo> GetMoveDirection(Vec3 position);
  void JumpSeccond();
  int GetCurrrentTrackIdByPos() const { return 0; }
  void CheckTrack();

 private:
  template <Held Character::*flag> bool is() const { return this->*flag; }
  template <Held Character::*flag> void put(bool on) { this->*flag = on; }
};

}  // namespace game
