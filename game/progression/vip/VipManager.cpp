#include "game/progression/vip/VipManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/settings/StoredTime.h"
#include "game/common/utility/NewDay.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/purchase/PayTools.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(VipLevelMessage)
REGISTER(VipManager)

static StartUp start(StartStep::VipManager, [] {
  if (VipManager::instance) VipManager::instance->Initialize();
});

// ---- A row ---------------------------------------------------------------------------------------
void VipLevelMessage::analyzeData() {
  _Vip_Props = ConfigAnalyse::ChangeStringToItems(Daily_Props_Str);
  _Vip_Show_Attrs = splitText(Show_Attributes_Str, '*');
  for (auto& entry : splitText(Act_Attributes_Str, ',')) {
    auto parts = splitText(entry, '_');
    int kind = 0;
    if (parts.size() != 2 || !readText(kind, parts[0])) continue;
    if (VipBuff(kind) == VipBuff::Coin_Add) _Coin_Add = parts[1];
    if (VipBuff(kind) == VipBuff::Classic_Model_Score_Add) _Score_Add = parts[1];
    if (VipBuff(kind) == VipBuff::Prop_Time_Add) _Prop_Time_Add = parts[1];
  }
}
std::string VipLevelMessage::showMessage() const {
  return "VIP等级为：" + std::to_string(level) + "级\t名称是：" + name + "\t价格：" + std::to_string(price) + "\t" +
         Daily_Props_Str + "\t" + Act_Attributes_Str;
}
VIPPanelShowMessage::VIPPanelShowMessage(const VipLevelMessage& row)
    : levelID(row.level),
      modelId(row.rewardPackageModelId),
      levelName(row.name),
      dailyRewards(row.getVipProps()),
      showMessages(row.getVipShowAttrs()),
      time(row.time > 0 ? std::to_string(row.time) + "天" : "终身"),
      iconName(row.IconName),
      vipNameSpriteName(row.vipNameSpriteName),
      adPriceSpriteName(row.adPriceSpriteName) {}

// ---- The table -----------------------------------------------------------------------------------
void VipManager::onCreate() {
  instance = this;
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &VipManager::onItemCountChanged});
}
void VipManager::Initialize() {
  Load();
  LoadConfig();
}
void VipManager::LoadConfig() {
  loadRows(VIP_MESSAGE_FILE_NAME, vipLevelMessages, &VipLevelMessage::analyzeData, this, &VipManager::OnCfgUpdate);
  std::ranges::stable_sort(vipLevelMessages, {}, &VipLevelMessage::level);
  modifyVipLevel();
  onNewDay(this, &VipManager::resumeMembership);
}
void VipManager::OnCfgUpdate(const std::string& table) {
  if (table == VIP_MESSAGE_FILE_NAME) LoadConfig();
}
const VipLevelMessage* VipManager::row(int level) const {
  return level >= 1 && level <= getVIPLevelNumber() ? &vipLevelMessages[size_t(level) - 1] : nullptr;
}

// ---- Levels --------------------------------------------------------------------------------------
int VipManager::getVipLevel() const {
  if (!ItemManager::instance) return 0;
  auto vip = ItemManager::instance->GetItem(ItemID::VIP);
  if (vip->Count() > 0) return 1;
  if (vip->Level() != 0) {  // the membership has ended
    vip->SetLevel(0);
    vip->Save();
  }
  return 0;
}
std::string VipManager::getVIPNameByLevel(int level) const { return row(level) ? row(level)->name : ""; }
std::string VipManager::getLevelIconName(int level) const { return row(level) ? row(level)->IconName : ""; }
VIPPanelShowMessage VipManager::getVIPShowMessage(int level) const {
  auto shown = row(std::max(level, 1));
  return shown ? VIPPanelShowMessage(*shown) : VIPPanelShowMessage();
}
int VipManager::GetVipUpgradePrice() const {
  auto sold = row(std::max(getVipLevel(), 1));
  return sold ? sold->price : 0;
}

static std::string claimKey() {
  return VipManager::VIP_MESSAGE_PREFIX + std::to_string(DateUtil::ToTicks(DateUtil::Today()));
}

// ---- Start and end of the membership -------------------------------------------------------------
void VipManager::OnUpgradeVip() {
  PayTools::Sell(
      {.itemId = int(ItemID::VIP), .number = getVipLevel() + 1, .price = PayTools::GetPrice(GetVipUpgradePrice())});
}
void VipManager::onItemCountChanged(Ref<Object>, const GameEvent& event) {
  if (static_cast<const ItemCountChangeEvent&>(event).itemId == ItemID::VIP) modifyVipLevel();
}
bool VipManager::levelUp() {
  auto& items = *ItemManager::instance;
  // Adding the item calls this function again through `modifyVipLevel`.
  if (items.GetItem(ItemID::VIP)->Count() < 1) return items.AddItem(ItemID::VIP, 1), true;
  items.UpgradeItem(ItemID::VIP, 1);
  create_vip = DateUtil::Today();
  PlayerUtils::Save(claimKey(), 0);
  UnlockRole();
  Save();
  return true;
}
void VipManager::UnlockRole() {
  int model = getVIPShowMessage(getVipLevel()).modelId;
  auto item = ItemManager::instance->GetItem(model);
  if (model <= 0 || item->Count() > 0) return;
  ItemManager::instance->AddItem(model, 1);
  if (item->Level() <= 0) ItemManager::instance->UpgradeItemTo(model, 1);
}
void VipManager::ShowGetVipMessage() {
  if (UIManager::instance) UIManager::instance->showAlertTip("恭喜你成为VIP");
}
int VipManager::daysLeft(int level) const {
  auto current = row(level);
  if (!current) return 0;
  auto passed = std::chrono::floor<std::chrono::days>(DateUtil::Today() - create_vip).count();
  return int(std::clamp<int64_t>(current->time - passed, 0, std::max(current->time, 0)));
}
void VipManager::modifyVipLevel() {
  constexpr const char* endedKey = "Ended_Vip_Time";  // start of the most recent membership that has ended
  auto items = ItemManager::instance;
  if (!items) return;
  // A membership can't have started before the game was released. If it seems so, the date is damaged, or the device's
  // clock hadn't been set yet. Use today's date, so that a paid membership doesn't end.
  if (create_vip < DateUtil::At(2026, 1, 1)) {
    create_vip = DateUtil::Today();
    Save();
  }
  const std::string startTicks = std::to_string(DateUtil::ToTicks(create_vip));
  auto vip = items->GetItem(ItemID::VIP);
  // If the membership was ended early because the device's clock was wrong, resume it.
  if (getVipLevel() == 0 && daysLeft(1) > 0 && PlayerUtils::GetString(endedKey, "") == startTicks) {
    PlayerUtils::Save(endedKey, "");
    vip->SetLevel(1);  // so that adding the item doesn't start a new membership
    items->AddItem(ItemID::VIP, 1);
  }
  auto current = row(getVipLevel());
  if (!current) return;
  if (vip->Level() <= 0) return void(levelUp());
  if (current->time <= 0 || getVipRemainTime() > 0) return;
  PlayerUtils::Save(endedKey, startTicks);
  vip->SetLevel(0);
  items->UseItem(ItemID::VIP, 1);  // if the player has another "VIP" item, a new membership starts
}
void VipManager::resumeMembership() {
  if (getVipLevel() == 0) modifyVipLevel();
}
void VipManager::Save() { PlayerUtils::Save(CREATE_VIP_TIME, std::to_string(DateUtil::ToTicks(create_vip))); }
void VipManager::Load() { create_vip = DateUtil::FromTicks(PlayerUtils::GetString(CREATE_VIP_TIME, "")); }

// ---- Daily benefits ------------------------------------------------------------------------------
bool VipManager::isTodayCanGetDailyReward() const { return PlayerUtils::GetInt(claimKey(), 0) == 0; }
ItemList VipManager::getDailyReward() {
  auto current = row(getVipLevel());
  if (!current || !isTodayCanGetDailyReward()) return {};
  PlayerUtils::Save(claimKey(), 1);
  Save();
  auto rewards = current->getVipProps();
  for (auto& item : rewards) ItemManager::instance->AddItem(item->itemId, item->Count());
  return rewards;
}

static constexpr const char* revivesKey = "UITodayFreeResurrectCount";
static constexpr StoredTime lastReviveTime{"UILastFreeResurrectTime"};
int VipManager::GetVipRessurectCount(int level) const {
  auto asked = row(level == -1 ? getVipLevel() : level);
  return asked ? asked->dailyResurrectCount : 0;
}
DateTime VipManager::LastFreeResurrectTime() const { return lastReviveTime; }
int VipManager::TodayFreeResurrectCount() const {
  return DateUtil::IsToday(LastFreeResurrectTime()) ? std::max(PlayerUtils::GetInt(revivesKey, 0), 0) : 0;
}
void VipManager::UseFreeResurrect() {
  PlayerUtils::Save(revivesKey, TodayFreeResurrectCount() + 1);
  lastReviveTime = DateUtil::Now();
}

// ---- Bonuses in a run ----------------------------------------------------------------------------
std::string VipManager::bonus(const std::string& (VipLevelMessage::*get)() const) const {
  auto current = row(getVipLevel());
  return current ? (current->*get)() : "0";
}

// ---- Calls to the screens ------------------------------------------------------------------------
void VipManager::PlayUISelect(Ref<SceneObject> player) {
  if (vipInf) vipInf->PlayUISelect(player);
}
Ref<SceneObject> VipManager::GetModelById(int id) {
  auto weapons = EquipManagerV2::instance;
  if (weapons && id >= EquipManagerV2::EquipStartId) return weapons->GetEquipModel(id, nullptr);
  return vipInf ? vipInf->GetModelById(id) : nullptr;
}
void VipManager::OnVIPLevelUp() {
  if (vipInf) vipInf->OnVIPLevelUp();
}

}  // namespace game
