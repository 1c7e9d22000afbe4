#pragma once
#include "game/progression/levels/LevelMessages.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

class CommonPushPanel;

class GameResultUI final : public IptvPanel {  // shows the result of a run, except for challenges
 public:
  COMPONENT(GameResultUI, IptvPanel, (restartText, "needed"), (stars, "needed"), (sucessObj, "needed"),
            (failObj, "needed"), (RolePos, "needed"), (TaskDescription, "needed"), (RenWuDaChen, "needed"),
            (TargetIcon, "needed"), (vipGift, "needed"), (vipOffer, "needed"), (coins, "needed"), (things, "needed"),
            (thing, "needed"), overMessage, finalPoint, isGetVipReward, starIndex, pushPanel, objPreView, RefreshPage,
            ShakePanel, ShowVip, OnClose, OnMenu)
  static inline Ref<GameResultUI> instance;
  Ref<Label> restartText;         // says "next level" or "play again"
  std::vector<Ref<Image>> stars;  // the stars drop into place one after another
  Ref<SceneObject> sucessObj, failObj, RolePos;
  Ref<Label> TaskDescription;
  Ref<Image> RenWuDaChen;          // stamp that shows whether the goal was reached
  Ref<Image> TargetIcon;           // icon of the goal
  Ref<Button> vipGift;             // button for the VIP reward; only shown to VIPs
  Ref<SceneObject> vipOffer;       // button that opens the VIP offer; never shown to VIPs
  Ref<Label> coins;                // coins earned in the level, including rewards for the stars shown so far
  Ref<SceneObject> things;         // container for all other rewards
  Ref<SceneObject> thing;          // template for a reward, with a ChItemPref
  Ref<CommonPushPanel> pushPanel;  // shown instead of the hero if there is an offer
  Ref<SceneObject> objPreView;     // shown together with `pushPanel`
  GameOverMessage overMessage;
  int finalPoint = 0;
  bool isGetVipReward = false;  // true once the player has claimed the VIP reward with `vipGift`
  int starIndex = 0;            // index of the last star shown
  void onCreate() override { instance = this; }

  // Grants the run's coins and rewards, so call this only once per run. `point` is negative if the level was lost.
  static void Show(int point);
  void RefreshPage();  // updates the panel and replays the star animation
  void ShakePanel();   // called when a star has dropped into place
  void ShowVip();
  void OnClose();
  void OnMenu();

 private:
  static bool isVip();
  bool isVictory() const { return overMessage.starNumber > 0; }
  std::string describeGoal() const;
  void AddCoin();
  void CheckIosHandle();  // on iOS, may ask the player for a review
  void processResult();
  void giveVipReward();
  void updateVipButtons();
  void showHeroOrOffer();
  Routine ShowStarAni();
  void showRewards();
  void onInventoryChange(int itemId) override;
  int runCoins_ = 0;
  bool isVipRewardGiven_ = false;
};

}  // namespace game
