// The functions of KVUIInterface that deal with heroes, models and prices.
#include <algorithm>

#include "engine/core/Random.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerData.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

static int heroItemId(int roleId) { return roleId < 100 ? roleId + 100 : roleId; }
static void UnlockRole(int roleId) {
  int hero = heroItemId(roleId);
  ItemManager::instance->AddItem(hero, 1);
  if (ItemManager::instance->GetItem(hero)->Level() <= 0) ItemManager::instance->UpgradeItemTo(hero, 1);
}
void KVUIInterface::onStart() {
  if (!ItemManager::instance) return;
  constexpr StoredCount starts{"enter_times"};
  constexpr int firstHero = 100;
  if (starts <= 0) ItemManager::instance->AddItem(ItemID::Diamond, 10);
  starts = starts + 1;
  if (!ItemManager::instance->GetItem(firstHero)->Count()) UnlockRole(firstHero);
  ButtonText::Init();
  PravikSDK::OnGotPackageListData.subscribe(ButtonText::Init);  // the texts may depend on the server
}

// ---- Hero levels ----------------------------------------------------------------------------------------
int KVUIInterface::GetRoleLevel(int roleId) const { return RoleManager::instance().GetRoleLevel(roleId); }
int KVUIInterface::GetPlayerMaxHealth(int roleId) const { return RoleManager::instance().GetRoleLevel(roleId); }
void KVUIInterface::UpgradeRole(int roleId) { ItemManager::instance->UpgradeItem(heroItemId(roleId), 1); }
void KVUIInterface::UpgradeMax(int roleId) {
  ItemManager::instance->UpgradeItemTo(heroItemId(roleId), GetRoleMaxLevel());
  if (IsDravo()) mInf->createRoadAndRole(true);
}

int KVUIInterface::GetWeaponPos(int roleId) const {
  if (!ItemManager::instance ||
      !ItemManager::instance->GetItem(EquipManagerV2::GetEquipidByRole(heroItemId(roleId)))->Count())
    return 0;
  auto model = RoleManager::instance().GetRoleModelWithWeapon(roleId);
  auto driver = model ? model->get<UIAnimatorControl>() : nullptr;
  return driver ? int(driver->wPos) : 0;
}

// ---- Animations in the menu -----------------------------------------------------------------------------
void KVUIInterface::PlayPlayerAni() {
  stopRoutine("PlayPlayerAnim");
  startRoutine(PlayPlayerAnim());
}
Routine KVUIInterface::PlayPlayerAnim() {
  co_await seconds(0.01);
  mInf->PlayRoleChoiceAnima(Random::range(1, 3));
}
void KVUIInterface::PlayPetAnim(int petId) {
  stopRoutine("doPlayIdleAni");
  startRoutine(doPlayIdleAni(petId));
}
Routine KVUIInterface::doPlayIdleAni(int petId) {
  co_await seconds(0.01);
  mInf->PlayChoiceAnima(petId);
}
void KVUIInterface::PlayNeedPetAnim() { startRoutine(playNeedPetAnimation()); }
Routine KVUIInterface::playNeedPetAnimation() {
  co_await seconds(0.1);
  mInf->PlayNeedPetAni();
}

// ---- Items -----------------------------------------------------------------------------------------------
int KVUIInterface::GetBuyItemPrice(int itemId) const {
  std::string tag = ItemManager::instance->GetItem(itemId)->tag;
  if (tag == "role") {
    auto hero = RoleManager::instance().getRoleAttr(itemId);
    return hero ? hero->unlockPayConfigId : 0;
  }
  if (tag == "equip") {
    auto weapon = EquipManagerV2::instance->GetEquipConfig(itemId);
    return weapon ? weapon->payConfigId : 0;
  }
  if (tag != "armor") return 0;
  auto armour = UIArmorManager::instance->GetArmorConfig(itemId);
  return armour ? armour->buyPrice : 0;
}
Ref<SceneObject> KVUIInterface::GetItemPrefab(int itemId) const {
  std::string tag = ItemManager::instance->GetItem(itemId)->tag;
  if (tag == "role") return RoleManager::instance().GetRoleModelWithWeapon(itemId);
  if (tag == "equip") return EquipManagerV2::instance->GetEquipPrefab(itemId);
  return tag == "armor" ? UIArmorManager::instance->GetLevelPrefab(itemId, 1) : nullptr;
}
bool KVUIInterface::IsAllGet() const {
  auto pets = PetManager::SharedPetManager();
  if (!pets || !pets->IsAllPetGot() || !RoleManager::instance().IsAllRoleUnlock()) return false;
  auto pet = pets->GetPetAttribute(pets->m_OnBoatPetId);
  return ItemManager::instance->GetItem(SelectRoleId)->Level() > 4 && (!pet || pet->m_EvoLevel > 4);
}

// ---- After a run ----------------------------------------------------------------------------------------
static float probabilityOfCurrentHero() {
  if (DataController::IsOperator()) return 1;
  switch (ServerData::GetIntParam("randomRole", 0)) {
    case 0: return 1;
    case 2: return 0;
    default: return 0.2f;
  }
}
static int randomHero() {
  auto levels = ModelLevelManager::instance();
  return levels && levels->lastLevelIndex() == 1 ? 100 : 100 + Random::range(0, 5);
}
void KVUIInterface::ShowRandomRolePanel(bool isfromGame) {
  bool shouldShowRandomHero = Random::value() > probabilityOfCurrentHero();
  RolesPanel::Show(shouldShowRandomHero ? randomHero() : GameDataManager::getCurrentRoleId(), true);
  UIOpenPageId(isfromGame ? 5 : 1);
}

}  // namespace game
