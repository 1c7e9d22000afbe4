#include "game/screens/levels/ChallengePanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/NewDay.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/ChallengeRewardPanel.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/levels/RewardModel.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(ChallengePanel)

static ModelLevelManager& levels() { return *ModelLevelManager::instance(); }

void ChallengePanel::Show(const SpecialLevelConfig& scfg, int pos, int depth) {
  auto panel = showScreen<ChallengePanel>(PanelNames::ChallengePanel(), depth);
  if (!panel) return;
  panel->sLevelCfg = scfg;
  panel->openPos = pos;
  onNewDay(panel.get(), &ChallengePanel::initPage);
}
void ChallengePanel::Hide() { hidePanel(PanelNames::ChallengePanel()); }

// ---- The page ------------------------------------------------------------------------------------
void ChallengePanel::initPage() {
  int wins = levels().GetSpeLvCompCount(sLevelCfg.ChId);
  bool isComplete = wins >= sLevelCfg.ChCount;
  targetPercent = isComplete ? 1 : float(wins) / float(sLevelCfg.ChCount);
  PercentLbl->text = "0%";
  PercentSlider->value = 0;
  ChCountLbl->text = std::to_string(levels().SpecialLvChCount());
  ChItemPref::fill(ExtraRewards, RewardsPrefab, sLevelCfg.GetExtraRewards(), false);
  ModelName->text = ItemManager::instance->GetItem(sLevelCfg.MainRewardId)->name;
  ImageUtil::SetSprite(ModelQuality, showReward(sLevelCfg.MainRewardId, {RolePos, WeaponPos, PetPos, DevicePos}));
  BtnChal->setActive(!isComplete);
  BtnGet->setActive(isComplete);
  updateChallengeButton();
  setGrey(BtnGet, levels().GetSpeLvState(sLevelCfg.ChId));
}
void ChallengePanel::updateChallengeButton() {
  setGrey(BtnChal, levels().SpecialLvChCount() <= 0 || !levels().isOpen(sLevelCfg.LevelId));
}
void ChallengePanel::onInventoryChange(int itemId) {
  if (itemId == int(ItemID::GameLevel)) updateChallengeButton();
}
void ChallengePanel::onFrame() {
  float& shown = PercentSlider->value;
  if (shown == targetPercent) return;
  shown = lerp(shown, targetPercent, float(Time::realDelta));
  if (std::abs(shown - targetPercent) <= 0.01f) shown = targetPercent;
  PercentLbl->text = std::to_string(int(shown * 100)) + "%";
}

// ---- Buttons -------------------------------------------------------------------------------------
void ChallengePanel::StartChallenge() {
  playClickSound();
  if (levels().SpecialLvChCount() <= 0) return refuse("今日挑战次数已用完");
  if (!levels().isOpen(sLevelCfg.LevelId)) return;  // the button is grey
  levels().curLevelID = sLevelCfg.LevelId;
  levels().enterGame();
  auto& screens = *KVUIInterface::instance;
  screens.CurLevelType = LevelType::ChallengLv;
  screens.CurChallengeId = sLevelCfg.ChId;
  Hide();
  if (openPos == 0) {
    GameLevelsPanel::Hide();
    hidePanel("RolesPanel");
  }
  screens.GoToLevelModelScene();
}
void ChallengePanel::GetRewards() {
  if (levels().GetSpeLvState(sLevelCfg.ChId)) return refuse("奖励已领取");
  ChallengeRewardPanel::Show(sLevelCfg, ChallengeRewardType::获得主奖励);
}
void ChallengePanel::OnPrevRewards() { ChallengeRewardPanel::Show(sLevelCfg, ChallengeRewardType::预览); }
void ChallengePanel::OnClose() {
  Hide();
  if (openPos == 1) {
    hidePanel(PanelNames::GameRun());
    return LoadGameSceneUI::Show(false, 1);
  }
  auto& map = GameLevelsPanel::instance;
  if (map && map->object().isActive()) map->RefershNewLevelPage(false);
}

}  // namespace game
