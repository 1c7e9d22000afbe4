#pragma once
#include "game/progression/beast/BeastCoins.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Grid;
}

namespace game {

using ItemList = std::vector<std::shared_ptr<Item>>;

// Shows rewards and grants them when the player closes the panel, whichever button they use. Some rewards are pet
// fragments. If the player already has the pet, its fragments are exchanged for coins. Otherwise, the player collects
// the fragments and gets the pet when there are enough of them.
class BeastRewardPanel final : public IptvPanel {
 public:
  COMPONENT(BeastRewardPanel, IptvPanel, (Container, "needed"), (RewardPrefab, "needed"), (TitleLab, "needed"),
            (BtnNameLbl, "needed"), ExchangeCoinNum, OnConfirm, OnClose)
  static inline Ref<BeastRewardPanel> instance;
  Ref<Grid> Container;
  Ref<SceneObject> RewardPrefab;
  Ref<Label> TitleLab, BtnNameLbl;
  int ExchangeCoinNum = 2000;  // coins for each fragment of a pet that the player already has
  void onCreate() override { instance = this; }

  // If `addReward` is false, the rewards are only shown. The callback receives true if the player has pressed the
  // confirm button, and false if they have closed the panel in another way.
  static void Show(const ItemList& items, bool addReward, const std::string& title, const std::string& btnName,
                   BeastRewardItemBg rewardBg, const CallBack_Void_B& callback, int depth);
  static void Hide();
  void OnConfirm();  // like `OnClose`, but also shows a tip that lists the rewards
  void OnClose();

 private:
  void grant();
  void addRewards();
  void addFragments(const Item&);
  void exchangeCoin(const Item& fragments);
  void finish(bool isConfirmed);
  ItemList rewards;
  std::vector<Item> surplusFragments;  // fragments of pets that the player already has
  bool addRewardFlag = true;
  std::string tipsStrs;  // text of the tip that lists the rewards
  CallBack_Void_B callbackV_B;
};

}  // namespace game
