// Events about runners. They are sent through GameEventDispatcher.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class CameraParameterRecorder;
class CharacterControl;

ENUM(CharacterStateType, Running, SplineRun)
ENUM(PropSpawnType, Magnet, Flyer, Shield, PetItem, SkillItem, DoubleDamege)

struct CharacterAccEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_ACC_EVT";
  CharacterAccEvent(bool isAcc, Ref<CharacterControl> characterCtrl, float accTime,
                    Ref<CameraParameterRecorder> recorder, bool speedUp)
      : GameEvent(Name),
        isAcc(isAcc),
        characterCtrl(characterCtrl),
        accTime(accTime),
        recorder(recorder),
        speedUp(speedUp) {}
  explicit CharacterAccEvent(bool isAcc) : GameEvent(Name), isAcc(isAcc) {}
  bool isAcc;
  Ref<CharacterControl> characterCtrl;
  float accTime = 0;  // seconds
  Ref<CameraParameterRecorder> recorder;
  bool speedUp = false;
};

struct CharacterAccHitEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_HIT_ACC_EVT";
  CharacterAccHitEvent(bool isAcc, Ref<CharacterControl> characterCtrl, float accTime, float damage, float maxSpeed)
      : GameEvent(Name),
        isAcc(isAcc),
        characterCtrl(characterCtrl),
        accTime(accTime),
        damage(damage),
        maxSpeed(maxSpeed) {}
  explicit CharacterAccHitEvent(bool isAcc) : GameEvent(Name), isAcc(isAcc) {}
  bool isAcc;
  Ref<CharacterControl> characterCtrl;
  float accTime = 0, damage = 0, maxSpeed = 0;
};

struct CharacterBounceEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_BOUNCE_EVT";
  CharacterBounceEvent(Vec3 target, Vec3 startPos, float speedX, float gravity, Ref<CharacterControl> playerControl,
                       Ref<CameraParameterRecorder> recorder)
      : GameEvent(Name),
        target(target),
        startPos(startPos),
        gravity(gravity),
        speedX(speedX),
        playerControl(playerControl),
        recorder(recorder) {}
  Vec3 target, startPos;
  float gravity, speedX;
  Ref<CharacterControl> playerControl;
  Ref<CameraParameterRecorder> recorder;
};

struct CharacterDieEvent : GameEvent {  // sent when the hero dies; the sender is the hero or null
  static constexpr const char* Name = "CHARACTER_DIE_EVT";
  CharacterDieEvent() : GameEvent(Name) {}
};
struct CharacterGetHurtEvent : GameEvent {  // hurts the player's hero, regardless of the sender
  static constexpr const char* Name = "CHARACTER_GET_HURT_EVT";
  CharacterGetHurtEvent(float damage, bool shakeCamera) : GameEvent(Name), damage(damage), shakeCamera(shakeCamera) {}
  float damage;
  bool shakeCamera;
};
struct CharacterGetPropEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_GET_PROP_EVT";
  CharacterGetPropEvent(Ref<CharacterControl> characterCtrl, PropSpawnType propType, float duration)
      : GameEvent(Name), characterCtrl(characterCtrl), propType(propType), duration(duration) {}
  Ref<CharacterControl> characterCtrl;
  PropSpawnType propType;
  float duration;  // duration of the effect in seconds; for a `PetItem`, the pet's ID plus 1
};
struct CharacterHitEvent : GameEvent {
  static constexpr const char* Name = "Character_Hit_Event";
  explicit CharacterHitEvent(Ref<CharacterControl> characterCtrl) : GameEvent(Name), characterCtrl(characterCtrl) {}
  Ref<CharacterControl> characterCtrl;
};
struct CharacterHitPetBossEvent : GameEvent {
  static constexpr const char* Name = "CharacterHitPetBossEvent";
  explicit CharacterHitPetBossEvent(Ref<CharacterControl> characterCtrl)
      : GameEvent(Name), characterCtrl(characterCtrl) {}
  Ref<CharacterControl> characterCtrl;
};
struct CharacterResurrectionEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_RESURRECTION_EVT";
  CharacterResurrectionEvent() : GameEvent(Name) {}
};
struct CharacterStateChangeEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_STATE_CHANGE_EVT";
  CharacterStateChangeEvent(CharacterStateType characterStateType, Ref<CharacterControl> playerControl)
      : GameEvent(Name), characterStateType(characterStateType), playerControl(playerControl) {}
  CharacterStateType characterStateType;
  Ref<CharacterControl> playerControl;
};
struct ClearBulletEvent : GameEvent {  // removes all bullets
  static constexpr const char* Name = "ClearBulletEvent";
  ClearBulletEvent() : GameEvent(Name) {}
};

}  // namespace game
