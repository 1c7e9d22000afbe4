// Volumes on the road that send the run elsewhere.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ChangeSceneAndMap final : public Component {  // once an activation, whoever enters
 public:
  COMPONENT(ChangeSceneAndMap, Component, sceneId, mapId, changeCurGround, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  int sceneId = 0, mapId = 0;
  bool changeCurGround = true;
  bool isTriggered = false;
};

class ChangeTrackNode final : public Component {  // the hero goes on along another path of this piece
 public:
  COMPONENT(ChangeTrackNode, Component, roadID)
  void onTriggerEnter(Ref<Collider>) override;
  int roadID = 1;
};

}  // namespace game
