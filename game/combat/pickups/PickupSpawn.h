// What lies on the road to be taken: coins, diamonds, stars, fragments. It waits to be touched, flies to a magnet, or bursts
// out of a fallen monster as part of a figure. Whoever places one takes it from its pool, activates it and calls `Init`.
#pragma once
#include "game/combat/pickups/PickupData.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class Character;
class PickupSpawn;

ENUM(SpawnGroupEffectType, 原地生成, 匀速下落, 抛物线)
ENUM(MoveType, 匀速, 加速, 减速)

class CoinShapeEffect {  // spreads its pickup to a place in a figure, holds it there, and flies it to the hero
 public:
  void ShowCoinShapeEffect(MoveType moveType, float delay, float speed, float totalTime, Vec3 position, Quat rotation,
                           Vec3 localPos);
  bool Logic();  // a frame of it; false: the pickup moves as it likes
  void Reset() { showShapeEffect = false; }
  bool ShowEffect() const { return showShapeEffect; }

  Ref<PickupSpawn> pickupSpawn;
  MoveType moveType{};
  bool showShapeEffect = false, isStartEffect = false;  // isStartEffect: it spreads
  float delay = 0, totalTime = 0, curTime = 0;          // seconds of holding and of spreading
  float flySpeed = 0, startTime = 0;                    // share of the way to the hero, a second, and by now
  Vec3 position, localPos, curLocalPos;                 // of the figure, and within it
  Quat rotation;
  float startSpeed = 0, acceleration = 0;

 private:
  void spread(SceneObject&);
  void fly(SceneObject&);
};

class PickupSpawn final : public SpawnBase {
 public:
  COMPONENT(PickupSpawn, SpawnBase, HasHit, distance, pickupDatas, particle, autoAbsortDistance, speed, time,
            startMagnet, canBeMagnet, effectType, shift, forward, height, startSpeed, gravity, isShowEffect, isAbsorb,
            isSkill, Init, OnContackPlayer)
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  void Init();  // as new: it may be taken from now on
  // How its group lets it appear: moves it to where that begins.
  void SetParabolaAttribute(SpawnGroupEffectType effectType, float startSpeed, float height, float time, float shift,
                            float forward);
  void OnContackPlayer();  // once
  void AddPickupData();
  void DestroySelf();

  Ref<Character> character;          // the hero's, for his magnet
  Ref<SceneObject> playerTransform;  // whom it flies to, or who touched it
  bool HasHit = false;               // already taken
  float distance = 0;                // left of its flight
  std::vector<PickupData> pickupDatas;
  Ref<SceneObject> particle;  // the effect of taking it; may be none
  CoinShapeEffect coinShapeEffect;
  float autoAbsortDistance = 25;  // nearer than this a magnet catches it
  float speed = 10, velocity = 0;
  Vec3 moveDirect;
  bool startMagnet = false, canBeMagnet = true;
  SpawnGroupEffectType effectType{};
  float time = 0, shift = 0, forward = 0, height = 0, startSpeed = 0, gravity = 0;
  bool isShowEffect = false;
  bool isAbsorb = false;  // it needs no magnet
  bool isSkill = false;

 private:
  void lookForMagnet();
  bool isCaughtBy(Ref<SceneObject> centre);
  void flyToHero();
  Vec3 ownScale_;
};

class GoldRot final : public Component {  // turns ever faster while it is seen
 public:
  COMPONENT(GoldRot, Component, Speed, Acc, speed, axis)
  void onStart() override { ReSet(axis); }
  void onFrame() override;
  void onBecameVisible() override;
  void onBecameInvisible() override { setEnabled(false); }
  void ReSet(Vec3 direction);
  float Speed = 200, Acc = 10;  // half of the degrees a second, and what each frame adds
  float speed = 0;
  Vec3 axis{0, 0, 1};
};

}  // namespace game
