/*
 * Loads the weapon tables and pairs each weapon's row with its skill in a progress object that
 * also holds the player's evolution stage. A reload of any of the four tables replaces these
 * objects, so code that runs later has to look the weapon up again through `current`. Levels come
 * from the inventory, whereas stages and imbuing levels are read from and written to the player's
 * saved settings. A level change reaches `OnItemUpgrade`, which lets the weapon's stage catch up
 * at the end of the frame. Imbuing is independent of levels and stages: its purchases end in
 * `AddImbueLevel`, and damage is looked up from the saved imbuing level.
 */
#include "game/progression/equipment/EquipManagerV2.h"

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

REGISTER(EquipConfigV2)
REGISTER(EquipLevel)
REGISTER(EquipSkill)
REGISTER(EquipBuff)
REGISTER(EquipAttribute)
REGISTER(EquipManagerV2)

// Item ID that stands for the purchase of all of a weapon's imbuing levels at once.
static constexpr int allImbuingLevelsItem = 1680;

// ---- Tables --------------------------------------------------------------------------------------
void EquipConfigV2::InitData() {
  // Both price lists are plain strings, so swapping them would still compile. The price of an
  // ordinary evolution comes first, then the price for skipping ahead.
  stages = GrowthStages::read(levelIds, m_EvolutionByLevel, m_StrEvolutionLevelPrice, m_StrEvolutionPrice);
}
void EquipBuff::InitData() {
  ConfigAnalyse::StrToIntArry(ExpOfLevel, expOfLevels);
  ConfigAnalyse::StrToIntArry(Damage, damages);
  ConfigAnalyse::StrToIntArry(LevelPriceId, levelPriceIds);
}
// Damage and experience fall back to the nearest entry, but a price does not. With five entries in
// each list, level 6 gets the fifth damage value but price ID 0.
int EquipBuff::GetBuffDamage(int level) const { return atLevel(damages, level); }
int EquipBuff::GetBuffExpOfLevel(int level) const { return atLevel(expOfLevels, level); }
int EquipBuff::GetBuffUpPriceId(int level) const { return atLevelOrZero(levelPriceIds, level); }

void EquipManagerV2::onCreate() {
  // Has to be set before the deferred stage checks from `LoadData` run, because `current` finds
  // the weapon through it and returns null without it.
  instance = this;
  LoadData();
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &EquipManagerV2::OnItemUpgrade});
}
void EquipManagerV2::LoadData() {
  loadRows(weaponTable, configList, &EquipConfigV2::InitData, this, &EquipManagerV2::OnLoadDataEnd,
           &EquipConfigV2::m_EquipId, MissingRows::Owned);
  loadRows(levelTable, levelList, &EquipLevel::InitData, this, &EquipManagerV2::OnLoadDataEnd, &EquipLevel::levelId);
  loadRows(skillTable, skillList, nullptr, this, &EquipManagerV2::OnLoadDataEnd, &EquipSkill::m_Id);
  loadRows(buffTable, buffList, &EquipBuff::InitData, this, &EquipManagerV2::OnLoadDataEnd, &EquipBuff::EquipId);
  // The progress objects hold pointers to rows, so they are rebuilt after all tables are loaded.
  // `GetEquipSkill` searches both `configList` and `skillList`, which must be filled by now. The
  // new objects read their stage back from the saved settings.
  attributeList.clear();
  for (auto& weapon : configList)
    attributeList.push_back(std::make_shared<EquipAttribute>(weapon, GetEquipSkill(weapon->m_EquipId)));
  // A saved stage may lag behind the item's level, for example after a gift or a change to the
  // stage limits in the table.
  for (auto& weapon : attributeList) weapon->updateStageLater();
}
void EquipManagerV2::OnItemUpgrade(Ref<Object>, const GameEvent& event) {
  int item = int(static_cast<const ItemUpgradeEvent&>(event).itemId);
  // Smaller IDs belong to other items. Without this check, `GetEquipAttribute` would take item 3
  // for an index and return weapon 853.
  if (auto weapon = item >= EquipStartId ? GetEquipAttribute(item) : nullptr) weapon->updateStageLater();
}
void EquipManagerV2::OnLoadDataEnd(const std::string& cfgName) {
  // One changed table reloads all four, because each progress object combines rows from several of
  // them.
  if (cfgName == weaponTable || cfgName == levelTable || cfgName == skillTable || cfgName == buffTable) LoadData();
}

// ---- The player's progress with a weapon ---------------------------------------------------------
static std::string stageKey(int id) { return "EquipAttribute.m_EvoLevel" + std::to_string(id); }

EquipAttribute::EquipAttribute(std::shared_ptr<EquipConfigV2> config, std::shared_ptr<EquipSkill> skill)
    : m_Config(std::move(config)), m_Skill(std::move(skill)) {
  // A weapon without a saved stage starts at stage 1. `itemId` reads `m_Config`, so that member
  // must be initialized before this line.
  m_EvoLevel = PlayerUtils::GetInt(stageKey(itemId()), 1);
}
// Stores only the stage. The level is kept in the inventory item, and the upgrade steps have a key
// of their own.
void EquipAttribute::Save() const { PlayerUtils::Save(stageKey(itemId()), m_EvoLevel); }

std::shared_ptr<EquipLevel> EquipAttribute::GetEquipLevel(int equipLevel) const {
  // Translates the level to a row ID first, since the table is searched by ID and not by level.
  // Row ID 0 means that the weapon has no such level.
  int row = rowIdForLevel(equipLevel);
  return row ? EquipManagerV2::instance->GetEquipLevel(row) : nullptr;
}
float EquipAttribute::GetSkillCD(int equipLevel) const {
  auto level = equipLevel == -1 ? GetNowEquipLevel() : GetEquipLevel(equipLevel);
  // A cooldown of 20 seconds with a `cdBuff` of 3 gives 17. A level without a row shortens
  // nothing, and a weapon without a skill gets 0.
  return m_Skill ? m_Skill->m_InitCD - (level ? level->cdBuff : 0) : 0;
}
std::shared_ptr<Growth> EquipAttribute::current() const {
  return EquipManagerV2::instance ? EquipManagerV2::instance->GetEquipAttribute(itemId()) : nullptr;
}
void EquipAttribute::showInCurrencyDialog() const {
  // `mInf` stays null until `Initialize` is called. Until then, the dialog isn't told about the
  // weapon.
  if (auto& screens = EquipManagerV2::instance->mInf)
    screens->SetShowSpecialUserBuyItem(itemId(), PayReason::Upgrade_Role);
}
void EquipAttribute::saveAndNotify() {
  // The new stage is already in `m_EvoLevel`, so listeners that read this object see it although
  // it is saved only afterwards.
  GameEventDispatcher::dispatcherEvent(nullptr, EquipUpgradeEvent(itemId()));
  Save();
}

// ---- All weapons ---------------------------------------------------------------------------------
std::shared_ptr<Item> EquipManagerV2::GetEquipItem(int equipId) {
  return ItemManager::instance->GetItem(GetEquipItemId(equipId));
}
std::shared_ptr<EquipConfigV2> EquipManagerV2::GetEquipConfig(int equipId) const {
  // Index 0 and item ID 850 both lead to the same row.
  return findRow(configList, &EquipConfigV2::m_EquipId, GetEquipItemId(equipId));
}
std::shared_ptr<EquipAttribute> EquipManagerV2::GetEquipAttribute(int id) const {
  for (auto& weapon : attributeList)
    if (weapon->m_Config->m_EquipId == GetEquipItemId(id)) return weapon;
  return nullptr;
}
std::shared_ptr<EquipSkill> EquipManagerV2::GetEquipSkill(int equipId) const {
  auto weapon = GetEquipConfig(equipId);
  return weapon ? findRow(skillList, &EquipSkill::m_Id, weapon->m_SkillId) : nullptr;
}
std::shared_ptr<EquipLevel> EquipManagerV2::GetEquipLevel(int levelId) const {
  return findRow(levelList, &EquipLevel::levelId, levelId);
}
// Item 850 uses the model "Equip_1". An index isn't converted here, so callers must pass an item
// ID.
static std::string modelPath(int equipId) { return "Players/Equip/Equip_" + std::to_string(equipId - 849); }
Ref<SceneObject> EquipManagerV2::GetEquipPrefab(int equipId) const { return findTemplate(modelPath(equipId)); }
Ref<SceneObject> EquipManagerV2::GetEquipModel(int equipId, Ref<SceneObject> parent) const {
  return spawnModel(modelPath(equipId), parent);
}

bool EquipManagerV2::IsEquipMaxLevel(int equipId) const {
  auto weapon = GetEquipAttribute(equipId);
  // An unknown weapon counts as fully upgraded, whereas `IsEquipEvolvable` returns false for it.
  // Either way, there is no upgrade to offer.
  return !weapon || weapon->IsMaxLevel();
}
bool EquipManagerV2::IsEquipEvolvable(int equipId) const {
  auto weapon = GetEquipAttribute(equipId);
  return weapon && weapon->IsEvolvable();
}
// The weapon ID follows from the hero's ID: hero 100 has weapon 850.
static int currentWeaponId() { return EquipManagerV2::GetEquipidByRole(GameDataManager::getCurrentRoleId()); }
bool EquipManagerV2::IsCurEquipEvolvable() const { return IsEquipEvolvable(currentWeaponId()); }
bool EquipManagerV2::IsGetCurrentEquip() const { return hasItem(currentWeaponId()); }
bool EquipManagerV2::IsAllEquipEvoleToMax() const {
  // Weapons that the player doesn't own are ignored, so the result is true if there are none. A
  // weapon without evolutions has a final stage of 0 and never blocks the result.
  return std::ranges::none_of(attributeList, [](auto& weapon) {
    return hasItem(weapon->m_Config->m_EquipId) && weapon->m_EvoLevel < weapon->GetMaxEvoLevel();
  });
}
// The range relies on weapon IDs without gaps. Three rows in the table mean items 850, 851 and
// 852.
bool EquipManagerV2::IsAllWeaponGot() const { return ItemRange{EquipStartId, GetEquipCount()}.ownsAll(); }
bool EquipManagerV2::IsAnyWeaponGot() const { return ItemRange{EquipStartId, GetEquipCount()}.ownsAny(); }
std::vector<int> EquipManagerV2::GetLockedEquipId() const { return ItemRange{EquipStartId, GetEquipCount()}.missing(); }

// ---- Imbuing -------------------------------------------------------------------------------------
static std::string imbueKey(int id) { return "ImbueLevel_" + std::to_string(id); }

std::shared_ptr<EquipBuff> EquipManagerV2::GetBuffConfigById(int equipId) const {
  return findRow(buffList, &EquipBuff::EquipId, equipId);
}
int EquipManagerV2::GetImbueLevel(int equipId) const {
  // The clamp also covers saved values outside the range, so callers can rely on 1 to 5.
  return std::clamp(PlayerUtils::GetInt(imbueKey(equipId), 1), 1, MaxImbueLevel);
}
void EquipManagerV2::AddImbueLevel(int equipId, int num) {
  // The sum is clamped, so adding 5 at level 2 gives 5 and not 7. The level is saved before the
  // event is sent, so listeners already read the new one.
  PlayerUtils::Save(imbueKey(equipId), std::clamp(GetImbueLevel(equipId) + num, 1, MaxImbueLevel));
  GameEventDispatcher::dispatcherEvent(nullptr, EquipImbueUpEvent(equipId));
}
int EquipManagerV2::buffDamageAtLevel(int equipId, int level) const {
  auto buff = GetBuffConfigById(equipId);
  // Beyond the end of the list, the last damage value is returned. At the highest level, the next
  // damage can therefore equal the current one.
  return buff ? buff->GetBuffDamage(level) : 0;
}
float EquipManagerV2::CurrentImbueFactor() const {
  int weapon = currentWeaponId(), origin = GetOriginBuffDamage(weapon);
  // Damage of 150 now and 100 at level 1 gives 1.5. The check of `origin` comes first and prevents
  // a division by zero if the row or its damage list is missing.
  return origin > 0 && hasItem(weapon) ? float(GetCurBuffDamage(weapon)) / float(origin) : 1;
}
int EquipManagerV2::GetBuffExp(int equipId) const {
  auto buff = GetBuffConfigById(equipId);
  return buff ? buff->GetBuffExpOfLevel(GetImbueLevel(equipId)) : 0;
}
static std::string imbueStepsKey(int level, int id) {
  return "ImbueUpCount_" + std::to_string(level) + "_Weapon_" + std::to_string(id);
}
int EquipManagerV2::GetImbueUpCount(int equipId) const {
  // The key contains the imbuing level, so the count starts again from 0 after a level is gained,
  // without a reset. Weapon 850 at level 2 uses "ImbueUpCount_2_Weapon_850".
  return PlayerUtils::GetInt(imbueStepsKey(GetImbueLevel(equipId), equipId), 0);
}
void EquipManagerV2::SetImbueUpCount(int equipId, int count) {
  PlayerUtils::Save(imbueStepsKey(GetImbueLevel(equipId), equipId), count);
}
int EquipManagerV2::GetImbueUpPrice(int equipId) const {
  auto buff = GetBuffConfigById(equipId);
  // The entry for the current level is the price of moving on to the next one.
  return buff ? buff->GetBuffUpPriceId(GetImbueLevel(equipId)) : 0;
}
int EquipManagerV2::GetOneKeyImbuePrice(int equipId) const {
  auto buff = GetBuffConfigById(equipId);
  return buff ? buff->OneKeyPriceId : 0;
}
static auto imbuingMessage(int equipId) {
  // The item's name is looked up when the message is requested, not when the purchase starts.
  return [=] { return ItemManager::instance->GetItem(equipId)->name + "附魔成功"; };
}
void EquipManagerV2::BuyImbueLevel(int equipId) {
  if (IsImbueMax(equipId)) return;
  PayTools::Sell({.type = ChargeType::NONE,
                  .itemId = equipId,
                  .price = PayTools::GetPrice(GetImbueUpPrice(equipId)),
                  .grant = [=, self = Ref(this)] { self->AddImbueLevel(equipId, 1); },
                  .successTip = imbuingMessage(equipId)});
}
void EquipManagerV2::OneKeyImbue(int equipId) {
  if (IsImbueMax(equipId)) return;
  PayPrice price = PayTools::GetPrice(GetOneKeyImbuePrice(equipId));
  PayTools::Sell({
      .itemId = ::game::allImbuingLevelsItem,
      .price = price,
      .topUpAmount = price.lessBuyNum,
      .log =
          [] { LogSender::SaveIntentPayInfo(PayReason::Buy, ::game::allImbuingLevelsItem, 1, -1, PayPos::武器界面); },
      .onResult =
          [self = Ref(this), equipId](bool isBought) {
            // Adding the maximum reaches the top from any level because `AddImbueLevel` clamps the
            // sum.
            if (isBought) self->AddImbueLevel(equipId, MaxImbueLevel);
          },
      .successTip = imbuingMessage(equipId),
  });
}

}  // namespace game
