#include "game/screens/draws/StovePanel.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/progression/rewards/ElectricManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/draws/StoveWidgets.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(StovePanel)
REGISTER(ElectricBuyUI)

static constexpr const char* luckChipCountKey = "UILuckUseChipNum";
static int owned(int itemId) { return ElectricManager::GetElctricCount(itemId); }

// ---- Opening and closing -------------------------------------------------------------------------
void StovePanel::Show() { showPanel(PanelNames::StovePanel, 0); }
void StovePanel::onEnable() {
  IptvPanel::onEnable();
  RefreshPage();
  clearLines();
  AddCustomInfo();
  HideRewardPanel();
}
void StovePanel::OnClose() {
  auto panels = UIManager::instance;
  if (panels && panels->GetPanel(PanelNames::StorePanel())) hidePanel(PanelNames::StorePanel());
  clearLines();
  hidePanel(PanelNames::StovePanel);
  showPanel(PanelNames::GameLevelsPanel(), 0);
}
void StovePanel::StepBack() { rewardPanel->isSelfActive() ? HideRewardPanel() : OnClose(); }

// ---- What the player has -------------------------------------------------------------------------
void StovePanel::RefreshPage() {
  for (auto& part : electrics) part->Init();
  if (chipCountItem) chipCountItem->Init();
  chipCount->text = std::to_string(owned(ElectricManager::chipId));
  diamondCount->text = std::to_string(owned(int(ItemID::Diamond)));
  RefreshLuckNumSlider();
}
void StovePanel::ShowStorePanel() { showPanel(PanelNames::StorePanel(), priorityAbove(500)); }
void StovePanel::ShowStoreUI() { showPanel(PanelNames::StorePanel(), 0); }
void StovePanel::ShowElectricBuyPanel() { showPanel(PanelNames::ElectricBuyPanel, 0); }
void StovePanel::AddAllElectric() {
  for (int item = ElectricManager::firstComponentId; item <= ElectricManager::chipId; ++item)
    ItemManager::instance->AddItem(item, 1);
}

// ---- The egg -------------------------------------------------------------------------------------
void StovePanel::OnGetRewardClick() {
  if (isMakeEle || electrics.empty()) return;
  if (ElectricManager::ElectricRewardLackCount() > 0) return ShowElectricBuyPanel();
  isMakeEle = true;
  CallBack_Void onFinished = whileAlive(this, &StovePanel::GetRewardAfterAni);
  for (auto& part : electrics) part->ShowCostAni(std::exchange(onFinished, nullptr));
}
void StovePanel::GetRewardAfterAni() {
  isMakeEle = false;
  // The chips may have been spent elsewhere during the animation.
  if (ElectricManager::ElectricRewardLackCount() > 0) return ShowElectricBuyPanel();
  LogSender::Press("组装Vort蛋页面", "开始组装按钮");
  auto reward = ElectricManager::instance->GetRewardItem();
  if (!reward) return refuse("组装失败，请稍后再试");  // no components have been used up yet
  ElectricManager::SpendComponents();
  for (auto& prize : rewardsAni) prize->GoAway();
  ShowRewardAni(*reward);
}
void StovePanel::ShowRewardAni(const Item& reward) {
  ItemManager::instance->AddItem(reward.itemId, reward.Count());
  Replies::give(Reply::Gained);
  addLine(myRewardInfoPos, "获得了:", reward.itemId);
  rewardPanel->setActive(true);
  ImageUtil::SetSprite(rewardIcon, reward.spriteName);
  UI_ImageExtension::SetSizeByScale(rewardIcon, 100);
  countLabel->text = "x" + std::to_string(reward.Count());
  PlayerUtils::Save(luckChipCountKey, 0);
  RefreshLuckNumSlider();
}
void StovePanel::HideRewardPanel() {
  rewardPanel->setActive(false);
  isMakeEle = false;
  for (auto& prize : rewardsAni) prize->ShowAni();
}
void StovePanel::ShowIconAni() { ShowRewardItem::showNextSprite(showIcom, showIconName, showIconIndex); }

// ---- Luck ----------------------------------------------------------------------------------------
void StovePanel::AddLuckNum() {
  constexpr int maxChips = 4;
  int chips = PlayerUtils::GetInt(luckChipCountKey, 0);
  if (chips >= maxChips) return;
  if (!ItemManager::instance->UseItem(ElectricManager::chipId, 1)) return ShowElectricBuyPanel();
  PlayerUtils::Save(luckChipCountKey, chips + 1);
  RefreshLuckNumSlider();
}
void StovePanel::RefreshLuckNumSlider() {
  int chips = PlayerUtils::GetInt(luckChipCountKey, 0);
  luckNumText->text = std::to_string(25 * chips) + "/100";
  luckChipText->text = std::to_string(chips) + "/4";
  luckSlider->value = 0.25f * float(chips);
}

// ---- Lines of text -------------------------------------------------------------------------------
// Every ten seconds, there is a 50% chance that the line about a possible prize is replaced.
void StovePanel::onFrame() {
  bool isLineDue = int64_t(Time::realNow) % 10 == 0;
  if (isLineDue && !wasLineDue && Random::chance(0.5f)) AddCustomInfo();
  wasLineDue = isLineDue;
}
void StovePanel::AddCustomInfo() {
  int itemId = ElectricManager::instance->GetRandomRewardId();
  if (!itemId) return;
  UI_TransformExtension::DeleteAllChild(customRewardInfoPos);
  addLine(customRewardInfoPos, "蛋里可能有：", itemId);
}
void StovePanel::addLine(Ref<SceneObject> list, const std::string& text, int itemId) {
  UI_TransformExtension::AddChild(list, rewardInfoPrefab)->get<StoveRewardInfo>()->Init(text, itemId);
  constexpr int maxLines = 10;
  if (list->childCount() > maxLines) destroyNow(list->child(0));
  int count = list->childCount();
  for (int i = 0; i < count; ++i) list->child(i)->setLocalPosition({-42, float(i - count) * 20 + 150, 0});
}
void StovePanel::clearLines() {
  for (auto& list : {customRewardInfoPos, myRewardInfoPos}) UI_TransformExtension::DeleteAllChild(list);
}

// ---- Chips ---------------------------------------------------------------------------------------
static int chipPriceId() { return ItemManager::instance->GetItem(ElectricManager::chipId)->price; }

void ElectricBuyUI::onEnable() {
  IptvPanel::onEnable();
  RefreshDesLabel();
  buyNormal->Refresh(chipPriceId, 0, "");
  buySuper->Refresh([] { return chipPriceId() + 1; }, 0, "");
}
void ElectricBuyUI::RefreshDesLabel() {
  int lack = ElectricManager::ElectricRewardLackCount();
  desLabel->text = lack > 0 ? "还缺" + std::to_string(lack) + "个芯片可补齐元件"
                            : "当前芯片数" + std::to_string(owned(ElectricManager::chipId));
}
static void buyChips(int priceId, int count) {
  PayTools::BuyItem(ElectricManager::chipId, priceId, count, PayPos(49), [](bool isBought) {
    if (isBought && ElectricBuyUI::instance) ElectricBuyUI::instance->OnClose();
  });
}
void ElectricBuyUI::OnBuyNormalClick() { buyChips(chipPriceId(), 60); }
void ElectricBuyUI::OnBuySuperClick() { buyChips(chipPriceId() + 1, 160); }
void ElectricBuyUI::OnClose() { hidePanel(PanelNames::ElectricBuyPanel); }

}  // namespace game
