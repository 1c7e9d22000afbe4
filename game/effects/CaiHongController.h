// A rainbow that appears and disappears at random intervals.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

ENUM(CaiHongState, 等待出现, 出现, 消失中)  // waiting, visible, disappearing

class CaiHongController final : public Component {
 public:
  COMPONENT(CaiHongController, Component, randomTime, Timer, delayTime, caiHongObj, caiHongAnim, state)
  void onEnable() override;  // hides the rainbow for a random time
  void onFrame() override;
  Vec2 randomTime{10, 15};  // shortest and longest time that the rainbow stays hidden or visible, in seconds
  float Timer = 0, delayTime = 0;
  Ref<SceneObject> caiHongObj;
  // Animator of `caiHongObj`. It needs the triggers "AppearTrigger" and "DisappearTrigger" and the state
  // "caihongDisappear".
  Ref<Animator> caiHongAnim;
  CaiHongState state{};

 private:
  void wait();
  bool tickTimer();
};

}  // namespace game
