#include "game/run/level/RunTriggers.h"

#include "engine/physics/Collider.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(ChangeSceneAndMap)
REGISTER(ChangeTrackNode)

void ChangeSceneAndMap::onTriggerEnter(Ref<Collider>) {
  if (std::exchange(isTriggered, true)) return;
  if (auto ground = GroundManager::Instance()) ground->ChangeCurGroundByConfig(sceneId, mapId, changeCurGround);
}
void ChangeTrackNode::onTriggerEnter(Ref<Collider> other) {
  auto ground = GroundManager::Instance();
  if (other->object().tag != "Player" || !ground || !ground->curGround) return;
  ground->curGround->SetTrackNode(roadID);
  ground->ResetNextMapByChangeTrack();
}

}  // namespace game
