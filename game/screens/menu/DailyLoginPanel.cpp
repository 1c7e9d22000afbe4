#include "game/screens/menu/DailyLoginPanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/motion/Tween.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/StoredTime.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/NewDay.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/PaymentManager.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/tips/AlertItem.h"

namespace game {

REGISTER(UILoginRewardConfig)
REGISTER(UILoginRewardItem)
REGISTER(DailyLoginPanel)

static constexpr StoredTime lastGiftTime{"UILastDailyRewardTime"};

// ---- Availability --------------------------------------------------------------------------------
DateTime DailyLoginPanel::LastDailyRewardTime() { return lastGiftTime; }
bool DailyLoginPanel::CanGetRewardToday() {
  return !hasClaimedAllRewards() && LastDailyRewardTime() < DateUtil::Today();
}

// ---- The panel -----------------------------------------------------------------------------------
void DailyLoginPanel::onEnable() {
  IptvPanel::onEnable();
  onNewDay(this, &DailyLoginPanel::RefreshPage);
}
void DailyLoginPanel::RefreshPage() {
  size_t taken = size_t(std::max(int(DailyRewardIndex), 0));
  bool isDue = CanGetRewardToday();
  for (size_t i = 0; i < rewardItems.size() && i < rewardConfigs.size(); ++i) {
    using enum UILoginRewardItem::State;
    rewardItems[i]->Init(rewardConfigs[i], i < taken ? Taken : i == taken && isDue ? Due : Closed);
    rewardItems[i]->CreateModel(rewardConfigs[i].itemId);
  }
  BtnName->text = LanguageManager::GetString(isDue ? "签 到" : "已签到");
  setGrey(BtnName, !isDue);
  size_t tip = isDue ? 2 * taken : 2 * taken - 1;
  if (tip < TipsText.size()) TipsLbl->text = LanguageManager::GetString(TipsText[tip]);
}
void DailyLoginPanel::OnClose() { hidePanel(PanelNames::DailyLoginPanel()); }

void DailyLoginPanel::OnGetRewardClick() {
  playClickSound();
  if (!PaymentSDK::isHaveInternet()) {
    if (auto payments = PaymentManager::instance) payments->paymentSdk->SetMobileNet(true);
    callLater("InitSDK", 3);
  }
  if (!CanGetRewardToday()) return refuse("今日奖励已领取", showSingleTip);
  LogSender::Press("七日礼包界面", "领取奖励按钮");
  int taken = DailyRewardIndex;
  const UILoginRewardConfig& gift = rewardConfigs.at(size_t(taken));
  auto& items = *ItemManager::instance;
  items.AddItem(gift.itemId, gift.count);
  std::string text = LanguageManager::GetString("恭喜你获得") + std::to_string(gift.count) +
                     LanguageManager::GetString("个") + items.GetItem(gift.itemId)->name;
  congratulate(text, showSingleTip);
  DailyRewardIndex = taken + 1;
  lastGiftTime = DateUtil::Now();
  RefreshPage();
}
void DailyLoginPanel::InitSDK() {
  if (auto payments = PaymentManager::instance) payments->paymentSdk->InitOperator();
  ButtonText::Init();
}

// ---- A gift --------------------------------------------------------------------------------------
void UILoginRewardItem::Init(const UILoginRewardConfig& gift, int getAttr) {
  HasGetObj->setActive(getAttr == Taken);
  Icon->object().setActive(true);
  ImageUtil::SetSprite(Icon, gift.SpriteName);
  rewardName->text = LanguageManager::GetString(gift.Name);
}
void UILoginRewardItem::CreateModel(int id) {
  for (auto& place : {RolePos, PetPos, WeaponPos})
    if (place) UI_TransformExtension::DeleteAllChild(place);
  auto isOneOf = [id](int first, int count) { return id >= first && id < first + count; };
  auto pets = PetManager::SharedPetManager();
  auto models = PetModelManager::SharedPetModelManager();
  auto weapons = EquipManagerV2::instance;
  constexpr int firstHeroId = 100, firstWeaponId = EquipManagerV2::EquipStartId;
  if (isOneOf(firstHeroId, RoleManager::instance().GetRoleCount())) {
    showHero(RolePos, id, id - firstHeroId, false);
  } else if (weapons && isOneOf(firstWeaponId, weapons->GetEquipCount())) {
    showHero(WeaponPos, id - firstWeaponId + firstHeroId, id - firstWeaponId, true);
  } else if (PetPos && pets && models && isOneOf(PetManager::firstPetId, pets->GetPetCount())) {
    auto pet = models->GetPetModel(id, ModelType::UI);
    if (!pet) return;
    UI_TransformExtension::SetParentAndInit(pet, PetPos);
    if (auto moves = pet->get<PetAnimsCtrl>()) moves->PlayUISelect(id, false);
    Icon->object().setActive(false);
  }
}
void UILoginRewardItem::showHero(Ref<SceneObject> place, int role, int pose, bool isForWeapon) {
  if (!place) return;
  auto hero = UI_TransformExtension::AddChild(place, RoleManager::instance().GetRoleModelWithWeapon(role));
  UI_TransformExtension::SetRecursivelyLayer(hero, Layer::UI);
  if (auto moves = hero->get<UIAnimatorControl>()) {
    if (isForWeapon) moves->EquipWeapon(false);
    moves->PlaySelectNow(pose);
  }
  Icon->object().setActive(false);
}

void UILoginRewardItem::ShowGetRewardAni(Vec3 target) {
  endFlight();
  aniObj = UI_TransformExtension::AddChild(&object(), &Icon->object());
  constexpr float duration = 1;
  tween::localPosition(aniObj, target - object().localPosition(), duration);
  tween::scale(aniObj, {}, duration);
  callLater("endFlight", duration);
}
void UILoginRewardItem::endFlight() {
  cancelCalls("endFlight");
  if (aniObj) destroy(aniObj);
  aniObj = nullptr;
}

}  // namespace game
