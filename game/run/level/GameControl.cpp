#include "game/run/level/GameControl.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/enemies/defence/Defense.h"
#include "game/run/level/ActivityManager.h"
#include "game/run/level/DravoUIGameInterface.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/StartCGCtrl.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/SkillManager.h"
#include "game/services/logs/StepLogs.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/bridge/ItemDropMgr.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/RunScreens.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(GameControl)
REGISTER(ProjectControl)

Ref<GameControl> GameControl::Instance() { return sceneInstance<GameControl>(); }

void GameControl::onStart() {
  Master::SetState(GameState::Start);
  Master::SetGameMode(GameMode::NormalRun);  // the previous run may have ended in another mode
  GameDataManager::Initialize();
  GameDataManager::ResetInGame();
  ItemDropMgr::LevelInit();
  CommonDefine::FreeResurrectionGiftInaGameCount = 0;
  if (auto skills = SkillManager::Instance()) skills->Initialize();
  if (isLevelMode)
    InitLevelMode();
  else if (auto activity = ActivityManager::Instance())
    activity->Initialize();
  if (auto tutorial = TutorialManager::Instance()) tutorial->Initialize();
  if (auto assets = AssetManager::Instance()) assets->LoadAsset(whileAlive(this, &GameControl::OnAssetLoaded));
}

void GameControl::onDestroy() { RunKeeper::onSceneUnload(); }

void GameControl::InitLevelMode() {
  auto level = LevelModelManager::Instance();
  if (!level) return;
  level->Initialize();
  if (auto ground = GroundManager::Instance()) ground->InitLevelModel(level->levelID);
}
void GameControl::OnAssetLoaded() {
  VelkarLog::Log("OnAssetLoaded");
  if (auto pool = SpawnManager::Instance()) pool->Initialize(whileAlive(this, &GameControl::OnSpawnLoaded));
}
void GameControl::OnSpawnLoaded() {
  VelkarLog::Log("OnSpawnLoaded");
  if (auto ground = GroundManager::Instance()) ground->Initialize();
  PlayerControl::Instance()->playerContainer->Init(whileAlive(this, &GameControl::OnPlayerCreated));
}
void GameControl::OnPlayerCreated() { StartCG(); }
void GameControl::StartCG() {
  if (StartCGCtrl::Instance) {
    StartCGCtrl::Instance->StartCG();
  } else {
    StartGame();
    HideLoading();
  }
  if (MusicManager::instance) MusicManager::instance->PlayBGM1();
  DevieceLogManager::SendStartGameStep();
}
void GameControl::HideLoading() {
  if (!UIManager::instance) return;
  if (LoadGameSceneUI::instance) return LoadGameSceneUI::Hide();
  UIDemo1SceneMgr::show(false);  // reached only if the scene was loaded without the loading screen
  KVUIInterface::ShowRunScreen();
}
void GameControl::StartGame() {
  Master::SetState(GameState::Running);
  Master::SetGameMode(GameMode::NormalRun);
  Master::canPause = true;
}
void GameControl::StartDefense() {
  auto creator = world.find("MonsterCreater");
  defenseTrigger = creator ? creator->get<DefenseTrigger>() : nullptr;
  if (defenseTrigger) defenseTrigger->InitDefense();
}

void ProjectControl::onStart() {
  object().keepOnLoad();
  if (KVUIInterface::instance) KVUIInterface::instance->SetUIInterface(std::make_shared<DravoUIGameInterface>());
}

}  // namespace game
