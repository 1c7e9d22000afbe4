// Orders that were paid while the game never heard of it. The payment layer tells each of them once, by the charge's id and
// how many; here stands what the shop gives for them. They are kept until they are granted: the first ones come while the
// program still starts, and it may end at any moment.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MissionOrderLogic final : public Component {
 public:
  COMPONENT(MissionOrderLogic, Component, m_MissonOrderStr, OrderBolbData, isOrder, MissionOrders, InitMissionOrders)
  static inline Ref<MissionOrderLogic> instance;
  std::string m_MissonOrderStr;  // for trying it out on the desktop: told at the start
  std::string OrderBolbData;     // what waits, as the services write it: {"3": 2, "8": 1}
  bool isOrder = false;          // they were granted: what comes later waits for the next start
  void onCreate() override;
  void onStart() override;

  void MissionOrders(std::string data);
  void InitMissionOrders();  // each time the main menu opens

 private:
  bool keep(int code, int count);
  void store(const std::map<int, int>& orders);
};

class RecoverPlayerData final : public Component {  // the restore button of iPhones, whose store does it by itself
 public:
  COMPONENT(RecoverPlayerData, Component, OnClickToRecoverPlayerData, OnRestoreTransaction)
  void OnClickToRecoverPlayerData() {}
  void OnRestoreTransaction() {}
};

}  // namespace game
