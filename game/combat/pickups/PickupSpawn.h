// A pickup on the road, such as a coin, diamond, star or fragment. The hero collects it by touching it or with a
// magnet. Pickups from defeated monsters form a pattern and then fly to the hero by themselves.
//
// To place a pickup, take it from its pool, activate it and call `Init`.
#pragma once
#include "game/combat/pickups/PickupData.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class Character;
class PickupSpawn;

ENUM(SpawnGroupEffectType, 原地生成, 匀速下落, 抛物线)
ENUM(MoveType, 匀速, 加速, 减速)

// Moves a pickup to its position in a pattern, keeps it there for a moment and then lets it fly to the hero.
class CoinShapeEffect {
 public:
  void ShowCoinShapeEffect(MoveType moveType, float delay, float speed, float totalTime, Vec3 position, Quat rotation,
                           Vec3 localPos);
  bool Logic();  // runs one frame of the effect; returns false if no effect is active
  void Reset() { showShapeEffect = false; }
  bool ShowEffect() const { return showShapeEffect; }

  Ref<PickupSpawn> pickupSpawn;
  MoveType moveType{};
  bool showShapeEffect = false;  // true once the effect has started; `Reset` clears it
  bool isStartEffect = false;    // true while the pickup is moving into position
  float delay = 0;               // how long the pickup stays in the pattern, in seconds
  float totalTime = 0;           // seconds until the pickup reaches its position in the pattern
  float curTime = 0;             // seconds spent moving to the pattern, or staying in it
  float flySpeed = 0;            // how much `startTime` increases per second
  float startTime = 0;           // fraction of the remaining distance to the hero that the pickup moves in this frame
  Vec3 position;                 // position of the pattern
  Vec3 localPos, curLocalPos;    // final and current position of the pickup within the pattern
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

  void Init();  // prepares a new or reused pickup, so that it can be collected
  // Moves the pickup to the point where the effect `effectType` would start. The pickup stays there, because the
  // effect's movement isn't implemented.
  void SetParabolaAttribute(SpawnGroupEffectType effectType, float startSpeed, float height, float time, float shift,
                            float forward);
  void OnContackPlayer();  // collects the pickup; further calls do nothing
  void AddPickupData();
  void DestroySelf();

  Ref<Character> character;          // the hero's state, such as whether he has a magnet
  Ref<SceneObject> playerTransform;  // the hero or pet that attracts or touches the pickup; may be null
  bool HasHit = false;               // true once the pickup has been collected
  float distance = 0;                // remaining length of the flight
  std::vector<PickupData> pickupDatas;
  Ref<SceneObject> particle;  // shown when the pickup is collected; may be null
  CoinShapeEffect coinShapeEffect;
  float autoAbsortDistance = 25;  // the pickup can be attracted within this distance
  float speed = 10, velocity = 0;
  Vec3 moveDirect;
  bool startMagnet = false, canBeMagnet = true;
  SpawnGroupEffectType effectType{};
  float time = 0, shift = 0, forward = 0, height = 0, startSpeed = 0, gravity = 0;
  bool isShowEffect = false;
  bool isAbsorb = false;  // true if the hero attracts the pickup even without a magnet
  bool isSkill = false;

 private:
  void checkMagnet();
  bool attractIfInRange(Ref<SceneObject> centre);
  void flyToHero();
  Vec3 originalScale_;
};

class GoldRot final : public Component {  // rotates the object while it is visible
 public:
  COMPONENT(GoldRot, Component, Speed, Acc, speed, axis)
  void onStart() override { ReSet(axis); }
  void onFrame() override;
  void onBecameVisible() override;
  void onBecameInvisible() override { setEnabled(false); }
  void ReSet(Vec3 direction);
  float Speed = 200;  // initial value of `speed`
  float Acc = 10;     // added to `speed` every frame
  float speed = 0;    // half the rotation speed in degrees per second
  Vec3 axis{0, 0, 1};
};

}  // namespace game
