// The player's inventory and settings, and the clock in hand.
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
    Files::contentFolder = content;  // the game's own tables
    DateUtil::standsAt = 1'800'000'000;
    PAY_Editor::answers.after = 0;  // whoever pays hears of it at once
    start();
  }
  void start() {  // the program, anew
    clearWorld();
    make<FileUtil>();
    make<ItemManager>();
    make<PaymentManager>();
  }
  static int count(ItemID id) { return ItemManager::instance->GetItem(id)->Count(); }
  static void give(ItemID id, int n) { ItemManager::instance->AddItem(id, n); }
  // An updated table, as a download leaves it.
  static void update(const std::string& table, const std::string& rows) {
    std::string row = rows.substr(1, rows.find('>') - 1), list = "ArrayOf" + row;
    ASSERT_TRUE(Files::write(PathConfig::getFilePath(ConfigType::XML, table, true),
                             "<" + list + ">" + rows + "</" + list + ">"));
    FileUtil::ReloadConfig(table);
  }
};

}  // namespace game
