#include "game/ui/bridge/loading/LoadGameSceneUI.h"

#include <algorithm>

#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/screens/run/GameRunUI.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(LoadGameSceneUI)

static void destroyPanel() { UIManager::instance->HidePanel(PanelNames::LoadGameScenePanel(), true); }

// ---- Showing and hiding --------------------------------------------------------------------------------
void LoadGameSceneUI::Show(bool _isEnterGame, int _toPos) {
  auto ui = UIManager::instance;
  if (!ui || (instance && instance->isClosedOrClosing())) return;  // the player may have pressed two buttons at once
  if (!_isEnterGame) {
    ClearPanels();
    KVUIInterface::instance->FreezeRun();
  }
  ui->ShowPanel(PanelNames::LoadGameScenePanel(), ui->priorityAbove(100));
  if (!instance) return;
  instance->isEnterGame = _isEnterGame;
  instance->toPos = _toPos;
  if (_isEnterGame) {
    VelkarLog::Log("Rider_ID___" + std::to_string(GameDataManager::getVali(G_DataType::Rider_ID)));
    UIDemo1SceneMgr::show(false);
  }
  instance->initPage();
  if (!DataController::IsIPTV) return instance->initDoorAnis();
  _isEnterGame ? ClearPanels() : instance->showSlider();
}
void LoadGameSceneUI::Hide() {
  if (!isShown()) return;
  if (instance->isEnterGame || DataController::IsIPTV) return destroyPanel();
  instance->open();
}
void LoadGameSceneUI::returnToHeroScreen() {
  isEnterGame = openFlagF = isShowing = false;
  toPos = 1;
  showSlider();
}
void LoadGameSceneUI::ClearPanels() {
  auto ui = UIManager::instance;
  for (auto& panel : ui->GetPanelNames())
    if (panel != PanelNames::LoadGameScenePanel()) ui->HidePanel(panel, true);
}

void LoadGameSceneUI::onCreate() {
  instance = this;
  subscription = UIManager::instance->PanelEvent.subscribe([this](const std::string& panel, bool isShow, auto&) {
    if (!isShow && panel == PanelNames::LoadGameScenePanel()) onHidden();
  });
}
void LoadGameSceneUI::onDestroy() {
  if (UIManager::instance) UIManager::instance->PanelEvent.unsubscribe(subscription);
}
void LoadGameSceneUI::onHidden() {
  SetProgress(1);
  if (isEnterGame) GameRunUI::Show();
}
void LoadGameSceneUI::open() {
  UIDemo1SceneMgr::show(true);
  openFlagB = true;
  isShowing = false;
  ProgressObj->setActive(false);
  MusicManager::PlayOneShotUI("大门音效", false, 0);
  for (auto* parts : {&ForeDoorMoveAnis, &BackDoorMoveAnis, &CircleAnis})
    for (auto& part : *parts) part->PlayReverse();
}

// ---- The doors -----------------------------------------------------------------------------------------
void LoadGameSceneUI::initPage() {
  ProgressObj->setActive(false);
  isShowing = false;
  uptime = targetProgress = 0;
  for (auto& circle : CircleAnis) circle->object().setLocalScale(circle->from);
  OpenPercent = std::min(OpenPercent, 0.9f);
}
void LoadGameSceneUI::initDoorAnis() {
  openFlagF = openFlagB = false;
  MusicManager::PlayOneShotUI("大门音效", false, 0);
  auto put = [](SimpleTweenAni& door, Vec3 place) { door.object().setLocalPosition(place); };
  for (auto& door : BackDoorMoveAnis) put(*door, isEnterGame ? door->to : door->from);
  for (auto& door : ForeDoorMoveAnis) door->PlayForward();
  if (!isEnterGame)
    for (auto& door : BackDoorMoveAnis) door->PlayForward();
}
float LoadGameSceneUI::closingDuration() const { return ForeDoorMoveAnis.empty() ? 0 : ForeDoorMoveAnis[0]->duration; }

void LoadGameSceneUI::showSlider() {
  if (openFlagF || openFlagB || isShowing) return;
  targetProgress = progress = 0;
  SetProgress(0);
  isShowing = true;
  ProgressObj->setActive(true);
  if (isEnterGame) return ClearPanels();
  KVUIInterface::instance->GotoMenuScene(whileAlive(this, &LoadGameSceneUI::OnMenuLoaded));
}
void LoadGameSceneUI::showCircle() {
  if (openFlagF || openFlagB) return;
  for (auto& circle : CircleAnis) circle->PlayForward();
}
void LoadGameSceneUI::hidePanel() {
  if (openFlagB) destroyPanel();
}

// ---- The bar -------------------------------------------------------------------------------------------
void LoadGameSceneUI::onFrame() {
  if (DataController::IsIPTV ? !isEnterGame : !isShowing) return;
  auto& scenes = *KVUIInterface::instance;
  float read = std::min(std::max(uptime, scenes.GetLevelLoadProgress()), 1.f);
  // Prevents the bar from moving backwards.
  targetProgress = std::max(read, targetProgress);
  constexpr float speed = 0.1f;
  if (isEnterGame && uptime < OpenPercent) uptime += speed * Time::delta;
  if (isEnterGame && !openFlagF && targetProgress >= OpenPercent) {
    openFlagF = true;
    scenes.ActivateScene();
  }
  progress = targetProgress;
  SetProgress(progress);
}
void LoadGameSceneUI::SetProgress(float p) {
  ProgressSlider->value = p;
  text->text = std::to_string(int(p * 100)) + "%";
}

void LoadGameSceneUI::OnMenuLoaded() {
  VelkarLog::Log(toPos ? "GameResultUI : OnMenuLoaded" : "PauseUI  :  OnMenuLoaded");
  bool isReturningFromRace = KVUIInterface::instance->gameModel == GameModel::活动;
  if (toPos && !isReturningFromRace) return KVUIInterface::instance->ShowRandomRolePanel(true);
  UIManager::instance->ShowPanel(PanelNames::MainPanel());
  if (isReturningFromRace)
    UIManager::instance->ShowPanel(PanelNames::ActivityPanel);  // so that the player can start another race
}

}  // namespace game
