#include "game/enemies/BossBrumaxStoneCtrl.h"
#include "game/enemies/BossHurtBomb.h"
#include "game/enemies/MonsterPosFixManager.h"
#include "game/enemies/PetBossCtrl.h"

namespace game {

REGISTER(BossBrumaxStoneCtrl)
REGISTER(BossHurtBomb)
REGISTER(MonsterPosFixManager)
REGISTER(PetBossCtrl)

}  // namespace game
