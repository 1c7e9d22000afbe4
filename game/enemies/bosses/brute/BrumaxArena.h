// Runs the fight against a BrumaxBoss, which waits at the position of this object. The hero stops in front of the boss
// and then fights it while running backwards. A campaign level ends after the boss's defeat.
//
// If this object has a MapRandom, it chooses the road pieces during the fight. They must not contain obstacles, because
// the hero runs backwards and the player can't see what is behind him.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BossBrumaxCtrl;
class MapRandom;
class PlayerControl;

class BrumaxArena final : public Component {
 public:
  COMPONENT(BrumaxArena, Component, bossPrefab, restTime)
  void onStart() override;
  Ref<SceneObject> bossPrefab;
  float restTime = 2.5f;  // seconds between the cutscene of the boss's defeat and the end of the level

 private:
  Routine fight();
  void meet(PlayerControl&);
  void startRunningBackwards(PlayerControl&);
  void stopRunningBackwards(PlayerControl&);
  Ref<BossBrumaxCtrl> boss_;
  Ref<MapRandom> previousMapRandom_;  // the MapRandom that the road used before the fight
};

}  // namespace game
