#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class Item;

class ItemPrefab final : public Component {  // the picture of a thing that is won or given, and how many
 public:
  COMPONENT(ItemPrefab, Component, icon, count, size, fragObj, aniObj, ShowGetRewardAni, DestroyAniObj)
  Ref<Image> icon;
  Ref<Label> count;
  int size = 100;            // of the icon's longer side; heroes, armour and weapons are larger
  Ref<SceneObject> fragObj;  // marks a fragment
  Ref<SceneObject> aniObj;   // the copy that flies

  void Init(const Item&);
  void Init(const std::string& name);  // of a sprite
  void ShowGetRewardAni(Vec3 target);  // a copy flies there, a place beside the icon
  void DestroyAniObj();
};

}  // namespace game
