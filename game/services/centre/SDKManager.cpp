/*
 * Publishes the build's settings component as a shared instance, copies its define symbol into the
 * game data, and forwards rank, score and exit requests to the managers that handle them. Either
 * `onCreate` or an earlier `Instance()` call can register the component.
 */
#include "game/services/centre/SDKManager.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(SDKManager)

void SDKManager::onCreate() {
  object().keepOnLoad();
  initializeInstance();
}
Ref<SDKManager> SDKManager::Instance() {
  if (instance) return instance;
  auto holder = world.find("SDKManager");
  // If the object is found before its `onCreate` has run, `onCreate` repeats the same steps later,
  // so `initializeInstance` has to tolerate running twice.
  if (auto found = holder ? holder->get<SDKManager>() : nullptr) found->initializeInstance();
  return instance;
}
void SDKManager::initializeInstance() {
  instance = this;
  GameDataManager::Initialize();
  GameDataManager::setVal(G_DataType::Channel_ScriptDefineSymbol, scriptDefineSymbol);
}
void SDKManager::Initialize() {
  Log::e("scriptDefineSymbol===" + scriptDefineSymbol);
  GameDataManager::setCurrentChannel(GameChannel::NORMAL);
}

bool SDKInstance::ShowRank(const std::string& defaultPanelName) {
  auto manager = PravikManager::Instance();
  // The result is false even after the panel has been shown.
  if (manager && manager->mUIInf) manager->mUIInf->ShowPanel(defaultPanelName, 0);
  return false;
}
void SDKInstance::SubmitScore(int score) {
  if (auto sdk = PravikManager::sdk()) sdk->addRankData(score);
}
void SDKInstance::ExitGame() { PaymentManager::instance->paymentSdk->exitGame(); }

}  // namespace game
