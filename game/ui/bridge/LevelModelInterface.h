// The screens' side of the campaign.
#pragma once
#include "game/progression/levels/ModelLevelInterface.h"

namespace game {

class LevelModelInterface : public ModelLevelInterface {
 public:
  static void Choose(int level);  // the one that the next run plays
  static void ChooseNext();       // if there is another one
  static bool isNewPlayer();      // he has only the first hero, and has not trained him

  void GameFinish(float point) override;
  void EnterModelLevel() override;
  void ContinueGame() override;
  bool shouldShowHelp() override { return isNewPlayer(); }
  void StopBGMWhenModelLevelGameOver() override;
  void ShowStoryPanel(const StoryClass&) override;
  std::shared_ptr<PushMessage> GetPushMessage(int levelId, int Position) override;
  void BuyPermanentPhysical(ItemID, int /*num*/, CallBack_Void_B buyResult) override { buyResult(false); }

  void PurchaseDiamond() override {}
  void PurchaseCoin() override {}
  void GameOver() override {}
  void UpdatePlayer(bool /*isFirstTime*/) override {}
  void ChallengeZeroStar() override {}
  void GamePanelOnClose() override {}
  void SendGameOverLog(bool /*result*/) override {}
  void BackModelLevelListAndShow() override {}
  void PlayGameResultVoice(bool /*isWin*/) override {}
  void SetResurrectMessage(const ChallengeFailedResultMessage&) override {}
  void ShowRolePropertyUI() override {}
  void PauseGame() override {}
  void ResumeGame() override {}
  void PlayStorySound(int /*soundId*/) override {}
  void PlayStarReward(int /*index*/) override {}
  void ShowEquipGifUI() override {}
};

}  // namespace game
