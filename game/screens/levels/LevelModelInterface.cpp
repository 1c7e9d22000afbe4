/*
 * Carries out the campaign's requests that need screens, music, payment or logs, by passing them
 * to the managers that own these. An instance is installed in ModelLevelUIController at start-up,
 * and the campaign reaches it through the base interface. Several managers may not exist yet, so
 * those calls are skipped or return null. Stories are the exception: their callback must still run
 * if the panel can't be shown.
 */
#include "game/screens/levels/LevelModelInterface.h"

#include "engine/core/World.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/StoryPanel.h"
#include "game/screens/run/ChallengeResultPanel.h"
#include "game/screens/run/GameResultUI.h"
#include "game/screens/shop/UIPushManager.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

static StartUp start(StartStep::ModelLevelInterface,
                     [] { ModelLevelUIController::ModelLevelImpl = std::make_shared<LevelModelInterface>(); });

// ---- Called by the campaign ----------------------------------------------------------------------
void LevelModelInterface::GameFinish(float point) {
  VelkarLog::Log("GAMEFINISH");
  // The sign of `point` decides a challenge: 0 or more is a success. For other levels the fraction
  // is cut off, so 2.9 is shown as 2.
  if (KVUIInterface::instance->CurLevelType == LevelType::ChallengLv)
    ChallengeResultPanel::Show(point >= 0, 0);
  else
    GameResultUI::Show(int(point));
}
bool LevelModelInterface::shouldShowHelp() {
  return GameDataManager::getCurrentRoleId() == 100 && RoleManager::instance().GetRoleLevel(100) == 1;
}
void LevelModelInterface::EnterModelLevel() { KVUIInterface::instance->GoToLevelModelScene(); }
void LevelModelInterface::ContinueGame() { KVUIInterface::instance->PayResurrect(); }
void LevelModelInterface::ContinueResult(bool isPayOk, int /*cid*/, int /*num*/) {
  // A failed payment does nothing here, so the run isn't resumed.
  if (isPayOk) ContinueGame();
}
void LevelModelInterface::ChallengeZeroStar() {
  auto& screens = *KVUIInterface::instance;
  screens.PayRunCoins(screens.GetPlayerSingleRoundCurrencyWithAdd());
}
void LevelModelInterface::BuyPermanentPhysical(ItemID id, int num, CallBack_Void_B buyResult) {
  constexpr int coinRequestCode = 230, otherRequestCode = 231;
  // Coins are bought under request code 230, everything else under 231. The wrapper drops the two
  // extra numbers of the payment callback and allows `buyResult` to be empty.
  PaymentManager::instance->StartBuyItem(id == ItemID::Coin ? coinRequestCode : otherRequestCode, int(id), num,
                                         [buyResult](bool isBought, int, int) {
                                           if (buyResult) buyResult(isBought);
                                         });
}
std::shared_ptr<PushMessage> LevelModelInterface::GetPushMessage(int levelId, int Position) {
  // Callers must expect null, which is also the result while there is no UIPushManager.
  return UIPushManager::instance ? UIPushManager::instance->GetPushMessage(levelId, Position) : nullptr;
}
void LevelModelInterface::SendGameOverLog(bool result) {
  // Stored before the log is sent, and even if no log can be sent. The sign is dropped, so -350 is
  // saved as 350.
  GameDataManager::setVal(G_DataType::Score_Game, std::abs(KVUIInterface::GetPlayerRunScoreWithAdd()));
  if (auto manager = PravikManager::instance; manager && manager->logSender) manager->logSender->sendPlayLog(result);
}
void LevelModelInterface::StopBGMWhenModelLevelGameOver() {
  if (MusicManager::instance) MusicManager::instance->StopBGM();
}
void LevelModelInterface::PlayStorySound(int soundId) {
  if (MusicManager::instance) MusicManager::instance->PlayStorySound(soundId);
}
void LevelModelInterface::ShowStoryPanel(const StoryClass& story) {
  constexpr int depthAboveMap = 300;
  // Normally StoryPanel calls DoCallBack when the story ends. If the panel can't be shown, it is
  // called here instead; otherwise whatever waits for the story would never continue.
  if (auto panel = showScreen<StoryPanel>(PanelNames::StoryPanel(), depthAboveMap))
    panel->Refresh(story);
  else if (StoryManager::instance)
    StoryManager::instance->DoCallBack();
}

void LevelModelInterface::OnMenuLoaded() {
  VelkarLog::Log("GameOverUI : OnMenuLoaded");
  hidePanel(PanelNames::GameOver);
  // Does nothing if the world has no object called "Start".
  if (auto start = world.find("Start")) start->send("ZoomIn", Need::None);
}

}  // namespace game
