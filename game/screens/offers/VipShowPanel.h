// Sells the VIP membership, shows its benefits, and lets members claim a reward every day.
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
  static void Show(const std::string& fromPage);  // `fromPage` is the name of the calling screen, for the logs
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;

  std::string fromPageName;
  Ref<SceneObject> Reward_Item_Prefab, Show_Attrs_Prefab;
  // A hero, pet, weapon or gadget can come with the membership. Its model is added to one of these objects.
  Ref<SceneObject> rolePos, petPos, weaponPos, devicePos;
  Ref<Label> vipName, btnLabel, timeLabel, CurModelName;
  Ref<PriceItem> priceItem;
  std::vector<Ref<ItemPrefab>> rewardItems;  // icons of the daily reward
  Ref<SceneObject> dailyRewardGrid;
  std::vector<Ref<Label>> vipAttributes;
  float rewardSnap = 200;  // distance between the icons of the daily reward
  VIPPanelShowMessage message;
  int nowShowLevel = 0;
  Ref<SceneObject> buyObj;     // shown only if the player isn't a VIP
  int curModelId = -1;         // the item whose model is shown
  bool rewardAniFlag = false;  // true while the icons of a claimed reward are animated
  double beginTime = 0;        // when the countdown in `timeLabel` started; it restarts every hour

  void ShowPage(int level);  // `level` is a VIP level; a negative number means the player's own
  void Flush(int level);
  void UpdateUI(int level);
  void UpdateRoleModel(int itemId);
  void OnGetRewardButton();  // claims today's reward or, if the player isn't a VIP, buys the membership
  void OnClickVIPLabel();
  void OnClose();
  void OnCloseButton() { OnClose(); }

 private:
  void showNextLevel();
  void showRewards(const ItemList&);
  void getTodayVIPReward();
  void onInventoryChange(int itemId) override;
  Routine ShowRewardAni();
};

}  // namespace game
