// Tests payments with late, missing, repeated or corrected answers, even if the program is killed at random moments.
#include <random>

#include "game/common/settings/PlayerUtils.h"
#include "tests/game/services/payment/Shop.h"

namespace game {

// Simulates a payment service and a player who buys at random. The player buys nothing while a correction from
// "not paid" to "paid" is pending, because nobody could tell which payment it belongs to.
struct AnyAnswers : MortalShop {
  struct Asked {
    int id;
    bool isPaid;
    // time at which the service records the payment; set to 1e9 afterwards, and not used if `isPaid` is false
    double paidAt;
    std::vector<std::pair<double, bool>> answers;  // time and result of each answer
    bool hasChanged = false;
    double settledAt = 0;  // the charge stays in `asked` at least until this time
  };
  std::mt19937 chance{11};
  // charges since the last restart that aren't settled yet
  std::vector<Asked> asked;
  // payments in the service's records, by charge ID: all of them, and those that the program hasn't been told about
  std::map<int, int> sold, unanswered;
  std::map<int, int> orders;  // copy of `unanswered`, made when the program started
  // payments that the program has just been told about, by charge ID; acknowledged one frame later
  std::map<int, int> heard;
  int payments = 0;  // total number of charges requested
  int missed = 0;    // number of requests since the last restart that will never be answered
  double lastAnswer = 0, startedAt = 0;
  std::map<std::string, int> kinds;  // how often each kind of answer was simulated

  void SetUp() override {
    Shop::SetUp();
    restart();
  }
  int any(int n) { return int(chance() % unsigned(n)); }

  // ---- The program ----
  void restart() {
    asked.clear(), heard.clear();
    moments = -1, missed = 0;
    startOnPhone();
    JavaBridge::addPeer(PAY_CN::javaClass, [this](auto& method, auto& arguments) -> std::optional<Json> {
      if (method == "doCharge") ask(arguments.at(0).toInt());
      return Json("");
    });
    sellOnPhone();
    orders = unanswered;
    startedAt = Time::realNow;
  }

  // ---- The service ----
  void ask(int id) {
    moment();
    if (isDead()) return;
    double now = Time::realNow, soon = now + 0.3 + 0.1 * any(20), late = now + 3 + 0.1 * any(80);
    bool isPaid = any(3);
    Asked charge{id, isPaid, now + 0.2, {{soon, isPaid}}};
    auto kind = [&](const char* name) { ++kinds[name]; };
    switch (any(6)) {
      case 0: kind("late"), charge.answers = {{late, isPaid}}; break;
      case 1: kind("missing"), charge.answers.clear(), late = now + 16, ++missed; break;
      case 2: kind("repeated"), charge.answers.push_back({soon, isPaid}), late = soon; break;
      case 3:
        if (isPaid) kind("changed"), charge.hasChanged = true, charge.answers = {{soon, false}, {late, true}};
        break;
      default: kind("prompt"), late = soon;
    }
    charge.settledAt = late;
    asked.push_back(charge);
    ++payments;
  }
  void serve() {
    double now = Time::realNow;
    for (auto& [id, count] : heard) unanswered[id] -= count;  // the program acknowledges answers one frame later
    heard.clear();
    for (size_t i = 0; i < asked.size() && !isDead(); ++i) {
      if (asked[i].isPaid && asked[i].paidAt <= now)
        ++sold[asked[i].id], ++unanswered[asked[i].id], asked[i].paidAt = 1e9;
      answer(i);
    }
    std::erase_if(asked, [&](auto& charge) { return charge.settledAt < now && charge.answers.empty(); });
  }
  void answer(size_t i) {
    constexpr double moment = 0.2;  // answers to different charges are at least this many seconds apart
    double now = Time::realNow;
    if (asked[i].answers.empty() || asked[i].answers.front().first > now || now - lastAnswer < moment) return;
    lastAnswer = now;
    auto [at, isYes] = asked[i].answers.front();
    int id = asked[i].id;
    while (!asked[i].answers.empty() && asked[i].answers.front().first == at && !isDead()) {
      asked[i].answers.erase(asked[i].answers.begin());
      JavaInterface::self->handleResult(isYes ? "1" : any(2) ? "2" : "4");
    }
    if (isYes) ++heard[id];
  }
  void tellOrders() {
    Json all = Json::object();
    for (auto& [id, count] : orders)
      if (count) all.set(std::to_string(id), count);
    payment().SettleOrders(all.write());
    for (auto& [id, count] : orders) heard[id] += count;
  }

  // True if the last answer may not have been acknowledged yet or if a correction is still to come.
  bool isUnclear() const { return isChanging() || Time::realNow - lastAnswer < Charges::acknowledgementDuration + 0.2; }
  bool isChanging() const {  // true if a correction from "not paid" to "paid" is pending
    return std::ranges::any_of(asked, [](auto& charge) { return charge.hasChanged && !charge.answers.empty(); });
  }

  // ---- The player ----
  void play(double seconds, bool isBuying) {
    for (double end = Time::realNow + seconds; Time::realNow < end && !isDead();) {
      bool hasOrders = Time::realNow - startedAt >= 1 && startedAt;
      if (hasOrders) startedAt = 0, tellOrders();
      if (isBuying && moments < 0 && any(8) == 0 && !isChanging()) buyAnything(chance());
      serve();
      moment();
      world.frame(0.1);
      moment();
    }
  }
  std::map<std::string, int> owned() const {
    return {{"coins", count(2)}, {"pack", count(20)}, {"pack's other", count(21)}, {"shields", count(3)}};
  }
  std::map<std::string, int> paid() {
    return {{"coins", 1000 * sold[5] + 5000 * sold[6]},
            {"pack", 2 * sold[7]},
            {"pack's other", sold[7]},
            {"shields", sold[9]}};
  }
};

TEST_F(AnyAnswers, GrantPaidGoodsOnce) {
  while (payments < 500) {
    play(20 + any(60), true);
    if (!missed) {  // kills the program while a payment is in progress
      moments = any(12);
      if (asked.empty()) buyAnything(chance());
      play(20, false);
    }
    while (!isDead() && isUnclear()) play(0.1, false);
    kill();
    restart();
    play(3, false);
    ASSERT_EQ(owned(), paid()) << "after " << payments << " payments";
  }
  for (auto* kind : {"late", "missing", "repeated", "changed"}) EXPECT_GT(kinds[kind], 5) << kind;
}

// ---- Stored charges ---------------------------------------------------------------------------------------
struct StoredCharges : MortalShop {};

TEST_F(StoredCharges, LoadFromEarlierVersions) {
  PlayerUtils::Save("___sentCharges", R"([{"state": "Known", "chargeId": 9},)"
                                      R"( {"state": "Overdue", "chargeId": 20, "raisedItem": 100, "level": 4},)"
                                      R"( {"chargeId": 8, "goods": [], "raisedItem": 101, "level": 3, "offer": "",)"
                                      R"( "notedId": 8, "money": 12}])");
  PlayerUtils::Save("___answeredCharges", R"({"5": 2})");  // the service may not know yet that these were answered
  start();
  EXPECT_EQ(payment().outstanding(), 2);
  payment().SettleOrders(R"({"5": 3, "8": 1, "20": 1})");
  EXPECT_EQ(count(2), 1000);
  EXPECT_EQ(ItemManager::instance->GetItem(100)->Level(), 4);
  EXPECT_EQ(ItemManager::instance->GetItem(101)->Level(), 3);
  EXPECT_EQ(payment().getChargeCount(), 6 + 12);
}

TEST_F(StoredCharges, AreWrittenBeforeCallingService) {
  int asked = 0;
  int listener = PaymentManager::OnPayTriggerEvent.subscribe([&](bool isSent, int) { asked += isSent; });
  ASSERT_TRUE(Files::write(folder + "/full", ""));
  Settings::open(folder + "/full/data");  // nothing can be written there
  payment().StartBuyItem(PayCodes::None, 2, 1000, note());
  EXPECT_EQ(asked, 0);
  EXPECT_EQ(answers, (Answers{{false, 5, 1000}}));
  EXPECT_EQ(payment().outstanding(), 0);
  Settings::open(Files::dataFolder);
  payment().StartBuyItem(PayCodes::None, 2, 1000, note());
  EXPECT_EQ(asked, 1);
  PaymentManager::OnPayTriggerEvent.unsubscribe(listener);
}

TEST_F(StoredCharges, SurviveManyRefusedPayments) {
  payment().StartUpgrade(PayCodes::None, 3, 101);  // paid, but the answer is lost
  wait(16);
  for (int i = 0; i < 60; ++i) {
    payment().StartBuyItem(PayCodes::None, 2, 1000, {});
    result("4");
  }
  start();
  payment().SettleOrders(R"({"8": 1})");
  EXPECT_EQ(ItemManager::instance->GetItem(101)->Level(), 3);
}

// An order (a payment reported late) doesn't say which of several charges with the same charge ID was paid.
TEST_F(StoredCharges, OrderBelongsToMostRecentCharge) {
  auto ask = [&](int hero, double seconds) {
    sell("item_charge", "ChargeItemTmp id itemId type tag content",
         {"4 100 2 raise " + std::to_string(hero) + "_5_8", "1 2 1 coins 2_1000_5"});
    FileUtil::ReloadConfig("item_charge");
    payment().StartUpgrade(PayCodes::None, 3, hero);
    wait(seconds);
  };
  auto restart = [&] {
    start();
    payment().SettleOrders(R"({"8": 1})");
  };
  ask(101, 16), ask(102, 16);
  restart();
  ask(103, 16), ask(104, 1);
  restart();
  for (auto [hero, isPaid] : {std::pair{101, false}, {102, true}, {103, false}, {104, true}})
    EXPECT_EQ(ItemManager::instance->GetItem(hero)->Level() >= 3, isPaid) << hero;
}

}  // namespace game
