#include "game/screens/shop/GiftPacks.h"

#include "engine/interface/Label.h"
#include "engine/motion/Animator.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleThrowItem.h"

namespace game {

REGISTER(jueselibao)
REGISTER(chongwulibao)
REGISTER(wuqilibao)
REGISTER(LittleGiftPanel)
REGISTER(SuperPrivilegeGift)
REGISTER(FreeDiamondGiftPanel)
REGISTER(WeaponGiftPanel)

bool MonthGiftPackPanel::isMonthlyGiftOfferedFor(int chargeId) {
  auto offersMonthGift = [&](const Ref<MonthGiftPackPanel>& pack) {
    return pack && pack->isLive() && pack->Is_NeedShowMonthGiftUI && pack->chargeId == chargeId;
  };
  return offersMonthGift(jueselibao::instance) || offersMonthGift(chongwulibao::instance);
}

// ---- Heroes --------------------------------------------------------------------------------------
constinit const GiftPack GiftPack::heroes{
    .itemId = 1017,
    .pos = PayPos(36),
    .tag = "roleFamily",
    .give = [] { addMissingItems(100, RoleManager::instance().GetRoleCount()); },
    .successText = "已获得Vort家族!",
    .isSoldOut = [] { return RoleManager::instance().IsAllRoleUnlock(); },
    .soldOutText = "人物已全部解锁",
    .page = "人物大礼包界面",
    .button = "购买人物礼包按钮",
    .sound = &MusicManager::PlayRoleGiftSound,
};
jueselibao::jueselibao() { priceId = 46, pack = &GiftPack::heroes; }
void jueselibao::Show(int depth, CallBack_Void_B onBought) {
  showPack<jueselibao>(PanelNames::jueselibao(), depth, std::move(onBought));
}

// ---- Pets ----------------------------------------------------------------------------------------
static constinit const GiftPack pets{
    .itemId = 1503,
    .pos = PayPos(53),
    .tag = "petGifts",
    .give = [] { addMissingItems(PetManager::firstPetId, PetManager::SharedPetManager()->GetPetCount()); },
    .successText = "已获得Vort联盟!",
    .showText = showSingleTip,
    .isSoldOut = [] { return PetManager::SharedPetManager()->IsAllPetGot(); },
    .soldOutText = "宠物已全部解锁",
    .page = "宠物大礼包界面",
    .button = "购买按钮",
    .sound = &MusicManager::PlayPetGiftSound,
};
chongwulibao::chongwulibao() { priceId = 47, pack = &pets; }
void chongwulibao::Show(int depth, CallBack_Void_B onResult) {
  showPack<chongwulibao>(PanelNames::chongwulibao(), depth, std::move(onResult));
}
void chongwulibao::BuyResult(bool isBought) { reportResult(isBought); }

// ---- Weapons -------------------------------------------------------------------------------------
static void giveWeapons() { addMissingItems(EquipManagerV2::EquipStartId, EquipManagerV2::instance->GetEquipCount()); }
static constinit const GiftPack weapons{
    .itemId = 1016,
    .pos = PayPos(46),
    .tag = "weaponGifts",
    .give = giveWeapons,
    .successText = "已获得武器大礼包",
    .isSoldOut = [] { return EquipManagerV2::instance->IsAllWeaponGot(); },
    .soldOutText = "武器已全部解锁",
};
wuqilibao::wuqilibao() { priceId = 48, pack = &weapons; }
void wuqilibao::Show(int depth) { showPack<wuqilibao>(PanelNames::wuqilibao(), depth, nullptr); }
void wuqilibao::initPage() {
  for (auto& thrown : MoveAnis) {
    if (auto animator = thrown->get<Animator>()) animator->setEnabled(false);
    if (!thrown->IsAuto) thrown->playAni();
  }
  if (auto box = previewBox()) box->ShowWeaponGift();
  GiftPackPanel::initPage();
}
void wuqilibao::OnClose() {
  if (auto box = previewBox()) UI_TransformExtension::DeleteAllChild(box->WeaponGiftPos);
  GiftPackPanel::OnClose();
}

static constinit const GiftPack offeredWeapons{
    .itemId = 1016,
    .pos = PayPos(46),
    .tag = "weaponGift",
    .give = giveWeapons,
    .successText = "恭喜你获得武器大礼包",
    .isSoldOut = [] { return EquipManagerV2::instance->IsAllWeaponGot(); },
    .soldOutText = "武器已全部解锁",
    .page = "武器礼包界面",
    .button = "购买武器礼包按钮",
};
void WeaponGiftPanel::onEnable() {
  constexpr int price = 67;
  priceItem->Refresh([] { return price; }, weapons.itemId, "");
  greyWhile(priceItem, offeredWeapons.isSoldOut);
  if (MusicManager::instance) MusicManager::instance->PlayWeaponGiftSound();
}
void WeaponGiftPanel::OnBuyClick() {
  if (std::exchange(isClick, true)) return;
  callLater("InitClick", 0.2);
  playClickSound();
  offeredWeapons.buy([screen = Ref(this)](bool isBought) {
    if (isBought) hideScreen(screen);
  });
}
void WeaponGiftPanel::OnClose() {
  playClickSound();
  hideScreen(this);
  btnText->text = updatePackButton(priceItem);  // for the next time the panel is opened
}

// ---- The new players' pack and the bargain pack --------------------------------------------------
static constinit const GiftPack newcomers{
    .itemId = 1019,
    .pos = PayPos(47),
    .tag = "newPlayerGifts",
    .give =
        [] {
          KVUIInterface::UINewPlayerGifFirst.setHappened();
          addMissingItems(306, 1);
          ItemManager::instance->AddItem(ItemID::Diamond, 20);
          ItemManager::instance->AddItem(ItemID::Coin, 3888);
        },
    .successText = "已获得新手礼包",
    .isSoldOut = [] { return !KVUIInterface::UINewPlayerGifFirst; },
    .soldOutText = "已购买！",
    .page = "新手礼包界面",
    .button = "购买新手礼包按钮",
    .sound = &MusicManager::PlayNewPlayerGiftSound,
};
LittleGiftPanel::LittleGiftPanel() { priceId = 49, pack = &newcomers; }
void LittleGiftPanel::Show(int depth, CallBack_Void_B onBought) {
  showPack<LittleGiftPanel>(PanelNames::LittleGiftPanel(), depth, std::move(onBought));
}

static constinit const GiftPack privilege{
    .itemId = 1021,
    .pos = PayPos(66),
    .tag = "superPrivilegeGift",
    .give = [] { ItemManager::instance->AddItem(ItemID::Coin, 500); },
    .successText = "恭喜获得特惠礼包！",
    .isSoldOut = DataController::IsSuperPrivilegeBought,
    .soldOutText = "已购买！",
    .page = "超惠礼包界面",
    .button = "购买按钮",
    .sound = &MusicManager::PlayPetGiftSound,
};
SuperPrivilegeGift::SuperPrivilegeGift() { priceId = 72, pack = &privilege; }
void SuperPrivilegeGift::Show(int depth, CallBack_Void_B onResult) {
  showPack<SuperPrivilegeGift>(PanelNames::SuperPrivilegeGift(), depth, std::move(onResult));
}
void SuperPrivilegeGift::BuyResult(bool isBought) { reportResult(isBought); }

void FreeDiamondGiftPanel::Show(int depth) { showPanel(PanelNames::FreeDiamondGiftPanel(), depth); }

}  // namespace game
