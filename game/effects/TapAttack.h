// Enemies that fall to a tap, or to any arrow of a remote. They live while they are seen, by the renderer on their own
// object: whoever comes back into view waits as at the first time.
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
  COMPONENT(TapTarget, Component, Cam, ani, child, flyTime, upSpeed, gravity, flySpeed, fly)
  void onEnable() override;
  void onDisable() override;
  void onBecameVisible() override { setEnabled(true); }
  void onBecameInvisible() override { setEnabled(false); }

  Ref<Camera> Cam;
  Ref<ClipPlayer> ani;
  Ref<SceneObject> child;  // the part that a tap knocks away
  float flyTime = 0;       // since the tap
  float upSpeed = 0.4f, gravity = 1, flySpeed = 40;
  bool fly = false;  // it was hit

 protected:
  enum class Tap { None, Missed, Elsewhere, Hit };
  Tap findTap(float reach) const;
  void knockAway();
  void flyOn();
  virtual Vec3 home() const { return {}; }  // of the child
};

class TapAttack final : public TapTarget {  // jumps out of the water as the hero comes near; a tap gives 50 points
 public:
  COMPONENT(TapAttack, TapTarget, isJump, boat, gap, JumpFromWater, sign)
  void onEnable() override;
  void onFrame() override;
  bool isJump = false;
  Ref<SceneObject> boat;  // the hero
  float gap = 0;          // how near
  Ref<Clip> JumpFromWater;
  Ref<SceneObject> sign;  // to tap it, which a remote can't

 private:
  void findRun();
  void jump();
  Vec3 home() const override { return {1.831609f, -1.529627f, -1.661295f}; }
};

}  // namespace game
