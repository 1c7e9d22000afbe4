// Tests how items are paid for and how prices are displayed.
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/services/payment/IPay.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/progression/Progression.h"

namespace game {

// Price IDs in the game's own table. It has no price with the ID `none`.
constexpr int diamonds10 = 57, coins2000OrFragments10 = 3100, none = 999999;
constexpr int pet = 31, prop = 20, fragment = 1040, weapon = 850;  // item IDs

struct Impatient : Component {  // calls a function once, when an item count changes
  COMPONENT(Impatient, Component)
  CallBack_Void call;
  void onCount(Ref<Object>, const GameEvent&) {
    if (auto now = std::exchange(call, nullptr)) now();
  }
};
REGISTER(Impatient)

struct Purchase : Progression {
  std::string answers;
  CallBack_Void_B answer = [this](bool isBought) { answers += isBought ? "+" : "-"; };
  using Progression::count;
  static int level(int id) { return ItemManager::instance->GetItem(id)->Level(); }
  static int count(int id) { return ItemManager::instance->GetItem(id)->Count(); }
  static void wait(double seconds = 1) {
    for (; seconds > 0; seconds -= 0.05) world.frame(std::min(seconds, 0.05));
  }
  static bool pays(const PayPrice& price) {
    bool isPaid = false;
    PayTools::Sell({.type = ChargeType::NONE, .itemId = weapon, .price = price, .grant = [&] { isPaid = true; }});
    return isPaid;
  }
  void buy(int id, int price, int num = 1) { PayTools::BuyItem(id, price, num, PayPos::商店界面, answer); }
};

TEST_F(Purchase, UsesFragmentsBeforeCoins) {
  give(ItemID::Coin, 5000);
  give(ItemID(fragment), 15);
  buy(prop, coins2000OrFragments10);
  EXPECT_EQ(count(fragment), 5);
  EXPECT_EQ(count(ItemID::Coin), 5000);
  wait();
  buy(prop, coins2000OrFragments10);
  EXPECT_EQ(count(fragment), 5);
  EXPECT_EQ(count(ItemID::Coin), 3000);
  EXPECT_EQ(count(prop), 2);
  EXPECT_EQ(answers, "++");
}

TEST_F(Purchase, SellsMissingCoins) {
  give(ItemID::Coin, 1500);
  buy(pet, coins2000OrFragments10);
  EXPECT_EQ(count(ItemID::Coin), 1500 + 10000 - 2000);
  EXPECT_EQ(count(pet), 1);
  PayTools::UpgradeItem(weapon, diamonds10, 3, PayPos::武器界面, answer);
  EXPECT_EQ(count(weapon), 1) << "upgrading the weapon must also unlock it";
  EXPECT_EQ(level(weapon), 3);
  EXPECT_EQ(answers, "++");
}

TEST_F(Purchase, FailsWithoutPrice) {
  give(ItemID::Coin, 5000);
  buy(pet, none);
  EXPECT_EQ(answers, "-");
  int before = level(weapon);
  PayTools::UpgradeItem(weapon, none, before + 1, PayPos::None, answer);
  PayTools::UpgradeMaxItem(weapon, none, before + 1, PayPos::None, answer);
  PayTools::UpgradeMaxLevel(weapon, before + 1, none, PayPos::None, answer);
  EXPECT_EQ(answers, "-");
  EXPECT_EQ(count(pet), 0);
  EXPECT_EQ(level(weapon), before);
  EXPECT_FALSE(pays(PayPrice()));
}

TEST_F(Purchase, IsntFreeIfOnlyFragmentsAreAccepted) {
  PayPrice price;
  price.payNum = 0;
  EXPECT_TRUE(pays(price));
  price.canUseFrag = true;
  price.fragId = fragment;
  price.fragCount = 10;
  give(ItemID(fragment), 9);
  EXPECT_FALSE(pays(price));
  give(ItemID(fragment), 2);
  EXPECT_TRUE(pays(price));
  EXPECT_EQ(count(fragment), 1);
}

TEST_F(Purchase, UpgradesFirstHeroToLevel2ForFree) {
  PayTools::UpgradeItem(int(ItemID::Role1), none, 2, PayPos::None, answer);
  EXPECT_EQ(level(100), 2);
  EXPECT_EQ(answers, "+");
}

TEST_F(Purchase, UpgradesNothingWithoutFragments) {
  constexpr int fragments10 = 5;
  update("pay_config",
         "<PayConfigItem><id>5</id><buyInFragmentId>1040</buyInFragmentId><priceInFragment>10</priceInFragment>"
         "</PayConfigItem>");
  int before = level(weapon);
  auto upgradeAll = [&] {
    PayTools::UpgradeItem(weapon, fragments10, before + 1, PayPos::None, answer);
    wait();
    PayTools::UpgradeMaxItem(weapon, fragments10, before + 2, PayPos::None, answer);
    wait();
    PayTools::UpgradeMaxLevel(weapon, before + 3, fragments10, PayPos::None, answer);
    buy(pet, fragments10);
  };
  give(ItemID(fragment), 3);
  upgradeAll();
  EXPECT_EQ(answers, "");
  EXPECT_EQ(level(weapon), before);
  give(ItemID(fragment), 37);
  upgradeAll();
  EXPECT_EQ(answers, "++++");
  EXPECT_EQ(count(fragment), 0);
  std::filesystem::remove_all(Files::dataFolder);
  FileUtil::ReloadConfig("pay_config");  // back to the game's own table
}

// Tests purchases that start while another one is in progress.
struct Overlapping : Purchase {
  void meanwhile(CallBack_Void call) {
    auto second = make<Impatient>();
    second->call = std::move(call);
    GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                     {second.get(), &Impatient::onCount});
  }
};
TEST_F(Overlapping, PurchasesAreIndependent) {
  give(ItemID::Diamond, 10);
  meanwhile([&] {
    PayTools::BuyItem(weapon, diamonds10, 1, PayPos::None, [this](bool isBought) { answers += isBought ? "2" : "?"; });
  });
  buy(prop, coins2000OrFragments10, 3);
  EXPECT_EQ(count(prop), 3);
  EXPECT_EQ(count(weapon), 1);
  EXPECT_EQ(answers, "2+");
}
TEST_F(Overlapping, EachPaymentDeliversItsOwnGoods) {
  PAY_Editor::answers.after = 5;
  auto play = [](int seconds) {
    for (int i = 0; i < seconds * 10; ++i) world.frame(0.1);
  };
  buy(prop, coins2000OrFragments10, 2);
  play(4);  // other purchases are accepted by now, but have to wait for the payment for `prop`
  PayTools::UpgradeItem(weapon, diamonds10, 3, PayPos::None, answer);
  buy(pet, coins2000OrFragments10);
  EXPECT_EQ(answers, "-") << "a purchase must be refused right after another one has been requested";
  play(7);
  EXPECT_EQ(count(prop), 2);
  EXPECT_EQ(count(pet), 0);
  EXPECT_EQ(level(weapon), 3);
  EXPECT_EQ(answers, "-++");
}
TEST_F(Overlapping, RepeatedPressesPayForLevelOnce) {
  auto press = [&] { PayTools::UpgradeItem(weapon, diamonds10, 3, PayPos::None, answer); };
  meanwhile(press);
  press();
  EXPECT_EQ(level(weapon), 3);
  EXPECT_EQ(answers, "+");
}

TEST_F(Overlapping, LateCoinsPayOnlyForMissingItems) {
  PAY_Editor::answers.after = 5;
  auto play = [](double seconds) {
    for (; seconds > 0; seconds -= 0.1) world.frame(0.1);
  };
  buy(pet, coins2000OrFragments10);
  // This purchase is rejected, because a payment has just started.
  PayTools::UpgradeItem(weapon, coins2000OrFragments10, 2, PayPos::None, answer);
  play(4);
  PayTools::UpgradeItem(weapon, coins2000OrFragments10, 2, PayPos::None, answer);
  give(ItemID(pet), 1);  // the player receives the pet and a weapon upgrade as gifts
  ItemManager::instance->UpgradeItemTo(weapon, 3);
  play(7);
  EXPECT_EQ(count(ItemID::Coin), 10000);
  EXPECT_EQ(count(pet), 1);
  EXPECT_EQ(level(weapon), 3);
  EXPECT_EQ(answers, "+") << "buying the pet must succeed, because the player already owns it";
}
TEST_F(Overlapping, WaitingPurchaseUsesCoinsOfPreviousPayment) {
  PAY_Editor::answers.after = 5;
  auto play = [](double seconds) {
    for (; seconds > 0; seconds -= 0.1) world.frame(0.1);
  };
  buy(prop, coins2000OrFragments10);
  play(4);
  buy(pet, coins2000OrFragments10);
  play(7);
  EXPECT_EQ(answers, "++");
  EXPECT_EQ(count(ItemID::Coin), 10000 - 2 * 2000) << "the coins of one payment were enough";

  buy(weapon, diamonds10);
  play(4);
  give(ItemID::Coin, -6000);
  buy(pet + 1, coins2000OrFragments10);
  std::string scene = std::exchange(Scenes::currentName, "Elsewhere");
  play(7);
  Scenes::currentName = scene;
  EXPECT_EQ(answers, "+++-");
  EXPECT_EQ(PaymentManager::instance->outstanding(), 0) << "the player must not be asked to pay in another scene";
}
TEST_F(Overlapping, LostAnswerDoesntBlockPurchases) {
  PAY_Editor::answers = {.after = 1, .times = 0};
  buy(prop, coins2000OrFragments10);
  wait(10);
  buy(prop, coins2000OrFragments10);
  EXPECT_EQ(PaymentManager::instance->outstanding(), 1);
  give(ItemID::Coin, 2000);
  buy(prop, coins2000OrFragments10);
  EXPECT_EQ(count(prop), 1) << "must be paid for with the coins that the player has received in the meantime";
  wait(6);
  buy(prop, coins2000OrFragments10);
  EXPECT_EQ(PaymentManager::instance->outstanding(), 2);
  PAY_Editor::answers = {};
}

TEST_F(Purchase, IgnoresDoubleTapsButNotSteadyTaps) {
  give(ItemID::Diamond, 100);
  constexpr double doubleTap = 0.2, steady = 0.45;
  auto press = [&](double apart) {
    tapScreen();
    buy(prop, diamonds10);
    PayTools::UpgradeItem(weapon, diamonds10, level(weapon) + 1, PayPos::None, answer);
    wait(apart);
  };
  int first = level(weapon);
  press(doubleTap);
  press(steady);
  EXPECT_EQ(count(prop), 1);
  EXPECT_EQ(level(weapon), first + 1);
  press(steady);
  EXPECT_EQ(count(prop), 2);
  EXPECT_EQ(level(weapon), first + 2);
  EXPECT_EQ(count(ItemID::Diamond), 60);
  for (int left : {50, 40, 30}) {
    tapScreen();
    EXPECT_TRUE(pays(PayPrice(*ItemManager::instance->CloneItem(int(ItemID::Diamond), 10))));
    EXPECT_EQ(count(ItemID::Diamond), left);
    wait(steady);
  }
}

TEST_F(Purchase, SteadyTapsSpendCoinsButNotMoney) {
  auto press = [&](double pause = 0.45) {
    tapScreen();
    buy(prop, coins2000OrFragments10);
    wait(pause);
    return count(prop);
  };
  EXPECT_EQ(press(), 1) << "the player pays for 10,000 coins";
  for (int bought : {2, 3, 4, 5}) EXPECT_EQ(press(), bought);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(press(), 5) << "the player may not have noticed that the coins have run out";
  for (int i = 0; i < 3; ++i) tapScreen(), wait(0.7);  // for example while an animation is playing
  for (int i = 0; i < 10; ++i) EXPECT_EQ(press(0.6), 5);
  tapScreen(), wait(0.6);
  EXPECT_EQ(press(), 5) << "missing the button once isn't a pause";
  wait();
  EXPECT_EQ(press(), 6);
  for (int bought : {7, 8, 9, 10}) EXPECT_EQ(press(), bought);
  for (int i = 0; i < 12; ++i) tapScreen(), wait(0.7);
  EXPECT_EQ(press(), 11) << "the player has done something else in the meantime, without a pause";
}

struct Shop final : IptvPanel {
  COMPONENT(Shop, IptvPanel, Buy)
  void Buy() { PayTools::BuyItem(prop, coins2000OrFragments10, 1, PayPos::商店界面, nullptr); }
};
REGISTER(Shop)

TEST_F(Purchase, OkCostsNoMoneyBeforePlayerHasNoticedButton) {
  DataController::IsIPTV = true;
  auto remote =
      copy(readTree("<object name='Remote'><Camera/><Canvas/><IptvManager UICamera='.'/></object>", ""), nullptr);
  auto press = [](Key key, double pause) {
    wait(pause);
    Input::key(key, true);
    wait(0.05);
    Input::key(key, false);
  };
  auto open = [&](const char* name) {
    return copy(readTree("<object name='" + std::string(name) +
                             "'><Box anchor='All'/><Shop/>"
                             "<object name='Buy'><Image size='80 80'/><Button onClick='/:Buy'/></object></object>",
                         ""),
                remote);
  };
  enum Way { Accidentally, AfterArrowKey, InAnswerToQuestion };
  for (Way way : {Accidentally, AfterArrowKey, InAnswerToQuestion}) {
    SCOPED_TRACE(way);
    auto shop = open("Shop");
    int before = count(prop);
    if (way == AfterArrowKey) press(Key::Left, 0.1);
    if (way == InAnswerToQuestion) {
      shop->get<Shop>()->selectDefaultButton();
      auto news = open("News");  // covers the question for a moment
      wait(0.1);
      destroyNow(news);
    }
    for (int i = 0; i < 3; ++i) press(Key::Space, 0.8);
    EXPECT_EQ(count(prop) > before, way != Accidentally);
    press(Key::Space, 1.2);
    EXPECT_GT(count(prop), before);
    destroyNow(shop);
    wait(2);
  }
  DataController::IsIPTV = false;
}

TEST_F(Purchase, ImpatientTapsPayOnlyOnce) {
  int pack = 20;
  auto tapAfter = [&](double seconds) {
    wait(seconds);
    Input::touch(1, TouchPhase::Began, {});
    Input::touch(1, TouchPhase::Ended, {});
    wait(0.1);
    PayTools::Sell({.itemId = int(ItemID::Diamond), .number = pack, .price = PayPrice::money()});
    return count(ItemID::Diamond);
  };
  EXPECT_EQ(tapAfter(1), 20);
  for (double apart : {0.3, 0.3, 0.3, 0.6, 0.8, 0.6}) EXPECT_EQ(tapAfter(apart), 20) << apart;
  pack = 70;
  EXPECT_EQ(tapAfter(0.3), 20) << "the same button now sells something else";
  EXPECT_EQ(tapAfter(1), 90) << "a player who has paused for a moment wants more";

  PAY_Editor::answers.after = 0.65;
  wait(1);
  for (int i = 0; i < 6; ++i) tapAfter(0.8);
  EXPECT_EQ(count(ItemID::Diamond), 160) << "the goods arrive shortly before the second tap";

  for (double duration = 0.1; duration < 1; duration += 0.05) {  // sometimes the goods arrive in the frame of a tap
    PAY_Editor::answers.after = float(duration);
    int before = count(ItemID::Diamond);
    wait(2);
    for (int i = 0; i < 6; ++i) tapAfter(0.2);
    wait(2);
    EXPECT_EQ(count(ItemID::Diamond), before + pack) << "if the payment takes " << duration << " seconds";
  }
  PAY_Editor::answers = {};
}

// ---- Levels --------------------------------------------------------------------------------------
TEST_F(Purchase, UpgradesStopAtHighestLevel) {
  make<EquipManagerV2>()->LoadData();
  make<PetManager>()->Initialize(std::make_shared<DefaultPetInfImpl>());
  auto& items = *ItemManager::instance;
  for (auto [id, highest] : {std::pair{100, 5}, {300, 5}, {500, 5}, {1100, 3}, {850, 15}, {31, 15}}) {
    items.UpgradeItem(id, 100);
    EXPECT_EQ(level(id), highest) << id;
    items.UpgradeItemTo(id, 2);
    EXPECT_EQ(level(id), 2) << id;
  }
}

// ---- Display -------------------------------------------------------------------------------------
TEST_F(Purchase, ShowsPrices) {
  auto widget = spawn("UI/Parts/Price");
  auto price = widget->get<PriceItem>();
  auto scales = make<PriceItemScaleManager>();
  give(ItemID(fragment), 3);
  price->Refresh([] { return coins2000OrFragments10; }, 0, "/月");
  EXPECT_EQ(price->num->text, "2000");
  EXPECT_EQ(price->fragNumText->text, "3/10");
  EXPECT_TRUE(price->icon->object().isActive());
  EXPECT_FLOAT_EQ(widget->localScale().x, scales->m_PriceItemScale);

  PayPrice money;
  money.payType = PayType::Money;
  money.payNum = 0.5f;
  price->Refresh([=] { return money; }, "/月");
  EXPECT_EQ(price->num->text, "0.5元/月");
  EXPECT_FALSE(price->icon->object().isSelfActive());
  EXPECT_FALSE(price->fragObj->isSelfActive());
  EXPECT_FLOAT_EQ(widget->localScale().x, 1);
  price->Refresh([] { return none; }, 0, "");
  EXPECT_EQ(price->num->text, "--") << "an unknown price must not look free";

  Item pack(2);
  pack.SetCount(100000);
  price->Refresh([&] { return PayPrice(pack); }, "");
  EXPECT_EQ(price->num->text, "100000");
  pack.SetCount(50000);
  for (int i = 0; i < 4; ++i) price->NumTexts.push_back(make<Label>());
  price->Refresh([&] { return PayPrice(pack); }, "");
  std::string shown;
  for (auto& label : price->NumTexts) shown += label->text + ",";
  EXPECT_EQ(shown, "5,0,0,0,");
}

}  // namespace game
