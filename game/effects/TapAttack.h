// Enemies that are knocked away by a tap, or by any arrow key of a TV remote. They react only while they are in view,
// and are reset when they come back into view.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

class TapTarget : public Component {
 public:
  COMPONENT(TapTarget, Component, Cam, ani, child, flyTime, upSpeed, gravity, flySpeed, fly, sign)
  void onEnable() override;
  void onDisable() override;
  void onBecameVisible() override { setEnabled(true); }
  void onBecameInvisible() override { setEnabled(false); }

  Ref<Camera> Cam;
  Ref<ClipPlayer> ani;
  Ref<SceneObject> child;  // the part that is knocked away
  float flyTime = 0;       // seconds since the tap
  float upSpeed = 0.4f, gravity = 1, flySpeed = 40;
  bool fly = false;       // whether the enemy has been hit
  Ref<SceneObject> sign;  // a sign that asks the player to tap; hidden on TV boxes, which have no touch screen

 protected:
  enum class Tap { None, Missed, Elsewhere, Hit };
  Tap detectTap(float reach) const;
  void knockAway();
  void continueFlight();
  virtual Vec3 childStartPosition() const { return {}; }  // local position of the child before it is knocked away
};

// An enemy that jumps out of the water when the hero comes near. Tapping it scores 50 points.
class TapAttack final : public TapTarget {
 public:
  COMPONENT(TapAttack, TapTarget, isJump, boat, gap, JumpFromWater)
  void onEnable() override;
  void onFrame() override;
  bool isJump = false;
  Ref<SceneObject> boat;  // the hero
  float gap = 0;          // distance to the hero at which the enemy jumps
  Ref<Clip> JumpFromWater;

 private:
  void findHeroAndCamera();
  void jump();
  Vec3 childStartPosition() const override { return {1.831609f, -1.529627f, -1.661295f}; }
};

}  // namespace game
