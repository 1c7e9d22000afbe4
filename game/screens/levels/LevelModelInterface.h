// The screens' side of the campaign.
#pragma once
#include "engine/core/Names.h"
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
  void ChallengeZeroStar() override;
  void BuyPermanentPhysical(ItemID id, int num, CallBack_Void_B buyResult) override;
  bool shouldShowHelp() override { return isNewPlayer(); }
  void SendGameOverLog(bool result) override;
  void StopBGMWhenModelLevelGameOver() override;
  std::shared_ptr<PushMessage> GetPushMessage(int levelId, int Position) override;
  void PlayStorySound(int soundId) override;
  void ShowStoryPanel(const StoryClass&) override;

  void PurchaseDiamond() override {}
  void PurchaseCoin() override {}
  void GameOver() override {}
  void UpdatePlayer(bool /*isFirstTime*/) override {}
  void GamePanelOnClose() override {}
  void BackModelLevelListAndShow() override {}
  void PlayGameResultVoice(bool /*isWin*/) override {}
  void SetResurrectMessage(const ChallengeFailedResultMessage&) override {}
  void ShowRolePropertyUI() override {}
  void PauseGame() override {}
  void ResumeGame() override {}
  void PlayStarReward(int /*index*/) override {}
  void ShowEquipGifUI() override {}

  // ---- Beside the interface ----
  void ContinueResult(bool isPayOk, int /*cid*/, int /*num*/);
  void OnMenuLoaded();
  void UpdatePlayer() {}
  void ShowSpecialPage(int /*page*/) {}
};

class LevelModelInit final : public Component {  // marks the levels' place in a scene
 public:
  COMPONENT(LevelModelInit, Component)
};

}  // namespace game
