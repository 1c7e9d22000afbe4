#include "game/screens/run/RandomMissionManager.h"

#include "engine/core/Random.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/screens/common/Screens.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

REGISTER(RandomMissionManager)

static int distanceSoFar() { return int(GameDataManager::getValf(G_DataType::Distance_Game)); }

bool RandomMissionManager::IsCompletedPemmo() const {
  return ItemManager::instance->GetItem(int(ItemID::PetPemmo))->Count() > 0;
}
void RandomMissionManager::start(RandomMissionType type, int distance) {
  curMissionType = type;
  targetDistance = distance;
}
void RandomMissionManager::Initialize() {
  if (IsCompletedPemmo()) return CompleteMission();
  start(RandomMissionType::Pemmo, pemmoDistance + distanceSoFar());
}
void RandomMissionManager::GetRandomMission() {
  using enum RandomMissionType;
  if (curMissionType != None && curMissionType != PlayerRank) return;
  if (!IsCompletedPemmo()) return start(Pemmo, pemmoDistance);
  auto drawn = RandomMissionType(Random::range(int(TresureBox), int(PlayerRank) + 1));
  start(drawn, Random::range(200, 500) + distanceSoFar());
}
void RandomMissionManager::UpdateDistance(float distance) {
  if (curMissionType == RandomMissionType::None || distance < float(targetDistance)) return;
  if (curMissionType == RandomMissionType::Pemmo) {
    ItemManager::instance->AddItem(ItemID::PetPemmo, 1);
    if (KVUIInterface::instance && KVUIInterface::instance->mInf) KVUIInterface::instance->mInf->addPet();
    congratulate("获得Pemmo");
  }
  CompleteMission();
}

}  // namespace game
