// Opens before a level starts and shows the level's goals and rewards, or an offer instead. The level is
// `ModelLevelManager::curLevelID`.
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
  std::shared_ptr<PushMessage> pushMessage;  // the offer; null if there is none

  // ---- Widgets; each vector has one element per star ----
  Ref<Label> nameText, targetText;
  Ref<CommonPushPanel> pushPanel;
  Ref<SceneObject> Information;                // the goals and rewards; hidden if there is an offer
  Ref<SceneObject> itemPrefab, vipItemPrefab;  // templates for rewards, each with an ItemPrefab
  std::vector<Ref<Image>> stars, duigou;       // only shown for stars that the player has earned
  std::vector<Ref<SceneObject>> StarRewards;   // each has a child "RewardsInfo" with a Label
  Ref<SceneObject> rewardPos, vipRewardPos;
  Ref<SceneObject> purchaseVIPButton;
  float xDis = 30;  // distance between two VIP rewards
  Ref<Image> TypeIcon, TargetIcon;

 private:
  void RefreshPage();
  void updateVipButtonCaption();
  void onInventoryChange(int itemId) override;
  void showStars();
  void showRewards();
};

}  // namespace game
