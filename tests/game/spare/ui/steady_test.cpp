// Tests that screen animations don't allocate memory while they play.
#include "engine/interface/Image.h"
#include "game/spare/ui/FadeAnimations.h"
#include "game/spare/ui/ScaleAnimations.h"
#include "game/spare/ui/SlideAnimations.h"
#include "game/spare/ui/TurnAnimations.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/motion/SplineMoveAni.h"
#include "tests/Allocations.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct SteadyMotion : Game {
  static Ref<SceneObject> element() {
    auto o = SceneObject::create("Element", SceneObject::create("Parent"));
    o->add<Image>();
    return o;
  }
};

TEST_F(SteadyMotion, DoesntAllocate) {
  auto slide = element()->add<KVSlideBoundAnima>();
  slide->endPos = {1e6f, 0, 0};
  auto fade = element()->add<KVAlphaAnima>();
  fade->endAlpha = 1, fade->startSpeed = 2, fade->revert = true;
  auto scale = element()->add<KVScaleBoundAnima>();
  scale->endScale = {1, 1, 1}, scale->startSpeed = 1e-4f, scale->accelerate = 0;
  auto shake = element()->add<KVShakeAnima>();
  for (Ref<KVAnimation> a : std::initializer_list<Ref<KVAnimation>>{slide, fade, scale, shake}) a->startIntro(false);
  auto tween = element()->add<SimpleTweenAni>();
  tween->loopTime = -1, tween->to = {100, 0, 0};
  tween->PlayForward();
  auto star = element()->add<SplineMoveAni>();
  star->MoveTrans = element();
  star->mTransforms = {&slide->object(), &fade->object()};
  star->isLoop = true;
  star->Play();
  for (int i = 0; i < 10; ++i) world.frame(0.02);
  size_t before = allocations;
  for (int i = 0; i < 200; ++i) world.frame(0.02);
  EXPECT_EQ(allocations, before);
  EXPECT_TRUE(shake->isEnabled() && fade->isEnabled() && scale->isEnabled());
}

}  // namespace game
