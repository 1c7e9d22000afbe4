#include "game/screens/gear/ArmorScreens.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/motion/Animator.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/UISkillManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/common/Screens.h"
#include "game/screens/gear/GearScreen.h"
#include "game/screens/shop/GiftPack.h"
#include "game/screens/shop/StoreUI.h"
#include "game/screens/shop/UnLockItemUI.h"
#include "game/screens/showroom/UIArmorModelController.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SliderAniItem.h"

namespace game {

REGISTER(ArmorUpgradePanel)
REGISTER(ArmorInfoPanel)
REGISTER(CallArmorPanel)
REGISTER(ArmorGiftPanel)

constexpr int firstArmourId = UIArmorManager::firstArmourId, lastStage = UIArmorManager::lastStage;

static UIArmorManager& armours() { return *UIArmorManager::instance; }
static int evolutionStage(int armour) { return ItemManager::instance->GetItem(armour)->Level(); }

// Replaces the model at `place` with the given armour and plays its entrance animation. If the armour has no model,
// `place` stays empty.
static void placeModel(const Ref<SceneObject>& place, int armour, int stage, bool isArmed) {
  UI_TransformExtension::DeleteAllChild(place);
  auto source = armours().GetLevelPrefab(armour, stage);
  if (!source) return;
  auto model = UI_TransformExtension::AddChild(place, source);
  UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
  auto control = model->get<UIArmorModelController>();
  if (!control) return;
  control->ShowWeapon(isArmed);
  control->PlaySelect(armour - firstArmourId, true, true);
}
// If the player doesn't own the armour, offers it for sale and returns true.
static bool offerIfNotOwned(int armour) {
  if (isOwned(armour)) return false;
  UnLockItemUI::Show(armour, nullptr, PayPos::武器界面);
  return true;
}
static void showOneKeyPrice(const Ref<PriceItem>& price, int armour) {
  price->Refresh([=] { return armours().GetWeaponOneKeyEvoPrice(armour, evolutionStage(armour)); }, armour, "",
                 ChargeType::ONEKEY_UPGRADE);
}
static void buyOneKeyEvolution(int armour) {
  if (offerIfNotOwned(armour)) return;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Weapon, armour, armours().GetArmorMaxEvoLevel(firstArmourId), -1,
                               PayPos::武器界面);
  armours().OnBuyOneKeyEvole(armour);
}

// ---- Upgrades ------------------------------------------------------------------------------------
void ArmorUpgradePanel::onCreate() {
  instance = this;
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &ArmorUpgradePanel::OnItemUpgrade});
  GameEventDispatcher::addListener(OnArmorUpgradeEvent::Tag, {this, &ArmorUpgradePanel::OnEquipmentUpgrade});
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &ArmorUpgradePanel::OnItemCountChange});
}
void ArmorUpgradePanel::Show(int armorId) {
  auto screen = showScreen<ArmorUpgradePanel>(PanelNames::ArmorUpgradePanel, 0);
  if (!screen) return;
  screen->armorId = armorId;
  screen->RefreshPage(true);
  screen->CreateArmor();
}
static PayPrice nextPrice(int armour) {  // price of the armour or, if it is owned, of an upgrade or evolution
  if (!isOwned(armour)) return PayTools::GetPrice(KVUIInterface::instance->GetBuyItemPrice(armour), armour);
  if (!armours().CanWeaponUpgrade(armour)) return {};
  if (armours().IsEvolve(armour)) return armours().GetBuyEvolevelPrice(armour);
  return PayPrice::of(armours().GetLevelUpgradeItem(armour, armours().GetArmorLevel(armour)));
}
void ArmorUpgradePanel::RefreshPage(bool isFirst) {
  RefreshAttr(isFirst);
  bool has = isOwned(armorId), isMaxLevel = !armours().CanWeaponUpgrade(armorId), evolves = armours().IsEvolve(armorId),
       canEvolve = has && armours().GetCanEvolve(armorId);
  setVisible(topObj, isMaxLevel);
  setVisible(upgradeObj, !isMaxLevel);
  setVisible(normalUpgradeObj, !evolves);
  setVisible(evoUpgradeObj, evolves);
  setSecondButtonVisible(upgradeBtn->get<Box>(), oneKeyBtn, canEvolve);
  setUpgradeCaption(upgradeBtn, isMaxLevel, !has ? "购买" : evolves ? "进化" : "升级");
  setVisible(upgradePrice, !isMaxLevel);
  if (!isMaxLevel) upgradePrice->Refresh([armour = armorId] { return nextPrice(armour); }, "");
  if (canEvolve) showOneKeyPrice(oneKeyPrice, armorId);
}
void ArmorUpgradePanel::RefreshAttr(bool isFirst) {
  int level = armours().GetArmorLevel(armorId), top = armours().GetArmorMaxLevel(lastStage);
  auto now = armours().GetLevelConfig(armorId, level),
       next = armours().GetLevelConfig(armorId, std::min(level + 1, top)),
       best = armours().GetLevelConfig(armorId, top);
  if (!now || !next || !best) return;
  auto share = [](int part, int whole) { return whole > 0 ? float(part) / float(whole) : 0; };
  auto showValue = [&](int UIArmorLevelConfig::* value, Ref<Label> text, Ref<Label> nextText, Ref<SliderAniItem> bar) {
    int v = (*now).*value, higher = (*next).*value, highest = (*best).*value;
    text->text = std::to_string(v);
    nextText->text = std::to_string(higher);
    bar->SetValue(share(v, highest), share(higher, highest), !isFirst);
  };
  showValue(&UIArmorLevelConfig::demage, damageText, nextDamageText, damageSlider);
  showValue(&UIArmorLevelConfig::crit, critText, nextCritText, critSlider);
  int steps = armours().GetUpgradeCount(armorId);
  upgradeCountText->text = std::to_string(steps) + "/" + std::to_string(now->upgradeCount);
  upgradeSlider->SetValue(share(steps, now->upgradeCount), 0, !isFirst);

  auto armour = armours().GetArmorConfig(armorId);
  auto skill = armour ? UISkillManager::instance->GetSkillConfig(armour->mainSkillId) : nullptr;
  if (!skill) return;
  ImageUtil::SetSprite(skillImage, skill->spriteName);
  skillName->text = skill->skillName;
  skillDes->text = skill->skillDes + (level < skill->skillUnlockLevel ? "升级后解锁" : "");
}
void ArmorUpgradePanel::CreateArmor() { placeModel(armorPos, armorId, evolutionStage(armorId), true); }

void ArmorUpgradePanel::BuyUpgradeCount() {
  playClickSound();
  if (offerIfNotOwned(armorId)) return;
  if (!armours().CanWeaponUpgrade(armorId)) return;
  armours().IsEvolve(armorId) ? armours().OnBuyEvoLevel(armorId, PayPos::武器界面)
                              : armours().OnBuyUpgradeCount(armorId, PayPos::武器界面);
}
void ArmorUpgradePanel::OnKeyEvoWeapon() {
  playClickSound();
  buyOneKeyEvolution(armorId);
}
void ArmorUpgradePanel::BuyEvoLevel() {
  if (!offerIfNotOwned(armorId)) armours().OnBuyOneKeyEvole(armorId);
}
void ArmorUpgradePanel::ShowPreview() {
  playClickSound();
  ArmorInfoPanel::Show(armorId);
}
void ArmorUpgradePanel::ShowStoreUI() {
  playClickSound();
  StoreUI::Show(100);
}
void ArmorUpgradePanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::ArmorUpgradePanel);
}
void ArmorUpgradePanel::OnItemUpgrade(Ref<Object>, const GameEvent& event) {
  if (!object().isActive()) return;
  RefreshPage(false);
  // The item's level is the armour's evolution stage, and each stage has its own model.
  if (int(static_cast<const ItemUpgradeEvent&>(event).itemId) == armorId) CreateArmor();
}
void ArmorUpgradePanel::OnItemCountChange(Ref<Object>, const GameEvent& event) {
  if (object().isActive() && int(static_cast<const ItemCountChangeEvent&>(event).itemId) == armorId) RefreshPage(false);
}
void ArmorUpgradePanel::OnEquipmentUpgrade(Ref<Object>, const GameEvent& event) {
  if (object().isActive() && static_cast<const OnArmorUpgradeEvent&>(event).EquipId == armorId) RefreshPage(false);
}

// ---- Evolution -----------------------------------------------------------------------------------
void ArmorInfoPanel::Show(int armorId) {
  auto screen = showScreen<ArmorInfoPanel>(PanelNames::ArmorInfoPanel, 0);
  if (!screen) return;
  screen->armorId = armorId;
  screen->RefeshPage();
}
void ArmorInfoPanel::RefeshPage() {
  int stage = evolutionStage(armorId);
  bool isLast = stage >= lastStage;
  setVisible(oneKeyBtn, !isLast && isOwned(armorId));
  if (!isLast) showOneKeyPrice(priceItem, armorId);
  if (previewObject) destroy(previewObject);
  if (viewPrefab) previewObject = copy(viewPrefab);
  KVUIInterface::instance->mInf->PreViewMechWeapon(stage, armorId - firstArmourId + 1);

  for (auto& part : changeParts) setVisible(part, !isLast);
  setVisible(middlePart, isLast);
  if (isLast) return placeModel(middlePos, armorId, stage, true);
  placeModel(leftPos, armorId, stage, stage > 1);
  placeModel(rightPos, armorId, stage + 1, true);
}
void ArmorInfoPanel::OneKeyUpgrade() {
  playClickSound();
  buyOneKeyEvolution(armorId);
}
void ArmorInfoPanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::ArmorInfoPanel);
}
void ArmorInfoPanel::onDisable() {
  if (previewObject) destroy(previewObject);
}
void ArmorInfoPanel::onInventoryChange(int itemId) {
  if (itemId == armorId) RefeshPage();
}

// ---- Calling the armour during a run -------------------------------------------------------------
static bool canSummon(int armour) {
  constexpr int freeLevels = 3;
  auto levels = ModelLevelManager::instance();
  return isOwned(armour) || !levels || levels->curLevelID <= freeLevels;
}
void CallArmorPanel::showForCurrentArmour() { Show(!canSummon(armours().GetCurWeaponId())); }
void CallArmorPanel::Show(bool canBuy) {
  auto run = KVUIInterface::instance;
  if (!run->PauseGame()) return;
  auto screen = showScreen<CallArmorPanel>(PanelNames::CallArmorPanel, 0);
  if (!screen) return run->ResumeGame();
  RunKeeper::setPausingScreen(screen);
  screen->canBuy = canBuy;
  screen->RefreshPage();
  if (auto& music = MusicManager::instance) music->PlayTutorialSound(1);
}
void CallArmorPanel::RefreshPage() {
  auto& isNew = KVUIInterface::IsCallArmorTutorial;
  setVisible(guideObj, isNew);
  isNew.setHappened();
  armorId = armours().GetCurWeaponId();
  auto item = ItemManager::instance->GetItem(armorId);
  armorName->text = item->name;
  ImageUtil::SetSprite(armorIcon, item->spriteName);
  placeModel(armorPos, armorId, item->Level(), item->Level() > 1);
  setVisible(buyObj, canBuy);
  setVisible(callObj, !canBuy);
  if (!canBuy) return;
  animator->setTrigger("PlayBig");
  priceItem->Refresh([armour = armorId] { return KVUIInterface::instance->GetBuyItemPrice(armour); }, armorId, "");
}
void CallArmorPanel::CallArmor() {
  if (isLeaving || !object().isActive()) return;
  playClickSound();
  if (!canSummon(armorId)) {
    if (auto& music = MusicManager::instance) music->PlayNotArmor();
    refuse("未拥有机甲，购买后即可召唤。");
    return leave();
  }
  KVUIInterface::instance->mInf->CallWeapon();
  MusicManager::StopUI();
  hidePanel(PanelNames::CallArmorPanel, true);
  KVUIInterface::instance->ResumeGame();
}
void CallArmorPanel::OnBuyArmor() {
  auto armour = armours().GetArmorConfig(armorId);
  if (isLeaving || !armour) return;
  playClickSound();
  auto answered = whileAlive(this, [this](bool isPaid) {
    if (isPaid) CallArmor();
  });
  PayTools::BuyItem(armorId, armour->buyPrice, 1, PayPos(57), answered);
}
void CallArmorPanel::OnClose() {
  if (isLeaving) return;
  if (isOwned(armorId)) return refuse("请召唤机甲");
  playClickSound();
  leave();
}
void CallArmorPanel::leave() {
  isLeaving = true;
  animator->setTrigger("PlaySmall");
  KVUIInterface::instance->ResumeGame();
}
void CallArmorPanel::OnEventOver() {
  VelkarLog::Log("OnEventOver");
  hidePanel(PanelNames::CallArmorPanel, true);
}

// ---- Pack with all the armour --------------------------------------------------------------------
static constinit const GiftPack allArmour{
    .itemId = 1018,
    .pos = PayPos(56),
    .tag = "armorGift",
    .give = [] { addMissingItems(firstArmourId, RoleManager::instance().GetRoleCount()); },
    .successText = "恭喜你获得机甲礼包",
    .isSoldOut = [] { return ownsAll(firstArmourId, RoleManager::instance().GetRoleCount()); },
    .soldOutText = "机甲已全部解锁",
    .page = "机甲礼包界面",
    .button = "购买机甲礼包按钮",
};
void ArmorGiftPanel::onEnable() {
  constexpr int priceId = 66;
  priceItem->Refresh([] { return priceId; }, allArmour.itemId, "");
  buyBtn->caption = updatePackButton(priceItem);
  greyWhile(buyBtn, allArmour.isSoldOut);
}
void ArmorGiftPanel::OnBuyClick() {
  playClickSound();
  allArmour.buy([](bool isBought) {
    if (isBought) hidePanel(PanelNames::ArmorGiftPanel);
  });
}
void ArmorGiftPanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::ArmorGiftPanel);
}

}  // namespace game
