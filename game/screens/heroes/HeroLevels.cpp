#include "game/screens/heroes/HeroLevels.h"

#include "game/progression/heroes/RoleManager.h"

namespace game {

int HeroLevels::level() const { return RoleManager::instance().GetRoleLevel(role); }
int HeroLevels::unlockPriceId() const {
  auto row = RoleManager::instance().getRoleAttr(role);
  return row ? row->unlockPayConfigId : 0;
}
int HeroLevels::nextLevelPriceId() const {
  auto row = RoleManager::instance().getRoleLevelAttr(role, level());
  return row ? row->upgradePayConfigId : 0;
}
PayPrice HeroLevels::nextLevelPrice() const {
  if (!canUpgrade()) return {};
  return PayTools::IsPresent(role, level() + 1) ? PayPrice::free()
                                                : PayTools::GetPrice(nextLevelPriceId(), role, ChargeType::UPGRADE);
}
int HeroLevels::maxLevelPriceId() const {
  auto row = RoleManager::instance().getRoleAttr(role);
  return row ? row->oneKeyUpgradePrice : 0;
}

}  // namespace game
