#include "game/screens/run/ForkButtons.h"

#include "game/obstacles/triggers/RoadChooser.h"
#include "game/screens/common/Screens.h"

namespace game {

REGISTER(ForkButtons)

void ForkButtons::onFrame() {
  auto fork = RoadChooser::latest;
  bool canChoose = fork && fork->canChoose();
  setShown(left, canChoose && fork->useLeftRoad);
  setShown(ahead, canChoose && fork->useCurRoad);
  setShown(right, canChoose && fork->useRightRoad);
}
void ForkButtons::OnLeft() { RoadChooser::latest->choose(true); }
void ForkButtons::OnAhead() { RoadChooser::latest->stay(); }
void ForkButtons::OnRight() { RoadChooser::latest->choose(false); }

}  // namespace game
