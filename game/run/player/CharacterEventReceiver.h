// Turns events about runners into what happens to them. Each runner has one.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class CharacterControl;

class CharacterEventReceiver final : public Component {
 public:
  COMPONENT(CharacterEventReceiver, Component, characterCtrl, lockHurt, OnCharacterGetObstacle, OnHurt)
  void onCreate() override;
  void onDestroy() override;

  void OnCharacterGetObstacle();  // the runner ran into a damaging obstacle
  void OnHurt();                  // a hurt that takes nothing

  void OnCharacterStateChange(Ref<Object> sender, const GameEvent&);
  void OnCharacterAcc(Ref<Object> sender, const GameEvent&);
  void OnCharacterBounce(Ref<Object> sender, const GameEvent&);
  void OnCharacterDie(Ref<Object> sender, const GameEvent&);
  void OnCharacterHurt(Ref<Object> sender, const GameEvent&);
  void OnCharacterHitEnemy(Ref<Object> sender, const GameEvent&);

  Ref<CharacterControl> characterCtrl;
  bool lockHurt = false;  // while a hurt is handled

 private:
  Ref<CharacterControl> runner();
  void hurtPlayer(float damage, bool shakeCamera);
};

}  // namespace game
