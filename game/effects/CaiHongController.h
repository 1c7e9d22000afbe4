// A rainbow that comes and goes as it likes.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

ENUM(CaiHongState, 等待出现, 出现, 消失中)  // it waits, is there, fades

class CaiHongController final : public Component {
 public:
  COMPONENT(CaiHongController, Component, randomTime, Timer, delayTime, caiHongObj, caiHongAnim, state)
  void onEnable() override;  // on a piece of scenery that is used again it begins anew
  void onFrame() override;
  Vec2 randomTime{10, 15};  // each wait lasts between these seconds
  float Timer = 0, delayTime = 0;
  Ref<SceneObject> caiHongObj;
  Ref<Animator> caiHongAnim;  // the object's: "AppearTrigger", "DisappearTrigger" and the state "caihongDisappear"
  CaiHongState state{};

 private:
  void wait();
  bool isOver();
};

}  // namespace game
