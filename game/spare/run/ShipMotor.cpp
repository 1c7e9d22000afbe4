#include "game/spare/run/ShipMotor.h"

namespace game {

REGISTER(ShipMotor)

void ShipMotor::onStart() { Self = &object(); }

void ShipMotor::onFrame() {
  if (Mode == 1) object().rotate({0, 0, -500 * Time::delta});
  if (Mode == 2) object().rotate({0, 500 * Time::delta, 0});
}

}  // namespace game
