#pragma once
#include "game/services/channel/ResultReceivers.h"

namespace game {

using ServerLib_StringCallback = OnStringResult;  // the game centre's name for it

}  // namespace game
