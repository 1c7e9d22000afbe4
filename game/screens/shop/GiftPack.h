// A gift pack is a bundle of goods that is sold for real money. `GiftPack` describes and sells a pack, and
// `GiftPackPanel` is the base class of most screens that offer one:
//
//   static constinit const GiftPack pets{
//       .itemId = 1503, .tag = "petGifts", .give = [] { … }, .successText = "…"};
//   chongwulibao::chongwulibao() { priceId = 47, pack = &pets; }
//
// The goods are granted by the pack, not by the screen, so the player gets them even if the screen is closed before
// the payment is settled.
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
  int itemId = 0;                                  // item that represents the pack in tables and logs
  PayPos pos{};                                    // where the pack is sold; for the logs
  const char* tag = "";                            // tag of the pack's row in the table "item_charge"
  void (*give)() = nullptr;                        // adds the goods to the inventory
  const char* successText = "";                    // text shown after `give`
  void (*showText)(const std::string&) = showTip;  // function that shows `successText`
  bool (*isSoldOut)() = nullptr;                   // returns true if the pack can't be bought any more; may be null
  const char* soldOutText = "";                    // shown if the player tries to buy a sold-out pack
  const char* page = nullptr;                      // name of the screen in the logs; null if clicks aren't logged
  const char* button = nullptr;                    // name of the button in the logs
  void (MusicManager::*sound)() = nullptr;         // played by `GiftPackPanel` when it opens; other screens ignore it

  // Sells the pack and grants the goods. `onResult` is called afterwards, when the screen may already have been
  // destroyed. Returns false if the purchase is refused. In that case, `onResult` isn't called.
  bool buy(CallBack_Void_B onResult) const;

  static const GiftPack heroes;  // sold in the menu and during runs
};

class GiftPackPanel : public IptvPanel {
 public:
  COMPONENT(GiftPackPanel, IptvPanel, BuyPrice, priceId, initPage, OnBuy, OnClose)
  Ref<PriceItem> BuyPrice;
  int priceId = 0;
  CallBack_Void_B buyCallback;  // receives true if the pack was bought; some screens call it only in that case

  virtual void initPage();
  virtual void OnBuy() { buy(*pack); }
  virtual void BuyResult(bool isBought);  // if the pack was bought, calls `buyCallback` and closes the screen
  virtual void OnClose();

 protected:
  const GiftPack* pack = nullptr;
  void showPrice(int itemId);
  bool buy(const GiftPack&);
  // Reports the result of a purchase to `buyCallback`, even if the purchase failed. If the pack was bought, hides the
  // screen first.
  void reportResult(bool isBought);
  void reportFinalResult(bool isBought);  // calls `buyCallback` and removes it, so that it isn't called again
};
// Returns the caption of a pack's button, and shows or hides the price. By default, the caption is "buy". The server
// can change it to "claim" and hide the price.
std::string updatePackButton(const Ref<PriceItem>& price);
template <class Panel> void showPack(const std::string& panelName, int depth, CallBack_Void_B callback) {
  auto panel = showScreen<Panel>(panelName, depth);
  if (!panel) return callback ? callback(false) : void();  // call back anyway, so that the caller doesn't wait forever
  panel->buyCallback = std::move(callback);
  panel->initPage();
}

// The screen of a pack that can also be obtained with the monthly gift, a subscription with the player's mobile carrier
// (see MonthGiftManager.h). If the monthly gift is offered instead of the pack, this screen describes the subscription
// and shows its price.
class MonthGiftPackPanel : public GiftPackPanel {
 public:
  COMPONENT(MonthGiftPackPanel, GiftPackPanel, textBuyBtn, m_NormalShowList, m_MonthGiftShowList, m_MonthGiftDesc,
            textMonthGiftDesc, textInfoButton, Is_NeedShowMonthGiftUI, OnClickInfoButton)
  Ref<Label> textBuyBtn;
  std::vector<Ref<SceneObject>> m_NormalShowList, m_MonthGiftShowList;
  // {0} is replaced with the name of the monthly gift, {1} with its price.
  std::string m_MonthGiftDesc = "购买{0}即可获赠全部人物，\n费用{1}元每月，每天可领取大量道具奖励";
  Ref<Label> textMonthGiftDesc, textInfoButton;
  bool Is_NeedShowMonthGiftUI = false;
  void initPage() override;
  void OnClickInfoButton();

  // Returns true if an open screen already offers the monthly gift instead of the pack with this charge ID. In that
  // case, the purchase needs no further confirmation.
  static bool isMonthlyGiftOfferedFor(int chargeId);

 private:
  void showSubscription();
  void onTablesChanged(Ref<Object>, const GameEvent&);
  int chargeId = 0;
};

}  // namespace game
