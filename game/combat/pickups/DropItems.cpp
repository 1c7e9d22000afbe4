#include "game/combat/pickups/DropItems.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/combat/pickups/PickupData.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(DropItems)
REGISTER(DropItemFlyToPlayer)

void DropItems::DoDropItem(Vec3 position) {
  auto pools = SpawnManager::Instance();
  if (!dropItemPrefab || !pools) return;
  for (int left = Random::range(dropNumLow, dropNumHigh); left > 0; --left) {
    auto item = pools->GetSpawnObjectByPrefab(dropItemPrefab, false);
    auto flight = item ? item->get<DropItemFlyToPlayer>() : nullptr;
    if (!flight) return Log::warning(object().name + ": the dropped item has no DropItemFlyToPlayer");
    item->setActive(true);
    item->setPosition(position);
    item->setRotation(dropItemPrefab->rotation());
    float delay = Random::range(0.f, 1.f), bounce = Random::range(1.f, bounceDis);
    flight->Init(delay, bounce, itemType == ItemType::特别物品, getItemId());
  }
}

// ---- A single item ----------------------------------------------------------------------------------
void DropItemFlyToPlayer::onCreate() { show(false); }
void DropItemFlyToPlayer::show(bool isShown) {
  for (int i = 0; i < object().childCount(); ++i) object().child(i)->setActive(isShown);
}

void DropItemFlyToPlayer::Init(float delayTime, float bounceLength, bool special, int id) {
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  itemId = id;
  isSpecial = special;
  show(false);
  DelayTime = delayTime;
  timer = 0;
  state = State::等待;
  float aside = Random::range(-1.f, 1.f), up = Random::range(0.1f, 1.f), ahead = Random::range(0.2f, 0.6f);
  left = aside < 0;
  auto& body = hero->object();
  bounceDir = (body.up() * up + body.right() * aside + body.forward() * ahead).normalized();
  bounceTarget = object().position() + bounceDir * bounceLength;
  localScale = Vec3::one * 0.1f;
  flyForce = flySpeed;
}

void DropItemFlyToPlayer::onFixedStep() {
  switch (state) {
    case State::无: return;
    case State::等待: return wait();
    case State::蹦出来: return pop();
    case State::飞向玩家: return fly();
  }
}
void DropItemFlyToPlayer::wait() {
  timer += Time::delta;
  if (timer <= DelayTime) return;
  timer = 0;
  state = State::蹦出来;
  show(true);
}
void DropItemFlyToPlayer::pop() {
  timer += Time::delta;
  object().setPosition(moveTowards(object().position(), bounceTarget, timer));
  if (engine::distance(object().position(), bounceTarget) >= 0.2f) return;
  timer = 0;
  state = State::飞向玩家;
  angle = left ? Angle : -Angle;
  updateTarget();
  distance = engine::distance(object().position(), bounceTarget);
}

void DropItemFlyToPlayer::updateTarget() {
  if (auto hero = PlayerControl::Instance())
    bounceTarget = hero->object().position() + hero->object().up() * 1.5f + hero->object().forward() * 0.5f;
}

void DropItemFlyToPlayer::fly() {
  if (DelayTime > 0) DelayTime -= Time::delta;
  if (DelayTime > 0) return;
  timer = Time::delta * flyForce;
  flyForce += flyAcc * Time::delta;
  curDis = engine::distance(object().position(), bounceTarget);
  updateTarget();
  Vec3 place = object().position(), way = (place - bounceTarget).normalized();
  Vec3 down{0, -1, 0};
  if (auto hero = PlayerControl::Instance()) down = -hero->object().up();
  float dip = std::asin(clamp(dot(down, way), -1.f, 1.f)) * degreesPerRadian;
  Vec3 centreDirection = (Quat::around(cross(down, way), (dip < 0 ? 90 - dip : dip) - 90) * down).normalized();
  bounceCenter = (place + bounceTarget) * 0.5f + (Quat::around(way, angle) * centreDirection).normalized() * 10;
  bounceStart = place - bounceCenter;
  bounceEnd = bounceTarget - bounceCenter;
  object().setPosition(bounceCenter + slerp(bounceStart, bounceEnd, timer));
  if (curDis < 0.5f) arrive();
}

void DropItemFlyToPlayer::arrive() {
  state = State::无;
  PickupEffects::Show(getEffect, object().position(), {}, nullptr);
  if (isSpecial) return destroy(Ref(&object()));
  PickupEffects::PlayCoin();
  if (KVUIInterface::instance) KVUIInterface::instance->ShowCollectCoinAni(itemId);
  PickupEffects::release(object());
}

}  // namespace game
