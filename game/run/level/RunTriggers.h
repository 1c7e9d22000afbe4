// Triggers that change the road ahead.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Continues the road at another point in the level's plan (see MapRandom.h) when any collider enters the trigger. Fires
// once each time it is enabled.
class ChangeSceneAndMap final : public Component {
 public:
  COMPONENT(ChangeSceneAndMap, Component, sceneId, mapId, changeCurGround, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  int sceneId = 0, mapId = 0;
  bool changeCurGround = true;
  bool isTriggered = false;
};

// Switches the current road piece to another of its paths when the hero enters the trigger.
class ChangeTrackNode final : public Component {
 public:
  COMPONENT(ChangeTrackNode, Component, roadID)
  void onTriggerEnter(Ref<Collider>) override;
  int roadID = 1;
};

}  // namespace game
