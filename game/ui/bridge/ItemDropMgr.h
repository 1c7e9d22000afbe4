// Treasure boxes: whether one drops in a run, and what it holds. The more boxes a run has collected, the better.
#pragma once
#include <array>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/bridge/CommonDefine.h"

namespace game {

class Item;

struct IOpenTresureBox {  // gets what a box holds; its places may be empty
  using Items = std::array<std::shared_ptr<Item>, 3>;
  virtual ~IOpenTresureBox() = default;
  virtual void SendCardToServer() = 0;
  virtual void GetItems(const Items&) = 0;
};

class ItemDropMgr final : public Component {
 public:
  COMPONENT(ItemDropMgr, Component, delayTime, randomCardNum, cardMinDis, cardMaxDis, waitServerCallback,
            isClientCallback, OnGotPackageListData, ServerCallback, GetNextCardDistance, giveWithoutCard)
  using Table = std::vector<std::vector<int>>;  // rows of percentages, one for each entry of the item table
  static inline Ref<ItemDropMgr> instance;
  float delayTime = 2;                           // for the server's answer
  int randomCardNum = 10;                        // who has as many cards may find more after a revive, too
  int cardMinDis = 1000, cardMaxDis = 2000;      // to the next card
  std::vector<std::string> TresureBoxItemTable;  // "id_count", or "0" for nothing
  std::vector<int> TresureBoxNumTable;           // up to how many boxes each row holds
  Table TresureBoxDropTable1, TresureBoxDropTable2, TresureBoxDropTable3;
  bool waitServerCallback = false, isClientCallback = false;  // the present box: does it wait, was it given?
  IOpenTresureBox::Items DropItems;
  std::shared_ptr<IOpenTresureBox> openTresurBoxTarget;

  ItemDropMgr();
  void onCreate() override;
  void onDestroy() override;
  void OnGotPackageListData();  // the server's tables

  // ---- A run; these need no instance ----
  static inline float BoxDropRate = 10, boxDropRate = 10;  // percent: at first, and in this run
  static constexpr StoredCount ownBox{"ownBox"};
  static void LevelInit();
  static bool IsDropBox();
  static void AddBox() { ownBox = ownBox + 1; }
  static int GetBoxCount() { return ownBox; }
  static void CallGame() {}

  // ---- Boxes, one at a time: a new one takes the place of one that still waits ----
  void OpenTresureBox(std::shared_ptr<IOpenTresureBox> receiver);
  void ServerCallback(bool value);  // may the card be kept?
  int GetNextCardDistance() const;
  int CardMinDistance() const { return cardMinDis; }
  int CardMaxDistance() const { return cardMaxDis; }

  static int GetDropItemID(const std::vector<int>& percentages,
                           int roll);  // a place in the item table; rolls: 1 to 100

 private:
  void InitDropListTable(const std::string& packet);
  size_t presentRow() const;
  std::shared_ptr<Item> GetDropItem(const Table&);
  bool mayHoldCard() const;
  void giveWithoutCard() { ServerCallback(false); }
  void give();
  int subscription = 0;
};

}  // namespace game
