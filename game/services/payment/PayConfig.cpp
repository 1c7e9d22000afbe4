#include "game/services/payment/PayConfig.h"

#include <map>

#include "game/common/config/FileUtil.h"

namespace game {

REGISTER(PayConfigItem)

const PayConfigItem* PayConfigManager::getPayConfig(int configId) {
  static std::map<int, PayConfigItem> configs;
  if (configs.empty()) {
    std::vector<PayConfigItem> items;
    FileUtil::loadConfig("pay_config", items);
    for (auto& item : items) configs[item.id] = item;
  }
  auto found = configs.find(configId);
  return found == configs.end() ? nullptr : &found->second;
}

}  // namespace game
