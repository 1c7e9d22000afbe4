#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SplineMoveAni;

// After an upgrade, makes a star fly to its place in the row of stars that shows the item's level. No star flies at the
// first level of an evolution stage.
class StarFlight final : public Component {
 public:
  COMPONENT(StarFlight, Component, Star, Paths, EndEffect, OnStarMoveEnd, FinalEvent)
  Ref<SceneObject> Star;
  std::vector<Ref<SplineMoveAni>> Paths;  // the star's paths to levels 2 to 5 of an evolution stage
  Ref<SceneObject> EndEffect;             // shown where the star lands
  Binding FinalEvent;                     // called when the star has landed
  void onDisable() override { Stop(); }

  bool Play(int level);  // returns false if this level has no animation
  void Stop();
  void OnStarMoveEnd();  // called at the end of the path
};

}  // namespace game
