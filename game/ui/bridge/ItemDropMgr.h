// Decides whether a treasure box appears in a run and what it contains. So far, no box appears in the game.
#pragma once
#include <array>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/bridge/CommonDefine.h"

namespace game {

class Item;

// Receives the contents of a box. Some of the three items may be null.
struct IOpenTresureBox {
  using Items = std::array<std::shared_ptr<Item>, 3>;
  virtual ~IOpenTresureBox() = default;
  virtual void SendCardToServer() = 0;
  virtual void GetItems(const Items&) = 0;
};

class ItemDropMgr final : public Component {
 public:
  COMPONENT(ItemDropMgr, Component, delayTime, randomCardNum, cardMinDis, cardMaxDis, waitServerCallback,
            isClientCallback, OnGotPackageListData, ServerCallback, GetNextCardDistance, giveWithoutCard)
  using Table = std::vector<std::vector<int>>;  // each row contains percentages for the items in TresureBoxItemTable
  static inline Ref<ItemDropMgr> instance;
  float delayTime = 2;  // seconds to wait for the server's answer
  // After a revive, treasure boxes can contain toy cards only if the player already has at least this many cards.
  int randomCardNum = 10;
  int cardMinDis = 1000, cardMaxDis = 2000;      // minimum and maximum distance to the next card
  std::vector<std::string> TresureBoxItemTable;  // "ID_count", or "0" for nothing
  // Row `i` of the tables below is used for up to `TresureBoxNumTable[i]` collected boxes.
  std::vector<int> TresureBoxNumTable;
  Table TresureBoxDropTable1, TresureBoxDropTable2, TresureBoxDropTable3;  // one for each of the three items in a box
  bool waitServerCallback = false;  // whether the current box has to wait for the server
  bool isClientCallback = false;    // whether the contents of the current box have been passed to its receiver
  IOpenTresureBox::Items DropItems;
  std::shared_ptr<IOpenTresureBox> openTresurBoxTarget;

  ItemDropMgr();
  void onCreate() override;
  void onDestroy() override;
  // Applies the card settings and tables that the server has sent. `TresureBoxDropTable3` isn't affected.
  void OnGotPackageListData();

  // ---- Treasure boxes in a run ----
  static inline float BoxDropRate = 10;  // probability of a box in percent, without bonuses
  static inline float boxDropRate = 10;  // the same for the current run, including bonuses
  static constexpr StoredCount ownBox{"ownBox"};
  static void LevelInit();  // resets `boxDropRate` and `ownBox`; called when a run starts
  static bool IsDropBox();  // decides at random whether a box appears
  static void AddBox() { ownBox = ownBox + 1; }
  static int GetBoxCount() { return ownBox; }
  static void CallGame() {}

  // ---- Opening a box. If another box is still waiting for the server, its contents are lost. ----
  void OpenTresureBox(std::shared_ptr<IOpenTresureBox> receiver);
  void ServerCallback(bool value);  // `value` is the server's answer: whether the box may contain a toy card
  int GetNextCardDistance() const;
  int CardMinDistance() const { return cardMinDis; }
  int CardMaxDistance() const { return cardMaxDis; }

  // Returns an index in TresureBoxItemTable. `roll` is a random number from 1 to 100.
  static int GetDropItemID(const std::vector<int>& percentages, int roll);

 private:
  void InitDropListTable(const std::string& packet);
  size_t currentRow() const;
  std::shared_ptr<Item> GetDropItem(const Table&);
  bool canContainCard() const;
  void giveWithoutCard() { ServerCallback(false); }
  void give();
  int subscription = 0;
};

}  // namespace game
