// A trigger on the road that carries out an action when the hero enters it.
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
  Ref<SceneObject> prefab;    // CreateSceneObject: what to create; StopAndDefense: the defence tower
  Ref<SceneObject> objTrans;  // CreateSceneObject: where to create it
  int iParam = 0;             // StopAndDefense: number of the airship that the hero can board
  bool isTriggered = false;   // whether the trigger has fired since it was enabled; it fires only once

 private:
  void act(Ref<PlayerControl>);
  void stopAndDefend(Ref<PlayerControl>);
};

}  // namespace game
