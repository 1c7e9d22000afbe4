// The game data store: values by slot, for everybody. Writing some slots publishes an event, writing a run's
// distance or score raises the best one.
//
//   GameDataManager::addVal(G_DataType::Coin_Collection, 5);
//   int level = GameDataManager::getVali(G_DataType::Game_Level);
#pragma once
#include <map>
#include <memory>

#include "game/common/gamedata/G_Data.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class Item;

class GameDataManager {
 public:
  RECORD(GameDataManager, (setVal, engine::overload<void(G_DataType, int)>),
         (addVal, engine::overload<void(G_DataType, int)>), (getVali, engine::overload<int(G_DataType, bool)>),
         (getValf, engine::overload<float(G_DataType, bool)>), getValstr, Initialize, ResetInGame, CurrentGaming,
         HasEnterLevelMode)

  static void Initialize();  // before anything else here; later calls change nothing

  // ---- Slots: an index that is not below 0 means a sub-slot, and the slot itself is written as well ----
  static void setVal(G_DataType slot, int v);
  static void setVal(G_DataType slot, float v);
  static void setVal(G_DataType slot, const std::string& v);
  static void setVal(G_DataType slot, const char* v) { setVal(slot, std::string(v)); }
  static void setVal(G_DataType slot, int index, int num);
  static void setVal(G_DataType slot, int index, float num);
  static void addVal(G_DataType slot, int d);
  static void addVal(G_DataType slot, float d);
  static void addVal(G_DataType slot, int index, int num);
  static void addVal(G_DataType slot, int index, float num);
  static int getVali(G_DataType slot, bool tryParse = false);
  static float getValf(G_DataType slot, bool tryParse = false);
  static std::string getValstr(G_DataType slot, bool tryParse = false);
  static int getVali(G_DataType slot, int index);
  static float getValf(G_DataType slot, int index);

  static void addVal(PickUpType t, int d) { addVal(G_DataType(t), d); }
  static void addVal(PickUpType t, float d) { addVal(G_DataType(t), d); }
  static void addVal(PickUpType t, int index, int num) { addVal(G_DataType(t), index, num); }
  static void addVal(PickUpType t, int index, float num) { addVal(G_DataType(t), index, num); }
  static int getVali(PickUpType t, bool tryParse = false) { return getVali(G_DataType(t), tryParse); }
  static float getValf(PickUpType t, bool tryParse = false) { return getValf(G_DataType(t), tryParse); }
  static int getVali(PickUpType t, int index) { return getVali(G_DataType(t), index); }
  static float getValf(PickUpType t, int index) { return getValf(G_DataType(t), index); }

  static G_Data& getData(G_DataType slot);  // throws std::out_of_range for a number that is no slot
  static void resetVal(G_DataType slot);
  static bool hasEvent(G_DataType slot);

  // ---- Runs ----
  static void ResetInGame();  // a run starts
  static void Reset();
  static void StartGame(int roleId, int weaponId, int levelId, int maxHealth);
  static bool CurrentGaming();
  static void SetCurrentGaming(bool);
  static bool HasEnterLevelMode();
  static void SetHasEnterLevelMode(bool);  // only ever marks it as entered
  static void addCostItem(int id, int nums);
  // What the run consumed, by item id.
  static std::map<int, std::shared_ptr<Item>>& getCostItems() { return costItems; }

  // ---- The selections, as an index or an item id; -1 where nothing is selected ----
  static int getCurrentRoleIndex();
  static int getCurrentRoleId();
  static int getCurrentPetIndex();
  static int getCurrentPetId();
  static int getCurrentRiderIndex();
  static int getCurrentRiderId();
  static int getCurrentSnowboardIndex();
  static int getCurrentSnowboardId();
  static GameChannel getCurrentChannel();
  static void setCurrentChannel(GameChannel);
  static void SetGameMode(int);
  static int GetCurrentGameMode();

 private:
  template <class V> static void wrote(G_DataType slot);
  template <class V> static void raiseBest(G_DataType best, G_DataType run);
  static std::unique_ptr<G_DataInfo> mData;
  static std::map<G_DataType, const GameEvent*> events;  // published when the slot is written
  static std::map<int, std::shared_ptr<Item>> costItems;
  static G_GameStatusEvent mGameStatusEvt;
  static G_ConsumeEvent mConsumeEVT;
  static G_HealthEvent mHealthEvt;
  static G_CollectionCoinEvent mCollectionCoinEvt;
  static G_KillNpcEvent mKillNpcEvent;
  static G_TaskProgressChangeEvent mTaskProgressEvent;
  static G_TimeRemainChangeEvent mTimeRemainChangeEvent;
  static G_StartGameEvent mStartGameEvent;
};

}  // namespace game
