// What all gift packs do alike: a screen that offers a bundle for money, and the bundle itself.
//
// Goods belong to the pack, not to its screen: what was paid arrives also when the screen is gone by then.
//
//   static constinit const GiftPack pets{.itemId = 1503, .tag = "petGifts", .give = [] { … }, .given = "…"};
//   chongwulibao::chongwulibao() { priceId = 47, pack = &pets; }
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/screens/common/Screens.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class MusicManager;
class PriceItem;

struct GiftPack {
  int itemId = 0;  // stands for it in tables and logs
  PayPos pos{};
  const char* tag = "";  // of its charge
  void (*give)() = nullptr;
  const char* given = "";  // the tip that follows
  void (*tip)(const std::string&) = showTip;
  bool (*isTaken)() = nullptr;  // nothing is left to give; none: it can always be bought
  const char* taken = "";
  const char *page = nullptr, *button = nullptr;  // for the logs
  void (MusicManager::*sound)() = nullptr;        // when it is offered

  // Asks for the money, and gives. `onResult`, told afterwards, is the screen's and may find it gone. False: the press
  // buys nothing, and there will be no answer.
  bool buy(CallBack_Void_B onResult) const;

  static const GiftPack heroes;  // in the menu, and in a run
};

class GiftPackPanel : public IptvPanel {
 public:
  COMPONENT(GiftPackPanel, IptvPanel, BuyPrice, priceId, initPage, OnBuy, OnClose)
  Ref<PriceItem> BuyPrice;
  int priceId = 0;
  CallBack_Void_B buyCallback;  // was it bought?

  virtual void initPage();
  virtual void OnBuy() { buy(*pack); }
  virtual void BuyResult(bool isBought);  // success: tells, and goes
  virtual void OnClose();

 protected:
  const GiftPack* pack = nullptr;
  void showPrice(int itemId);  // of what the pack's charge stands for
  bool buy(const GiftPack&);
  void tellResult(bool isBought);  // failures, too; success hides it before
  void tellLast(bool isBought);    // nothing more is told
};
// What a pack's button says. The server may offer it as a gift, and hide the price.
std::string wordPack(const Ref<PriceItem>& price);
template <class Panel> void showPack(const std::string& panelName, int depth, CallBack_Void_B callback) {
  auto panel = showScreen<Panel>(panelName, depth);
  if (!panel) return callback ? callback(false) : void();  // who waits for an answer goes on
  panel->buyCallback = std::move(callback);
  panel->initPage();
}

// One that shows when its charge would bring a subscription with the player's carrier.
class MonthGiftPackPanel : public GiftPackPanel {
 public:
  COMPONENT(MonthGiftPackPanel, GiftPackPanel, textBuyBtn, m_NormalShowList, m_MonthGiftShowList, m_MonthGiftDesc,
            textMonthGiftDesc, textInfoButton, Is_NeedShowMonthGiftUI, OnClickInfoButton)
  Ref<Label> textBuyBtn;
  std::vector<Ref<SceneObject>> m_NormalShowList, m_MonthGiftShowList;
  std::string m_MonthGiftDesc =
      "购买{0}即可获赠全部人物，\n费用{1}元每月，每天可领取大量道具奖励";  // its name and price
  Ref<Label> textMonthGiftDesc, textInfoButton;
  bool Is_NeedShowMonthGiftUI = false;
  void initPage() override;
  void OnClickInfoButton();

  // Does an open pack say so for that charge? Then nobody needs to ask again.
  static bool isShownFor(int chargeId);

 private:
  void showSubscription();
  void onTables(Ref<Object>, const GameEvent&);
  int chargeId = 0;
};

}  // namespace game
