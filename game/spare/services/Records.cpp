/*
 * Registers two plain records with the engine and contains no other logic.
 */
#include "game/spare/services/Records.h"

namespace game {

REGISTER(PublicData)
REGISTER(ServerLib_Version)

}  // namespace game
