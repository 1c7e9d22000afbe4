/*
 * Registers the record that holds the values of a hero's shots.
 */
#include "game/progression/BulletLevelPropertyConfig.h"

namespace game {

REGISTER(BulletLevelPropertyConfig)

}  // namespace game
