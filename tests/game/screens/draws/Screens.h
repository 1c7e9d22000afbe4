// Fixture with the player's inventory and a manager for the screens.
#pragma once
#include "engine/interface/Canvas.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Draws : Progression {
  void SetUp() override {
    Progression::SetUp();
    open();
  }
  static void open() {
    auto root = make<Canvas>("Screens");
    root->object().add<UIManager>();
  }
  static void play(double seconds, double rate = 60) {
    for (int i = 0; i < int(seconds * rate + 0.5); ++i) world.frame(1 / rate);
  }
  static int count(int id) { return ItemManager::instance->GetItem(id)->Count(); }
  static int count(ItemID id) { return count(int(id)); }
  static void give(int id, int n) { ItemManager::instance->AddItem(id, n); }
  static void give(ItemID id, int n) { give(int(id), n); }
};

}  // namespace game
