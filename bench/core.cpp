#include <benchmark/benchmark.h>

#include "engine/core/World.h"

namespace {
using namespace engine;

struct Mover : Component {
  COMPONENT(Mover, Component, speed, target, turned)
  float speed = 1;
  Ref<SceneObject> target;
  float turned = 0;
  void onFrame() override { turned += speed; }
};
struct Sign : Component {
  COMPONENT(Sign, Component, text, tint, size)
  std::string text;
  Colour tint;
  float size = 1;
};
REGISTER(Mover)
REGISTER(Sign)

// 20,000 components, of which 5,000 override onFrame.
void frameCalls(benchmark::State& state) {
  for (int i = 0; i < 5000; ++i) {
    auto o = SceneObject::create("o");
    o->add<Mover>();
    for (int k = 0; k < 3; ++k) o->add<Sign>();
  }
  world.frame(0.001);
  for (auto _ : state) world.frame(0.001);
  state.counters["a call"] =
      benchmark::Counter(5000, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
  world.clear();
  world.frame(0);
}
BENCHMARK(frameCalls);

// Copying a template of 30 objects with 80 components.
void copyTemplate(benchmark::State& state) {
  auto root = SceneObject::create("root");
  for (int i = 0; i < 29; ++i) SceneObject::create("part", root);
  root->setActive(false);
  for (int i = 0; i < 80; ++i) {
    auto o = i % 30 ? root->child(i % 30 - 1) : root;
    if (i % 8)
      o->add<Sign>();
    else
      o->add<Mover>()->target = root;
  }
  root->setActive(true);
  for (auto _ : state) {
    auto o = copy(root);
    state.PauseTiming();
    destroyNow(o);
    world.frame(0);
    state.ResumeTiming();
  }
  world.clear();
  world.frame(0);
}
BENCHMARK(copyTemplate);

}  // namespace
