// Fixture with the player's inventory and settings, and a clock that the test controls.
#pragma once
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/payment/IPay.h"
#include "game/services/payment/PaymentManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Progression : Game {
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;  // reads the game's real tables
    DateUtil::standsAt = 1'800'000'000;
    PAY_Editor::answers.after = 0;  // payment requests are answered immediately
    start();
  }
  void start() {  // simulates a restart of the program
    clearWorld();
    make<FileUtil>();
    make<ItemManager>();
    make<PaymentManager>();
  }
  static int count(ItemID id) { return ItemManager::instance->GetItem(id)->Count(); }
  static void give(ItemID id, int n) { ItemManager::instance->AddItem(id, n); }
  // Simulates the download of an updated table.
  static void update(const std::string& table, const std::string& rows) {
    std::string row = rows.substr(1, rows.find('>') - 1), list = "ArrayOf" + row;
    ASSERT_TRUE(Files::write(PathConfig::getFilePath(ConfigType::XML, table, true),
                             "<" + list + ">" + rows + "</" + list + ">"));
    FileUtil::ReloadConfig(table);
  }
};

}  // namespace game
