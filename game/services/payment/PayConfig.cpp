#include "game/services/payment/PayConfig.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/common/utility/Consent.h"
#include "game/common/utility/StartUp.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(PayConfigItem)
REGISTER(PayConfigManager)

static std::map<int, PayConfigItem> configs;
static StartUp start(StartStep::PayConfigManager, [] { Consent::nowAndWhenGiven(PayConfigManager::Initialize); });

static void load() {
  std::vector<PayConfigItem> items;
  FileUtil::loadConfig(PayConfigManager::Pay_Config_File_Name, items, PayConfigManager::OnConfigUpdateResult);
  addMissingRows(PayConfigManager::Pay_Config_File_Name, items, &PayConfigItem::id, MissingRows::All);
  if (items.empty()) return engine::Log::error("加载价格配置文件出错");
  configs.clear();
  for (auto& item : items)
    if (!configs.emplace(item.id, item).second)
      engine::Log::error("duplicate ID " + std::to_string(item.id) + " in table " +
                         PayConfigManager::Pay_Config_File_Name + ", using the first row");
}

void PayConfigManager::Initialize() {
  auto payment = PaymentManager::instance;
  auto& name = Pay_Config_File_Name;
  name = tableVariant(baseTable(name), {payment && payment->paymentSdk ? payment->paymentSdk->GetPhoneCardSymbol() : "",
                                        GameDataManager::getValstr(G_DataType::Channel_ID),
                                        GameDataManager::getValstr(G_DataType::Channel_ScriptDefineSymbol),
                                        Program::platform == Platform::IPhone ? "ios" : ""});
  load();
}
void PayConfigManager::OnConfigUpdateResult(const std::string&) {
  Log::e("计费配置文件更新");
  load();
}

const PayConfigItem* PayConfigManager::getPayConfig(int configId) {
  if (configs.empty()) Initialize();
  auto found = configs.find(configId);
  return found == configs.end() ? nullptr : &found->second;
}

}  // namespace game
