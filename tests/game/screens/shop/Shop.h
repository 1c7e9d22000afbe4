// Fixture for shop screens with the game's real items and prices. Payment requests wait for the test to call `pay`.
#pragma once
#include "engine/core/Program.h"
#include "engine/data/Files.h"
#include "engine/interface/Canvas.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RolePropertyManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/JavaInterface.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Shopping : Progression {
  std::string told;  // results passed to callbacks

  void SetUp() override {
    Progression::SetUp();
    PAY_Editor::answers.after = 1000;
    make<EquipManagerV2>()->LoadData();
    make<DeviceManager>();
    make<PetManager>()->Initialize(std::make_shared<DefaultPetInfImpl>());
    make<RolePropertyManager>()->Initialize();
    make<VipManager>()->Initialize();
    auto root = make<Canvas>("Screens");
    root->object().add<UIManager>();
    root->object().add<KVUIInterface>();
    GameDataManager::setVal(G_DataType::Role_Id, 100);
    play(0.05);  // new players receive their first hero
  }

  // Simulates a parameter sent by the server. This also selects Android, because desktops ignore these parameters.
  static void serverSays(const std::string& key, const std::string& value) {
    Program::platform = Platform::Android;
    ServerLibControl::reset();
    ServerData::Dynamicparams[key] = value;
  }

  // Simulates an updated table from the server with changed values in some fields.
  using Change = std::pair<std::string, std::string (*)(const std::string&)>;
  static void change(const std::string& table, const std::vector<Change>& changes) {
    std::string rows = *Resources::text("data/" + table);
    for (auto& [field, become] : changes)
      for (size_t at = 0; (at = rows.find('<' + field + '>', at)) != rows.npos;) {
        at += field.size() + 2;
        size_t length = rows.find('<', at) - at;
        rows.replace(at, length, become(rows.substr(at, length)));
      }
    ASSERT_TRUE(Files::write(Files::dataFolder + "/XML/" + table + ".xml", rows));
    FileUtil::ReloadConfig(table);
  }

  CallBack_Void_B note() {
    return [this](bool isBought) { told += isBought ? "yes " : "no "; };
  }
  static int count(int id) { return ItemManager::instance->GetItem(id)->Count(); }
  static void give(int id, int n = 1) { ItemManager::instance->AddItem(id, n); }
  static void giveAll(int first, int last) {
    for (int id = first; id <= last; ++id) give(id);
  }
  static int owned(int first, int last) {
    int sum = 0;
    for (int id = first; id <= last; ++id) sum += count(id);
    return sum;
  }
  static void pay(bool isPaid = true) {
    Time::realNow += 1;  // the same answer within half a second would be ignored as a duplicate
    JavaInterface::self->handleResult(isPaid ? "1" : "2");
    play(isPaid ? 0.2 : 0.6);  // after a refusal, waits until another payment can start
  }
  static void play(double seconds, double frame = 0.01) {
    for (; seconds > 0; seconds -= frame) world.frame(frame);
  }
  static bool isOpen(const char* panel) {
    auto found = UIManager::instance->GetPanel(panel);
    return found && found->isActive();
  }
};

}  // namespace game
