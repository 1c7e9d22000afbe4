#include "game/screens/shop/CommonPushPanel.h"

#include <functional>

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetEvents.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/progression/vip/VipManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/heroes/HeroLevels.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(CommonPushPanel)

using Kind = PushMessageType;
static constexpr int highestLevel = 5;     // highest level of heroes and gadgets
static constexpr int highestVipLevel = 3;  // highest VIP level that this panel describes

void CommonPushPanel::onCreate() {
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG,
                                   {this, &CommonPushPanel::OnItemUpgradeEvent});
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &CommonPushPanel::OnItemUnlockEvent});
  GameEventDispatcher::addListener(PetUpgradeChangeEvent::Evt_Tag,
                                   {this, &CommonPushPanel::PetUpgradeCountChangeEvent});
  GameEventDispatcher::addListener(EquipUpgradeEvent::Tag, {this, &CommonPushPanel::OnEquipUpCountChange});
}

// ---- Showing the offer ---------------------------------------------------------------------------
void CommonPushPanel::Init(int pushPos) {
  _pushPos = pushPos;
  mPagePos = pushPos == 0 ? PayPos::关前推送界面 : PayPos(39);
  auto& levels = ModelLevelUIController::ModelLevelImpl;
  pushMessage = levels ? levels->GetPushMessage(ModelLevelManager::instance()->curLevelID, pushPos) : nullptr;
  setVisible(pushObj, bool(pushMessage));
  setVisible(emptyObj, !pushMessage);
  setVisible(VIPShowObj, false);
  if (pushMessage) ShowPushItemUI();
}
void CommonPushPanel::ShowPushItemUI() {
  pushItemId = pushMessage->itemIdOrDegree;
  pushItem = ItemManager::instance->GetItem(pushItemId);
  bool isVip = type() == Kind::vipUpgrade;
  setVisible(prevWindow, !isVip);
  setVisible(VIPShowObj, isVip);
  isVip ? refreshVIPMsg() : showModel();
  announce();
  RefreshPrice();
  RefreshBtnAndLabel();
}

void CommonPushPanel::showModel() {
  auto box = previewBox();
  if (!box) return;
  struct Things {
    int first, count;
    void (PreviewBox::*show)(int);
  };
  const Things all[] = {
      {100, RoleManager::instance().GetRoleCount(), &PreviewBox::ShowRole},
      {EquipManagerV2::EquipStartId, EquipManagerV2::instance->GetEquipCount(), &PreviewBox::ShowWeapon},
      {PetManager::firstPetId, PetManager::SharedPetManager()->GetPetCount(), &PreviewBox::ShowPet},
      {DeviceManager::DeviceStartId, DeviceManager::instance->DeviceCount(), &PreviewBox::ShowDevice},
  };
  for (auto& [first, count, show] : all)
    if (pushItemId >= first && pushItemId < first + count) return ((*box).*show)(pushItemId);
  VelkarLog::Error("没有[pushItemId = " + std::to_string(pushItemId) + "]对应的模型!");
}
void CommonPushPanel::refreshVIPMsg() {
  int level = std::min(VipManager::instance->getVipLevel() + 1, highestVipLevel);
  auto message = VipManager::instance->getVIPShowMessage(std::min(level, VipManager::instance->getVIPLevelNumber()));
  VIPName->text = message.levelName;
  for (size_t i = 0; i < vipAttributes.size(); ++i) {
    bool hasLine = i < message.showMessages.size();
    setVisible(vipAttributes[i], hasLine);
    if (hasLine) vipAttributes[i]->text = message.showMessages[i];
  }
}

// ---- Voice lines ---------------------------------------------------------------------------------
void CommonPushPanel::announce() {
  struct Voice {
    Kind buy, upgrade;
    const char* key;
    std::vector<float> CommonPushPanel::* delays;
    int first;
  };
  static const Voice voices[] = {
      {Kind::buyRole, Kind::upgradeRole, "选人音效组", &CommonPushPanel::roleWaitTime, 100},
      {Kind::buyEquipment, Kind::upgradeEquipment, "耀晶杖技能音效组", &CommonPushPanel::yaojingzhangWaitTime, 300},
      {Kind::buyWeapon, Kind::upgradeWeapon, "武器音效组", &CommonPushPanel::weaponWaitTime, 850},
      {Kind::buyPet, Kind::upgradePet, "宠物技能音效组", &CommonPushPanel::petWaitTime, 31},
      {Kind::vipUpgrade, Kind::vipUpgrade, "VIP推送音效", &CommonPushPanel::vipWaitTime, 803},
  };
  stopRoutine("speak");
  for (auto& voice : voices) {
    if (type() != voice.buy && type() != voice.upgrade) continue;
    auto& delays = this->*voice.delays;
    int index = pushItemId - voice.first;
    bool hasDelay = index >= 0 && index < int(delays.size());
    startRoutine(speak(voice.key, index, hasDelay ? delays[size_t(index)] : 0));
  }
}
Routine CommonPushPanel::speak(std::string key, int index, float delay) {
  co_await realSeconds(delay);
  MusicManager::PlayOneShotUI(key, false, index);
}

// ---- Price and button ----------------------------------------------------------------------------
int CommonPushPanel::findPriceId() const {
  // An updated table may no longer contain the item.
  auto read = [](const auto& row, auto price) { return row ? std::invoke(price, *row) : 0; };
  auto& devices = DeviceManager::instance;
  auto& weapons = EquipManagerV2::instance;
  auto pets = PetManager::SharedPetManager();
  int id = pushItemId;
  switch (type()) {
    case Kind::buyRole: return HeroLevels{id}.unlockPriceId();
    case Kind::upgradeRole: return HeroLevels{id}.maxLevelPriceId();
    case Kind::buyEquipment: return read(devices->GetDeviceConfig(id), &DeviceConfig::payConfigId);
    case Kind::upgradeEquipment: return read(devices->GetDeviceConfig(id), &DeviceConfig::OneKeyPriceID);
    case Kind::upgradeWeapon: return read(weapons->GetEquipAttribute(id), &Growth::GetEvoPriceId);
    case Kind::buyWeapon: return read(weapons->GetEquipConfig(id), &EquipConfigV2::payConfigId);
    case Kind::buyPet: return read(pets->GetPetConfig(id), &PetConfig::payConfigId);
    case Kind::upgradePet: return read(pets->GetPetAttribute(id), &Growth::GetOneKeyEvoPrice);
    case Kind::vipUpgrade: return VipManager::instance->GetVipUpgradePrice();
    default: return 0;
  }
}
void CommonPushPanel::RefreshPrice() {
  pushPricericeId = findPriceId();
  setVisible(pushPrce, true);
  if (pushPricericeId < 0) return VelkarLog::Log("没有找到对应价格");
  bool isUpgrade = type() != Kind::vipUpgrade && isOwned(pushItemId);
  auto charge = !isUpgrade                      ? ChargeType::ITEM
                : type() == Kind::upgradeWeapon ? ChargeType::UPGRADE
                                                : ChargeType::ONEKEY_UPGRADE;
  auto price = [charge, panel = Ref(this)] {
    int id = panel->pushPricericeId = panel->findPriceId();  // stored, so that the player pays the price that is shown
    return id ? PayTools::GetPrice(id, panel->pushItemId, charge) : PayPrice();
  };
  pushPrce->Refresh(price, "");
}

static int levelOf(int itemId) { return ItemManager::instance->GetItem(itemId)->Level(); }
std::string CommonPushPanel::caption() const {
  auto captionIf = [](bool isLeft, const std::string& text) { return isLeft ? text : std::string(); };
  auto pet = PetManager::SharedPetManager()->GetPetAttribute(pushItemId);
  switch (type()) {
    case Kind::upgradeRole: return captionIf(levelOf(pushItemId) < highestLevel, ButtonText::OneKeyUpgradeRole);
    case Kind::upgradeEquipment:
      return captionIf(!DeviceManager::instance->IsDeviceMaxLevel(pushItemId), ButtonText::OneKeyUpgradeEquipMent);
    case Kind::upgradeWeapon:
      return captionIf(EquipManagerV2::instance->IsEquipEvolvable(pushItemId), ButtonText::OneKeyUpgradeWeapon);
    case Kind::upgradePet:
      return captionIf(pet && pet->m_EvoLevel < pet->GetMaxEvoLevel(), ButtonText::OneKeyUpgradePet);
    case Kind::vipUpgrade: return captionIf(VipManager::instance->hasNextLevel(), ButtonText::buyButtonText);
    default: return ButtonText::buyButtonText;
  }
}
void CommonPushPanel::RefreshBtnAndLabel() {
  bool isButtonHidden = DataController::IsOperator() || DataController::UseValidateUI(false);
  if (isButtonHidden)
    for (auto& part : {nameBg, nameMessage}) UI_TransformExtension::setLocalX(part, 0);
  for (auto& hint : {upgradeRoleTip, upgradeEquipText, weaponQuality}) setVisible(hint, false);
  PushDesText->text = pushItem->name;
  std::string text = caption();
  setVisible(buyButton, !isButtonHidden && !text.empty());
  btnText->text = translate(text);
}

// ---- Buying --------------------------------------------------------------------------------------
void CommonPushPanel::OnPushBuyClick() {
  if (!pushMessage) return;
  LogSender::Press("推送界面",
                   std::to_string(_pushPos) + "_" + std::to_string(int(type())) + "_" + std::to_string(pushItemId));
  playClickSound();
  int level = pushItem->Level();
  auto logIntent = [&](PayReason reason, int from, int to) {
    LogSender::SaveIntentPayInfo(reason, pushItemId, from, to, mPagePos);
  };
  switch (type()) {
    case Kind::buyRole:
    case Kind::buyEquipment:
    case Kind::buyWeapon:
    case Kind::buyPet: PayTools::BuyItem(pushItemId, pushPricericeId, 1, mPagePos, {}); return;
    case Kind::upgradeRole:
    case Kind::upgradeEquipment:
      if (level >= highestLevel) return refuse("已满级");
      logIntent(PayReason::Upgrade_Role, highestLevel, -1);
      return PayTools::UpgradeMaxLevel(pushItemId, highestLevel, pushPricericeId, mPagePos, {});
    case Kind::upgradeWeapon: {
      auto weapon = EquipManagerV2::instance->GetEquipAttribute(pushItemId);
      logIntent(PayReason::Upgrade_Weapon, level, weapon->GetEvoTargetLevel(weapon->m_EvoLevel));
      return weapon->AddEvoLevel(mPagePos);  // charges the price on the button, unlike `OneKeyUpgradeEquip`
    }
    case Kind::upgradePet: {
      auto pet = PetManager::SharedPetManager()->GetPetAttribute(pushItemId);
      logIntent(PayReason::Upgrade_Role, level, pet->GetEvoTargetLevel(pet->m_EvoLevel));
      return pet->OneKeyUpgradePet(mPagePos);
    }
    case Kind::vipUpgrade: {
      auto& vip = *VipManager::instance;
      if (!vip.hasNextLevel()) return refuse("已满级");
      logIntent(PayReason::Upgrade_Role, vip.getVipLevel(), vip.getVipLevel() + 1);
      return vip.OnUpgradeVip();
    }
    default: return;
  }
}
void CommonPushPanel::LessCurrencyResult(bool result, int, int) {
  if (result) OnPushBuyClick();
}

// ---- Inventory events, which arrive no matter which screen sold the item -------------------------
void CommonPushPanel::OnItemUpgradeEvent(Ref<Object>, const GameEvent& event) {
  if (!concerns(int(static_cast<const ItemUpgradeEvent&>(event).itemId))) return;
  if (pushItemId == int(ItemID::VIP)) {
    refreshVIPMsg();
    showTip(translate("已升级为") + VipManager::instance->getVIPNameByLevel(VipManager::instance->getVipLevel()));
    if (!VipManager::instance->hasNextLevel()) setVisible(buyButton, false);
    return;
  }
  bool isRole = pushItem->tag == "role";
  if (!isRole && pushItem->tag != "device") return;
  bool isMaxLevel = pushItem->Level() >= highestLevel;
  showTip(pushItem->name + translate(isRole || !isMaxLevel ? "变得更强大了" : "已满级"));
  if (!isMaxLevel) return;
  setVisible(buyButton, false);
  setVisible(isRole ? upgradeRoleTip : upgradeEquipText, false);
}
void CommonPushPanel::OnItemUnlockEvent(Ref<Object>, const GameEvent& event) {
  auto& change = static_cast<const ItemCountChangeEvent&>(event);
  if (change.isConsume || !concerns(int(change.itemId))) return;
  setVisible(buyButton, false);
  bool hasOwnTip =
      pushItemId == int(ItemID::Diamond) || pushItemId == int(ItemID::Coin) || pushItemId == int(ItemID::VIP);
  if (!hasOwnTip) showTip(translate("恭喜你获得") + pushItem->name);
}
void CommonPushPanel::PetUpgradeCountChangeEvent(Ref<Object>, const GameEvent& event) {
  int petId = static_cast<const PetUpgradeChangeEvent&>(event).petId;
  if (concerns(petId)) onEvolved(!caption().empty());
}
void CommonPushPanel::OnEquipUpCountChange(Ref<Object>, const GameEvent& event) {
  int weaponId = static_cast<const EquipUpgradeEvent&>(event).equipId;
  if (concerns(weaponId)) onEvolved(EquipManagerV2::instance->IsEquipEvolvable(weaponId));
}
void CommonPushPanel::onEvolved(bool canEvolve) {
  showTip(pushItem->name + translate("已进化"));
  if (!canEvolve) return setVisible(buyButton, false);
  if (auto box = previewBox()) box->Reset();
  ShowPushItemUI();
}

}  // namespace game
