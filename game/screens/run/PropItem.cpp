#include "game/screens/run/PropItem.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/screens/run/ButtonKey.h"
#include "game/screens/run/GameRunUI.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/NoticeUI.h"

namespace game {

REGISTER(PropButton)

// ---- One prop ------------------------------------------------------------------------------------
void PropItem::Use() {
  UIInterface& run = *KVUIInterface::instance->mInf;
  if (!run.IsGameRunState() || GameDataManager::getVali(G_DataType::Tutorial) == 1 || isCDing) return;
  if (ItemManager::instance->GetItem(itemId)->Count() <= 0) return offer();
  if (!run.UseProp(type, cdTime)) return;
  ItemManager::instance->UseItem(int(type), 1);
  GameDataManager::addCostItem(int(itemId), 1);
  isCDing = true;
  timeRemain = cdTime;
  Refresh();
}

void PropItem::offer() {
  if (!KVUIInterface::instance->PauseGame()) return;
  int nums = type == PropType::Magnet ? 4 : 2;
  LogSender::SaveIntentPayInfo(PayReason::Buy, int(itemId), -1, -1, PayPos::运行界面);
  auto item = ItemManager::instance->GetItem(itemId);
  auto price = [id = itemId] { return ItemManager::instance->GetItem(id)->price; };
  auto answered = [=, self = shared_from_this()](bool isConfirmed) {
    self->isWaiting = false;
    isConfirmed ? self->BuyProp(int(self->itemId), price(), nums) : KVUIInterface::instance->ResumeGame();
  };
  std::string question = "是否立即购买" + std::to_string(nums) + LanguageManager::GetString("个") + item->name + "?";
  isWaiting = true;
  ++offerCount_;
  NoticeUI::Show(question, answered, price, true);
}

void PropItem::BuyProp(int buyItemId, int priceId, int nums) {
  isWaiting = true;
  PayTools::Buy(buyItemId, priceId, nums, [self = shared_from_this(), offer = offerCount_](bool isBought) {
    // If the answer to an earlier payment is late, the run may already be paused for another question.
    bool isLatest = offer == self->offerCount_;
    if (isLatest && std::exchange(self->isWaiting, false)) return self->BuyPropResult(isBought);
    if (isBought) congratulate("恭喜获得" + ItemManager::instance->GetItem(self->itemId)->name, showTipVerbatim);
    self->Refresh();
  });
}
void PropItem::BuyPropResult(bool result) {
  KVUIInterface::instance->ResumeGame();
  if (result) Use();
}

void PropItem::Step(float seconds) {
  timeRemain = std::max(timeRemain - seconds, 0.f);
  if (timeRemain <= 0) isCDing = false;
  if (cdIcon) cdIcon->fill = cdTime > 0 ? timeRemain / cdTime : 0;
}
void PropItem::Refresh() {
  if (labPropNum) labPropNum->text = std::to_string(ItemManager::instance->GetItem(itemId)->Count());
}
void PropItem::Reset() {
  timeRemain = 0;
  Step(0);
  Refresh();
}

// ---- All props -----------------------------------------------------------------------------------
void PropManger::StopWaitingForPayment() {
  for (auto& item : items)
    if (std::exchange(item->isWaiting, false)) {
      PaymentManager::instance->cancelQueuedRequest();  // don't ask the player to pay during the run
      KVUIInterface::instance->ResumeGame();
    }
}
void PropManger::Clear() {
  for (auto& item : items) item->isWaiting = false;  // a purchase that succeeds after the run mustn't use the prop
  propItems.clear();
  items.clear();
}
bool PropManger::AddPropItem(std::shared_ptr<PropItem> item) {
  if (!propItems.try_emplace(item->type, item).second) return false;
  items.push_back(std::move(item));
  return true;
}
void PropManger::UseProp(PropType type) {
  auto found = propItems.find(type);
  if (found == propItems.end()) return;
  auto item = found->second;  // keeps the prop alive until `Use` returns, even if the list is cleared
  item->Use();
}
void PropManger::Reset() {
  for (auto& item : items) item->Reset();
}

// ---- The button ----------------------------------------------------------------------------------
void PropButton::Register() {
  item_ = std::make_shared<PropItem>();
  item_->type = type;
  item_->itemId = ItemID(int(type));
  item_->cdIcon = cdIcon;
  item_->labPropNum = labPropNum;
  item_->Reset();
  PropManger::AddPropItem(item_);
}
void PropButton::onEnable() {
  InventoryView::onEnable();
  if (item_) item_->Refresh();  // the count may have changed while another screen was open
}
void PropButton::onInventoryChange(int itemId) {
  if (item_ && itemId == int(item_->itemId)) item_->Refresh();
}
void PropButton::onFrame() {
  if (item_ && item_->isCDing) item_->Step(KVUIInterface::runDelta());
  // If the payment service hasn't answered after a few seconds, it may never do so. If another question has replaced
  // the one about buying the prop, the player can't answer it any more. In both cases, open the pause screen, from which
  // they can continue.
  bool isOverdue = item_ && item_->isWaiting && PaymentManager::instance->CheckCanPay();
  if (isOverdue && isRunOnTop()) GameRunUI::instance->OnPause();
}

}  // namespace game
