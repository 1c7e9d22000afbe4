#include "game/common/gamedata/GameDataManager.h"

#include <ctime>
#include <stdexcept>

#include "game/common/config/ActivityIdD.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(GameDataManager)

std::unique_ptr<G_DataInfo> GameDataManager::mData;
std::map<G_DataType, const GameEvent*> GameDataManager::events;
std::map<int, std::shared_ptr<Item>> GameDataManager::costItems;
G_GameStatusEvent GameDataManager::mGameStatusEvt;
G_ConsumeEvent GameDataManager::mConsumeEVT(0);
G_HealthEvent GameDataManager::mHealthEvt;
G_CollectionCoinEvent GameDataManager::mCollectionCoinEvt;
G_KillNpcEvent GameDataManager::mKillNpcEvent;
G_TaskProgressChangeEvent GameDataManager::mTaskProgressEvent;
G_TimeRemainChangeEvent GameDataManager::mTimeRemainChangeEvent;
G_StartGameEvent GameDataManager::mStartGameEvent(-999);

static constexpr const char *lastLevelKey = "last_game_level__", *levelModeKey = "is_user_has_enter_level_mode";
static constexpr int noLevel = -9999;

static int todaysActivityId() {
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return ActivityIdD::On(local.tm_mon + 1, local.tm_mday);
}

void GameDataManager::Initialize() {
  if (mData) return;
  events = {{G_DataType::Game_Status, &mGameStatusEvt},
            {G_DataType::Last_Consume_Prop, &mConsumeEVT},
            {G_DataType::Health, &mHealthEvt},
            {G_DataType::Coin_Collection, &mCollectionCoinEvt},
            {G_DataType::Kill_NPC, &mKillNpcEvent},
            {G_DataType::Task_Progress, &mTaskProgressEvent},
            {G_DataType::Game_Time_Remain, &mTimeRemainChangeEvent}};
  mData = std::make_unique<G_DataInfo>();
  setVal(G_DataType::Activity_ID, todaysActivityId());
  for (auto slot : {G_DataType::Weapon_Id, G_DataType::Pet_ID, G_DataType::Rider_ID, G_DataType::Snow_Board_Index})
    setVal(slot, -1);
  setVal(G_DataType::Game_Level, noLevel);
  SetCurrentGaming(false);
}

// ---- Slots ---------------------------------------------------------------------------------------
G_Data& GameDataManager::getData(G_DataType slot) {
  if (!mData) throw std::logic_error("GameDataManager was used before it was initialized");
  return mData->data.at(size_t(slot));
}
bool GameDataManager::hasEvent(G_DataType slot) { return events.count(slot); }
void GameDataManager::resetVal(G_DataType slot) { getData(slot).Reset(); }

template <class V> static V read(G_DataType slot) {
  if constexpr (std::is_same_v<V, int>)
    return GameDataManager::getVali(slot);
  else
    return GameDataManager::getValf(slot);
}
template <class V> void GameDataManager::updateHighest(G_DataType best, G_DataType run) {
  if (read<V>(best) < read<V>(run)) setVal(best, read<V>(run));
}
template <class V> void GameDataManager::onWritten(G_DataType slot) {
  if (auto event = events.find(slot); event != events.end())
    GameEventDispatcher::dispatcherEvent(nullptr, *event->second);
  if constexpr (!std::is_same_v<V, std::string>) {
    if (slot == G_DataType::Distance_Game) updateHighest<V>(G_DataType::Distance_Highest, slot);
    if (slot == G_DataType::Score_Game) updateHighest<V>(G_DataType::Score_Highest, slot);
  }
}

void GameDataManager::setVal(G_DataType slot, int v) {
  getData(slot).setVal(v);
  onWritten<int>(slot);
  if (slot == G_DataType::Game_Level) PlayerUtils::Save(lastLevelKey, v);
}
void GameDataManager::setVal(G_DataType slot, float v) {
  getData(slot).setVal(v);
  onWritten<float>(slot);
}
void GameDataManager::setVal(G_DataType slot, const std::string& v) {
  getData(slot).setVal(v);
  onWritten<std::string>(slot);
}
void GameDataManager::addVal(G_DataType slot, int d) {
  getData(slot).addVal(d);
  onWritten<int>(slot);
}
void GameDataManager::addVal(G_DataType slot, float d) {
  getData(slot).addVal(d);
  onWritten<float>(slot);
}
void GameDataManager::setVal(G_DataType slot, int index, int num) {
  if (index >= 0) getData(slot).sub(index).setVal(num);
  setVal(slot, num);
}
void GameDataManager::setVal(G_DataType slot, int index, float num) {
  if (index >= 0) getData(slot).sub(index).setVal(num);
  setVal(slot, num);
}
void GameDataManager::addVal(G_DataType slot, int index, int num) {
  if (index >= 0) getData(slot).sub(index).addVal(num);
  addVal(slot, num);
}
void GameDataManager::addVal(G_DataType slot, int index, float num) {
  if (index >= 0) getData(slot).sub(index).addVal(num);
  addVal(slot, num);
}

int GameDataManager::getVali(G_DataType slot, bool tryParse) { return getData(slot).getVali(tryParse); }
float GameDataManager::getValf(G_DataType slot, bool tryParse) { return getData(slot).getValf(tryParse); }
std::string GameDataManager::getValstr(G_DataType slot, bool tryParse) { return getData(slot).getValstr(tryParse); }
int GameDataManager::getVali(G_DataType slot, int index) {
  auto& data = getData(slot);
  if (index < 0) return data.getVali();
  return size_t(index) < data.list.size() ? data.list[size_t(index)].getVali() : 0;
}
float GameDataManager::getValf(G_DataType slot, int index) {
  auto& data = getData(slot);
  if (index < 0) return data.getValf();
  return size_t(index) < data.list.size() ? data.list[size_t(index)].getValf() : 0;
}

// ---- Runs ----------------------------------------------------------------------------------------
static void resetSlots(G_DataType from, G_DataType to) {  // `to` is not included
  for (int slot = int(from); slot < int(to); ++slot) GameDataManager::resetVal(G_DataType(slot));
}

void GameDataManager::ResetInGame() {
  Log::d("ResetInGame");
  resetSlots(G_DataType::D_Reset_At_Game_Start_Begine, G_DataType::D_Reset_At_Game_Start_End);
  costItems.clear();
  DynamicData::Clear();
  int level = getVali(G_DataType::Game_Level);
  mStartGameEvent.curLevelId = level;
  GameEventDispatcher::dispatcherEvent(nullptr, mStartGameEvent);
  if (level >= 0) SetHasEnterLevelMode(true);
  SetCurrentGaming(true);
}
void GameDataManager::Reset() {
  resetSlots(G_DataType::Var_Start, G_DataType::Count);
  costItems.clear();
  DynamicData::Clear();
}
void GameDataManager::StartGame(int roleId, int weaponId, int levelId, int maxHealth) {
  Reset();
  setVal(G_DataType::Role_Id, roleId);
  setVal(G_DataType::Weapon_Id, weaponId);
  setVal(G_DataType::Game_Level, levelId);
  setVal(G_DataType::Health_Max, maxHealth);
  setVal(G_DataType::Health, maxHealth);
}

bool GameDataManager::CurrentGaming() { return getVali(G_DataType::Count) == 1; }
void GameDataManager::SetCurrentGaming(bool isOn) {
  Log::d(std::string("CurrentGaming : ") + (isOn ? "True" : "False"));
  setVal(G_DataType::Count, int(isOn));
}
bool GameDataManager::HasEnterLevelMode() { return PlayerUtils::GetInt(levelModeKey, 0) == 1; }
void GameDataManager::SetHasEnterLevelMode(bool) { PlayerUtils::Save(levelModeKey, 1); }

void GameDataManager::addCostItem(int id, int nums) {
  auto found = costItems.find(id);
  if (found == costItems.end()) found = costItems.emplace(id, ItemManager::instance->CloneItem(id, 0, 0)).first;
  auto& item = found->second;
  item->SetCount(int(unsigned(item->Count()) + unsigned(nums)));
}

// ---- Selections ----------------------------------------------------------------------------------
static int selected(G_DataType slot) { return GameDataManager::getVali(slot); }
static int toIndex(int v, int base) { return v < 0 ? -1 : v >= base ? v - base : v; }
static int toId(int v, int base) { return v < 0 ? -1 : v < base ? v + base : v; }

int GameDataManager::getCurrentRoleIndex() {
  int v = selected(G_DataType::Role_Id);
  return v >= 100 ? v - 100 : v;
}
int GameDataManager::getCurrentRoleId() {
  int v = selected(G_DataType::Role_Id);
  return v < 100 ? v + 100 : v;
}
int GameDataManager::getCurrentPetIndex() {
  int v = selected(G_DataType::Pet_ID);
  return v > 30 ? v - 31 : v;
}
int GameDataManager::getCurrentPetId() { return toId(selected(G_DataType::Pet_ID), 31); }
int GameDataManager::getCurrentRiderIndex() { return toIndex(selected(G_DataType::Rider_ID), 930); }
int GameDataManager::getCurrentRiderId() { return toId(selected(G_DataType::Rider_ID), 930); }
int GameDataManager::getCurrentSnowboardIndex() { return toIndex(selected(G_DataType::Snow_Board_Index), 960); }
int GameDataManager::getCurrentSnowboardId() { return toId(selected(G_DataType::Snow_Board_Index), 960); }

GameChannel GameDataManager::getCurrentChannel() { return GameChannel(selected(G_DataType::GAME_CHANNEL)); }
void GameDataManager::setCurrentChannel(GameChannel channel) { setVal(G_DataType::GAME_CHANNEL, int(channel)); }
void GameDataManager::SetGameMode(int mode) { setVal(G_DataType::Game_Mode, mode); }
int GameDataManager::GetCurrentGameMode() { return selected(G_DataType::Game_Mode); }

}  // namespace game
