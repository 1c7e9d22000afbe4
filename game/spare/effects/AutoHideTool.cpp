/*
 * Adds up frame times and zeroes the sum before hiding, so a reactivated object gets its full
 * delay again.
 */
#include "game/spare/effects/AutoHideTool.h"

namespace game {

REGISTER(AutoHideTool)

void AutoHideTool::onFrame() {
  Timer += Time::delta;
  if (Timer < autoHideDelayTime) return;
  Timer = 0;
  self->setActive(false);
}

}  // namespace game
