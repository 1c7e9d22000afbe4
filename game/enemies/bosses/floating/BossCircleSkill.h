// An attack of the floating boss. Stones circle the boss and then drop onto the road one by one. A sign marks where
// each stone will land.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

struct CircleSkillItem {
  RECORD(CircleSkillItem, ciecleSpeed, fallAnimator, pars, par2, fallTime, targetX, cirTr, isOut, warnPar, warnShowTime)
  float ciecleSpeed = 120;      // in degrees per second
  Ref<Animator> fallAnimator;   // needs the trigger "FallAnimTrigger"
  Ref<SceneObject> pars, par2;  // effects that are shown when the stone starts to fall
  float fallTime = 2;           // seconds before the stone starts to fall
  float targetX = 0;            // how far to the right of the middle lane the stone lands
  Ref<SceneObject> cirTr;       // the stone
  bool isOut = false;           // true once the stone has started to fall
  Ref<SceneObject> warnPar;     // warning sign; shown when the stone starts to fall
  float warnShowTime = 0;       // seconds until the sign is hidden, which should be when the stone lands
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
  float lifeTime = 0;  // seconds until the attack ends; the stones stay on the road for a few more seconds
  float Timer = 0;
  bool isOut = false;  // true once `lifeTime` has passed
  // Despite the names, `shakeInten` is the duration of the camera shake, and `shakeLength` is its intensity.
  float shakeInten = 0.3f, shakeLength = 0.8f;

 private:
  void circle(CircleSkillItem&);
  void drop(CircleSkillItem&);
  void land(CircleSkillItem&);
};

}  // namespace game
