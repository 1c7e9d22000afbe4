#include "game/screens/menu/MainUI.h"

#include "engine/interface/Button.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/StoredValues.h"
#include "game/common/utility/Consent.h"
#include "game/common/utility/NewDay.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/gear/ArmorScreens.h"
#include "game/screens/gear/WeaponUpgradePanel.h"
#include "game/screens/heroes/RoleUpgradePanel.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/menu/DailyLoginPanel.h"
#include "game/screens/menu/ServicePanels.h"
#include "game/screens/offers/MissionOrderLogic.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/GiftsPushManager.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/centre/Pravi_CN.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PaymentManager.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/bridge/loading/LoadingGameUI.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(MainUI)

static constexpr StoredFlag hasAgreedToTerms{"hasPlayGame"};
static constexpr int advertPosition = 1, settingsDepth = 300;

static Ref<PaymentSDK> payments() { return PaymentManager::instance ? PaymentManager::instance->paymentSdk : nullptr; }

// ---- Opening and closing -------------------------------------------------------------------------
void MainUI::onCreate() {
  instance = this;
  _toggle->isOn = hasAgreedToTerms;
  arrowTip->setActive(!hasAgreedToTerms);
  callLater("greet", 0.5);
}
void MainUI::greet() {
  if (!Consent::isGiven()) UserPrivacyUI::Show();
  Consent::whenGiven([] {
    if (auto centre = PravikManager::sdk()) centre->showInitAd();
    SDKInstance::ShowAD();
  });
}
void MainUI::onEnable() {
  Tip->setActive(false);
  IptvPanel::onEnable();
  VelkarLog::Log("channel is", GameDataManager::getCurrentChannel());
  if (setupPanel) setupPanel->setActive(false);
  Consent::nowAndWhenGiven(whileAlive(this, &MainUI::updateServiceButtons));
  onNewDay(this, &MainUI::claimVipReward);
  CheckNewbieBtn();
  if (!LoadingGameUI::Is_Preload) Consent::whenGiven([] { GiftsPushManager::onPageShown(62); });
  if (auto stage = DemoSceneManager::instance) stage->HideScCamera();  // the menu covers the showroom
}
void MainUI::updateServiceButtons() {
  moreGameBtn->setActive(payments() && payments()->haveMoreGame());
  CheckLoginBtn();
  updateSoundIcon();  // the payment service decides whether the sound is on when the game starts
}
void MainUI::onDisable() {
  if (auto stage = DemoSceneManager::instance) stage->ShowScCamera();
  IptvPanel::onDisable();
}
void MainUI::onStart() {
  if (auto orders = MissionOrderLogic::instance) orders->InitMissionOrders();
  claimVipReward();  // a payment that was reported late may have made the player a VIP
  bool isIos = DataController::IsIos;
  recoveryBtn->setActive(isIos);
  objActivityBtn->setActive(false);
  objCloseBtn->setActive(!isIos);
  if (isIos) {
    Consent::whenGiven([] { IosFreeVideoManager::PlayVideo(advertPosition, 0, 0, nullptr); });
  } else {
    Consent::whenGiven([] { requestInterstitial(advertPosition); });
  }
}
void MainUI::onFrame() {
  if (!isShowTip) return;
  TipShowTime -= Time::delta;
  if (TipShowTime > 0) return;
  Tip->setActive(false);
  isShowTip = false;
}

void MainUI::claimVipReward() {
  auto vip = VipManager::instance;
  if (!vip || vip->getVipLevel() <= 0 || !vip->isTodayCanGetDailyReward()) return;
  DailyRewards = vip->getDailyReward();
  congratulate("已领取VIP每日奖励");
  startRoutine(announceVipReward());
}
Routine MainUI::announceVipReward() {
  for (size_t i = 0; i < DailyRewards.size(); ++i) {
    co_await seconds(WaitForDailyReward);
    showTipVerbatim(DailyRewards[i]->name + "x" + std::to_string(DailyRewards[i]->Count()));
  }
}

// ---- Terms ---------------------------------------------------------------------------------------
bool MainUI::checkAgreement() {
  if (!_toggle->isOn) ShowTip();
  return _toggle->isOn;
}
void MainUI::ShowTip() {
  Tip->setActive(true);
  TipShowTime = 3;
  isShowTip = true;
}
void MainUI::OnToggleClick(bool hasAgreed) {
  arrowTip->setActive(false);
  hasAgreedToTerms = hasAgreed;
}
void MainUI::OnlickUserPrivacy() { UserJumpAPI::jumpUserprivacyPage(); }
void MainUI::OnclickUserServer() { UserJumpAPI::jumpUserServerPage(); }

// ---- Starting a run ------------------------------------------------------------------------------
void MainUI::leaveMenu() {
  if (auto music = MusicManager::instance) music->TurnVolumeDown();
  SDKInstance::ShowInitBanner(false);
  GameDataManager::setVal(G_DataType::Game_Mode, 1);
  KVUIInterface::instance->gameModel = GameModel::NormalType;
  hidePanel(PanelNames::MainPanel());
}
void MainUI::StartGame() {
  leaveMenu();
  RolesPanel::Show(GameDataManager::getCurrentRoleId(), true);
  if (auto stage = DemoSceneManager::instance) stage->LookRole();
}
void MainUI::StartWidthModel() {
  if (!checkAgreement()) return;
  playClickSound();
  leaveMenu();
  KVUIInterface::instance->ShowRandomRolePanel(false);
}

// ---- Gifts ---------------------------------------------------------------------------------------
void MainUI::ShowQirPanel() {
  if (!checkAgreement()) return;
  LogSender::Press("封面页面", "打开七日礼包界面按钮");
  showPanel(PanelNames::DailyLoginPanel(), 0);
}
void MainUI::ShowDailyRewardPanel() {
  if (DailyLoginPanel::hasClaimedAllRewards()) return;
  bool isOnline = PaymentSDK::isHaveInternet();
  if (isOnline && payments()) payments()->InitOperator();
  // Without a network connection, the panel opens even if today's gift has already been claimed.
  if (!isOnline || DailyLoginPanel::CanGetRewardToday()) showPanel(PanelNames::DailyLoginPanel(), 0);
}
void MainUI::OnVIP() {
  if (!checkAgreement()) return;
  playClickSound();
  if (auto vip = VipManager::instance) VelkarLog::Log("VIP", vip->getVipLevel());
  ShowVip();
}
void MainUI::ShowVip() {
  LogSender::Press("MainUI界面", "打开VIP界面按钮");
  playClickSound();
  VipShowPanel::Show("MainUI页面");
}
void MainUI::OnClickNewbieGift() {
  if (!checkAgreement()) return;
  LogSender::Press("主界面", "新手礼包按钮");
  LittleGiftPanel::Show(priorityAbove(500));
}
void MainUI::CheckNewbieBtn() {
  objNewbieGiftBtn->setActive(KVUIInterface::UINewPlayerGifFirst && !DataController::IsIos);
}

// ---- Services ------------------------------------------------------------------------------------
void MainUI::Login() { SDKInstance::Login(); }
void MainUI::CheckLoginBtn() {
  auto channel = GameDataManager::getCurrentChannel();
  bool isLoggedOut = !DataController::s_Is_LoginSuccess;
  objQihooLoginBtn->setActive(isLoggedOut && channel == GameChannel::QIHOO);
  objAnZhiLoginBtn->setActive(isLoggedOut && channel == GameChannel::安智包);
}
void MainUI::OnMessageClick() {
  if (!checkAgreement()) return;
  playClickSound();
  if (auto centre = PravikManager::sdk()) centre->showMailDialogT("normal");
  VelkarLog::Log("message has clicked");
}
void MainUI::GetNewActivity() {
  if (!checkAgreement()) return;
  playClickSound();
  auto centre = PravikManager::sdk();
  if (!centre || !centre->showActivityPage(false)) refuse("活动暂未开启，敬请期待！");
}
void MainUI::ShowActivity() {
  playClickSound();
  showPanel(PanelNames::ActivityPanel, 0);
}
void MainUI::OpenQBActivity() {
  auto centre = PravikManager::sdk();
  if (!centre) return;
  centre->openOldRank("", "role");
  if (!centre->IsHaveInternet()) refuse(centre->getLangugae()->getNetErrorTip());
}
void MainUI::OnMoreGameButtonClick() {
  playClickSound();
  if (payments()) payments()->startMoreGame();
}
Routine MainUI::openServerPage() {
  auto isReady = [] { return !ServerData::initAddPages.empty() && instance && isOnTop(*instance); };
  co_await until(isReady);
  instance->Check();
}
void MainUI::Check() {
  if (ServerData::initAddPages.empty()) return;
  const std::string& page = ServerData::initAddPages[0];
  if (page.find("VIP") != page.npos) return;
  if (page.find("PetGift") != page.npos) {
    constexpr int firstFour = 4;
    if (!ownsAll(PetManager::firstPetId, firstFour)) showPanel(PanelNames::GifPanel, 0);
  } else if (auto centre = PravikManager::sdk()) {
    centre->JumpIntoGameType(page);
  }
}

// ---- Settings ------------------------------------------------------------------------------------
void MainUI::OnSetupButtonClick() {
  if (!checkAgreement()) return;
  playClickSound();
  if (setupPanel) setupPanel->setActive(!setupPanel->isSelfActive());
  // The server's parameters may arrive while the menu is open, so check them only now.
  if (DataController::IsIos) inputCodeBtn->setActive(ServerData::GetIntParam("iscode", 0) == 1);
}
void MainUI::updateSoundIcon() {
  bool isOn = MusicManager::instance && MusicManager::instance->IsMusicOn();
  ImageUtil::SetSprite(musicSprite, isOn ? "sy_shengying" : "sy_shengying2");
}
void MainUI::OnSoundButtonClick() {
  playClickSound();
  if (auto music = MusicManager::instance) music->Toogle();
  updateSoundIcon();
}
static void openSettingsPanel(const std::string& panelName) {
  playClickSound();
  showPanel(panelName, settingsDepth);
}
void MainUI::OnHelpButtonClick() { openSettingsPanel(PanelNames::HelpPanel()); }
void MainUI::OnAboutButtonClick() { openSettingsPanel(PanelNames::AboutPanel()); }
void MainUI::ShowInputCode() { openSettingsPanel(PanelNames::InputCodePanel()); }
void MainUI::OpenKefu() { openSettingsPanel(PanelNames::KefuPanel()); }
void MainUI::ShowKefu() {
  playClickSound();
  KefuUI::Show(0);
}
void MainUI::OnClose() {
  playClickSound();
  SDKInstance::ExitGame();
}
void MainUI::StepBack() {
  if (setupPanel && setupPanel->isSelfActive()) return setupPanel->setActive(false);
  // The player may have got here by pressing back several times, and may not want to quit.
  constexpr double minDelay = 1;  // seconds
  if (Input::now() - focusedSince_ > minDelay) OnClose();
}

// ---- What the player owns ------------------------------------------------------------------------
static int hero() { return GameDataManager::getCurrentRoleId(); }
void MainUI::ShowArmordUI() { ArmorUpgradePanel::Show(UIArmorManager::GetArmorIdByRole(hero())); }
void MainUI::ShowWeaponUI() { WeaponUpgradePanel::Show(EquipManagerV2::GetEquipidByRole(hero())); }
void MainUI::ShowRoleUpgradeUI() { RoleUpgradePanel::Show(hero()); }

// ---- Doors ---------------------------------------------------------------------------------------
void MainUI::OpenDoor() {
  DoorObj->setActive(true);
  for (auto& door : DoorAnis) door->PlayReverse();
}
void MainUI::HideDoor() { DoorObj->setActive(false); }

void MainUI::OnclickTestBtn() {
  ItemManager::instance->AddItem(1023, 1);
  ItemManager::instance->AddItem(ItemID::Coin, 1000);
}

}  // namespace game
