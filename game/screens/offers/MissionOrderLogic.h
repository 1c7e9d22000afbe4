// Grants the goods for orders. An order is a payment that succeeded, but whose result didn't reach the game before it
// was closed. `PaymentManager` usually passes this class a charge ID, which identifies a product that is sold for real
// money, and the number of orders for it. If this class doesn't know the goods for the charge ID, `PaymentManager`
// grants them itself.
//
// These payments are stored until their goods are granted. The first ones arrive before the game has fully started, and
// the program may be killed at any time.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MissionOrderLogic final : public Component {
 public:
  COMPONENT(MissionOrderLogic, Component, m_MissonOrderStr, OrderBolbData, isOrder, MissionOrders, InitMissionOrders)
  static inline Ref<MissionOrderLogic> instance;
  std::string m_MissonOrderStr;  // paid orders to simulate when the game starts; only used on the desktop
  std::string OrderBolbData;     // paid orders that haven't been granted, as JSON: {"3": 2, "8": 1}
  bool isOrder = false;          // true once paid orders have been granted; later ones wait until the game is restarted
  void onCreate() override;
  void onStart() override;

  void MissionOrders(std::string data);  // receives new orders, in the same format as `OrderBolbData`
  void InitMissionOrders();              // grants the stored orders; also called when the main menu has been created

 private:
  bool keep(int code, int count);
  void store(const std::map<int, int>& orders);
};

// The "restore purchases" button. It is only shown on iOS and does nothing.
class RecoverPlayerData final : public Component {
 public:
  COMPONENT(RecoverPlayerData, Component, OnClickToRecoverPlayerData, OnRestoreTransaction)
  void OnClickToRecoverPlayerData() {}
  void OnRestoreTransaction() {}
};

}  // namespace game
