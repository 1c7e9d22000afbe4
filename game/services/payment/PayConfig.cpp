#include "game/services/payment/PayConfig.h"

#include <map>

#include "game/common/config/FileUtil.h"

namespace game {

REGISTER(PayConfigItem)

static std::map<int, PayConfigItem> configs;

void PayConfigManager::Initialize() {
  std::vector<PayConfigItem> items;
  FileUtil::loadConfig(Pay_Config_File_Name, items);
  configs.clear();
  for (auto& item : items) configs[item.id] = item;
}
const PayConfigItem* PayConfigManager::getPayConfig(int configId) {
  if (configs.empty()) Initialize();
  auto found = configs.find(configId);
  return found == configs.end() ? nullptr : &found->second;
}

}  // namespace game
