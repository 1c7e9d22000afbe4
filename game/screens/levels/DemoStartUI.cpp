#include "game/screens/levels/DemoStartUI.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/CommonPushPanel.h"
#include "game/screens/shop/UIPushManager.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/widgets/ItemPrefab.h"

namespace game {

REGISTER(DemoStartUI)

constexpr int beforeLevel = 0;  // tells UIPushManager that the offer is shown before a level, not after it

void DemoStartUI::Hide() { hidePanel(PanelNames::DemoStartPanel()); }

void DemoStartUI::onEnable() {
  IptvPanel::onEnable();
  showMessage = ModelLevelManager::instance()->getLevelShowMessage();
  auto& offers = UIPushManager::instance;
  pushMessage = offers ? offers->GetPushMessage(showMessage.id, beforeLevel) : nullptr;
  RefreshPage();
  if (pushMessage) pushPanel->Init(beforeLevel);
}

// ---- The page ------------------------------------------------------------------------------------
void DemoStartUI::RefreshPage() {
  setVisible(purchaseVIPButton, !DataController::IsOperator() && !DataController::UseValidateUI(false));
  updateVipButtonCaption();
  auto kind = ModelLevelManager::instance()->GetTypeNmae(int(showMessage.levelType));
  nameText->text = translate(kind) + "·" + showMessage.levelName;
  auto& goals = showMessage.starTargets;
  targetText->text = ModelLevelMessage::insertCount(showMessage.target, 'x', goals.empty() ? "" : goals.back());
  ImageUtil::SetSprite(TargetIcon, showMessage.iconSprite);
  showStars();
  showRewards();
  setVisible(pushPanel, bool(pushMessage));
  setVisible(Information, !pushMessage);
}
void DemoStartUI::onInventoryChange(int itemId) {
  if (itemId != int(ItemID::VIP)) return;
  showMessage = ModelLevelManager::instance()->getLevelShowMessage();
  RefreshPage();
}
void DemoStartUI::updateVipButtonCaption() {
  bool isMember = VipManager::instance && VipManager::instance->getVipLevel() > 0;
  if (purchaseVIPButton) purchaseVIPButton->get<Button>()->caption = isMember ? "VIP特权" : "成为VIP";
}
void DemoStartUI::showStars() {
  for (size_t i = 0; i < stars.size(); ++i) {
    StarRewards.at(i)->find("RewardsInfo")->get<Label>()->text =
        i < showMessage.Star_Reward.size() ? describeItems(showMessage.Star_Reward[i]) : "";
    bool isEarned = int(i) < showMessage.starNumber;
    setVisible(stars[i], isEarned);
    setVisible(duigou.at(i), isEarned);
  }
}
void DemoStartUI::showRewards() {
  auto fill = [](Ref<SceneObject> place, Ref<SceneObject> source, const ItemList& items, float step) {
    UI_TransformExtension::DeleteAllChild(place);
    for (size_t i = 0; i < items.size(); ++i) {
      auto cell = UI_TransformExtension::AddChild(place, source);
      cell->setLocalPosition({step * float(i), 0, 0});
      cell->get<ItemPrefab>()->Init(*items[i]);
    }
  };
  fill(rewardPos, itemPrefab, showMessage.levelRewards, 0);
  fill(vipRewardPos, vipItemPrefab, showMessage.vipReward, xDis);
}

// ---- Buttons -------------------------------------------------------------------------------------
void DemoStartUI::StartGame() {
  if (MusicManager::instance) MusicManager::instance->StopUIMusic();
  playClickSound();
  Hide();
  GameLevelsPanel::Hide();
  hidePanel("RolesPanel");
  KVUIInterface::instance->GoToLevelModelScene();
}
void DemoStartUI::VipClick() {
  LogSender::Press("关卡详情页面", "显示VIP页面按钮");
  playClickSound();
  VipShowPanel::Show("关卡详情页面");
}
void DemoStartUI::OnClose() {
  playClickSound();
  if (auto& stage = DemoSceneManager::instance; stage && stage->PrevBox) stage->PrevBox->Reset();
  hidePanel(PanelNames::DemoStartPanel(), true);
}

}  // namespace game
