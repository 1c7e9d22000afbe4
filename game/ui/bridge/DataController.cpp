#include "game/ui/bridge/DataController.h"

#include "engine/core/Program.h"
#include "game/run/level/GameControl.h"
#include "game/ui/bridge/GameRunUI.h"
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
void DataController::onStart() {
  if (!IsIPTV && IptvManager::Instance) destroy(refTo(&IptvManager::Instance->object()));
  if (!UIManager::instance) return;
  UIManager::instance->PanelEvent.subscribe([](const std::string& panel, bool isShow, auto&) {
    if (!isShow && panel == PanelNames::LoadGameScene() && GameControl::Instance()) GameRunUI::Show();
  });
}

}  // namespace game
