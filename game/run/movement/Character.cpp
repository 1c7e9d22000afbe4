#include "game/run/movement/Character.h"

#include "engine/physics/CapsuleMover.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/skills/SkillControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

template <class D> void Character::reflect(D&& d) {
  d.template property<&Character::is<&Character::isInvicinble>, &Character::put<&Character::isInvicinble>>(
      "isInvicinble");
  d.template property<&Character::is<&Character::isShootDoubleDamage>,
                      &Character::put<&Character::isShootDoubleDamage>>("isShootDoubleDamage");
  ENGINE_EACH(ENGINE_MEMBER, playerCtrl, positionStand, directInput, turnInput, healthy, isAutoMove, trackId, isGrowUp,
              isRideShark, isShield, isMagnet, isMusic, isSkillEquip, isRide, isRideStop, isClimp, isSpeedUp, isJump,
              isRoll, isFly, isInArir, isFall, isBounce, isShiftMove, isShipEat, isShipFire, isAcc, isAccUp, isCanShift,
              isCanControl, isShot, isSnowing, isDriverTiger, rollTime, MaxRollTime, acceleratorTime, MaxAccTime,
              flyHeight, flySpeedMultiplier, flySpeed, magnetDis, jumpTime, isRunBack, isReverse, isDieByTrigger,
              isRollLoop, isDead, InvicinbleTime, ChangeTrack)
}
REGISTER(Character)

void Character::onStart() {
  characterController = get<CapsuleMover>();
  skillCtrl = get<SkillControl>();
}

void Character::ChangeTrack(int track) {
  trackId = clamp(trackId + track, -1, 1);
  if (track == -1) directInput = SwipeDir::Left;
  if (track == 1) directInput = SwipeDir::Right;
}

std::shared_ptr<TrackInfo> Character::GetMoveDirection(Vec3 position) {
  auto road = GroundManager::Instance();
  return road ? road->GetMoveDirection(position, playerCtrl->changeCurGround, playerCtrl) : nullptr;
}

void Character::JumpSeccond() { moveDir.y += playerCtrl->verticalSpeed * 1.15f; }

void Character::CheckTrack() {
  if (positionStand == Position::Middle) {
    if (directInput == SwipeDir::Left) positionStand = Position::Left;
    if (directInput == SwipeDir::Right) positionStand = Position::Right;
  } else if (directInput == (positionStand == Position::Left ? SwipeDir::Right : SwipeDir::Left)) {
    positionStand = Position::Middle;
  }
  directInput = SwipeDir::None;
}

}  // namespace game
