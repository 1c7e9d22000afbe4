// Items that pop out of a small monster (MonsterObstacleControl) when it dies, and fly to the hero. They are purely
// visual: the player doesn't receive anything.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace game {

class DropItems final : public Component {
 public:
  ENUM_INSIDE(ItemType, 普通物品, 特别物品)
  COMPONENT(DropItems, Component, itemType, itemId, specialitemId, dropItemPrefab, dropNumLow, dropNumHigh, dropNum,
            bounceDis, getItemId, DoDropItem)
  void DoDropItem(Vec3 position);
  int getItemId() const { return itemType == ItemType::特别物品 ? specialitemId : int(itemId); }

  ItemType itemType{};
  ItemID itemId{};
  int specialitemId = 0;
  Ref<SceneObject> dropItemPrefab;      // needs a DropItemFlyToPlayer component
  int dropNumLow = 3, dropNumHigh = 7;  // range of the random number of items, excluding `dropNumHigh`
  int dropNum = 0;
  float bounceDis = 4;  // how far an item can be thrown when it pops out
};

class DropItemFlyToPlayer final : public Component {
 public:
  ENUM_INSIDE(State, 无, 等待, 蹦出来, 飞向玩家)
  COMPONENT(DropItemFlyToPlayer, Component, getEffect, DelayTime, timer, state, flySpeed, flyAcc, flyForce, isSpecial,
            itemId, Angle)
  void onCreate() override;
  void onFixedStep() override;
  void Init(float delayTime, float bounceLength, bool isSpecial, int id);

  Ref<SceneObject> getEffect;  // shown when the item reaches the hero; may be null
  float DelayTime = 0;         // seconds to wait before popping out, and again before flying to the hero
  float timer = 0;
  State state = State::无;
  Vec3 bounceTarget, bounceDir, localScale;
  Vec3 bounceCenter, bounceStart, bounceEnd;  // define the arc to the hero
  float flySpeed = 1;                         // initial speed: fraction of the remaining distance covered per second
  float flyAcc = 1;                           // how much the speed increases per second
  float flyForce = 0, bounceSpeed = 10;
  // True for special items (`DropItems::itemType` is 特别物品), which are destroyed on arrival instead of returning to
  // their pool.
  bool isSpecial = false;
  int itemId = 0;
  float Angle = 0;  // tilt of the arc in degrees
  float angle = 0;  // `Angle`, negated if the item popped out to the right
  bool left = false;
  float distance = 0, curDis = 0;

 private:
  void show(bool isShown);
  void wait();
  void pop();
  void fly();
  void updateTarget();
  void arrive();
};

}  // namespace game
