#include "game/progression/vip/VipManager.h"

#include <algorithm>

#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(VipLevelMessage)
REGISTER(VipManager)

void VipManager::Initialize() {
  FileUtil::loadConfig("VipLevelMessage", vipLevelMessages);
  std::ranges::sort(vipLevelMessages, {}, &VipLevelMessage::level);
}
int VipManager::getVipLevel() const {
  return ItemManager::instance && ItemManager::instance->GetItem(ItemID::VIP)->Count() > 0 ? 1 : 0;
}
std::string VipManager::getVIPNameByLevel(int level) const {
  return level >= 1 && level <= int(vipLevelMessages.size()) ? vipLevelMessages[size_t(level) - 1].name : "";
}

}  // namespace game
