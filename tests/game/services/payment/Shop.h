// Fixture with the game's real items and a price list made up for the tests.
#pragma once
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/centre/ServerData.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/IPay.h"
#include "game/services/payment/JavaInterface.h"
#include "game/services/payment/PaymentManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Shop : Game {
  using Answers = std::vector<std::tuple<bool, int, int>>;
  Answers answers;  // results passed to callbacks

  void SetUp() override {
    Game::SetUp();
    DateUtil::standsAt = 1'800'000'000;
    writeContent("data/items.xml", Files::read(content + "/data/items.xml").value());
    sell("chargeItems", "chargeConfig chargeId money count isGift",
         {"5 6 1000 0", "6 25 5000 0", "7 10 1 1", "8 12 1 0", "9 3 1 0", "20 10 1 0", "66 30 60000 0"});
    sell("item_charge", "ChargeItemTmp id itemId type tag content",
         {"1 2 1 coins 2_1000_5,2_5000_6", "2 3 1 shield 3_1_9", "3 0 4 pack 20_2_7,21_1_7",
          "4 100 2 raise 100_5_8,101_5_8", "5 100 3 raiseAll 100_5_8,101_5_8", "6 1022 1 month 1022_1_20"});
    PAY_Editor::answers = {.after = 1000};  // the test responds to payment requests by calling `result`
    start();
  }
  virtual void start() {
    clearWorld();
    forget();
    make<FileUtil>();
    make<ItemManager>();
    make<PaymentManager>();
  }
  static void forget() {
    Program::platform = Platform::Desktop;
    ServerLibControl::reset();
  }

  // Writes a table. `head` contains the type of its rows and the names of the fields, separated by spaces.
  void sell(const std::string& table, const std::string& head, const std::vector<std::string>& rows) {
    auto names = splitText(head, ' ');
    std::string text = "<ArrayOf" + names[0] + ">";
    for (auto& row : rows) {
      auto values = splitText(row, ' ');
      text += "<" + names[0] + ">";
      for (size_t i = 0; i < values.size(); ++i)
        text += "<" + names[i + 1] + ">" + values[i] + "</" + names[i + 1] + ">";
      text += "</" + names[0] + ">";
    }
    writeContent("data/" + table + ".xml", text + "</ArrayOf" + names[0] + ">");
  }

  static PaymentManager& payment() { return *PaymentManager::instance; }
  static int count(int id) { return ItemManager::instance->GetItem(id)->Count(); }
  static void wait(double seconds) {
    for (; seconds > 0; seconds -= 0.1) world.frame(0.1f);
  }
  static void result(const char* code) {
    Time::realNow += 1;  // the same answer within half a second would be ignored as a duplicate
    JavaInterface::self->handleResult(code);
    Time::realNow += 1;  // gives the service time to learn that the answer has been received
  }
  CallBack_Void_BII note() {
    return [this](bool isBought, int charge, int n) { answers.emplace_back(isBought, charge, n); };
  }
};

// A shop whose program can be killed at any moment. Only data that is already on disk survives.
struct MortalShop : Shop {
  int moments = -1;  // number of calls to `moment` before the one that kills the program; negative if none does
  std::string disk;  // path to a copy of the data, made when the program is killed; empty while it's running
  int kills = 0;

  void moment() {
    if (moments-- == 0) kill();
  }
  void kill() {
    if (isDead()) return;
    disk = folder + "/disk" + std::to_string(++kills);
    std::filesystem::copy(Files::dataFolder, disk, std::filesystem::copy_options::recursive);
  }
  bool isDead() const { return !disk.empty(); }
  void startOnPhone() {
    if (isDead()) {
      Settings::close();
      Files::dataFolder = std::exchange(disk, "");
      Settings::open(Files::dataFolder);
    }
    start();
    destroyNow(refTo(&payment().object()));
    Program::platform = Platform::Android;
    ServerLibControl::reset();
  }
  void sellOnPhone() {
    make<PaymentManager>();
    payment().onPayResult.subscribe([this](int, int, int, bool) { moment(); });
  }
  void buyAnything(unsigned choice) {
    auto answered = [this](bool, int, int) { moment(); };
    switch (choice % 4) {
      case 0: return payment().StartBuyItem(PayCodes::None, 2, 1000, answered);
      case 1: return payment().StartBuyItem(PayCodes::None, 2, 5000, answered);
      case 2: return void(payment().StartPayByTag(PayCodes::None, "pack", 1, answered));
      default:
        // the callback grants the item itself
        return payment().StartPayment(9, PayCodes::None, [this](bool isPaid, int, int) {
          moment();
          if (isPaid) ItemManager::instance->AddItem(3, 1);
          moment();
        });
    }
  }
};

}  // namespace game
