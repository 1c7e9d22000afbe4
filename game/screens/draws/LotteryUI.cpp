#include "game/screens/draws/LotteryUI.h"

#include <numbers>

#include "engine/core/Program.h"
#include "engine/core/Random.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/payment/PayConfig.h"
#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(LotteryUI)
REGISTER(IosBuyLotteryTicketUI)

static constexpr const char *wheelPanel = "LotteryUI_IOS", *ticketPanel = "IosBuyLotteryTicketUI";

// ---- The wheel -----------------------------------------------------------------------------------
void LotteryUI::Show() { showPanel(wheelPanel, priorityAbove(1000)); }
void LotteryUI::onEnable() {
  IptvPanel::onEnable();
  startRot = false;
  showTicketCount();
}
void LotteryUI::onDisable() {
  IptvPanel::onDisable();
  if (isRotating) finish();
}
void LotteryUI::OnClose() {
  playClickSound();
  if (startRot || isAdjust) return;
  probabilityPanel->setActive(false);
  hidePanel(wheelPanel, true);
}
void LotteryUI::StepBack() { probabilityPanel->isSelfActive() ? OnClickHideProbabilityPanel() : OnClose(); }
void LotteryUI::showTicketCount() {
  textLotteryTicket->text = std::to_string(ItemManager::instance->GetItem(ticket)->Count());
}
void LotteryUI::onInventoryChange(int itemId) {
  if (itemId == ticket) showTicketCount();
}
void LotteryUI::SetIOSButtonEnable(bool isOn) {
  for (auto& button : iosButtons)
    if (button) button->isInteractable = isOn;
}
void LotteryUI::OnClickShowProbabilityPanel() {
  playClickSound();
  probabilityPanel->setActive(true);
}
void LotteryUI::OnClickHideProbabilityPanel() {
  playClickSound();
  probabilityPanel->setActive(false);
}
void LotteryUI::OnClickBuyLotteryTicket() {
  IosBuyLotteryTicketUI::Show();
  // The player wants to buy a ticket, so pressing OK again confirms it at once.
  if (auto& question = IosBuyLotteryTicketUI::instance) question->selectDefaultButton();
}

// ---- Spins ---------------------------------------------------------------------------------------
void LotteryUI::OnClickStartBtn() {
  if (isRotating) return;
  ItemManager::instance->UseItem(ticket, 1) ? OnStart() : IosBuyLotteryTicketUI::offer();
}
void LotteryUI::OnStart() {
  playClickSound();
  isRotating = true;
  if (startRot || isAdjust) return;
  LogSender::Press("幸运大转盘界面", "开始按钮");
  LogSender::SaveIntentPayInfo(PayReason::Buy, int(ItemID::Coin), -1, -1, PayPos::商店界面);
  StartLottery();
}
void LotteryUI::StartLottery() {
  GetTargetAwardIndex();
  IOSGetAward(targetAward - 1);  // grant the prize now, because the ticket has already been used
  SetIOSButtonEnable(false);
  rotTime = 0;
  startRot = true;
}
int LotteryUI::GetTargetAwardIndex() { return targetAward = prizeForRoll(float(Random::range(0, 100))); }
int LotteryUI::prizeForRoll(float roll) const {
  float sum = 0;
  size_t i = 0;
  while (sum <= roll && i < iosProbabilities.size()) sum += iosProbabilities[i++];
  return int(i);
}

void LotteryUI::onFrame() {
  if (startRot) spinFreely();
}
void LotteryUI::turn(float angle) { objNeedle->rotate({0, 0, -angle}); }
// Returns the length of the last frame in units of 1/60 second, because `speed` is in degrees per 1/60 second.
static float frames() { return Time::delta * 60; }
void LotteryUI::spinFreely() {
  constexpr float quarter = std::numbers::pi_v<float> / 2, fastest = 25, slowest = 5, start = 0.5f;
  rotTime += Time::delta;
  if (rotTime <= start) {
    speed = std::sin(std::min(quarter, rotTime)) * fastest;
  } else {
    speed = std::cos(std::min(rotTime * 0.5f - 0.5f, quarter)) * fastest;
    if (speed < slowest) {
      startRot = false;
      startRoutine(turnToPrize());
    }
  }
  turn(speed * frames());
}
Routine LotteryUI::turnToPrize() {
  isAdjust = true;
  float target = 15 - 30 * float(targetAward);
  auto remaining = [&] { return repeat(objNeedle->localEulerAngles().z - target, 360); };
  // The needle stops within one degree of the target. A long frame must not move it past the target, or it would make
  // another full turn.
  constexpr float near = 1;
  for (float left = remaining(); left > near; left = remaining()) {
    turn(std::min(clamp(left / 5, 1.f, 5.f) * frames(), left - near / 2));
    co_await nextFrame();
  }
  finish();
}
void LotteryUI::finish() {
  isRotating = startRot = isAdjust = false;
  SetIOSButtonEnable(true);
  if (!ItemManager::instance) return;  // the game is ending
  ItemManager::instance->revealItems();
  if (!prizeTip_.empty()) congratulate(std::exchange(prizeTip_, ""), showTipVerbatim);
}

// ---- Prizes --------------------------------------------------------------------------------------
// Returns a random item ID from `first` to `first + count - 1`, leaving out items that don't exist. Returns 0 if none
// of them exists.
static int randomExistingItem(int first, int count) {
  std::vector<int> known;
  for (auto& item : ItemManager::instance->getItems())
    if (item->itemId >= first && item->itemId < first + count) known.push_back(item->itemId);
  return known.empty() ? 0 : known[size_t(Random::range(0, int(known.size())))];
}
// Some prizes stand for a random item of a certain kind. For these, returns the number of item IDs to choose from.
// Otherwise returns 0.
static int choiceCount(int firstItem) {
  switch (firstItem) {
    case 31: return 6;   // pets
    case 300:            // gadgets
    case 500:            // wings
    case 850: return 7;  // weapons
    default: return 0;
  }
}
void LotteryUI::IOSGetAward(int index) {
  if (index < 0 || index >= int(iosAwards.size())) return;
  auto award = ConfigAnalyse::ChangeStringToItems(iosAwards[size_t(index)]).at(0);
  auto& items = *ItemManager::instance;
  int id = award->itemId, kinds = choiceCount(id);
  if (kinds) id = randomExistingItem(id, kinds);
  if (kinds && (id == 0 || isOwned(id))) {
    items.addSecretly(ItemID::Coin, 1000);
    items.addSecretly(ItemID::Diamond, 20);
    prizeTip_ = translate("您已拥有该物品，自动转为: 金币x1000   钻石x20");
    return;
  }
  items.addSecretly(id, award->Count());
  prizeTip_ = "恭喜获得:" + items.GetItem(id)->name + "x" + std::to_string(award->Count());
}

// ---- Tickets -------------------------------------------------------------------------------------
static void showTicketTip() { congratulate("恭喜获得：抽奖劵x1"); }

void IosBuyLotteryTicketUI::onCreate() {
  instance = this;
  TablesEvent::listen(this, &IosBuyLotteryTicketUI::onTablesChanged);
}
void IosBuyLotteryTicketUI::Show() {
  if (auto screen = showScreen<IosBuyLotteryTicketUI>(ticketPanel, priorityAbove(1000))) screen->Refresh();
}
void IosBuyLotteryTicketUI::offer() {
  Show();
  if (!instance) return;
  enum { Confirm, Close };
  instance->defaultButtonIndex = Close;
  instance->selectDefaultButton();
}
void IosBuyLotteryTicketUI::Refresh() {
  if (videoButton) videoButton->setActive(DataController::IsIos || !Program::isPlaying);
  auto price = PayConfigManager::getPayConfig(m_PayConfigID);
  if (!price) return VelkarLog::Error("找不到计费点");
  std::string question = "是否花费";
  if (price->priceInCoin > 0)
    question += std::to_string(price->priceInCoin) + translate("金币购买1抽奖劵");
  else if (price->priceInDiamond > 0)
    question += std::to_string(price->priceInDiamond) + translate("钻石购买1抽奖券");
  else
    VelkarLog::Log("wrong");
  textDescribe->text = question;
}
void IosBuyLotteryTicketUI::OnClickBuyBtn() {
  LogSender::Press("购买抽奖劵提示框界面", "购买按钮");
  PayTools::BuyItem(LotteryUI::ticket, m_PayConfigID, 1, PayPos::大转盘界面, [self = Ref(this)](bool isBought) {
    if (!isBought) return;
    showTicketTip();
    if (self) self->OnClose();
  });
}
void IosBuyLotteryTicketUI::OnClickIosVideoBtn() {
  LogSender::Press("购买抽奖劵提示框界面", "视频按钮");
  if (!Program::isPlaying) {
    ItemManager::instance->AddItem(LotteryUI::ticket, 1);
    showTicketTip();
  } else if (DataController::IsIos) {
    IosFreeVideoManager::PlayVideo(0, LotteryUI::ticket, 1, [self = Ref(this)](bool wasSeen) {
      if (wasSeen && self) self->OnClose();
    });
  }
}
void IosBuyLotteryTicketUI::OnClose() { hidePanel(ticketPanel, true); }

}  // namespace game
