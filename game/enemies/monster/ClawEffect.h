#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class ClawEffect final : public Component {  // the mark of a blow across the screen; it returns to its pool
 public:
  COMPONENT(ClawEffect, Component, hideTime, child, oriScaleValue, FollowScale, isInited)
  void onCreate() override;
  void onLateFrame() override;

  // Where a monster's claw hit it, for all who have such marks: off the screen nothing is shown.
  static void show(Ref<SceneObject> claw, Vec3 place, float size, float angle);
  void Init(Vec3 sPos, float ang);  // a place on the screen, and its depth
  void FixScale(float rate);

  float hideTime = 2;
  Ref<SceneObject> child;        // what is turned by the angle
  float oriScaleValue = 1;       // at which the particles have the size of the template
  Ref<SceneObject> FollowScale;  // whose scale they follow
  bool isInited = false;

 private:
  std::vector<Ref<ParticleSystem>> pSList;
  std::vector<Vec2> psStartSizeList;
  float timer = 0;
};

}  // namespace game
