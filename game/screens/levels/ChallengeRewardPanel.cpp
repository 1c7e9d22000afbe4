#include "game/screens/levels/ChallengeRewardPanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/ChallengePanel.h"
#include "game/screens/levels/RewardModel.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(ChallengeRewardPanel)
REGISTER(ChItemPref)

void ChallengeRewardPanel::Show(const SpecialLevelConfig& cfg, ChallengeRewardType ctype, int /*depth*/) {
  constexpr int depthAboveAll = 600;
  auto panel = showScreen<ChallengeRewardPanel>(PanelNames::ChallengeRewardPanel(), depthAboveAll);
  if (!panel) return;
  panel->slevelCfg = cfg;
  panel->chType = ctype;
  panel->initPage();
}
void ChallengeRewardPanel::Hide() { hidePanel(PanelNames::ChallengeRewardPanel(), true); }

void ChallengeRewardPanel::initPage() {
  using enum ChallengeRewardType;
  PrevObj->setActive(chType == 预览);
  ModelObj->setActive(chType == 获得主奖励);
  ItemsObj->setActive(chType == 获得额外奖励);
  int reward = slevelCfg.MainRewardId;
  auto& extraRewards = slevelCfg.GetExtraRewards();
  std::string name = ItemManager::instance->GetItem(reward)->name;
  switch (chType) {
    case 预览:
      ModelNamePv->text = name;
      showReward(reward, {RolePosPv, WeaponPosPV, PetPosPv, DevicePosPv});
      return ChItemPref::fill(ExtraRewardsPv, RewardsPrefab, extraRewards, false);
    case 获得主奖励:
      ModelNameMd->text = name;
      showReward(reward, {RolePosMd, WeaponPosMd, PetPosMd, DevicePosMd});
      return;
    case 获得额外奖励: return ChItemPref::fill(ExtraRewardsIm, RewardsPrefab, extraRewards, true);
  }
}

void ChallengeRewardPanel::OnClose() {
  using enum ChallengeRewardType;
  if (!object().isActive()) return;  // this screen has already been closed
  if (chType == 获得主奖励) giveMainReward();
  if (chType == 获得额外奖励) giveExtraRewards();
  auto won = slevelCfg;
  bool shouldShowExtraRewards = chType == 获得主奖励;
  Hide();
  if (shouldShowExtraRewards) Show(won, 获得额外奖励);
}
void ChallengeRewardPanel::giveMainReward() {
  if (isOwned(slevelCfg.MainRewardId)) return;
  ItemManager::instance->AddItem(slevelCfg.MainRewardId, 1);
  congratulate(translate("恭喜你获得") + ItemManager::instance->GetItem(slevelCfg.MainRewardId)->name);
}
void ChallengeRewardPanel::giveExtraRewards() {
  auto levels = ModelLevelManager::instance();
  if (levels->GetSpeLvState(slevelCfg.ChId)) return;
  levels->SetSpeLvState(slevelCfg.ChId);
  if (auto& challenge = ChallengePanel::instance) setGrey(challenge->BtnGet, true);
  std::string text = translate("恭喜你获得");
  for (auto& item : slevelCfg.GetExtraRewards()) {
    ItemManager::instance->AddItem(item->itemId, item->Count());
    text += std::to_string(item->Count()) + item->name + "\n";
  }
  congratulate(text);
}

void ChItemPref::Show(const Item& item, bool showCount) {
  ImageUtil::SetSprite(Icon, item.spriteName);
  CountLbl->text = "×" + std::to_string(item.Count());
  CountLbl->object().setActive(showCount);
}
void ChItemPref::fill(Ref<SceneObject> place, Ref<SceneObject> prefab, const ItemList& items, bool showCount) {
  UI_TransformExtension::DeleteAllChild(place);
  for (auto& item : items) UI_TransformExtension::AddChild(place, prefab)->get<ChItemPref>()->Show(*item, showCount);
}

}  // namespace game
