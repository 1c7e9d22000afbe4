#include "game/progression/vip/VipManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/leveldata/util/DateUtil.h"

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
const VipLevelMessage* VipManager::present() const {
  size_t level = size_t(getVipLevel());
  return level > 0 && level <= vipLevelMessages.size() ? &vipLevelMessages[level - 1] : nullptr;
}
std::string VipManager::bonus(char kind) const {
  std::string found = "0";
  if (!present()) return found;
  for (auto& entry : splitText(present()->Act_Attributes_Str, ','))
    if (entry.starts_with(std::string{kind, '_'})) found = entry.substr(2);
  return found;
}

static constexpr const char *revivesKey = "UITodayFreeResurrectCount", *lastReviveKey = "UILastFreeResurrectTime";
int VipManager::GetVipRessurectCount() const { return present() ? present()->dailyResurrectCount : 0; }
int VipManager::TodayFreeResurrectCount() const {
  auto last = DateUtil::ConvertToDateTime(PlayerUtils::GetString(lastReviveKey, ""));
  auto day = [](DateTime time) { return std::chrono::floor<std::chrono::days>(time); };
  return day(last) < day(DateUtil::Now()) ? 0 : PlayerUtils::GetInt(revivesKey, 0);
}
void VipManager::UseFreeResurrect() {
  PlayerUtils::Save(revivesKey, TodayFreeResurrectCount() + 1);
  PlayerUtils::Save(lastReviveKey, DateUtil::ConvertToString(DateUtil::Now()));
}

}  // namespace game
