// Checks that frames don't allocate memory while animations are playing.
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Clocks.h"
#include "engine/motion/Tween.h"
#include "tests/Allocations.h"
#include "tests/engine/motion/Stage.h"

namespace engine {
namespace {

using SteadyTest = Stage;

TEST_F(SteadyTest, FramesDontAllocateMemory) {
  auto graph = StateGraph::read(R"(<StateGraph><parameter name="go" kind="Trigger"/><layer>
      <state name="A" clip="samples/motion/At1"><way to="B" when="go" blend="0.1"/></state>
      <state name="B" clip="samples/motion/At3"><way to="A" when="go" blend="0.1"/></state></layer></StateGraph>)");
  auto animator = object->add<Animator>();
  animator->graph = graph;
  auto clip = Clip::create("Shout");
  clip->length = 0.1f;
  clip->wrap = WrapMode::Loop;
  clip->tracks.push_back({"Listener.tint", {Curve::linear(0, 0, 0.1f, 1)}});
  auto player = object->add<ClipPlayer>();
  player->add(clip);
  player->play();
  object->add<Timeline>()->clock = "Root";
  tween::scale(arm, {2, 2, 2}, 0.1f)->setLoops(-1, LoopType::Yoyo);
  auto play = [&] {
    for (int i = 0; i < 60; ++i) {
      if (i % 3 == 0) animator->setTrigger("go");
      run(0.02f);
    }
  };
  play();
  size_t before = allocations;
  play();
  EXPECT_EQ(allocations, before);
  EXPECT_GT(listener->changes, 0);
}

}  // namespace
}  // namespace engine
