#include "game/screens/run/ChallengeResultPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/ChallengePanel.h"
#include "game/screens/levels/ChallengeRewardPanel.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(ChallengeResultPanel)
REGISTER(BackMenuUI)
REGISTER(GamePushPanel)

void ChallengeResultPanel::Show(bool isSuccess, int depth) {
  if (!UIManager::instance) return;
  UIManager::instance->ShowPanel(PanelNames::ChallengeResultPanel(), depth);
  if (!instance) return;
  instance->success = isSuccess;
  instance->initPage();
}
void ChallengeResultPanel::Hide() { UIManager::instance->HidePanel(PanelNames::ChallengeResultPanel()); }

void ChallengeResultPanel::initPage() {
  SuccessTitel->setActive(success);
  FailTitle->setActive(!success);
  auto levels = ModelLevelManager::instance();
  curChId = KVUIInterface::instance->CurChallengeId;
  sLevelCfg = levels->GetSpecialMessage(curChId);
  if (success) {
    grantRunCoins();
    levels->SetSpecialLvChCount(std::max(levels->SpecialLvChCount() - 1, 0));
    levels->SetSpeLvCompCount(curChId, levels->GetSpeLvCompCount(curChId) + 1);
  } else {
    // Discard the run's coins, so that they aren't granted if the player quits the game now.
    GameDataManager::resetVal(G_DataType::Coin_Collection);
  }
  bool hasRequiredCount = sLevelCfg && sLevelCfg->ChCount > 0;
  targetPercent =
      hasRequiredCount ? std::min(float(levels->GetSpeLvCompCount(curChId)) / float(sLevelCfg->ChCount), 1.f) : 0;
  PercentSlider->value = 0;
  PercentLbl->text = "0%";
  continueBtn->caption = isComplete() ? "完成" : "继续挑战";
}
void ChallengeResultPanel::grantRunCoins() const {
  auto& screens = *KVUIInterface::instance;
  if (success) screens.PayRunCoins(screens.GetPlayerSingleRoundCurrencyWithAdd());
}
void ChallengeResultPanel::onFrame() {
  float& shown = PercentSlider->value;
  if (shown == targetPercent) return;
  shown = lerp(shown, targetPercent, std::min(float(Time::realDelta), 1.f));
  if (std::abs(shown - targetPercent) < 0.01f) shown = targetPercent;
  PercentLbl->text = std::to_string(int(shown * 100)) + "%";
}

bool ChallengeResultPanel::isComplete() const {
  return !sLevelCfg || ModelLevelManager::instance()->GetSpeLvCompCount(curChId) >= sLevelCfg->ChCount;
}
void ChallengeResultPanel::OnClickChest() {
  if (PercentSlider->value != targetPercent || !sLevelCfg) return;
  if (!isComplete()) return ChallengeRewardPanel::Show(*sLevelCfg, ChallengeRewardType::预览);
  if (!ModelLevelManager::instance()->GetSpeLvState(curChId))
    return ChallengeRewardPanel::Show(*sLevelCfg, ChallengeRewardType::获得主奖励);
  refuse("奖励已领取");
}
void ChallengeResultPanel::OnCotinue() {
  if (AccidentalTaps::reject()) return;  // the player may still have been steering the hero
  if (!object().isActive() || isComplete()) return OnClose();
  grantRunCoins();
  Hide();
  constexpr int fromRun = 1;
  ChallengePanel::Show(*sLevelCfg, fromRun, 0);
}
void ChallengeResultPanel::OnClose() {
  if (!object().isActive() || AccidentalTaps::reject()) return;
  grantRunCoins();  // more coins may have been collected since the panel was opened
  LoadGameSceneUI::Show(false, 1);
}

void BackMenuUI::OnConfirm() {
  if (!object().isActive()) return;  // this screen has already been closed
  KVUIInterface::instance->PayRunCoins(KVUIInterface::instance->GetPlayerSingleRoundCurrency());
  LoadGameSceneUI::Show(false, 1);
}
void BackMenuUI::OnClose() { UIManager::instance->HidePanel(PanelNames::BackMainPanel); }

Routine BackMenuUI::UpdateRole() {
  co_await seconds(1);
  auto stage = world.find("Start");
  if (stage) stage->send("UpdateBoatAndRoles", KVUIInterface::instance->GetSelectedRoleId(), Need::None);
}

void GamePushPanel::OnMenu() { LoadGameSceneUI::Show(false, 1); }

}  // namespace game
