// How the levels reach the screens, which they don't know: who shows them stands behind this interface.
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
  virtual void PurchaseDiamond() = 0;
  virtual void PurchaseCoin() = 0;
  virtual void EnterModelLevel() = 0;  // starts the level's scene
  virtual void GameOver() = 0;
  virtual void UpdatePlayer(bool isFirstTime) = 0;
  virtual void ContinueGame() = 0;       // a paid revive
  virtual void ChallengeZeroStar() = 0;  // adds the run's coins
  virtual void BuyPermanentPhysical(ItemID id, int num, CallBack_Void_B buyResult) = 0;
  virtual bool shouldShowHelp() = 0;
  virtual void GamePanelOnClose() = 0;
  virtual void SendGameOverLog(bool result) = 0;
  virtual void StopBGMWhenModelLevelGameOver() = 0;
  virtual void BackModelLevelListAndShow() = 0;
  virtual void PlayGameResultVoice(bool isWin) = 0;
  virtual void SetResurrectMessage(const ChallengeFailedResultMessage&) = 0;
  virtual void ShowRolePropertyUI() = 0;
  // What to offer at a level, or none. 0: before it, 1: after a win, 2: after a loss.
  virtual std::shared_ptr<PushMessage> GetPushMessage(int levelId, int Position) = 0;
  virtual void GameFinish(float point) = 0;  // shows the result; below 0 the level was lost
  virtual void PauseGame() = 0;
  virtual void ResumeGame() = 0;
  virtual void PlayStorySound(int soundId) = 0;
  virtual void PlayStarReward(int index) = 0;
  virtual void ShowEquipGifUI() = 0;
  virtual void ShowStoryPanel(const StoryClass&) = 0;  // at its end it calls StoryManager::DoCallBack
};

struct ModelLevelUIController {
  static inline std::shared_ptr<ModelLevelInterface> ModelLevelImpl;  // none until the screens have started
};

}  // namespace game
