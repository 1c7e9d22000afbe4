/*
 * Sells and applies upgrades of the heroes' armour, using two tables, the item's level and two
 * saved numbers: the armour's level and its paid steps. The buying methods check price and
 * ownership, then give `PayTools::Sell` a `grant` callback, which calls `AddUpgradeCount` or
 * `AddEvoLevel` to change the saved state. Steps carry the level to the end of a stage, and an
 * evolution opens the next stage. These limits come from the first armour's row, so `onCreate`
 * must have loaded the tables first.
 */
#include "game/progression/equipment/UIArmorManager.h"

#include "engine/data/Templates.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/purchase/PayTools.h"

namespace game {

REGISTER(UIArmorConfig)
REGISTER(UIArmorLevelConfig)
REGISTER(UIArmorManager)

static constexpr ItemRange allArmour{UIArmorManager::firstArmourId, UIArmorManager::GetArmorCount};

// ---- Tables --------------------------------------------------------------------------------------
void UIArmorConfig::BindData() {
  // For `levelInfo` "10,20,30", `levelInfos` gets three entries, so `GetMaxEvoLevel` returns 3 and
  // stage 2 ends at level 20.
  ConfigAnalyse::StrToIntArry(levelInfo, levelInfos);
  ConfigAnalyse::StrToIntArry(evoPrice, evoPrices);
  ConfigAnalyse::StrToIntArry(oneKeyPrice, oneKeyPrices);
  ConfigAnalyse::StrToStringArry(weaponModel, weaponModels);
}
int UIArmorConfig::GetEvoPriceId(int evoLevel) const {
  // There is nothing to evolve to from the last stage, so the result is 0 there even if the list
  // has a third entry.
  return evoLevel >= UIArmorManager::lastStage ? 0 : atLevel(evoPrices, evoLevel);
}
int UIArmorConfig::GetOneKeyEvoPrice(int evoLevel) const {
  return evoLevel >= UIArmorManager::lastStage ? 0 : atLevel(oneKeyPrices, evoLevel);
}
int UIArmorConfig::GetMaxLevelCurEvo(int evoLevel) const { return atLevel(levelInfos, evoLevel); }

void UIArmorManager::onCreate() {
  instance = this;
  Initialize();
}
void UIArmorManager::Initialize() {
  loadRows(levelTable, levelConfigs, nullptr, this, &UIArmorManager::OnCfgUpdate, &UIArmorLevelConfig::levelId);
  loadRows(armourTable, armorConfigs, &UIArmorConfig::BindData, this, &UIArmorManager::OnCfgUpdate,
           &UIArmorConfig::armorId, MissingRows::Owned);
}
void UIArmorManager::OnCfgUpdate(const std::string& fileName) {
  // A change to either table reloads both.
  if (fileName == levelTable || fileName == armourTable) Initialize();
}

std::shared_ptr<UIArmorConfig> UIArmorManager::GetArmorConfig(int armorId) const {
  return findRow(armorConfigs, &UIArmorConfig::armorId, armorId);
}
std::shared_ptr<UIArmorLevelConfig> UIArmorManager::GetLevelConfig(int /*weaponId*/, int level) const {
  return findRow(levelConfigs, &UIArmorLevelConfig::levelId, level);
}
// The member pointer lets one lookup serve several columns. `firstArmourId` only fills a parameter
// that `GetLevelConfig` ignores.
int UIArmorManager::valueAt(int level, int UIArmorLevelConfig::* value) const {
  auto row = GetLevelConfig(firstArmourId, level);
  return row ? (*row).*value : 0;
}
int UIArmorManager::GetLevelDemage(int, int level) const { return valueAt(level, &UIArmorLevelConfig::demage); }
int UIArmorManager::GetLevelCrit(int, int level) const { return valueAt(level, &UIArmorLevelConfig::crit); }
int UIArmorManager::GetLevelPenetration(int, int level) const {
  return valueAt(level, &UIArmorLevelConfig::penetration);
}
int UIArmorManager::GetLevelCD(int armorId, int level) const {
  // If `penetration` is 15 at the chosen level, this gives 60 - 15 = 45. A missing row counts as 0
  // and gives 60.
  return 60 - GetLevelPenetration(armorId, level == -1 ? GetArmorLevel(armorId) : level);
}

// ---- The player's armour -------------------------------------------------------------------------
static std::string levelKey(int id) { return "UIWeaponLevel" + std::to_string(id); }
// Both prefixes identify saved values, so changing one would lose the levels or steps that players
// already have. Armour 1100 uses "UISetUpgradeCount1100" here.
static std::string stepsKey(int id) { return "UISetUpgradeCount" + std::to_string(id); }

// Hero 100 has armour 1100.
int UIArmorManager::GetCurWeaponId() { return GetArmorIdByRole(GameDataManager::getCurrentRoleId()); }
bool UIArmorManager::IsGetCurArmor() const { return hasItem(GetCurWeaponId()); }
bool UIArmorManager::IsGetAllArmor() const { return GetLockedArmorId().empty(); }
bool UIArmorManager::IsAnyArmorGot() const { return allArmour.ownsAny(); }
std::vector<int> UIArmorManager::GetLockedArmorId() const { return allArmour.missing(); }
std::vector<int> UIArmorManager::GetUnLockedArmorId() const {
  std::vector<int> ids;
  for (int id = firstArmourId; id < firstArmourId + GetArmorCount; ++id)
    if (hasItem(id)) ids.push_back(id);
  return ids;
}
int UIArmorManager::GetArmorLevel(int weaponId) const {
  // A gift raises the stage, but not the stored level.
  int stage = GetEvoLevel(weaponId), firstOfStage = stage > 1 ? GetArmorMaxLevel(stage - 1) + 1 : 1;
  // If stage 1 ends at level 10, armour at stage 2 with a stored level of 4 counts as level 11.
  return std::max(PlayerUtils::GetInt(levelKey(weaponId), 1), firstOfStage);
}
void UIArmorManager::SetWeaponLevel(int weaponId, int level) { PlayerUtils::Save(levelKey(weaponId), level); }
int UIArmorManager::GetEvoLevel(int weaponID) const { return ownedLevel(weaponID); }
int UIArmorManager::GetArmorMaxLevel(int evoLevel) const {
  // Reads the first armour's row whichever armour is meant. Without that row the highest level is
  // 0, so `AddUpgradeCount` can't raise a level.
  auto first = GetArmorConfig(firstArmourId);
  return first ? first->GetMaxLevelCurEvo(evoLevel) : 0;
}
int UIArmorManager::GetArmorMaxEvoLevel(int armorId) const {
  auto armour = GetArmorConfig(armorId);
  return armour ? armour->GetMaxEvoLevel() : 0;
}
bool UIArmorManager::IsEvolve(int weaponId) const {
  return GetArmorLevel(weaponId) >= GetArmorMaxLevel(GetEvoLevel(weaponId));
}
// Takes the number of stages from the first armour. With three entries in its `levelInfo`, the
// answer turns false at stage 3.
bool UIArmorManager::GetCanEvolve(int weaponId) const {
  return GetEvoLevel(weaponId) < GetArmorMaxEvoLevel(firstArmourId);
}
// Compares with the end of the last stage, not of the current one. It is therefore true at the end
// of stage 1, although an evolution must come before the next level.
bool UIArmorManager::CanWeaponUpgrade(int weaponId) const {
  return GetArmorLevel(weaponId) < GetArmorMaxLevel(lastStage);
}
bool UIArmorManager::IsCurWeaponMaxLevel() const { return CanWeaponUpgrade(GetCurWeaponId()); }
bool UIArmorManager::IsCurWeaponMaxEvoLevel() const { return !GetCanEvolve(GetCurWeaponId()); }

// ---- Upgrade steps -------------------------------------------------------------------------------
std::shared_ptr<Item> UIArmorManager::GetLevelUpgradeItem(int weaponId, int level) const {
  auto row = GetLevelConfig(weaponId, level);
  return row ? parsePrice(row->upgradePrice) : nullptr;
}
int UIArmorManager::GetUpgradeCount(int weaponId) const { return PlayerUtils::GetInt(stepsKey(weaponId), 0); }
void UIArmorManager::SetUpgradeCount(int weapond, int upgradeCount) {
  PlayerUtils::Save(stepsKey(weapond), upgradeCount);
}
void UIArmorManager::logPurchaseIntent(int weaponId, PayPos pos) const {
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Weapon, weaponId, GetEvoLevel(weaponId), GetArmorLevel(weaponId) + 1,
                               pos, "");
}
void UIArmorManager::OnBuyUpgradeCount(int weaponId, PayPos pos) {
  auto price = GetLevelUpgradeItem(weaponId, GetArmorLevel(weaponId));
  // `price` is null when the level has no row, and it is dereferenced below.
  if (!price || !hasItem(weaponId)) return;
  // The callbacks copy the ID and hold a `Ref` to the manager, so they don't depend on this call's
  // local variables.
  PayTools::Sell({.type = ChargeType::NONE,
                  .itemId = weaponId,
                  .price = PayPrice(*price),
                  .log = [=, self = Ref(this)] { self->logPurchaseIntent(weaponId, pos); },
                  .grant = [=, self = Ref(this)] { self->AddUpgradeCount(weaponId); },
                  .successTip =
                      [=, self = Ref(this)] {
                        // Level and steps are read when the tip is built, not when the purchase
                        // starts.
                        int level = self->GetArmorLevel(weaponId);
                        return upgradeStepMessage(weaponId, level, self->GetUpgradeCount(weaponId),
                                                  self->valueAt(level, &UIArmorLevelConfig::upgradeCount));
                      }});
}
void UIArmorManager::AddUpgradeCount(int weaponId) {
  int steps = GetUpgradeCount(weaponId) + 1, level = GetArmorLevel(weaponId);
  // Must be read before `AddLevel`, because the steps to subtract are those of the level being
  // left.
  int wanted = valueAt(level, &UIArmorLevelConfig::upgradeCount);
  // With 5 steps wanted and 4 saved, this step raises the level and leaves 0 steps. At the end of
  // a stage the level stays as it is.
  if (steps >= wanted && level < GetArmorMaxLevel(GetEvoLevel(weaponId))) {
    AddLevel(weaponId);
    steps -= wanted;
  }
  SetUpgradeCount(weaponId, steps);
  // Sent after saving, so that listeners can read the new level and step count.
  GameEventDispatcher::dispatcherEvent(nullptr, OnArmorUpgradeEvent(weaponId));
}
void UIArmorManager::AddLevel(int weaponId) {
  if (int level = GetArmorLevel(weaponId); level != GetArmorMaxLevel(GetEvoLevel(weaponId)))
    SetWeaponLevel(weaponId, level + 1);
}

// ---- Evolutions ----------------------------------------------------------------------------------
int UIArmorManager::GetWeaponEvoPriceId(int weaponId, int evoLevel) const {
  auto armour = GetArmorConfig(weaponId);
  return armour ? armour->GetEvoPriceId(evoLevel) : 0;
}
int UIArmorManager::GetWeaponOneKeyEvoPrice(int weaponId, int evoLevel) const {
  auto armour = GetArmorConfig(weaponId);
  return armour ? armour->GetOneKeyEvoPrice(evoLevel) : 0;
}
PayPrice UIArmorManager::GetBuyEvolevelPrice(int weaponId) const {
  return PayTools::GetPrice(GetWeaponEvoPriceId(weaponId, GetEvoLevel(weaponId)));
}
void UIArmorManager::OnBuyEvoLevel(int weaponId, PayPos pos) {
  PayPrice price = GetBuyEvolevelPrice(weaponId);
  if (!price.isInCurrency() || !hasItem(weaponId)) return;
  PayTools::Sell({.type = ChargeType::UPGRADE,
                  .itemId = weaponId,
                  .number = GetEvoLevel(weaponId) + 1,
                  .price = price,
                  .log = [=, self = Ref(this)] { self->logPurchaseIntent(weaponId, pos); },
                  .grant = [=, self = Ref(this)] { self->AddEvoLevel(weaponId); }});
}
// Doesn't need the stage's highest level, unlike `OnBuyEvoLevel`. `AddEvoLevel` then skips the
// levels that remain in the stage.
void UIArmorManager::OnBuyOneKeyEvole(int armorId) {
  // Prices are listed under the stage being left, so evolving from stage 1 to 2 looks up `next -
  // 1`, which is 1.
  int next = GetEvoLevel(armorId) + 1, price = GetWeaponOneKeyEvoPrice(armorId, next - 1);
  if (!price || !GetCanEvolve(armorId) || !hasItem(armorId)) return;
  auto log = [=] { LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, armorId, next, -1, PayPos::武器界面); };
  PayTools::Sell({.type = ChargeType::ONEKEY_UPGRADE,
                  .itemId = armorId,
                  .number = next,
                  .price = PayTools::GetPrice(price),
                  .log = log,
                  .grant = [=, self = Ref(this)] { self->AddEvoLevel(armorId); }});
}
void UIArmorManager::AddEvoLevel(int weaponId) {
  if (!GetCanEvolve(weaponId)) return;
  int stage = GetEvoLevel(weaponId);
  // Paid steps count towards the level being left, so they don't carry over.
  SetUpgradeCount(weaponId, 0);
  // If stage 1 ends at level 10, evolving from level 4 or from level 10 saves level 11.
  SetWeaponLevel(weaponId, GetArmorMaxLevel(stage) + 1);
  ItemManager::instance->UpgradeItemTo(weaponId, stage + 1);
}

// ---- Models --------------------------------------------------------------------------------------
static std::string modelPath(int weaponId) { return "Players/Weapon/Weapon" + std::to_string(weaponId - 1099); }

std::string UIArmorManager::modelPathForStage(int armorId, int stage) const {
  auto armour = GetArmorConfig(armorId);
  return armour ? atLevel(armour->weaponModels, stage) : "";
}
// Armour 1100 uses "Players/Weapon/Weapon1" at every stage, whereas `GetLevelModel` takes the path
// from the armour's row.
Ref<SceneObject> UIArmorManager::GetArmorModel(int weaponId) const { return spawnModel(modelPath(weaponId), nullptr); }
Ref<SceneObject> UIArmorManager::GetArmorPrefab(int weaponId) const { return findTemplate(modelPath(weaponId)); }
Ref<SceneObject> UIArmorManager::GetLevelModel(int armorId, int level) const {
  return spawnModel(modelPathForStage(armorId, level), nullptr);
}
Ref<SceneObject> UIArmorManager::GetLevelPrefab(int armorId, int level) const {
  return findTemplate(modelPathForStage(armorId, level));
}
// Values other than 0 and 1, including negative ones, give "pt_sji".
std::string UIArmorManager::GetQualitySprite(int level) {
  return level == 0 ? "pt_bji" : level == 1 ? "pt_aji" : "pt_sji";
}

}  // namespace game
