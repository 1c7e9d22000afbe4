// An item dropped by a monster. The player picks it up by touching it on the screen or, on a TV, by pressing any arrow
// key.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

class MonsterDropItem final : public Component {
 public:
  ENUM_INSIDE(ItemType, 普通物品, 特别物品)
  COMPONENT(MonsterDropItem, Component, itemType, itemId, specialitemId, anim, pickupAni, pickupEffect, isPicked,
            getItemNum, getItemId, sign)
  void onEnable() override;
  void onFrame() override;
  int getItemId() const { return itemType == ItemType::特别物品 ? specialitemId : int(itemId); }

  ItemType itemType{};
  ItemID itemId{};
  int specialitemId = 0;
  Ref<ClipPlayer> anim;  // plays `pickupAni` before the item disappears; both are optional
  Ref<Clip> pickupAni;
  Ref<SceneObject> pickupEffect;
  bool isPicked = false;
  int getItemNum = 0;
  Ref<SceneObject> sign;  // asks the player to tap; hidden on TV boxes

 private:
  void addToInventory() const;  // coins also count towards the level's goal
  bool isTouched() const;
};

}  // namespace game
