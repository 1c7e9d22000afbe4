#include "game/screens/run/ForkButtons.h"

#include "game/obstacles/triggers/RoadChooser.h"
#include "game/screens/common/Screens.h"

namespace game {

REGISTER(ForkButtons)

void ForkButtons::onFrame() {
  auto fork = RoadChooser::latest;
  bool canChoose = fork && fork->canChoose();
  setVisible(left, canChoose && fork->useLeftRoad);
  setVisible(ahead, canChoose && fork->useCurRoad);
  setVisible(right, canChoose && fork->useRightRoad);
}
void ForkButtons::OnLeft() { RoadChooser::latest->choose(true); }
void ForkButtons::OnAhead() { RoadChooser::latest->stay(); }
void ForkButtons::OnRight() { RoadChooser::latest->choose(false); }

}  // namespace game
