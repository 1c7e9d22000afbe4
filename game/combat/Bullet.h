// A shot, of the hero or of a monster. Who fires it sets its values and starts it:
//
//   bullet->owner = 1, bullet->speed = 25, bullet->damage = 1;
//   bullet->Init(heroPlace, 0, nullptr);
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class BoxCollider;
}

namespace game {

class MonsterControl;

ENUM(BulletType, 直线, 跟踪导弹, 闪电链, 激光, 抛物线, 曲折移动, 分裂, 升高再直线, 水平曲线, 直线销毁, 曲线)

class Bullet final : public Component {
 public:
  COMPONENT(Bullet, Component, type, owner, speed, range, damage, hp, exploreEffect, needClearBullet, OnBulletHurt,
            ForceClearBullet)
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;

  void Init(Vec3 target, float offset, Ref<MonsterControl> monster);
  void InitLocal(float offset);     // at the hero, with whom it moves
  void OnBulletHurt(float damage);  // it can be shot down while its collider is on
  void ForceClearBullet();

  BulletType type{};
  int owner = 0;  // 1: a monster's
  float speed = 60, range = 100, damage = 1, hp = 0;
  Ref<BoxCollider> boxCollider;
  Vec3 secondMoveDir;  // sideways, over the whole way
  float secondDirDistance = 0;
  Vec2 curveAngleRange;
  float paraMoveStartUpSpeed = 0;
  Ref<SceneObject> exploreEffect;  // where it hits
  bool needClearBullet = false;

 private:
  void OnClear(Ref<Object>, const GameEvent&) { ForceClearBullet(); }
  void fly();
  bool hitsHero(Vec3 from, Vec3 to);
  bool hitsMonster(Vec3 from, Vec3 to);
  void explode(Vec3 place);
  Vec3 direction_, heroBefore_;
  float left_ = 0;  // of its way
  bool isFlying_ = false, isLocal_ = false;
};

class DamageNumber final : public Component {  // floats up from where a shot has hit
 public:
  COMPONENT(DamageNumber, Component, lifeTime, rise)
  static void show(int damage, Vec3 place);
  float lifeTime = 0.6f, rise = 2;
  void onFrame() override;

 private:
  float age_ = 0;
};

}  // namespace game
