// What VIP gives: bought once, it brings something every day.
#pragma once
#include "game/progression/vip/VipManager.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class ItemPrefab;
class PriceItem;

class VipShowPanel final : public IptvPanel {
 public:
  COMPONENT(VipShowPanel, IptvPanel, fromPageName, Reward_Item_Prefab, Show_Attrs_Prefab, rolePos, petPos, weaponPos,
            devicePos, vipName, btnLabel, timeLabel, CurModelName, priceItem, rewardItems, dailyRewardGrid,
            vipAttributes, rewardSnap, nowShowLevel, buyObj, curModelId, rewardAniFlag, Show, ShowPage, UpdateRoleModel,
            OnGetRewardButton, OnClickVIPLabel, OnClose, OnCloseButton)
  static inline Ref<VipShowPanel> instance;
  static void Show(const std::string& fromPage);  // whose name the logs tell
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;

  std::string fromPageName;
  Ref<SceneObject> Reward_Item_Prefab, Show_Attrs_Prefab;
  Ref<SceneObject> rolePos, petPos, weaponPos, devicePos;  // where the model stands that comes with it
  Ref<Label> vipName, btnLabel, timeLabel, CurModelName;
  Ref<PriceItem> priceItem;
  std::vector<Ref<ItemPrefab>> rewardItems;  // each day's
  Ref<SceneObject> dailyRewardGrid;
  std::vector<Ref<Label>> vipAttributes;
  float rewardSnap = 200;  // from one of them to the next
  VIPPanelShowMessage message;
  int nowShowLevel = 0;
  Ref<SceneObject> buyObj;  // the offer, for who isn't one
  int curModelId = -1;
  bool rewardAniFlag = false;  // they fly to the player
  double beginTime = 0;        // of the hour that is counted down

  void ShowPage(int level);  // below 0: the player's
  void Flush(int level);
  void UpdateUI(int level);
  void UpdateRoleModel(int itemId);
  void OnGetRewardButton();  // buys it, or takes what the day brings
  void OnClickVIPLabel();
  void OnClose();
  void OnCloseButton() { OnClose(); }

 private:
  void showPresent();
  void showRewards(const ItemList&);
  void getTodayVIPReward();
  void onOwnedChange(int itemId) override;
  Routine ShowRewardAni();
};

}  // namespace game
