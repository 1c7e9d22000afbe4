// Stones that circle the floating boss and drop onto the road one by one, where a sign warns.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

struct CircleSkillItem {  // a stone
  RECORD(CircleSkillItem, ciecleSpeed, fallAnimator, pars, par2, fallTime, targetX, cirTr, isOut, warnPar, warnShowTime)
  float ciecleSpeed = 120;      // degrees a second
  Ref<Animator> fallAnimator;   // takes "FallAnimTrigger"
  Ref<SceneObject> pars, par2;  // shown when it falls
  float fallTime = 2;           // seconds of circling
  float targetX = 0;            // where it lands, to the right of the boss
  Ref<SceneObject> cirTr;       // the stone
  bool isOut = false;           // it has fallen
  Ref<SceneObject> warnPar;     // shown until it lands
  float warnShowTime = 0;       // seconds of falling
};

class BossCircleSkill final : public Component {
 public:
  COMPONENT(BossCircleSkill, Component, followTr, cirItems, lifeTime, Timer, isOut, shakeInten, shakeLength,
            OnCleanObstacle)
  void onFrame() override;
  void onDisable() override;

  void Init(Ref<SceneObject> follow);
  void OnCleanObstacle();  // hides the stones

  Ref<SceneObject> followTr;
  std::vector<CircleSkillItem> cirItems;
  float lifeTime = 0;  // seconds of circling
  float Timer = 0;
  bool isOut = false;                           // it belongs to the road now
  float shakeInten = 0.3f, shakeLength = 0.8f;  // the camera shakes for so long, and so much

 private:
  void circle(CircleSkillItem&);
  void drop(CircleSkillItem&);
  void land(CircleSkillItem&);
};

}  // namespace game
