#include "game/enemies/BossBrumaxStoneCtrl.h"
#include "game/enemies/MonsterPosFixManager.h"

namespace game {

REGISTER(BossBrumaxStoneCtrl)
REGISTER(MonsterPosFixManager)

}  // namespace game
