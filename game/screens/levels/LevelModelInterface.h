// Lets the campaign open screens, such as the result of a level (see ModelLevelInterface.h).
#pragma once
#include "engine/core/Names.h"
#include "game/progression/levels/ModelLevelInterface.h"

namespace game {

class LevelModelInterface : public ModelLevelInterface {
 public:
  void GameFinish(float point) override;
  void EnterModelLevel() override;
  void ContinueGame() override;
  void ChallengeZeroStar() override;
  void BuyPermanentPhysical(ItemID id, int num, CallBack_Void_B buyResult) override;
  bool shouldShowHelp() override;  // true while the first hero is selected and hasn't been upgraded
  void SendGameOverLog(bool result) override;
  void StopBGMWhenModelLevelGameOver() override;
  std::shared_ptr<PushMessage> GetPushMessage(int levelId, int Position) override;
  void PlayStorySound(int soundId) override;
  void ShowStoryPanel(const StoryClass&) override;

  // ---- Not part of ModelLevelInterface ----
  void ContinueResult(bool isPayOk, int /*cid*/, int /*num*/);
  void OnMenuLoaded();
  using ModelLevelInterface::UpdatePlayer;
  void UpdatePlayer() {}
  void ShowSpecialPage(int /*page*/) {}
};

}  // namespace game
