// Events that nothing listens for.
#pragma once
#include "game/common/gamedata/GameEvent.h"

namespace game {

// Forward declarations are enough here, because the events only hold `Ref`s to these classes.
class CharacterControl;
class Ground;
class ObstacleComponent;

// Carries no data. The key doesn't match the type's name, so use `Name` to register a listener
// instead of deriving the string from the type.
struct CharacterCleanObstacleEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_INVINCIBLE_EVT";
  CharacterCleanObstacleEvent() : GameEvent(Name) {}
};
// The constructor fills in only `ground`. `playerControl` stays null unless the sender assigns it
// before dispatching the event, so a listener has to check it.
struct CharacterEnterGroundEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_ENTER_GROUND_EVT";
  explicit CharacterEnterGroundEvent(Ref<Ground> ground) : GameEvent(Name), ground(ground) {}
  Ref<Ground> ground;
  Ref<CharacterControl> playerControl;
};
struct CharacterFlyByItemEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_USE_FLY_EVT";
  CharacterFlyByItemEvent() : GameEvent(Name) {}
};
// The constructor is explicit, so a bare number can't turn into an event by accident. The same
// goes for the other events with one argument.
struct CharacterFlyByPetEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_FLY_BY_PET_EVT";
  explicit CharacterFlyByPetEvent(float duration) : GameEvent(Name), duration(duration) {}
  float duration;
};
// Unlike `CharacterEnterGroundEvent`, this one takes both references in its constructor, so the
// sender has nothing to assign afterwards.
struct CharacterGetObstacleEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_GET_OBSTACLE_EVT";
  CharacterGetObstacleEvent(Ref<ObstacleComponent> obstacleComp, Ref<CharacterControl> playerControl)
      : GameEvent(Name), obstacleComp(obstacleComp), playerControl(playerControl) {}
  Ref<ObstacleComponent> obstacleComp;
  Ref<CharacterControl> playerControl;
};
struct CharacterGrowUpEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_GROW_UP_EVT";
  explicit CharacterGrowUpEvent(float duration) : GameEvent(Name), duration(duration) {}
  float duration;
};
// The key is matched as spelled here; going through `Name` keeps senders and listeners in
// agreement.
struct CharacterUseMagnetEvent : GameEvent {
  static constexpr const char* Name = "CHARACTER_US_MANET_EVT";
  explicit CharacterUseMagnetEvent(float duration) : GameEvent(Name), duration(duration) {}
  float duration;
};
struct ChangeShowPetEvent : GameEvent {
  static constexpr const char* Name = "CHANGE_SHOW_PET_EVT";
  ChangeShowPetEvent() : GameEvent(Name) {}
};
// Holds just the ID, so a listener has to look up the new age itself.
struct PetAgeChangeEvent : GameEvent {
  static constexpr const char* Name = "PET_AGE_CHANGE_EVT";
  explicit PetAgeChangeEvent(int petID) : GameEvent(Name), petID(petID) {}
  int petID;
};
// The key is in `Tag`, not in `Name` as in the other events here, so listeners must register with
// `DeviceUpgradeEvent::Tag`.
struct DeviceUpgradeEvent : GameEvent {
  static constexpr const char* Tag = "DeviceUpgradeEvent";
  explicit DeviceUpgradeEvent(int deviceId) : GameEvent(Tag), deviceId(deviceId) {}
  int deviceId;
};
struct ModelLevelCompleteEvent : GameEvent {
  static constexpr const char* Name = "MODEL_LEVEL_COMPLETE_EVT";
  ModelLevelCompleteEvent() : GameEvent(Name) {}
};

}  // namespace game
