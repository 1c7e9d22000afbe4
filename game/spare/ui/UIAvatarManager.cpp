#include "game/spare/ui/UIAvatarManager.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "game/common/config/FileUtil.h"

namespace game {

REGISTER(AvatarItem)
REGISTER(UIAvatarManager)

static constexpr const char* table = "avatarCfg";

void UIAvatarManager::LoadCfg() {
  isLoaded = true;
  std::vector<AvatarItem> rows;
  FileUtil::loadConfig(table, rows, [](auto&) { LoadCfg(); });
  if (!rows.empty()) avatarItems = std::move(rows);
}
const std::vector<AvatarItem>& UIAvatarManager::GetAllAvatars() {
  if (!isLoaded) LoadCfg();
  return avatarItems;
}
AvatarItem UIAvatarManager::GetAvatar(int avatarId) {
  auto& all = GetAllAvatars();
  auto found = std::ranges::find(all, avatarId, &AvatarItem::id);
  return found == all.end() ? AvatarItem() : *found;
}
int UIAvatarManager::GetRandomAvatarId() { return Random::range(1, int(GetAllAvatars().size()) + 1); }
void UIAvatarManager::CreateDefaultAvatarCfg() {
  FileUtil::writeConfigToFile(table, std::vector<AvatarItem>(3, {0, ""}), false);
}

}  // namespace game
