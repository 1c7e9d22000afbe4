#include "game/screens/gear/StarFlight.h"

#include "game/screens/common/Screens.h"
#include "game/ui/framework/motion/SplineMoveAni.h"

namespace game {

REGISTER(StarFlight)

void StarFlight::Stop() {
  for (auto& path : Paths) {
    path->setEnabled(false);  // stops the star
    path->setEnabled(true);
  }
  setVisible(Star, false);
  setVisible(EndEffect, false);
}
bool StarFlight::Play(int level) {
  constexpr int levelsPerStage = 5;
  int path = (level + levelsPerStage - 2) % levelsPerStage;
  if (path >= int(Paths.size()) || !Paths[path]) return false;
  auto& points = Paths[path]->mTransforms;
  if (EndEffect && !points.empty()) EndEffect->setLocalPosition(points.back()->localPosition());
  setVisible(Star, true);
  Paths[path]->Play();
  return true;
}
void StarFlight::OnStarMoveEnd() {
  setVisible(Star, false);
  replay(EndEffect);
  FinalEvent.call();
}

}  // namespace game
