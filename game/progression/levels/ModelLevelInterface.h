// How the levels reach the screens, which they don't know: who shows them stands behind this interface, and overrides
// what he answers.
#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace game {

struct ChallengeFailedResultMessage;
struct PushMessage;
struct StoryClass;

class ModelLevelInterface {
 public:
  virtual ~ModelLevelInterface() = default;
  virtual void EnterModelLevel() {}            // starts the level's scene
  virtual void GameFinish(float /*point*/) {}  // shows the result; below 0 the level was lost
  virtual void ContinueGame() {}               // a paid revive
  virtual void ChallengeZeroStar() {}          // adds the run's coins
  virtual void BuyPermanentPhysical(ItemID /*id*/, int /*num*/, CallBack_Void_B /*buyResult*/) {}
  virtual bool shouldShowHelp() { return false; }  // is he new to the game?
  virtual void SendGameOverLog(bool /*result*/) {}
  virtual void StopBGMWhenModelLevelGameOver() {}
  // What to offer at a level, or none. 0: before it, 1: after a win, 2: after a loss.
  virtual std::shared_ptr<PushMessage> GetPushMessage(int /*levelId*/, int /*Position*/) { return nullptr; }
  virtual void PlayStorySound(int /*soundId*/) {}
  virtual void ShowStoryPanel(const StoryClass&) {}  // at its end it calls StoryManager::DoCallBack

  // ---- Told, and answered by no screen ----
  virtual void PurchaseDiamond() {}
  virtual void PurchaseCoin() {}
  virtual void GameOver() {}
  virtual void UpdatePlayer(bool /*isFirstTime*/) {}
  virtual void GamePanelOnClose() {}
  virtual void BackModelLevelListAndShow() {}
  virtual void PlayGameResultVoice(bool /*isWin*/) {}
  virtual void SetResurrectMessage(const ChallengeFailedResultMessage&) {}
  virtual void ShowRolePropertyUI() {}
  virtual void PauseGame() {}
  virtual void ResumeGame() {}
  virtual void PlayStarReward(int /*index*/) {}
  virtual void ShowEquipGifUI() {}
};

struct ModelLevelUIController {
  static inline std::shared_ptr<ModelLevelInterface> ModelLevelImpl;  // none until the screens have started
};

}  // namespace game
