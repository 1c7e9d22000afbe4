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

class GameResultUI final : public IptvPanel {  // a level's end, won or lost
 public:
  COMPONENT(GameResultUI, IptvPanel, (restartText, "needed"), (stars, "needed"), (sucessObj, "needed"),
            (failObj, "needed"), (RolePos, "needed"), (TaskDescription, "needed"), (RenWuDaChen, "needed"),
            (TargetIcon, "needed"), (vipGift, "needed"), (vipOffer, "needed"), (coins, "needed"), (things, "needed"),
            (thing, "needed"), overMessage, finalPoint, isGetVipReward, starIndex, pushPanel, objPreView, RefreshPage,
            ShakePanel, ShowVip, OnClose, OnMenu)
  static inline Ref<GameResultUI> instance;
  Ref<Label> restartText;         // on the button that leads on
  std::vector<Ref<Image>> stars;  // each falls into its place when shown
  Ref<SceneObject> sucessObj, failObj, RolePos;
  Ref<Label> TaskDescription;
  Ref<Image> RenWuDaChen, TargetIcon;  // a stamp: reached or not; the goal
  Ref<Button> vipGift;                 // takes the reward of who is VIP
  Ref<SceneObject> vipOffer;           // in its place for everybody else
  Ref<Label> coins;                    // what it brought, and more with each star
  Ref<SceneObject> things, thing;      // besides: where they lie, and a template with a ChItemPref
  Ref<CommonPushPanel> pushPanel;      // takes the hero's place when there is something to offer
  Ref<SceneObject> objPreView;         // shown with it
  GameOverMessage overMessage;
  int finalPoint = 0;
  bool isGetVipReward = false;  // he has asked for it
  int starIndex = 0;            // the last one shown
  void onCreate() override { instance = this; }

  static void Show(int point);  // once a run: pays its coins and rewards. Below 0 it was lost
  void RefreshPage();           // only shows them
  void ShakePanel();            // a star has fallen
  void ShowVip();
  void OnClose();
  void OnMenu();
  static std::string DescribeGoal(const std::string& target, LevelType, int reached);  // in place of its "x"

 private:
  static bool isVip();
  bool isWon() const { return overMessage.starNumber > 0; }
  void AddCoin();
  void CheckIosHandle();  // asks for a comment
  void takeResult();
  void giveVipReward();
  void showVipButton();
  void showHeroOrOffer();
  Routine ShowStarAni();
  void showGains();
  void onOwnedChange(int itemId) override;
  int runCoins_ = 0;
  bool isVipRewardGiven_ = false;
};

}  // namespace game
