// Lets the campaign call the screens without depending on them: the screens implement this interface. Currently, the
// game calls only `GameFinish`, `ShowStoryPanel`, `GetPushMessage` and `shouldShowHelp`.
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
  virtual void EnterModelLevel() {}            // opens the level's scene
  virtual void GameFinish(float /*point*/) {}  // shows the result; a value below 0 means that the level was lost
  virtual void ContinueGame() {}               // revives the hero, for free or for a price
  virtual void ChallengeZeroStar() {}          // grants the coins collected during the run
  virtual void BuyPermanentPhysical(ItemID /*id*/, int /*num*/, CallBack_Void_B /*buyResult*/) {}
  virtual bool shouldShowHelp() { return false; }  // true while the first hero is selected and is at level 1
  virtual void SendGameOverLog(bool /*result*/) {}
  virtual void StopBGMWhenModelLevelGameOver() {}
  // Returns the offer to show for a level, or null. `Position` is 0 before the level, 1 after a win and 2 after a loss.
  virtual std::shared_ptr<PushMessage> GetPushMessage(int /*levelId*/, int /*Position*/) { return nullptr; }
  virtual void PlayStorySound(int /*soundId*/) {}
  virtual void ShowStoryPanel(const StoryClass&) {}  // calls StoryManager::DoCallBack when the story ends

  // ---- Not implemented by any screen ----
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
  static inline std::shared_ptr<ModelLevelInterface> ModelLevelImpl;  // null until the screens have been initialized
};

}  // namespace game
