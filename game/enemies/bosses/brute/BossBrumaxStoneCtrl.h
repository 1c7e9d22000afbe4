// Controls a stone that is thrown at the hero, for example by a BrumaxBoss. The stone flies to a point in front of the
// hero, hovers there with a target cross on it, and then rushes at him. The player can shoot the stone down.
//
// The stone keeps moving while the run is stopped for a cutscene, but not while the player has paused the game.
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

  // If `offset` is zero, the template's offset is used. `callback` is called when the stone has been shot down.
  void Init(Vec3 offset, OnDestroy callback);
  void AttackPlayer(float num);  // the damage is multiplied by `num`
  void OnBulletHurt(float damage);

  float Health = 5;
  float speed = 0;
  Ref<SceneObject> apCross, exploreEffect;
  Vec3 offset;  // where the stone hovers, relative to the hero's position and rotation
  float idleTime = 0, stayTime = 1;
  std::string moveAniName;
  float damage = 1, totalDamage = 0;
  StoneStats stats = StoneStats::待机;
  Ref<Collider> collider;

 private:
  void takeOff();
  void hover();
  Vec3 hoverPosition() const;
  bool flyTo(Vec3 target);  // returns true once the stone has reached the target
  void rush();
  void hitHero();
  Ref<SceneObject> playerTrans;
  Ref<ClipPlayer> animation;
  OnDestroy callBack;
  float idleTimer = 0, stayTimer = 0;
};

}  // namespace game
