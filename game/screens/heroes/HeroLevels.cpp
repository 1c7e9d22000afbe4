#include "game/screens/heroes/HeroLevels.h"

#include "game/progression/heroes/RoleManager.h"

namespace game {

int HeroLevels::level() const { return RoleManager::instance().GetRoleLevel(role); }
int HeroLevels::unlockPrice() const {
  auto row = RoleManager::instance().getRoleAttr(role);
  return row ? row->unlockPayConfigId : 0;
}
int HeroLevels::nextPrice() const {
  auto row = RoleManager::instance().getRoleLevelAttr(role, level());
  return row ? row->upgradePayConfigId : 0;
}
PayPrice HeroLevels::nextPayPrice() const {
  if (!canUpgrade()) return {};
  return PayTools::IsPresent(role, level() + 1) ? PayPrice::free()
                                                : PayTools::GetPrice(nextPrice(), role, ChargeType::UPGRADE);
}
int HeroLevels::maxLevelPrice() const {
  auto row = RoleManager::instance().getRoleAttr(role);
  return row ? row->oneKeyUpgradePrice : 0;
}

}  // namespace game
