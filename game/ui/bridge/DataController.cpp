#include "game/ui/bridge/DataController.h"

#include "engine/core/Program.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/story/StoryManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/run/level/GameControl.h"
#include "game/screens/run/GameRunUI.h"
#include "game/ui/bridge/LevelModelInterface.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(DataController)

void DataController::onCreate() {
  instance = this;
  IsIPTV = Program::platform == Platform::TvBox;
  IsIos = Program::platform == Platform::IPhone;
}
static void startProgression() {
  auto levels = ModelLevelManager::instance();
  if (!levels) return;  // a scene without it
  RoleManager::instance().Initialize();
  levels->Initialize();
  ModelLevelUIController::ModelLevelImpl = std::make_shared<LevelModelInterface>();
  if (VipManager::instance) VipManager::instance->Initialize();
  if (StoryManager::instance) StoryManager::instance->Initialize();
  if (auto pets = PetManager::SharedPetManager()) pets->Initialize(std::make_shared<DefaultPetInfImpl>());
  if (levels->curLevelID <= 0)
    LevelModelInterface::Choose(std::min(levels->lastLevelIndex(), levels->getLevelNumber()));
}
void DataController::onStart() {
  startProgression();
  if (!IsIPTV && IptvManager::Instance) destroy(refTo(&IptvManager::Instance->object()));
  if (!UIManager::instance) return;
  UIManager::instance->PanelEvent.subscribe([](const std::string& panel, bool isShow, auto&) {
    if (!isShow && panel == PanelNames::LoadGameScene() && GameControl::Instance()) GameRunUI::Show();
  });
}

}  // namespace game
