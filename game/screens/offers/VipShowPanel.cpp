#include "game/screens/offers/VipShowPanel.h"

#include <cstdio>

#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/NewDay.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/widgets/ItemPrefab.h"

namespace game {

REGISTER(VipShowPanel)

static VipManager& vip() { return *VipManager::instance; }
static std::string say(const char* text) { return LanguageManager::GetString(text); }

// ---- Opening and closing -------------------------------------------------------------------------
void VipShowPanel::onCreate() {
  instance = this;
  beginTime = Time::realNow;
}
void VipShowPanel::onEnable() {
  IptvPanel::onEnable();
  rewardAniFlag = false;  // hiding the panel has stopped the reward animation
}
void VipShowPanel::Show(const std::string& fromPage) {
  if (!VipManager::instance) return;
  auto panel = showScreen<VipShowPanel>(PanelNames::VipShowPanel(), priorityAbove(1000));
  if (!panel) return;
  panel->fromPageName = fromPage;
  onNewDay(panel.get(), &VipShowPanel::showNextLevel);
}
void VipShowPanel::showNextLevel() {
  if (!rewardAniFlag) ShowPage(vip().getVipLevel() + (vip().GetRemainLevel() > 0));
}
void VipShowPanel::ShowPage(int level) {
  if (level < 0) level = vip().getVipLevel();
  message = vip().getVIPShowMessage(level);
  Flush(level);
  curModelId = message.modelId;
  UpdateRoleModel(curModelId);
}
void VipShowPanel::OnClose() { hidePanel(PanelNames::VipShowPanel()); }

// ---- Content of the panel ------------------------------------------------------------------------
void VipShowPanel::onInventoryChange(int itemId) {
  if (itemId == int(ItemID::VIP)) Flush(vip().getVipLevel());
}
void VipShowPanel::Flush(int level) {
  nowShowLevel = std::max(level, 1);
  UpdateUI(nowShowLevel);
}
void VipShowPanel::UpdateUI(int level) {
  auto shown = vip().getVIPShowMessage(level);
  int present = vip().getVipLevel();
  if (present <= 0 && MusicManager::instance) MusicManager::instance->PlayVipPushSound();
  if (buyObj) buyObj->setActive(present == 0);
  showRewards(shown.dailyRewards);
  for (size_t i = 0; i < vipAttributes.size(); ++i) {
    bool isUsed = i < shown.showMessages.size();
    vipAttributes[i]->object().setActive(isUsed);
    if (isUsed) vipAttributes[i]->text = shown.showMessages[i];
  }
  vipName->text = shown.levelName;

  bool isClaimable = present > 0 && vip().isTodayCanGetDailyReward(), isForSale = !isClaimable && vip().hasNextLevel();
  btnLabel->text = say(isClaimable ? "领取" : isForSale ? "购买" : "已领取");
  setGrey(btnLabel, !isClaimable && !isForSale);
  priceItem->object().setActive(isForSale);
  if (isForSale) priceItem->Refresh([] { return vip().GetVipUpgradePrice(); }, int(ItemID::VIP), "");
}
void VipShowPanel::showRewards(const ItemList& rewards) {
  UI_TransformExtension::DeleteAllChild(dailyRewardGrid);
  rewardItems.clear();
  for (auto& reward : rewards) {
    auto icon = UI_TransformExtension::AddChild(dailyRewardGrid, Reward_Item_Prefab);
    icon->setLocalPosition({rewardSnap * float(rewardItems.size()), 0, 0});
    rewardItems.push_back(icon->get<ItemPrefab>());
    rewardItems.back()->Init(*reward);
  }
}

static bool isInRange(int itemId, int first, int count) { return itemId >= first && itemId < first + count; }
void VipShowPanel::UpdateRoleModel(int itemId) {
  for (auto& place : {rolePos, petPos, weaponPos, devicePos}) UI_TransformExtension::DeleteAllChild(place);
  CurModelName->text = ItemManager::instance->GetItem(itemId)->name;
  constexpr int firstHeroId = int(ItemID::Role1), firstPetId = 31;
  auto pets = PetManager::SharedPetManager();
  auto weapons = EquipManagerV2::instance;
  auto devices = DeviceManager::instance;
  if (isInRange(itemId, firstHeroId, RoleManager::instance().GetRoleCount())) {
    auto hero = UI_TransformExtension::AddChild(rolePos, RoleManager::instance().GetRoleModelWithWeapon(itemId));
    hero->get<UIAnimatorControl>()->PlaySelect(itemId - firstHeroId, true, true, false);
  } else if (pets && isInRange(itemId, firstPetId, pets->GetPetCount())) {
    auto pet = PetModelManager::SharedPetModelManager()->GetPetModel(itemId, ModelType::UI);
    if (!pet) return;  // the model hasn't been downloaded yet
    UI_TransformExtension::SetParentAndInit(pet, petPos);
    pet->get<PetAnimsCtrl>()->PlayUISelect(itemId, false);
  } else if (weapons && isInRange(itemId, EquipManagerV2::EquipStartId, weapons->GetEquipCount())) {
    weapons->GetEquipModel(itemId, weaponPos)->get<UIWeaponModelController>()->SetPars(false);
  } else if (devices && isInRange(itemId, DeviceManager::DeviceStartId, devices->DeviceCount())) {
    devices->GetDeviceModel(itemId, devicePos)->get<UIDeviceModelCtrl>()->ShowPartis(false);
  }
}

void VipShowPanel::onFrame() {
  constexpr int64_t hour = 3'600'000;
  auto passed = int64_t((Time::realNow - beginTime) * 1000);
  if (passed > hour) {
    beginTime = Time::realNow;
    passed = 0;
  }
  int64_t left = hour - passed;
  char text[16];
  std::snprintf(text, sizeof text, "%02d:%02d:%02d", int(left / 60'000), int(left / 1000 % 60), int(left % 1000 / 10));
  timeLabel->text = text;
}

// ---- Buying --------------------------------------------------------------------------------------
// Makes sure that the player gets the item that comes with the VIP membership. If the panel was closed during the
// payment, this also shows a tip.
static void grantLevelGift(const Ref<VipShowPanel>& screen, int modelId) {
  bool isPanelOpen = screen && screen->object().isActive();
  if (!isPanelOpen) vip().ShowGetVipMessage();
  vip().OnVIPLevelUp();
  if (modelId == -1 || isOwned(modelId)) return;
  VelkarLog::Log("curModelId :", modelId);
  ItemManager::instance->AddItem(modelId, 1);
}

void VipShowPanel::OnGetRewardButton() {
  if (rewardAniFlag) return;
  int level = vip().getVipLevel();
  if (level > 0 && vip().isTodayCanGetDailyReward()) return getTodayVIPReward();
  if (!vip().hasNextLevel()) return;
  LogSender::Press("VIP展示页面", "购买vip按钮", fromPageName);
  PayTools::Sell({
      .itemId = int(ItemID::VIP),
      .number = level + 1,
      .price = PayTools::GetPrice(vip().GetVipUpgradePrice()),
      .log = [=] { LogSender::SaveIntentPayInfo(PayReason::Buy, int(ItemID::VIP), level + 1, -1, PayPos::VIP界面); },
      .onResult =
          [screen = Ref(this), model = curModelId](bool isBought) {
            if (isBought) grantLevelGift(screen, model);
          },
      .failureTip = "购买VIP失败！",
  });
}

// ---- Daily reward --------------------------------------------------------------------------------
void VipShowPanel::getTodayVIPReward() {
  vip().getDailyReward();
  Replies::give(Reply::Gained);
  rewardAniFlag = true;
  startRoutine(ShowRewardAni());
}
Routine VipShowPanel::ShowRewardAni() {
  co_await seconds(0.2);
  for (size_t i = 0; i < rewardItems.size(); ++i) {
    VelkarLog::Log("showGetDailyReward", i);
    rewardItems[i]->ShowGetRewardAni({-62, 240, 0});
  }
  co_await seconds(1);
  rewardAniFlag = false;
  OnClickVIPLabel();
}
void VipShowPanel::OnClickVIPLabel() {
  int level = vip().getVipLevel();
  if (!vip().hasNextLevel()) return Flush(level);
  if (level > 0) ShowPage(level + 1);
}

// ---- Callbacks for VipManager --------------------------------------------------------------------
class VipImp final : public VipInterface {
  void PlayUISelect(Ref<SceneObject> player) override { player->add<UIAnimatorControl>()->PlayIdle(0); }
  Ref<SceneObject> GetModelById(int id) override {
    bool isRole = ItemManager::instance->GetItem(id)->tag == "role";
    return isRole ? RoleManager::instance().getRoleModel(id) : nullptr;
  }
  void OnVIPLevelUp() override {}
};
static StartUp host(StartStep::VipInterface, [] {
  if (VipManager::instance) VipManager::instance->SetVipInf(std::make_shared<VipImp>());
});

}  // namespace game
