// The functions of RolesPanel that start a level, open other screens and show offers.
#include "engine/core/Program.h"
#include "engine/core/Random.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/NewDay.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/screens/draws/LotteryUI.h"
#include "game/screens/gear/DemoDevicePanel.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/gear/WingsPanel.h"
#include "game/screens/heroes/LightVRNPanel.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/heroes/UIFightValuePanel.h"
#include "game/screens/menu/LoginManager.h"
#include "game/screens/offers/MonthGiftMgr.h"
#include "game/screens/offers/MonthGiftScreens.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/GiftsPushManager.h"
#include "game/screens/shop/StoreUI.h"
#include "game/screens/shop/UnLockItemUI.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadingGameUI.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

static void logPress(const char* button) { LogSender::Press("选人界面", button); }

// ---- Starting a level ----------------------------------------------------------------------------
void RolesPanel::StartGame() {
  if (!object().isActive()) return;  // the screen may have been closed since `StartGameDely` was called
  playClickSound();
  if (isOwned(roleId)) return continueWithHero(roleId);
  if (DataController::OperatorParamBool(false)) {
    refuse("当前角色尚未购买");
    return showRandomOwnedHero();
  }
  auto answer = [role = roleId](bool isBought) { UnlockRoleResult(role, isBought); };
  UnLockItemUI::Show(roleId, answer, PayPos::选人界面);
}
void RolesPanel::UnlockRoleResult(int role, bool isBought) {
  if (!instance || !instance->object().isActive()) return;  // the screen was closed in the meantime
  isBought ? continueWithHero(role) : showRandomOwnedHero();
}
void RolesPanel::continueWithHero(int role) {
  logPress("开始游戏按钮");
  hidePanel(PanelNames::DemoRolesPanel());
  auto pets = PetManager::SharedPetManager();
  GameDataManager::setVal(G_DataType::Role_Id, role);
  GameDataManager::setVal(G_DataType::Pet_ID, pets ? pets->GetSelectedPetId() : -1);
  GameDataManager::setVal(G_DataType::Weapon_Id, DeviceManager::GetDeviceIdByRole(role));  // only used for logging
  KVUIInterface::instance->SelectRole(role);
  UIFightValuePanel::Show(role, false);
  if (auto& stage = DemoSceneManager::instance) stage->faceCamera();
}
void RolesPanel::showRandomOwnedHero() {
  std::vector<int> owned;
  for (int i = 0; i < RoleManager::instance().GetRoleCount(); ++i)
    if (isOwned(100 + i)) owned.push_back(100 + i);
  if (!owned.empty()) Show(owned[size_t(Random::range(0, int(owned.size())))], true);
}

// ---- Equipment -----------------------------------------------------------------------------------
bool RolesPanel::leave(const char* button) {
  playClickSound();
  if (button) logPress(button);
  if (isClick) return false;
  ShowRoleInfo();
  hidePanel(PanelNames::DemoRolesPanel());
  return true;
}
void RolesPanel::OnWeapon() {
  if (!leave("武器界面按钮")) return;
  DemoWeaponUI::Show(EquipManagerV2::GetEquipidByRole(roleId), OpenUIFrom::UISelectRole, 0, nullptr);
  KVUIInterface::instance->UIOpenPageId(3);
}
void RolesPanel::OnPet() {
  if (leave("宠物界面按钮")) PetChooseUI::Show(PetManager::firstPetId, OpenUIFrom::UISelectRole, 0, nullptr);
}
void RolesPanel::OnDevice() {
  if (leave("耀晶杖界面按钮"))
    DemoDevicePanel::Show(DeviceManager::GetDeviceIdByRole(roleId), OpenUIFrom::UISelectRole, 0, nullptr);
}
void RolesPanel::OnWing() {
  if (leave(nullptr)) WingsPanel::Show(roleId, 0);
}
void RolesPanel::LookArmor() {  // logs the press, but doesn't open a screen
  playClickSound();
  logPress("打开机甲界面按钮");
  if (isClick) return;
  ShowRoleInfo();
  KVUIInterface::instance->UIOpenPageId(2);
}
void RolesPanel::OnEquipClick() {
  playClickSound();
  refuse("装备正在制造中，后期开启。");
}

// ---- The shop ------------------------------------------------------------------------------------
void RolesPanel::OpenStore() {
  playClickSound();
  StoreUI::Show(100);
}
void RolesPanel::ShowVip() {
  playClickSound();
  logPress("打开VIP界面按钮");
  VipShowPanel::Show("选人页面");
}
void RolesPanel::OnClickLotteryBtn() {
  playClickSound();
  LotteryUI::Show();
}
void RolesPanel::OnClickLightVRN() {
  playClickSound();
  LightVRNPanel::Show();
}
void RolesPanel::ShowPropGifPanel() {
  playClickSound();
  logPress("打开武器礼包页面按钮");
  showPanel(PanelNames::WeaponGiftPanel, 0);
}
void RolesPanel::ShowArmorGiftPanel() {
  playClickSound();
  logPress("打开机甲礼包页面按钮");
  showPanel(PanelNames::ArmorGiftPanel, 0);
}
void RolesPanel::ShowRoleGiftPanel() {
  playClickSound();
  logPress("打开人物礼包页面按钮");
}
void RolesPanel::OnClickCUPayMonthlyBtn() {
  logPress("联通包月礼包");
  GiftCUPayMonthlyUI::Show();
}
void RolesPanel::OnClickCMPayMonthlyBtn() {
  logPress("移动包月礼包");
  GiftCMPayMonthlyUI::Show();
}

// ---- The button for the next gift pack that contains something new -------------------------------
enum class Pack { None, Heroes, Pets, Newcomer };
static Pack nextPack() {
  if (!RoleManager::instance().IsAllRoleUnlock()) return Pack::Heroes;
  auto pets = PetManager::SharedPetManager();
  if (pets && !pets->IsAllPetGot()) return Pack::Pets;
  return KVUIInterface::UINewPlayerGifFirst && !DataController::IsIos ? Pack::Newcomer : Pack::None;
}
static bool canUnlockByAdverts() {
  auto& data = DataController::instance;
  return data && data->IsIOSVideoGetRole();
}
void RolesPanel::RefreshGiftBtn() {
  static constexpr const char* sprites[] = {"", "jueselibao", "chongwulibao", "xiaoelibao"};
  auto pack = nextPack();
  setVisible(RolesGiftIcon, pack != Pack::None && !DataController::IsIos);
  if (pack != Pack::None) ImageUtil::SetSprite(RolesGiftIcon, sprites[int(pack)]);
  if (!canUnlockByAdverts()) setVisible(lightRoleGiftBtn, false);
}
void RolesPanel::OpenRoleGift() {
  auto refresh = [](bool isBought) {
    if (isBought && instance && instance->object().isActive()) instance->RefreshPage();
  };
  switch (nextPack()) {
    case Pack::Heroes:
      logPress("角色礼包按钮");
      jueselibao::Show(priorityAbove(500), refresh);
      break;
    case Pack::Pets:
      logPress("宠物礼包按钮");
      chongwulibao::Show(priorityAbove(1000), refresh);
      break;
    case Pack::Newcomer:
      logPress("新手礼包按钮");
      LittleGiftPanel::Show(priorityAbove(500), refresh);
      break;
    case Pack::None: break;
  }
}

// ---- Video adverts, and buttons that depend on the platform --------------------------------------
constexpr StoredCount dailyAdvertsWatched{"IOS_FREEVIDEO_DAILY"};
constexpr auto& dailyAdvertOffersLeft = LoginManager::SHOW_IOS_FREEVIDEO_DAILY;
constexpr int heroUnlockAdvertPosition = -7;

void RolesPanel::showOffers() {
  if (!LoadingGameUI::Is_Preload) GiftsPushManager::onPageShown(2);
  onNewDay(this, &RolesPanel::CheckIsShowDailyAward);
  if (Program::platform == Platform::Android) setVisible(lotteryBtn, false);
  bool isIos = DataController::IsIos;
  if (isIos) setVisible(lotteryBtn, true);
  setVisible(getFreeDiamondBtn, false);
  setVisible(vipBtn, !isIos);
  setVisible(getfuliBtn, isIos && GetIntParamNet("QQClub", 0) == 1);
  auto& centre = PravikManager::instance;
  setVisible(ADSChanelTxt, centre && centre->pravikSDK && centre->pravikSDK->IsOppoChannel());
  auto& payments = PaymentManager::instance;
  auto* card = payments ? payments->paymentSdk.get() : nullptr;
  bool hasMonthlyGift = card && MonthGiftMgr::instance && MonthGiftMgr::instance->IsShowMonthGiftBtn();
  setVisible(objCUPayMonthlyBtn, hasMonthlyGift && !isIos && card->isCUCard());
  setVisible(objCMPayMonthlyBtn, hasMonthlyGift && card->IsCMUser());
}
void RolesPanel::CheckIsShowDailyAward() {
  bool isOffered = DataController::IsIos && dailyAdvertsWatched == 0 && dailyAdvertOffersLeft > 0;
  setVisible(dailyFreeAwardBtn, isOffered);
  if (!isOffered) return CheckIsShowRoleGift();
  setVisible(lightRoleGiftBtn, false);
  dailyAdvertOffersLeft = dailyAdvertOffersLeft - 1;
}
void RolesPanel::CheckIsShowRoleGift() {
  isShowRoleGift = canUnlockByAdverts();
  setVisible(lightRoleGiftBtn,
             isShowRoleGift && (DataController::IsIos || QBZSDKAssist::isAdsOpen(heroUnlockAdvertPosition)));
}
void RolesPanel::OnClickPlayDailyVideoBtn() {
  playClickSound();
  logPress("iOS视频按钮（30钻）");
  QBZSDKAssist::AndroidPlayVideo(-5, 0, 0, [](bool wasWatched) {
    if (!wasWatched || dailyAdvertsWatched != 0) return;
    dailyAdvertsWatched = 1;
    ItemManager::instance->AddItem(ItemID::Diamond, 30);
    congratulate("恭喜获得30个钻石");
    if (!instance) return;
    setVisible(instance->dailyFreeAwardBtn, false);
    instance->CheckIsShowRoleGift();
  });
}
void RolesPanel::OnclickAndroidFreeDiamond() { QBZSDKAssist::AndroidPlayVideo(-11, int(ItemID::Diamond), 10, nullptr); }
void RolesPanel::OnClickIOSBigDiamond() { PlayerUtils::Save("30DIAMOND", 1); }

std::string RolesPanel::GetStringParamNet(const std::string& key, const std::string& defaultVal) {
  return ServerData::GetStringParam(key, defaultVal);
}
int RolesPanel::GetIntParamNet(const std::string& key, int deaultVal) {
  return ServerData::GetIntParam(key, deaultVal);
}

// ---- Closing -------------------------------------------------------------------------------------
void RolesPanel::OnClose() {
  if (!object().isActive()) return;
  playClickSound();
  if (isShowUpgrade) {
    ShowRoleInfo();
    return showModel();
  }
  hidePanel(PanelNames::DemoRolesPanel(), true);
  if (auto& stage = DemoSceneManager::instance) stage->HideScCamera();
  if (auto& music = MusicManager::instance) music->TurnVolumeOn();  // it was lowered when the player left the main menu
  showPanel(PanelNames::MainPanel(), 0);
}

}  // namespace game
