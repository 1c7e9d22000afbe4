// A thrown stone: it flies before the hero, hangs there with a cross on it, then rushes at him. It can be shot down.
// It flies on while the run stands for a show, and rests when the player has paused.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class ClipPlayer;
}

namespace game {

class BossBrumaxStoneCtrl final : public Component {
 public:
  ENUM_INSIDE(StoneStats, 待机, 移动到屏幕, 相对玩家静止, 攻击玩家)
  COMPONENT(BossBrumaxStoneCtrl, Component, Health, speed, apCross, exploreEffect, offset, idleTime, stayTime,
            moveAniName, damage, stats, collider, totalDamage, AttackPlayer, OnBulletHurt)
  using OnDestroy = CallBack_Void;
  void onEnable() override;
  void onFrame() override;

  // Without an offset it hangs where its template says. Its thrower is told when it is shot down.
  void Init(Vec3 offset, OnDestroy callback);
  void AttackPlayer(float num);  // with so many times its damage
  void OnBulletHurt(float damage);

  float Health = 5;
  float speed = 0;
  Ref<SceneObject> apCross, exploreEffect;
  Vec3 offset;  // from the hero, in his directions
  float idleTime = 0, stayTime = 1;
  std::string moveAniName;
  float damage = 1, totalDamage = 0;
  StoneStats stats = StoneStats::待机;
  Ref<Collider> collider;

 private:
  void takeOff();
  void hover();
  Vec3 hoverPoint() const;
  bool flyTo(Vec3 target);  // whether it gets there in this frame
  void rush();
  void hitHero();
  Ref<SceneObject> playerTrans;
  Ref<ClipPlayer> animation;
  OnDestroy callBack;
  float idleTimer = 0, stayTimer = 0;
};

}  // namespace game
