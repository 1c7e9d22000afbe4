// Handles events about runners: movement changes, damage and death. Only the hero has this component, but it also
// handles the movement changes of all other runners.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class CharacterControl;

class CharacterEventReceiver final : public Component {
 public:
  COMPONENT(CharacterEventReceiver, Component, characterCtrl, lockHurt, OnCharacterGetObstacle)
  void onCreate() override;
  void onDestroy() override;

  void OnCharacterGetObstacle();  // called when the hero hits an obstacle that causes damage
  // Handles a hit that costs no hit points; removes the shield if there is one. This isn't a message, because shots send
  // "OnHurt" to everything above the monster that they hit, and some monsters are children of the hero.
  void OnHurt();

  void OnCharacterStateChange(Ref<Object> sender, const GameEvent&);
  void OnCharacterAcc(Ref<Object> sender, const GameEvent&);
  void OnCharacterBounce(Ref<Object> sender, const GameEvent&);
  void OnCharacterDie(Ref<Object> sender, const GameEvent&);
  void OnCharacterHurt(Ref<Object> sender, const GameEvent&);
  void OnCharacterHitEnemy(Ref<Object> sender, const GameEvent&);

  Ref<CharacterControl> characterCtrl;
  bool lockHurt = false;  // true while a hit is being handled, during which further hits are ignored

 private:
  Ref<CharacterControl> runner();
  void hurtPlayer(float damage, bool shakeCamera);
};

}  // namespace game
