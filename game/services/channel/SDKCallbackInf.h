#pragma once
#include "game/common/Common.h"
#include "game/services/channel/SDKCallback.h"

namespace game {

// Receives messages from the account module of the channel SDK. Their data comes from outside the game and may be
// invalid.
class SDKCallbackInf final : public Component {
 public:
  COMPONENT(SDKCallbackInf, Component, onMailCountChanged, giveUserReward, reduceUserItems, commonMethod,
            onGotPackListData, onGotCDKey, jumpPage, UseUIMode)
  std::shared_ptr<SDKCallback> callback;  // receives the parsed data; the game doesn't set it yet
  void onCreate() override { object().keepOnLoad(); }

  void onMailCountChanged(std::string data);
  void giveUserReward(std::string data);   // {"status":1,"data":["type_id_count", …]}
  void reduceUserItems(std::string data);  // "id_count"
  void commonMethod(std::string data);
  void onGotPackListData(std::string data);  // {"param":{…}}; stored in QBZSDK::serverDynamicData
  void onGotCDKey(std::string data);
  void jumpPage(std::string data);
  void UseUIMode(std::string data);

 private:
  void giveReward(const std::string& data);
  void forward(const std::string& data, const std::vector<GRewardItem>& items);
};

}  // namespace game
