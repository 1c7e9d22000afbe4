// Where the brute waits. The hero stops before it, fights it running backwards, and has won the level with it. Its
// object may carry a plan of its own for the road of the fight, which must be free of obstacles: nobody sees them.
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
  float restTime = 2.5f;  // seconds that the run goes on after its defeat

 private:
  Routine fight();
  void meet(PlayerControl&);
  void runBack(PlayerControl&);
  void goOn(PlayerControl&);
  Ref<BossBrumaxCtrl> boss_;
  Ref<MapRandom> plan_;  // of the road before the fight
};

}  // namespace game
