// The game data store: global values that any part of the game can read and write. Each value has a slot (see
// G_DataType). The values are lost when the game is closed.
//
// Some slots publish an event when they are written (see GameEvent.h). Writing the distance or score of the run also
// updates the highest distance or score if it has been exceeded.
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

  static void Initialize();  // must be called before all other functions; further calls do nothing

  // ---- Slots ----
  // The functions with an `index` access a sub-slot, or the slot itself if the index is negative. Functions that write
  // to a sub-slot also write the same value (or add the same amount) to the slot itself.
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

  static G_Data& getData(G_DataType slot);  // throws std::out_of_range if the slot doesn't exist
  static void resetVal(G_DataType slot);
  static bool hasEvent(G_DataType slot);  // whether writing the slot publishes an event

  // ---- Runs ----
  static void ResetInGame();  // starts a run: resets the slots of the last run and publishes G_StartGameEvent
  static void Reset();        // resets the slots of the last run and the selected hero, campaign level and so on
  static void StartGame(int roleId, int weaponId, int levelId, int maxHealth);
  static bool CurrentGaming();  // true from the start of a run until the player returns to the menu
  static void SetCurrentGaming(bool);
  static bool HasEnterLevelMode();
  static void SetHasEnterLevelMode(bool);     // always stores true, whatever its argument is
  static void addCostItem(int id, int nums);  // records that the player has used up items in this run
  // Returns the items that `addCostItem` has recorded in this run, by item ID.
  static std::map<int, std::shared_ptr<Item>>& getCostItems() { return costItems; }

  // ---- Selected items ----
  // The slot of a selection contains an item ID or an index. These functions return the ID or the index, as their names
  // say, or -1 if nothing is selected. A hero is always selected.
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
  template <class V> static void onWritten(G_DataType slot);
  template <class V> static void updateHighest(G_DataType best, G_DataType run);
  static std::unique_ptr<G_DataInfo> mData;
  static std::map<G_DataType, const GameEvent*> events;  // the event to publish when a slot is written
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
