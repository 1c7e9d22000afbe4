// Fixture with the payment service, the game's real tables and a manager for the screens.
#pragma once
#include "engine/interface/Canvas.h"
#include "game/screens/offers/GiftManager.h"
#include "game/services/payment/IPay.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Offers : Progression {
  void SetUp() override {
    Progression::SetUp();
    PAY_Editor::answers = {.after = 1000};  // payment requests are answered only when a test calls `pay`
    make<Canvas>("Screens")->object().add<UIManager>();
  }
  static void play(double seconds, double rate = 60) {
    for (int i = 0; i < int(seconds * rate + 0.5); ++i) world.frame(1 / rate);
  }
  static void pay(bool isPaid = true) {
    Time::realNow += 1;  // the same answer within half a second would be ignored as a duplicate
    PaymentManager::instance->OnPayHandleResult(isPaid ? 1 : 2, 0, 0);
  }
  static int count(int id) { return ItemManager::instance->GetItem(id)->Count(); }
  static int count(ItemID id) { return count(int(id)); }
  static void give(int id, int n = 1) { ItemManager::instance->AddItem(id, n); }
  static bool isOpen(const std::string& panelName) {
    auto panel = UIManager::instance->GetPanel(panelName);
    return panel && panel->isActive();
  }
  static void close(const std::string& panelName) { UIManager::instance->GetPanel(panelName)->send("OnClose"); }
};

}  // namespace game
