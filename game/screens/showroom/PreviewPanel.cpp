#include "game/screens/showroom/PreviewPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/pets/PetEvents.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/tips/AlertItem.h"

namespace game {

REGISTER(PreviewPanel)

constexpr PayPos payPos{60};

static PetManager& pets() { return *PetManager::SharedPetManager(); }
static EquipManagerV2& weapons() { return *EquipManagerV2::instance; }
static DeviceManager& devices() { return *DeviceManager::instance; }

void PreviewPanel::onCreate() {
  instance = this;
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &PreviewPanel::OnItemCountChange});
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &PreviewPanel::OnItemUpgrade});
  GameEventDispatcher::addListener(PetUpgradeChangeEvent::Evt_Tag, {this, &PreviewPanel::OnPetUpCountChange});
  GameEventDispatcher::addListener(EquipUpgradeEvent::Tag, {this, &PreviewPanel::OnEquipUpgrade});
  TablesEvent::listen(this, &PreviewPanel::onTablesChanged);
}
void PreviewPanel::Show(int itemid, PreviewType pType, int depth, OpenUIFrom from, CallBack_Void gameRunCallback) {
  auto panel = showScreen<PreviewPanel>(PanelNames::PreviewPanel(), depth);
  if (!panel) return;
  panel->tItemId = itemid;
  panel->pType = pType;
  panel->enterFrom = from;
  panel->gameRunCallback = std::move(gameRunCallback);
  panel->initPage();
}
void PreviewPanel::Hide() { hidePanel(PanelNames::PreviewPanel(), true); }

// ---- The page ------------------------------------------------------------------------------------
void PreviewPanel::initPage() {
  if (PetChooseUI::instance) petSkillIndex = PetChooseUI::instance->selectSkillIndex;
  ItemName->text = ItemManager::instance->GetItem(tItemId)->name;
  SkillName->text = skillName();
  refresh();
  stopRoutines();
  isClosing_ = false;
  startRoutine(open());
}
std::string PreviewPanel::skillName() const {
  switch (pType) {
    case PreviewType::预览武器: {
      auto weapon = weapons().GetEquipAttribute(tItemId);
      return weapon && weapon->m_Skill ? weapon->m_Skill->m_Name : "";
    }
    case PreviewType::预览宠物: {
      if (enterFrom == OpenUIFrom::GameLevels) return LanguageManager::GetString("宠物");
      auto skills = pets().GetPetSkills(tItemId);
      return size_t(petSkillIndex) < skills.size() ? skills[size_t(petSkillIndex)]->m_Name : "";
    }
    case PreviewType::预览耀晶杖: {
      auto device = devices().GetDeviceConfig(tItemId);
      return device ? device->SkillName : "";
    }
  }
  return "";
}

// ---- The button: buys a missing item, upgrades an owned one --------------------------------------
PreviewPanel::Offer PreviewPanel::currentOffer() const {
  auto evolving = [](const char* kind, const auto& thing) -> Offer {
    if (!thing) return {kind};
    return {kind, thing->m_Config->payConfigId, thing->GetOneKeyEvoPrice(),
            thing->m_EvoLevel >= thing->GetMaxEvoLevel(), thing->GetEvoTargetLevel(thing->m_EvoLevel)};
  };
  if (pType == PreviewType::预览武器) return evolving("武器", weapons().GetEquipAttribute(tItemId));
  if (pType == PreviewType::预览宠物) return evolving("宠物", pets().GetPetAttribute(tItemId));
  auto device = devices().GetDeviceConfig(tItemId);
  if (!device) return {"耀晶杖"};
  return {"耀晶杖", device->payConfigId, device->OneKeyPriceID, devices().IsDeviceMaxLevel(tItemId),
          DeviceManager::DeviceMaxLevel};
}
void PreviewPanel::refresh() {
  auto offer = currentOffer();
  bool has = isOwned(tItemId), isMaxLevel = has && offer.isMaxLevel;
  bool isDevice = pType == PreviewType::预览耀晶杖;
  // Weapons and pets at the last stage may still have levels, which are sold on their own screens.
  const char* caption = !has         ? "立即购买"
                        : isMaxLevel ? (isDevice ? "已满级" : "已满阶")
                                     : (isDevice ? "一键满级" : "一键进化");
  BtnText->text = BuyBtn->get<Button>()->caption = LanguageManager::GetString(caption);
  setGrey(BuyBtn, isMaxLevel);
  setVisible(BuyPrice, !isMaxLevel);
  if (isMaxLevel) return;
  Ref screen(this);
  has ? BuyPrice->Refresh([=] { return screen->currentOffer().upgradePrice; }, tItemId,
                          DataController::AddButtonWord(false), ChargeType::ONEKEY_UPGRADE)
      : BuyPrice->Refresh([=] { return screen->currentOffer().buyPrice; }, tItemId, "");
}
void PreviewPanel::OnBuyClick() {
  playClickSound();
  auto offer = currentOffer();
  bool has = isOwned(tItemId);
  if (isClosing_ || (has && offer.isMaxLevel)) return;
  LogSender::Press("预览物品界面", has ? "一键满级按钮" : "购买按钮",
                   offer.kind + ItemManager::instance->GetItem(tItemId)->name);
  if (has) return upgrade(offer);
  PayTools::BuyItem(tItemId, offer.buyPrice, 1, payPos, nullptr);
}
void PreviewPanel::upgrade(const Offer& offer) {
  if (pType == PreviewType::预览耀晶杖)
    return PayTools::UpgradeMaxItem(tItemId, offer.upgradePrice, offer.target, payPos, nullptr);
  int level = ItemManager::instance->GetItem(tItemId)->Level();
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, tItemId, level, offer.target, payPos);
  if (pType == PreviewType::预览武器)
    weapons().GetEquipAttribute(tItemId)->OneKeyUpgradeEquip(payPos);
  else
    pets().GetPetAttribute(tItemId)->OneKeyUpgradePet(payPos);
}

// ---- Results -------------------------------------------------------------------------------------
void PreviewPanel::showResultTip(const std::string& text) {
  UIManagerExtension::showMyTips(UIManager::instance, text, true, tFromPos, tStayPos, tToPos);
}
void PreviewPanel::OnItemCountChange(Ref<Object>, const GameEvent& event) {
  if (int(static_cast<const ItemCountChangeEvent&>(event).itemId) != tItemId) return;
  if (!isOwned(tItemId)) return refresh();  // the player has lost the item
  showResultTip("恭喜你获得" + ItemManager::instance->GetItem(tItemId)->name);
  pType == PreviewType::预览武器 ? OnClose() : refresh();  // `OnClose` returns to the weapon screen
}
void PreviewPanel::OnItemUpgrade(Ref<Object>, const GameEvent& event) {
  if (int(static_cast<const ItemUpgradeEvent&>(event).itemId) != tItemId || pType != PreviewType::预览耀晶杖) return;
  showResultTip(devices().IsDeviceMaxLevel(tItemId) ? "已满级" : "升级成功");
  refresh();
}
void PreviewPanel::OnPetUpCountChange(Ref<Object>, const GameEvent& event) {
  if (static_cast<const PetUpgradeChangeEvent&>(event).petId != tItemId) return;
  showResultTip("进化成功");
  refresh();
}
void PreviewPanel::OnEquipUpgrade(Ref<Object>, const GameEvent& event) {
  if (static_cast<const EquipUpgradeEvent&>(event).equipId != tItemId) return;
  showResultTip("进化成功");
  refresh();
}

// ---- Opening and closing -------------------------------------------------------------------------
Routine PreviewPanel::open() {
  PreWindow->setActive(false);
  if (UseAni && !OpenAnis.empty()) {
    for (auto& ani : OpenAnis) ani->PlayForward();
    co_await realSeconds(OpenAnis.front()->duration);
  }
  if (auto box = previewBox()) startShow(*box);
  co_await endOfFrame();
  PreWindow->setActive(true);
}
void PreviewPanel::startShow(PreviewBox& shown) {
  auto sound = [this](const char* key, int index, const std::vector<float>& delays) {
    if (size_t(index) < delays.size()) startRoutine(playSound(key, index, delays[size_t(index)]));
  };
  switch (pType) {
    case PreviewType::预览武器:
      shown.ShowWeapon(tItemId);
      return sound("武器技能音效组", tItemId - EquipManagerV2::EquipStartId, weaponAudioWaitTime);
    case PreviewType::预览宠物:
      shown.ShowPet(tItemId);
      return sound("宠物技能音效组", tItemId - PetManager::firstPetId, petAudioWaitTime);
    case PreviewType::预览耀晶杖:
      shown.ShowDevice(tItemId);
      return sound("耀晶杖技能音效组", tItemId - DeviceManager::DeviceStartId, yaojingzhangAudioWaitTime);
  }
}
Routine PreviewPanel::playSound(const char* key, int index, float delay) {
  co_await seconds(delay);
  MusicManager::PlayOneShotUI(key, true, index);
}
void PreviewPanel::OnClose() {
  if (std::exchange(isClosing_, true)) return;
  playClickSound();
  stopRoutines();
  startRoutine(close());
}
Routine PreviewPanel::close() {
  PreWindow->setActive(false);
  if (auto box = previewBox()) box->Reset();
  if (UseAni && !OpenAnis.empty()) {
    for (auto& ani : OpenAnis) ani->PlayReverse();
    co_await realSeconds(OpenAnis.front()->duration);
  }
  Hide();  // must come first, because the pet screen only uses PreviewBox if no panel covers that screen
  returnToPreviousScreen();
}
void PreviewPanel::returnToPreviousScreen() {  // shows the weapon or pet screen again and refreshes it
  if (enterFrom == OpenUIFrom::GameLevels) return;
  if (pType == PreviewType::预览武器) DemoWeaponUI::Show(tItemId, enterFrom, 0, gameRunCallback);
  if (pType != PreviewType::预览宠物) return;
  PetChooseUI::Show(tItemId, enterFrom, 0, gameRunCallback);
  PetChooseUI::instance->selectSkillIndex = petSkillIndex;
  PetChooseUI::instance->RefreshSkillItem();
}

}  // namespace game
