#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SplineMoveAni;

// Lies over a row of Hearts. A level that was reached flies to its place there as a star; the first of a stage doesn't.
class StarFlight final : public Component {
 public:
  COMPONENT(StarFlight, Component, Star, Paths, EndEffect, OnStarMoveEnd, FinalEvent)
  Ref<SceneObject> Star;
  std::vector<Ref<SplineMoveAni>> Paths;  // of the second to the fifth
  Ref<SceneObject> EndEffect;             // where it arrives
  Binding FinalEvent;
  void onDisable() override { Stop(); }

  bool Play(int level);  // false: nothing flies
  void Stop();
  void OnStarMoveEnd();  // told by the path
};

}  // namespace game
