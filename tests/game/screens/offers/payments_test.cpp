// Tests payment requests that are answered late or never, and the dialog that asks whether the player has paid.
#include "game/services/payment/JavaInterface.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/PanelNames.h"
#include "tests/game/screens/offers/Offers.h"

namespace game {

struct Payments : Offers {
  struct Product {
    int item, number, charge;
  };
  static constexpr Product products[] = {
      {20, 4, 9}, {30, 2, 9}, {2, 10000, 1}};  // the first two have the same charge ID
  struct Payment {
    Product product;
    bool isPaid;
    double answerDelay;     // seconds from the request to the service's answer
    double answerTime = 0;  // the time of the answer (`Time::realNow`); set when the request is sent
  };
  Payment next;
  std::vector<Payment> open;  // requests that the service hasn't answered yet
  int listener = 0, asked = 0;

  void SetUp() override {
    Offers::SetUp();
    PAY_Editor::answers.times = 0;
    listener = PaymentManager::OnPayTriggerEvent.subscribe([this](bool isSent, int) {
      if (isSent) open.push_back(next), open.back().answerTime = Time::realNow + next.answerDelay, ++asked;
    });
  }
  void TearDown() override {
    PaymentManager::OnPayTriggerEvent.unsubscribe(listener);
    Offers::TearDown();
  }
  void restart() {
    std::map<int, int> paid;
    for (auto& payment : open) paid[payment.product.charge] += payment.isPaid;
    open.clear();
    start();
    make<Canvas>("Screens")->object().add<UIManager>();
    for (auto [charge, number] : paid)
      PaymentManager::instance->SettleOrders(Json::object().set(std::to_string(charge), number).write());
  }
  void wait(double seconds) {
    for (double end = Time::realNow + seconds; Time::realNow < end; world.frame(0.2))
      for (size_t i = 0; i < open.size(); ++i)
        if (open[i].answerTime <= Time::realNow) {
          bool isPaid = open[i].isPaid;
          open.erase(open.begin() + int(i--));
          JavaInterface::self->handleResult(isPaid ? "1" : "4");
        }
  }
  static void ask(const Product& product) {
    auto granted = [product](bool isPaid, int, int) {
      if (isPaid) give(product.item, product.number);
    };
    std::string offer = "1_" + std::to_string(product.item) + "_" + std::to_string(product.number);
    PaymentManager::instance->StartPayment(product.charge, PayCodes::None, granted, offer);
  }
  void buy(const Payment& payment) {
    next = payment;
    int before = asked;
    ask(payment.product);
    for (double end = Time::realNow + 30; asked == before && Time::realNow < end; wait(0.2)) {
      if (!isOpen(PanelNames::NoticeUI())) continue;
      if (std::ranges::any_of(open, &Payment::isPaid)) {
        restart();  // as the dialog tells the player to do
        ask(payment.product);
      } else {
        NoticeUI::instance->OnConfirm();
      }
    }
  }
  void play(const std::vector<Payment>& payments) {
    std::map<int, int> due;
    std::string told;
    for (auto& payment : payments) {
      buy(payment);
      wait(4);
      due[payment.product.item] += payment.isPaid * payment.product.number;
      told += (payment.isPaid ? " paid, " : " not paid, ") + std::to_string(int(payment.answerDelay)) + " s;";
    }
    wait(20);
    restart();
    for (auto [item, number] : due) ASSERT_EQ(count(item), number) << item << told;
    for (auto& product : products) give(product.item, -count(product.item));
  }
};

TEST_F(Payments, DeliverGoodsIfPlayerAnswersTruthfully) {
  constexpr double answers[] = {1, 8, 20, 1e9};
  constexpr int kinds = 8, productChoices = 3;
  for (int plan = 0; plan < kinds * kinds * kinds * productChoices; ++plan) {
    std::vector<Payment> payments;
    for (int i = 0, rest = plan / productChoices; i < 3; ++i, rest /= kinds)
      payments.push_back({products[(plan + i) % productChoices], rest % 2 == 1, answers[rest % kinds / 2]});
    play(payments);
    if (HasFatalFailure()) return;
  }
}
TEST_F(Payments, ArentAffectedByLateRefusalOfAnother) {
  auto [pack, shields, coins] = products;
  play({{pack, false, 34}, {shields, true, 1}, {coins, true, 22}, {pack, false, 1}});
  play({{pack, false, 34}, {shields, true, 1}, {coins, true, 1e9}, {coins, true, 1}});
}

TEST_F(Payments, ForSameGoodsNeedConfirmation) {
  next = {products[0], true, 100};
  ask(products[0]);
  wait(90);
  ask(products[0]);
  EXPECT_TRUE(isOpen(PanelNames::NoticeUI()));
  wait(20);
  NoticeUI::instance->OnConfirm();  // the goods have arrived in the meantime
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(count(products[0].item), products[0].number);
}

TEST_F(Payments, AreQuestionedOnceBeforeNextOne) {
  next = {products[0], false, 1e9};
  ask(products[0]);
  wait(16);
  for (auto& product : products) {
    next = {product, false, 1};  // the player cancels every payment
    int before = asked;
    ask(product);
    if (isOpen(PanelNames::NoticeUI())) NoticeUI::instance->OnConfirm();
    ASSERT_EQ(asked, before + 1) << "after " << before << " charges";
    wait(3);
  }
}

}  // namespace game
