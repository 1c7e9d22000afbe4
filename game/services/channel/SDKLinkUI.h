#pragma once
#include "game/common/utility/VelkarInstance.h"
#include "game/services/channel/SDKCallbackInf.h"

namespace game {

// Receives the messages that the channel SDK (see QBZSDK.h) sends to an object named "SDKLinkUI". All functions that
// take a string are called by these messages.
class SDKLinkUI final : public Component {
 public:
  COMPONENT(SDKLinkUI, Component, giveUserReward, reduceUserItems, AddItem, getNeverReadMailNum,
            OnUploadRankScoreResultReceiver, OnGetRankDataResultReceiver, QBZMissionOrders, RefuseStoragePermission)
  static constexpr const char* objectName = "SDKLinkUI";
  static Ref<SDKLinkUI> Instance() { return sceneInstance<SDKLinkUI>(); }
  CallBack_Void_S uploadRankCB, getRanksDataCB;
  void onCreate() override;

  Ref<SDKCallbackInf> inf();  // returns the component that handles the account module's messages; may be null
  void giveUserReward(std::string data);
  void reduceUserItems(std::string data);
  void AddItem(std::string) {}
  void getNeverReadMailNum(std::string);
  void OnUploadRankScoreResultReceiver(std::string data);
  void OnGetRankDataResultReceiver(std::string data);
  void QBZMissionOrders(std::string data);  // called with payments whose results never reached the game
  void RefuseStoragePermission(std::string data);

 private:
  Ref<SDKCallbackInf> _inf;
};

}  // namespace game
