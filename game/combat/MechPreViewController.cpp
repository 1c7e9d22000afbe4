/*
 * Makes the most recently created MechPreViewController reachable through the static instance.
 */
#include "game/combat/MechPreViewController.h"

namespace game {

REGISTER(MechPreViewController)

void MechPreViewController::onCreate() { instance = this; }

}  // namespace game
