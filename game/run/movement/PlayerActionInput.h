// A volume on the road that does one thing with the player who enters it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PlayerControl;

ENUM(PlayerAction, SwipeRight, ShowFog, ForbidSkill, CanUseSkill, TestPet, ChangeMoveDirect, StopAndDefense,
     ChangeHorizen, CreateSceneObject, RollTillStop, StopRoll, DecreaseNPCDistance, ChangeSkyboxMat)

class PlayerActionInput final : public Component {
 public:
  COMPONENT(PlayerActionInput, Component, action, prefab, objTrans, iParam, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;

  PlayerAction action = PlayerAction::SwipeRight;
  Ref<SceneObject> prefab, objTrans;  // what to create, and where; or the defence tower's template
  int iParam = 0;                     // the vehicle's number
  bool isTriggered = false;           // acts once each time it is enabled

 private:
  void act(Ref<PlayerControl>);
  void stopAndDefend(Ref<PlayerControl>);
};

}  // namespace game
