#include <benchmark/benchmark.h>

#include "engine/core/World.h"
#include "engine/motion/Animator.h"

namespace {
using namespace engine;

Ref<Clip> makeClip(int bones) {  // rotates every bone around three axes, with five keys per axis
  auto clip = Clip::create("Run");
  clip->length = 1;
  clip->wrap = WrapMode::Loop;
  std::string path;
  for (int i = 0; i < bones; ++i) {
    path += i ? "/Bone" : "Bone";
    Clip::Track track{path + ":rotation", {}};
    for (int part = 0; part < 3; ++part)
      for (int key = 0; key < 5; ++key) track.parts[size_t(part)].add(float(key) / 4, float(key % 4) * 10);
    clip->tracks.push_back(std::move(track));
  }
  return clip;
}

// 50 models with 20 bones each. With argument 1, all of them are blending between two states.
void animators(benchmark::State& state) {
  constexpr int models = 50, bones = 20;
  auto graph = StateGraph::read(R"(<StateGraph><parameter name="go" kind="Bool"/><layer>
      <state name="A"><way to="B" when="go" blend="1000000"/></state><state name="B"/></layer></StateGraph>)");
  for (auto& s : graph->layers[0].states) s.clip = makeClip(bones);
  for (int i = 0; i < models; ++i) {
    auto model = SceneObject::create("Model");
    Ref<SceneObject> last = model;
    for (int k = 0; k < bones; ++k) last = SceneObject::create("Bone", last);
    auto a = model->add<Animator>();
    a->graph = graph;
    a->setBool("go", state.range(0) != 0);
  }
  world.frame(0.01);
  for (auto _ : state) world.frame(0.01);
  world.clear();
  world.frame(0);
}
BENCHMARK(animators)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
