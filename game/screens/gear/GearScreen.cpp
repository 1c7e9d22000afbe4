#include "game/screens/gear/GearScreen.h"

#include "engine/core/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/heroes/UIFightValuePanel.h"
#include "game/screens/shop/StoreUI.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(GearScreen)

void GearScreen::showInfo(int itemId, const std::string& description, int targetRoleId, const std::string& quality) {
  nameText->text = ItemManager::instance->GetItem(itemId)->name;
  targetRoleText->text = ItemManager::instance->GetItem(targetRoleId)->name;
  desText->text = description;
  ImageUtil::SetSprite(qualityIcon, quality);
}
void GearScreen::OpenStore() {
  playClickSound();
  StoreUI::Show(storeDepth());
}

// ---- Pack with all items of a kind ---------------------------------------------------------------
void GearScreen::RefreshGift(bool show) {
  isShowGift = show;
  setVisible(giftPart, show);
  for (auto& part : noGiftParts) setVisible(part, !show);
  auto place = gift().place;
  if (place) UI_TransformExtension::DeleteAllChild(place);
  if (!show) return;
  if (auto& stage = DemoSceneManager::instance) stage->LookDevice();  // clears the showroom
  if (place) UI_TransformExtension::SetRecursivelyLayer(UI_TransformExtension::AddChild(place, giftModel), Layer::UI);
  giftPrice->Refresh([] { return GiftPriceId; }, gift().itemId, "");
  greyWhile(giftPrice, [all = pages()] { return ownsAll(all.first, all.count); });
}
void GearScreen::OnBuyGift() {
  auto pack = gift();
  if (ownsAll(pages().first, pages().count)) return refuse("已全部解锁");
  PayTools::BuyItem(pack.itemId, GiftPriceId, 1, pack.pos,
                    [self = Ref<GearScreen>(this), pack, all = pages()](bool isPaid) {
                      if (!isPaid) return;
                      addMissingItems(all.first, all.count);
                      showTip(pack.tip);
                      if (self && self->object().isActive()) pack.reopen();
                    });
}

// ---- Closing -------------------------------------------------------------------------------------
static void showFightValue() {
  int role = GameDataManager::getCurrentRoleId();
  UIFightValuePanel::Show(role, false);
  auto& stage = DemoSceneManager::instance;
  if (!stage) return;
  stage->ClearPos();
  stage->SetChoiceRole(role, false);
  stage->ToggleCameraAni(true, false);
}
void GearScreen::goBack(int roleId) {
  switch (enterFrom) {
    case OpenUIFrom::UISelectRole: RolesPanel::Show(roleId, true); break;
    case OpenUIFrom::UIFight: showFightValue(); break;
    case OpenUIFrom::GameRun:
      if (auto callback = std::exchange(closeCallback, nullptr)) callback();
      break;
    case OpenUIFrom::GameLevels: break;
  }
}

// ---- Motion and pictures -------------------------------------------------------------------------
void slide(const Ref<SimpleTweenAni>& tween, bool toEnd, bool useAni) {
  if (!tween) return;
  if (useAni) return toEnd ? tween->PlayForward() : tween->PlayReverse();
  tween->StopAni();
  Vec3 place = toEnd ? tween->to : tween->from;
  tween->get<Box>()->setPosition({place.x, place.y});
}
void setSecondButtonVisible(const Ref<Box>& main, const Ref<Button>& second, bool isShown) {
  setVisible(second, isShown);
  auto box = second->get<Box>();
  float edge = box->extent().x / 2 - box->position().x;  // half the width of the row
  main->setPosition({isShown ? edge - main->extent().x / 2 : 0, main->position().y});
}
void setUpgradeCaption(const Ref<Button>& button, bool isMaxed, const std::string& caption) {
  button->caption = isMaxed ? "已满级" : caption;
  setGrey(button, isMaxed);
}
std::string formatNumber(float number) { return toString(std::round(number * 100) / 100); }
std::string qualitySprite(int evoLevel) {
  static constexpr const char* sprites[] = {"jl_B", "jl_A", "jl_S"};
  return evoLevel >= 1 && evoLevel <= 3 ? sprites[evoLevel - 1] : "";
}
std::string nextQualitySprite(int evoLevel) { return qualitySprite(evoLevel == 3 ? 3 : evoLevel + 1); }

}  // namespace game
