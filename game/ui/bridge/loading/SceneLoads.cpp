// The functions of KVUIInterface that load the scenes.
#include <algorithm>

#include "engine/data/Templates.h"
#include "engine/picture/Texture.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

enum SceneNumber { menuScene = 1, runScene = 2 };

bool KVUIInterface::isLoading() const { return isRunLoadPending || (async && !async->isDone()); }
float KVUIInterface::GetLevelLoadProgress() const {
  float read = async ? async->progress : 0;
  if (loadScene != runScene) return read;
  constexpr float almost = 0.7f;  // while pictures are being loaded, the scene's progress is capped at this value
  if (Texture::areLoading()) read = std::min(read, almost);
  return std::max(read, mInf->getLoadAssetPercent());
}

// ---- Starting a run --------------------------------------------------------------------------------------
static const char* runSceneName() {
  if (KVUIInterface::instance->gameModel == GameModel::活动) return "Race";
  auto levels = ModelLevelManager::instance();
  return levels && levels->defenceLevelNumber() ? "Defence" : "Game";
}
void KVUIInterface::GoToLevelModelScene() {
  if (isLoading()) return;  // the player may have pressed two buttons at once
  // Select the player's own pet again, because they may have borrowed another one in the last run.
  GameDataManager::setVal(G_DataType::Pet_ID, PetManager::m_OnBoatPetId);
  loadScene = runScene;
  async = nullptr;
  isRunLoadPending = true;
  canRunStart = false;
  if (auto music = MusicManager::instance) {
    music->TurnVolumeOn();
    music->PauseBGM();
  }
  startRoutine(LoadLevelModelScene());
}
Routine KVUIInterface::LoadLevelModelScene() {
  mInf->ResetLoadPercent();
  LoadGameSceneUI::Show(true, 0);
  auto door = LoadGameSceneUI::instance;
  float shut = door ? door->closingDuration() : 0;
  co_await seconds(shut);
  loadTemplate("Level/Pictures");  // starts loading the pictures while the doors are closed
  co_await seconds(shut);
  async = Scenes::startLoading(runSceneName());
  async->allowsEntry = canRunStart || !door;
  isRunLoadPending = false;
  if (async->hasFailed && door) door->returnToHeroScreen();
}
void KVUIInterface::ActivateScene() {
  canRunStart = true;
  if (async) async->allowsEntry = true;
}
void KVUIInterface::GotoGameScene() {
  if (MusicManager::instance) MusicManager::instance->PauseBGM();
  loadScene = runScene;
  async = Scenes::startLoading(runScene);
}

// ---- Returning to the menu -------------------------------------------------------------------------------
void KVUIInterface::FreezeRun() {
  RunKeeper::onSceneUnload();
  if (IsDravo()) RunKeeper::hold(this, RunKeeper::Everything);
}
void KVUIInterface::GotoMenuScene(CallBack_Void onLoaded) {
  if (isLoading()) return;
  FreezeRun();
  if (UIManager::instance) LoadGameSceneUI::ClearPanels();
  if (MusicManager::instance) MusicManager::instance->StopBGM();
  GameDataManager::SetCurrentGaming(false);
  CurLevelType = LevelType::KillEnemy;
  startRoutine(LoadMenuScene(std::move(onLoaded)));
}
Routine KVUIInterface::LoadMenuScene(CallBack_Void onLoaded) {
  loadScene = menuScene;
  async = Scenes::startLoading(menuScene);
  while (isLoading()) co_await nextFrame();
  RunKeeper::release(this);
  if (auto stage = DemoSceneManager::instance) stage->ShowScCamera();
  if (MusicManager::instance) MusicManager::instance->PlayMenuBGM();
  DeleteAllLabel();
  if (onLoaded) onLoaded();  // before gameModel is reset, because the callback may use it
  gameModel = GameModel::NormalType;
  GameDataManager::setVal(G_DataType::Game_Mode, int(gameModel));
  LoadGameSceneUI::Hide();
}

}  // namespace game
