#pragma once
#include "game/progression/beast/BeastCoins.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Grid;
}

namespace game {

using ItemList = std::vector<std::shared_ptr<Item>>;

// Things to take, which come with either button. Fragments of a pet that the player has become coins; as soon as those of
// another one are complete, he has that pet.
class BeastRewardPanel final : public IptvPanel {
 public:
  COMPONENT(BeastRewardPanel, IptvPanel, (Container, "needed"), (RewardPrefab, "needed"), (TitleLab, "needed"),
            (BtnNameLbl, "needed"), ExchangeCoinNum, OnConfirm, OnClose)
  static inline Ref<BeastRewardPanel> instance;
  Ref<Grid> Container;
  Ref<SceneObject> RewardPrefab;
  Ref<Label> TitleLab, BtnNameLbl;
  int ExchangeCoinNum = 2000;  // coins for a fragment
  void onCreate() override { instance = this; }

  // Without `addReward` it only shows them. The callback is told whether they were confirmed or the panel closed.
  static void Show(const ItemList& items, bool addReward, const std::string& title, const std::string& btnName,
                   BeastRewardItemBg rewardBg, const CallBack_Void_B& callback, int depth);
  static void Hide();
  void OnConfirm();  // tells what came
  void OnClose();

 private:
  void grant();
  void addRewards();
  void addFragments(const Item&);
  void exchangeCoin(const Item& fragments);
  void finish(bool isConfirmed);
  ItemList rewards;
  std::vector<Item> ownedPets;  // fragments of theirs
  bool addRewardFlag = true;
  std::string tipsStrs;  // a line for each
  CallBack_Void_B callbackV_B;
};

}  // namespace game
