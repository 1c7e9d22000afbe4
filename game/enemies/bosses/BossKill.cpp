/*
 * Raises three counters by 1 each and then sends a kill event with the boss's position, so the
 * counting comes before the listeners' reactions.
 */
#include "game/enemies/bosses/BossKill.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/ui/bridge/BossReports.h"

namespace game {

void countBossKill(Vec3 position) {
  for (auto slot : {G_DataType::Kill_NPC_Batter, G_DataType::Kill_NPC, G_DataType::Tmp_Data1})
    GameDataManager::addVal(slot, 1);
  GameEventDispatcher::dispatcherEvent(nullptr, KillMosterEvent(position, true));
}

}  // namespace game
