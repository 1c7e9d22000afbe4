#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/screens/shop/StoreUI.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "tests/game/screens/shop/Shop.h"

namespace game {

struct Store : Shopping {
  static StoreItem& entry(const char* name) {
    auto isCalled = [&](auto& product) { return product && product->object().name == name; };
    return **std::ranges::find_if(StoreUI::instance->storeItems, isCalled);
  }
  static constexpr const char *coins = "Coins1", *suit = "Suit", *shields = "Shields";
};

TEST_F(Store, OpensAboveCallingScreen) {
  for (auto [asked, depth] : {std::pair{0, 1800}, {1199, 1800}, {1200, 1200}, {2500, 2500}}) {
    StoreUI::Show(asked);
    EXPECT_EQ(UIManager::instance->GetTopPanelZ(), depth) << asked;
  }
}

TEST_F(Store, ShowsOnlyItemsForThisPlayer) {
  StoreUI::Show(0);
  EXPECT_EQ(entry(coins).priceText->text, "6元");
  EXPECT_EQ(entry(coins).contentTex->text, "10000金币");
  EXPECT_EQ(entry(suit).priceText->text, "18元");
  EXPECT_TRUE(entry(suit).object().isSelfActive());
  EXPECT_TRUE(StoreUI::instance->objRightBtn->isActive());

  for (int part : {31, 304, 854}) give(part);
  StoreUI::instance->OnClose();
  play(0.5);
  EXPECT_FALSE(isOpen("StorePanel"));
  StoreUI::Show(0);
  EXPECT_FALSE(entry(suit).object().isSelfActive());
}

TEST_F(Store, RemembersPage) {
  StoreUI::Show(0);
  auto& store = *StoreUI::instance;
  store.OnClickNextPageBtn();
  auto leaveAndOpen = [&](double away, const CallBack_Void& open) {
    store.OnClose();
    play(away);
    open();
    play(1);
    EXPECT_TRUE(isOpen("StorePanel"));
    EXPECT_EQ(store.cur_PageIndex, 1);
    EXPECT_LT(store.contentPos->localPosition().x, store.middlePosX);
    EXPECT_EQ(store.OpenAni->object().localScale(), Vec3::one);
  };
  leaveAndOpen(1, [] { UIManager::instance->ShowPanel("StorePanel"); });
  leaveAndOpen(0.1, [] { StoreUI::Show(0); });  // while the store is still closing
  leaveAndOpen(0.1, [] { UIManager::instance->ShowPanel("StorePanel"); });
}

TEST_F(Store, GreysOutUselessButtons) {
  StoreUI::Show(0);
  auto& store = *StoreUI::instance;
  auto isGrey = [](const SceneObject& part) { return part.getInParents<Button>()->isGrey; };
  auto heroes = std::ranges::find(store.storeItems, StoreItem::Heroes, [](auto& entry) { return entry->m_GiftID; });
  auto& price = (*heroes)->priceText->object();
  int last = store.m_PageAllCount - 1;
  for (int page = 0; page <= last; ++page, store.OnClickNextPageBtn()) {
    EXPECT_EQ(isGrey(*store.objLeftBtn), page == 0);
    EXPECT_EQ(isGrey(*store.objRightBtn), page == last);
  }
  store.OnClickPrePageBtn();
  EXPECT_FALSE(isGrey(*store.objRightBtn));
  play(0.1);
  EXPECT_FALSE(isGrey(price));
  giveAll(101, 106);  // the pack was bought on a screen on top of the store
  play(0.1);
  EXPECT_TRUE(isGrey(price));
}

TEST_F(Store, DetectsCurrentPageAfterScrolling) {
  StoreUI::Show(0);
  auto& store = *StoreUI::instance;
  store.m_PageAllCount = 3;
  Vec3 first = store.contentPos->localPosition();
  for (int page : {2, 0, 1, 2}) {
    store.contentPos->setLocalPosition(first - Vec3{628.f * float(page), 0, 0});
    store.MoveGrid();
    EXPECT_EQ(store.cur_PageIndex, page);
  }
}

TEST_F(Store, SellsCurrencyPacksAndProps) {
  StoreUI::Show(0);
  entry(coins).OnClick();
  pay();
  EXPECT_EQ(count(2), 10000);
  entry(shields).OnPropClick();
  EXPECT_EQ(count(3), 4);

  entry(suit).OnClick();
  pay(false);
  EXPECT_TRUE(entry(suit).object().isSelfActive());
  entry(suit).OnClick();
  StoreUI::instance->OnClose();
  play(0.5);
  pay();
  for (int part : {104, 31, 854, 304}) EXPECT_EQ(count(part), 1) << part;
  EXPECT_FALSE(entry(suit).object().isSelfActive());
}

TEST_F(Store, EachItemMatchesItsCharge) {
  StoreUI::Show(0);
  auto& payment = *PaymentManager::instance;
  for (int currency : {1, 2}) {
    std::set<int> sold, charged;
    for (auto& product : StoreUI::instance->storeItems) {
      if (!product || product->Is_Gift || product->m_isSpecialGift || product->ItemId != currency) continue;
      int before = count(currency);
      product->OnClick();
      pay();
      EXPECT_EQ(count(currency) - before, product->buyCount);
      play(1);  // a payment right after another one would be rejected
      sold.insert(product->buyCount);
    }
    for (auto& entry : payment.FindChargeItemByTag(currency == 1 ? "diamonds" : "coins")->content) {
      charged.insert(entry.nums);
      EXPECT_EQ(payment.getChargeItem(entry.chargeId)->count, entry.nums) << "an order must grant the same number";
    }
    EXPECT_EQ(sold, charged);
  }
}

TEST_F(Store, TurnsPages) {
  StoreUI::Show(0);
  auto& store = *StoreUI::instance;
  store.OnClickPrePageBtn();
  EXPECT_EQ(store.cur_PageIndex, 0);
  for (int i = 0; i < store.m_PageAllCount; ++i) store.OnClickNextPageBtn();
  play(1.5);
  EXPECT_EQ(store.cur_PageIndex, store.m_PageAllCount - 1);
  EXPECT_LT(store.contentPos->localPosition().x, store.middlePosX);
  for (int i = 0; i < store.m_PageAllCount; ++i) store.OnClickPrePageBtn();
  play(1.5, 1 / 15.);
  EXPECT_EQ(store.cur_PageIndex, 0);
  EXPECT_GT(store.contentPos->localPosition().x, store.middlePosX);
}

}  // namespace game
