#include "game/ui/framework/widgets/ItemPrefab.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/Item.h"
#include "game/common/log/VelkarLog.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(ItemPrefab)

void ItemPrefab::Init(const Item& item) {
  constexpr int largeSize = 110;
  auto isOfKind = [&](const char* kind) { return item.tag == kind || item.tag == std::string(kind) + "Frag"; };
  bool isLarge = isOfKind("role") || isOfKind("armor") || isOfKind("weapon");
  ImageUtil::SetSprite(icon, item.spriteName);
  UI_ImageExtension::SetSizeByScale(icon, float(isLarge ? largeSize : size));
  if (fragObj) fragObj->setActive(isLarge && item.tag.ends_with("Frag"));
  count->object().setActive(true);
  count->text = "x" + std::to_string(item.Count());
}
void ItemPrefab::Init(const std::string& name) {
  ImageUtil::SetSprite(icon, name);
  UI_ImageExtension::SetSizeByScale(icon, float(size));
  count->object().setActive(false);
}

void ItemPrefab::ShowGetRewardAni(Vec3 target) {
  if (aniObj) destroyNow(aniObj);  // the old copy is a child of the icon and would be copied, too
  SceneObject& o = icon->object();
  aniObj = UI_TransformExtension::AddChild(&o, &o);
  auto motions = aniObj->getAll<SimpleTweenAni>();
  if (motions.empty()) return;
  motions[0]->to = target - o.localPosition();
  motions[0]->finalEvent.push_back({this, "DestroyAniObj"});
  for (size_t i = 0; i < motions.size() && i < 2; ++i) motions[i]->setEnabled(true);
}
void ItemPrefab::DestroyAniObj() {
  VelkarLog::Log("DestroyAniObj");
  if (aniObj) destroy(aniObj);
}

}  // namespace game
