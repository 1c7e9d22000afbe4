#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class Item;

// Shows the icon and quantity of a reward.
class ItemPrefab final : public Component {
 public:
  COMPONENT(ItemPrefab, Component, icon, count, size, fragObj, aniObj, ShowGetRewardAni, DestroyAniObj)
  Ref<Image> icon;
  Ref<Label> count;
  int size = 100;  // longer side of the icon; `Init(item)` uses 110 for heroes and armour
  // Shown only for items with the tag "roleFrag", "armorFrag" or "weaponFrag". No item has such a tag yet.
  Ref<SceneObject> fragObj;
  Ref<SceneObject> aniObj;  // the flying copy of the icon, see ShowGetRewardAni

  void Init(const Item&);
  void Init(const std::string& name);  // shows the sprite with this name
  void ShowGetRewardAni(Vec3 target);  // makes a copy of the icon fly to this position, relative to the icon's parent
  void DestroyAniObj();
};

}  // namespace game
