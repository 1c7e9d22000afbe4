#include "game/services/centre/PravikManager.h"

#include "engine/core/Log.h"
#include "engine/picture/Picture.h"
#include "game/common/log/Log.h"
#include "game/common/utility/Consent.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(PravikManager)

std::shared_ptr<LanguageInf> PravikManager::mLanguageInf = std::make_shared<LanguageInf>();

Ref<PravikManager> PravikManager::Instance() {
  if (!instance) instance = world.findFirst<PravikManager>();
  return instance;
}
Ref<PravikSDK> PravikManager::sdk() {
  auto manager = Instance();
  return manager ? manager->pravikSDK : nullptr;
}

void PravikManager::onCreate() {
  Log::e("PravikManager");
  instance = this;
  if (PaymentManager::isInited) return start();
  PaymentManager::onResult = whileAlive(this, &PravikManager::start);
}
void PravikManager::start() { InitPravikManager(std::make_shared<EmptyGameDataInf>()); }
void PravikManager::InitPravikManager(std::shared_ptr<UIInf> inf) {
  if (!mUIInf) mUIInf = std::move(inf);
  object().keepOnLoad();
  logSender = get<LogSender>();
  pravikSDK = get<PravikSDK>();
  Consent::whenGiven(whileAlive(this, [this] {
    pravikSDK->initSDK();
    logSender->Initialize();
  }));
}
void PravikManager::RegisterUIInf(std::shared_ptr<UIInf> inf) { mUIInf = std::move(inf); }
void PravikManager::RegisterLanguageInf(std::shared_ptr<LanguageInf> inf) {
  Log::e("RegisterLanguageInf:");
  mLanguageInf = std::move(inf);
}
void PravikManager::ShowAlertTip(const std::string& message) {
  if (auto manager = Instance(); manager && manager->mUIInf) manager->mUIInf->ShowAlertTip(message);
}
bool PravikManager::isLandscape() {
  Vec2 size = Picture::size();
  return size.x > size.y;
}

void PravikManager::SDKDialogShow(std::string s) {
  engine::Log::info("SDKDialogShow >> " + s);
  bool isShown = s == "1";
  dialogCount += isShown ? 1 : -1;
  OnSDKDialogShowEvent2.notify(isShown, dialogCount);
  OnSDKDialogShowEvent.notify(isShown);
}

}  // namespace game
