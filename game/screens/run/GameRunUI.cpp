#include "game/screens/run/GameRunUI.h"

#include "engine/core/Random.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/run/GuidUI.h"
#include "game/screens/run/PauseUI.h"
#include "game/screens/run/PropItem.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/centre/SDKManager.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/RunScreens.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/widgets/UIInputManager.h"

namespace game {

REGISTER(GameRunUI)

void GameRunUI::onCreate() {
  instance = this;
  mainContent = object().child(0);
  if (!stars.empty()) darkStarSprite_ = stars[0]->sprite;
  GameEventDispatcher::addListener(G_CollectionCoinEvent::Tag, {this, &GameRunUI::onCoinCollected});
  GameEventDispatcher::addListener(KillMosterEvent::Evt_Tag, {this, &GameRunUI::onKill});
  GameEventDispatcher::addListener(PickUpPetEvent::Evt_Tag, {this, &GameRunUI::onPetPickedUp});
}
void GameRunUI::onDestroy() { PropManger::Clear(); }
void GameRunUI::onEnable() {
  InventoryView::onEnable();
  // Don't show which button is selected, because the remote's keys control the run.
  if (auto remote = IptvManager::Instance) remote->InitButtons(this, false);
  BossWarningObj->setActive(false);
}

// ---- Opening -------------------------------------------------------------------------------------
void GameRunUI::Show() {
  UIManager& manager = *UIManager::instance;
  if (auto pages = manager.get<UIInputManager>()) pages->setEnabled(false);
  manager.ShowPanel(PanelNames::GameRun());
  const std::string kept[] = {PanelNames::GameRun(), PanelNames::TutorialPanel(), PanelNames::LoadGameScene()};
  for (auto& name : manager.GetPanelNames())  // closes the menu's panels
    if (std::ranges::find(kept, name) == std::end(kept)) manager.HidePanel(name, true);
  if (!instance) return;
  instance->DoorObj->setActive(true);
  for (auto& door : instance->DoorAnis) door->PlayReverse();
  MusicManager::PlayOneShotUI("大门音效", false, 0);
  instance->mainContent->setActive(false);
  instance->cancelCalls();
  instance->callLater("InitPage", 4);
  instance->initGoal();
}
void GameRunUI::HideDoor() { DoorObj->setActive(false); }

void GameRunUI::InitPage() {
  mainContent->setActive(true);
  CameraBoxObj = world.find("CameraBox");
  pushAni = PushPetObj->get<SimpleTweenAni>();
  for (auto& o : {cross, TimeCountObj, BossHealthObj, PetSkillBtn, WeaponSkillBtn, DeviceSkillBtn, CallRobotBtn,
                  PushPetObj, objDoubleShootGift})
    o->setActive(false);
  InitPropManager();
  Flush();
  if (!KVUIInterface::instance->mInf->isTutorial()) showLevelTargetAni();
}
void GameRunUI::Flush() {
  ShowCollectCoinAni();
  showKillCount();
  roleId = GameDataManager::getCurrentRoleId();
  weaponId = EquipManagerV2::GetEquipidByRole(roleId);
  roleAvatarImage->sprite = ItemManager::instance->GetItem(roleId)->spriteName;
  fillHearts();
  InitSkillCd();
  if (!KVUIInterface::instance->mInf->isTutorial()) refreshSkillBtns();
}

// ---- Hearts and counters -------------------------------------------------------------------------
void GameRunUI::fillHearts() {
  auto& roles = RoleManager::instance();
  int role = GameDataManager::getCurrentRoleId();
  if (auto attributes = roles.getRoleLevelAttr(role, roles.GetRoleLevel(role))) curHealth = int(attributes->blood);
  heartsShown_ = curHealth;
  for (size_t i = 0; i < RoleHp.size(); ++i) {
    RoleHp[i]->fill = 1;
    RoleHp[i]->object().setActive(int(i) < curHealth);
  }
  if (PauseUI::instance) PauseUI::instance->showHealth(heartsShown_);
}
void GameRunUI::OnPlayerHurt(int health) {
  curHealth = std::max(health, 0);
  int full = curHealth / hpScale;
  // Outside fights, a partly filled heart is only shown if it is the hero's last one.
  bool canShowPartialHeart = full == 0 || KVUIInterface::instance->mInf->IsShootMode();
  float rest = canShowPartialHeart ? float(curHealth % hpScale) / float(hpScale) : 0;
  heartsShown_ = full + (rest > 0);
  for (int i = 0; i < int(RoleHp.size()); ++i) {
    Image& heart = *RoleHp[size_t(i)];
    heart.fill = i < full ? 1 : rest;
    heart.object().setActive(i < heartsShown_);
  }
}
void GameRunUI::ShowCollectCoinAni() {
  CoinNum->text = std::to_string(GameDataManager::getVali(G_DataType::Coin_Collection));
}
void GameRunUI::showKillCount() { KillNum->text = std::to_string(GameDataManager::getVali(G_DataType::Tmp_Data1)); }

void GameRunUI::onFrame() {
  if (hasProgressBar()) updateGoalProgress(race_ ? KVUIInterface::GetPlayerRunScore() : LevelModelManager::reached());
  if (TargetProgress->isActive()) {
    TargetProgressSlider->object().setActive(targetSliderValue > 0);
    TargetProgressSlider->value = lerp(TargetProgressSlider->value, targetSliderValue, Time::delta * SliderSpeed);
  }
  if (comboCount > 0) pulseCombo();
  CallArmorBtn->setActive(curHealth > 0 && KVUIInterface::instance->mInf->IsCanCallWeapon());
  objDoubleShootGift->setActive(isDoubleDamageOffered_ && KVUIInterface::instance->mInf->IsShootMode());
  updateShotButtons();
  animateBossBar();
}

// ---- Kills in a row ------------------------------------------------------------------------------
void GameRunUI::pulseCombo() {
  float t = float(Time::now - comboStartTime);
  if (t >= comboWaitTime) {
    comboCount = 0;
    comboObject->setActive(false);
  } else if (comboChangeTime > 0) {
    float share = std::max(1 - std::fabs(t / comboChangeTime - 1), 0.f);
    comboPos->setLocalScale(Vec3::one * lerp(1, comboScale, share));
  }
}

// ---- The pause -----------------------------------------------------------------------------------
void GameRunUI::OnPause() {
  PropManger::StopWaitingForPayment();  // stop waiting for a payment, because its result may never arrive
  pause(&KVUIInterface::PauseGame);
}
void GameRunUI::onProgramPause(bool) {
  // After a phone call, the player needs the whole countdown again.
  if (timeCountAni && TimeCountObj->isSelfActive()) {
    timeCountAni->StopAni();
    TimeCountObj->setActive(false);
    return openPauseScreen();
  }
  pause(&KVUIInterface::InterruptGame);
}
void GameRunUI::pause(bool (KVUIInterface::*stop)(Ref<Component>)) {
  auto screens = KVUIInterface::instance;
  if (!screens || screens->mInf->isTutorial() || curHealth == 0) return;
  if (!(screens.get()->*stop)(this)) return;
  openPauseScreen();
  // If a phone call has paused the run, the advert waits until the player returns, because no frames run before then.
  world.afterFrame([] { QBZSDKAssist::AndroidPlayVideo(DataController::IsIos ? 0 : 2, 0, 0, nullptr); });
}
void GameRunUI::OnClose() {
  playClickSound();
  OnPause();
}
void GameRunUI::openPauseScreen() {
  SDKInstance::OnGamePause();
  // If the widgets aren't visible yet, show them now. Otherwise, `InitPage` would be called later and could hide
  // the countdown that follows the pause.
  if (!mainContent->isSelfActive()) {
    cancelCalls("InitPage");
    InitPage();
  }
  PauseTargetAnim();
  PauseUI::Show(EnterPauseType::PauseSuccess, heartsShown_);
}

void GameRunUI::ShowPauseTimeCount() {
  beginCount = 3;
  TimeCountObj->setActive(true);
  TimeCountNum->object().setActive(true);
  TextGo->setActive(false);
  timeCountAni = TimeCountObj->get<SimpleTweenAni>();
  ShowPauseCountAni();
}
void GameRunUI::ShowPauseCountAni() {
  if (beginCount < 0) {
    TimeCountObj->setActive(false);
    beginCount = 4;
    KVUIInterface::instance->ResumeGame();
    return PlayTargetAgain();
  }
  bool isNumber = beginCount > 0;
  if (isNumber) TimeCountNum->text = std::to_string(beginCount);
  TimeCountNum->object().setActive(isNumber);
  TextGo->setActive(!isNumber);
  MusicManager::PlayOneShotUI(isNumber ? "倒计时音效" : "开始音效", false, 0);
  --beginCount;
  timeCountAni->PlayForward();
}

// ---- Keys of a TV remote -------------------------------------------------------------------------
bool GameRunUI::steer(int swipe) {
  auto screens = KVUIInterface::instance;
  // In some fights, the hero shoots without a crosshair.
  bool isShooting = Is_ShootLevel || (screens && screens->mInf->IsShootMode());
  if (screens && !isShooting) screens->mInf->HandleSwipe(swipe);
  return true;
}
bool GameRunUI::OnPressedConfirm() {
  auto guide = GuidUI::Instance;
  if (guide && guide->tutorialType == UITutorialType::Skill && guide->curObject) {
    guide->curObject->get<Button>()->confirm();  // presses the button that the guide points to
    return true;
  }
  switch (GetRandomSkill()) {
    case 0: UseCallRobotSkill(); break;
    case 1: UsePetSkill(); break;
    case 2: UseDeviceSkill(); break;
    case 3: UseWeaponSkill(); break;
  }
  return true;
}

// ---- Helpers that the player can call ------------------------------------------------------------
void GameRunUI::CallAssitLeft() {
  if (KVUIInterface::instance->IsGameRunState() && MusicManager::instance) MusicManager::instance->PlayBtnClick();
}
void GameRunUI::onHelperPurchase(bool result, int place) {
  KVUIInterface::instance->ResumeGame();
  if (result) KVUIInterface::instance->CallAssitById(callIdArry[size_t(place)]);
}
void GameRunUI::AdjustCallArry() {
  int defended = KVUIInterface::instance->mInf->GetDefenseObjCurPlayerIndex();
  VelkarLog::Log(" fobid+", defended);
  std::vector<int> taken{GameDataManager::getCurrentRoleId(), GameDataManager::getCurrentRoleIndex() + 1100,
                         defended + 100};
  for (int& id : callIdArry) {
    while (std::ranges::find(taken, id) != taken.end()) id = id / 1000 * 1000 + 100 + Random::range(0, 5);
    taken.push_back(id);
  }
}

}  // namespace game
