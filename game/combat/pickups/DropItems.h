// Things that pop out of a fallen obstacle monster and swing into the hero. They are only seen: nothing is credited.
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
  Ref<SceneObject> dropItemPrefab;      // has a DropItemFlyToPlayer
  int dropNumLow = 3, dropNumHigh = 7;  // how many; never as many as the second
  int dropNum = 0;
  float bounceDis = 4;  // how far they pop at most
};

class DropItemFlyToPlayer final : public Component {
 public:
  ENUM_INSIDE(State, 无, 等待, 蹦出来, 飞向玩家)
  COMPONENT(DropItemFlyToPlayer, Component, getEffect, DelayTime, timer, state, flySpeed, flyAcc, flyForce, isSpecial,
            itemId, Angle)
  void onCreate() override;
  void onFixedStep() override;
  void Init(float delayTime, float bounceLength, bool isSpecial, int id);

  Ref<SceneObject> getEffect;  // where it arrives; may be none
  float DelayTime = 0;         // it waits so long before it pops out, and again before it flies
  float timer = 0;
  State state = State::无;
  Vec3 bounceTarget, bounceDir, localScale;
  Vec3 bounceCenter, bounceStart, bounceEnd;  // of the arc to the hero
  float flySpeed = 1, flyAcc = 1;             // share of the way a second, and what that gains in one
  float flyForce = 0, bounceSpeed = 10;
  bool isSpecial = false;  // has no pool
  int itemId = 0;
  float Angle = 0, angle = 0;  // roll of the arc: as the template has it, and to its side
  bool left = false;
  float distance = 0, curDis = 0;

 private:
  void show(bool isShown);
  void wait();
  void pop();
  void fly();
  void takeAim();
  void arrive();
};

}  // namespace game
