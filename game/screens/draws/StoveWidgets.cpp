#include "game/screens/draws/StoveWidgets.h"

#include "engine/core/Random.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/motion/Tween.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/rewards/ElectricManager.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(ElectricCountItem)
REGISTER(ElectricAniItem)
REGISTER(StoveRewardInfo)
REGISTER(ShowRewardItem)

// ---- ElectricCountItem ---------------------------------------------------------------------------
void ElectricCountItem::Init() {
  constexpr Colour grey{150 / 255.f, 150 / 255.f, 151 / 255.f, 1};
  auto& items = *ItemManager::instance;
  int owned = items.GetItem(itemId)->Count(), chips = items.GetItem(ElectricManager::chipId)->Count();
  bool isReplacedByChip = owned <= 0 && chips > 0;
  ImageUtil::SetSprite(iconSprite, items.GetItem(isReplacedByChip ? ElectricManager::chipId : itemId)->spriteName);
  iconSprite->colour = owned > 0 || isReplacedByChip ? Colour{} : grey;
  auto ratio = [](int has, int needs) { return std::to_string(has) + "/" + std::to_string(needs); };
  countLabel->text = owned > 0          ? ratio(owned, 1)
                     : isReplacedByChip ? ratio(chips, ElectricManager::chipsPerComponent)
                                        : "0";
}
void ElectricCountItem::ShowCostAni(CallBack_Void callback) {
  if (aniPrefab) destroy(aniPrefab);
  callBack = std::move(callback);
  aniPrefab = UI_TransformExtension::AddChild(&iconSprite->object(), &iconSprite->object());
}
void ElectricCountItem::onFrame() {
  if (!aniPrefab) return;
  SceneObject& icon = *aniPrefab;
  Vec3 end = target->position();
  if (distance(icon.position(), end) < finalDistance) return OnAniFinish();
  icon.rotateAround(end, Vec3::forward, rotateSpeed * Time::delta);
  float size = std::max(icon.localScale().x - scaleSpeed * Time::delta, 0.f);
  icon.setLocalScale(Vec3::one * size);
  icon.setPosition(moveTowards(icon.position(), end, disSpeed * Time::delta));
}
void ElectricCountItem::OnAniFinish() {
  destroy(std::exchange(aniPrefab, nullptr));
  if (auto onFinish = std::exchange(callBack, nullptr)) onFinish();
}
void ElectricCountItem::onDisable() {
  callBack = nullptr;
  if (aniPrefab) destroy(std::exchange(aniPrefab, nullptr));
}

// ---- ElectricAniItem -----------------------------------------------------------------------------
void ElectricAniItem::ChangeRewardMessage() {
  auto prize = ElectricManager::instance ? ElectricManager::instance->GetRandomRewardItem() : nullptr;
  if (!prize) return;
  description = prize->desrection;
  ImageUtil::SetSprite(iconSprite, prize->spriteName);
  UI_ImageExtension::SetSizeByScale(iconSprite, 110);
}
void ElectricAniItem::onFrame() {
  if (!isScaleChange) return;
  auto flat = [](Vec3 v) { return Vec3{v.x, v.y, 0}.length(); };
  float way = flat(object().localPosition()) / std::max(flat(tpAni->to), 1.f);
  bool isAtStart = way <= 0.1f;
  if (isAtStart && !hasSetDuration) {
    tpAni->duration = Random::range(minTime, maxTime);
    tpAni->PlayForward();
    ChangeRewardMessage();
  }
  hasSetDuration = isAtStart;
  object().setLocalScale(Vec3::one * (startScale + way * (1 - startScale)));
}
void ElectricAniItem::ShowRewardDes() { NoticeUI::Show(description, {}, nullptr, false); }

// ---- StoveRewardInfo -----------------------------------------------------------------------------
void StoveRewardInfo::Init(const std::string& text, int itemId) {
  auto item = ItemManager::instance->GetItem(itemId);
  nameInfo->text = text;
  itemInfo->text = item->name;
  constexpr Colour green{0, 1, 0, 1}, yellow{1, 0.92f, 0.016f, 1};
  itemInfo->outline = item->quality == 0 ? Colour::clear : item->quality == 1 ? green : yellow;
}

// ---- ShowRewardItem ------------------------------------------------------------------------------
void ShowRewardItem::showNextSprite(Ref<Image> image, const std::vector<std::string>& sprites, int& index) {
  if (!sprites.empty()) ImageUtil::SetSprite(image, sprites[size_t(++index) % sprites.size()]);
}
void ShowRewardItem::onDisable() {
  if (showIcom) tween::kill(&showIcom->object());
}

}  // namespace game
