// Tests purchases with repeated presses, like those of an impatient player.
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/UISkillManager.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/gear/ArmorScreens.h"
#include "game/screens/gear/DemoDevicePanel.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/gear/WingsPanel.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/PushOneKeyPanel.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/SuitGift.h"
#include "game/screens/shop/UnLockItemUI.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/screens/shop/Shop.h"

namespace game {

struct Product {
  const char* name;
  int item;
  void (*open)();
  void (*buy)();
  void (*next)();  // presses a button right after the purchase, for example to upgrade the item
};

template <class Screen, class Call> static void on(Call call) {
  if (auto screen = Screen::instance; screen && screen->object().isActive()) call(*screen);
}
template <class Screen> static void press() {
  on<Screen>([](auto& s) { s.OnBuy(); });
}
static void pressWeapons() {
  if (auto panel = UIManager::instance->GetPanel("WeaponGiftPanel"); panel && panel->isActive())
    panel->send("OnBuyClick");
}
template <int item> static void unlock() { UnLockItemUI::Show(item, nullptr, PayPos::None); }
static void confirm() {
  on<UnLockItemUI>([](auto& s) { s.OnConfirm(); });
}
static void upgradeHero() {
  PushOneKeyPanel::Show(101, 500);
  PushOneKeyPanel::instance->OnBuyClick();
}

static const Product products[] = {
    {"hero", 101, unlock<101>, confirm, upgradeHero},
    {"armour", 1100, unlock<1100>, confirm, [] { UIArmorManager::instance->OnBuyOneKeyEvole(1100); }},
    {"weapon", 850, [] { DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0); },
     [] { DemoWeaponUI::instance->OnBuyClick(); }, [] { DemoWeaponUI::instance->OneKeyUpgrade(""); }},
    {"pet", 32, [] { PetChooseUI::Show(32, OpenUIFrom::UISelectRole, 0); },
     [] { PetChooseUI::instance->OnBuyPetClick(""); }, [] { PetChooseUI::instance->OneKeyUpgrade(""); }},
    {"device", 300, [] { DemoDevicePanel::Show(300, OpenUIFrom::UISelectRole, 0); },
     [] { DemoDevicePanel::instance->OnBuyClick(); }, [] { DemoDevicePanel::instance->OnBottonBtnClick(); }},
    {"wings", 500, [] { WingsPanel::Show(100, 0); }, [] { WingsPanel::instance->OnBuyClick(); },
     [] { WingsPanel::instance->OnUpgradeClick(); }},
    {"heroes", 106, [] { jueselibao::Show(500); }, press<jueselibao>, press<jueselibao>},
    {"pets", 48, [] { chongwulibao::Show(500); }, press<chongwulibao>, press<chongwulibao>},
    {"weapons", 856, [] { wuqilibao::Show(500); }, press<wuqilibao>, press<wuqilibao>},
    {"offered weapons", 856, [] { UIManager::instance->ShowPanel("WeaponGiftPanel", 500); }, pressWeapons,
     pressWeapons},
    {"all armour", 1106, [] { UIManager::instance->ShowPanel("ArmorGiftPanel", 500); },
     [] { ArmorGiftPanel::instance->OnBuyClick(); }, [] { ArmorGiftPanel::instance->OnBuyClick(); }},
    {"newcomers", 306, [] { LittleGiftPanel::Show(500); }, press<LittleGiftPanel>, press<LittleGiftPanel>},
    {"suit", 1050, [] { zhuanshulibao::Show(500); }, press<zhuanshulibao>, press<zhuanshulibao>},
    {"mech", 21, [] { RobotGiftPanel::Show(nullptr, 500); }, press<RobotGiftPanel>, press<RobotGiftPanel>},
    {"VIP", 803, [] { VipShowPanel::Show(""); }, [] { VipShowPanel::instance->OnGetRewardButton(); }, [] {}},
};

struct Products : Shopping {
  void SetUp() override {
    Shopping::SetUp();
    make<UIArmorManager>();
    make<UISkillManager>();
    make<WingsManager>();
    make<PetModelManager>()->isLoadLocal = true;
  }
};

TEST_F(Products, ArePaidOnceDespiteRepeatedPresses) {
  auto press = [](auto& button) { tapScreen(), button(); };
  for (auto& product : products) {
    SCOPED_TRACE(product.name);
    TearDown(), SetUp();
    auto& payments = *PaymentManager::instance;
    give(2, -count(2)), give(1, -count(1));
    product.open();
    play(1, 0.1);
    press(product.buy);
    EXPECT_EQ(payments.outstanding(), 1);
    pay(false);
    EXPECT_EQ(count(product.item), 0) << "the payment was refused";

    product.open();
    play(1, 0.1);
    press(product.buy);
    play(4, 0.1);  // after three seconds, PaymentManager accepts new requests again
    press(product.buy);
    press(product.buy);
    EXPECT_EQ(payments.outstanding(), 1);
    pay();
    EXPECT_EQ(count(product.item), 1);
    int coins = count(2), diamonds = count(1);
    press(product.next);
    press(product.buy);
    EXPECT_EQ(payments.outstanding(), 0);
    EXPECT_EQ(count(product.item), 1);
    EXPECT_EQ(ItemManager::instance->GetItem(product.item)->Level(), 1);
    EXPECT_GE(count(2), coins);  // the VIP screen's button now collects the daily gift
    EXPECT_GE(count(1), diamonds);
    if (product.item == 21) continue;  // the player can own several mechs
    product.open();
    play(1, 0.1);
    press(product.buy);
    EXPECT_EQ(payments.outstanding(), 0) << "must not be sold again";
  }
}

TEST_F(Products, AlreadyOwnedArentSold) {
  for (auto& product : products) {
    SCOPED_TRACE(product.name);
    // The player can own several mechs (21). The newcomers' pack is sold even if the player owns its gadget (306).
    if (product.item == 21 || product.item == 306) continue;
    TearDown(), SetUp();
    product.open();
    for (auto& item : ItemManager::instance->getItems())
      if (ItemManager::HighestLevel(*item) > 0 && count(item->itemId) == 0) give(item->itemId);
    give(2, 1'000'000), give(1, 100'000);
    int coins = count(2), diamonds = count(1);
    product.buy();
    EXPECT_EQ(PaymentManager::instance->outstanding(), 0);
    EXPECT_GE(count(2), coins);  // the VIP screen's button now collects the daily gift
    EXPECT_GE(count(1), diamonds);
  }
}

TEST_F(Products, ArmourMustBeBoughtBeforeUpgrade) {
  give(2, 100'000), give(1, 10'000);
  int coins = count(2), diamonds = count(1);
  ArmorUpgradePanel::Show(1100);
  auto& screen = *ArmorUpgradePanel::instance;
  for (auto press : {&ArmorUpgradePanel::BuyUpgradeCount, &ArmorUpgradePanel::OnKeyEvoWeapon}) {
    (screen.*press)();
    ASSERT_TRUE(isOpen("UnlockItemPanel"));
    UnLockItemUI::instance->OnClose();
  }
  UIArmorManager::instance->OnBuyUpgradeCount(1100, PayPos::None);
  UIArmorManager::instance->OnBuyEvoLevel(1100, PayPos::None);
  EXPECT_EQ(count(2), coins);
  EXPECT_EQ(count(1), diamonds);
}

}  // namespace game
