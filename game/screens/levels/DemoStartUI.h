// A level before it is played: its goals and rewards, or an offer in their place. It shows the current level of
// ModelLevelManager.
//
//   showPanel(PanelNames::DemoStartPanel(), 150);
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelMessages.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class CommonPushPanel;
struct PushMessage;

class DemoStartUI final : public IptvPanel {
 public:
  COMPONENT(DemoStartUI, IptvPanel, nameText, pushPanel, itemPrefab, vipItemPrefab, targetText, stars, duigou,
            rewardPos, vipRewardPos, purchaseVIPButton, xDis, Information, StarRewards, TypeIcon, TargetIcon, StartGame,
            VipClick, OnClose)
  static void Hide();
  void onEnable() override;

  void StartGame();
  void VipClick();
  void OnClose();

  ModelLevelShowMessage showMessage;
  std::shared_ptr<PushMessage> pushMessage;  // an offer, or none

  // ---- Its parts; stars come in their order ----
  Ref<Label> nameText, targetText;
  Ref<CommonPushPanel> pushPanel;
  Ref<SceneObject> Information;                // in its place, without an offer
  Ref<SceneObject> itemPrefab, vipItemPrefab;  // templates with an ItemPrefab
  std::vector<Ref<Image>> stars, duigou;       // of those that were earned
  std::vector<Ref<SceneObject>> StarRewards;   // each with a text "RewardsInfo"
  Ref<SceneObject> rewardPos, vipRewardPos;
  Ref<SceneObject> purchaseVIPButton;
  float xDis = 30;  // from one reward for VIPs to the next
  Ref<Image> TypeIcon, TargetIcon;

 private:
  void RefreshPage();
  void nameVipButton();
  void onOwnedChange(int itemId) override;
  std::string targetOfLevel() const;
  void showStars();
  void showRewards();
};

}  // namespace game
