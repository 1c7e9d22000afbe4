#include "engine/picture/Picture.h"

#include <benchmark/benchmark.h>

#include "engine/core/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"

namespace {
using namespace engine;

// 1,000 visible objects with 10 materials. A third of them rotate. Set GALLIUM_NOOP=1 to measure without the driver's
// work.
void drawnObjects(benchmark::State& state) {
  if (!Picture::start(Picture::Mode::OffScreen, 720, 1280)) return state.SkipWithError("the renderer can't be started");
  constexpr int count = 1000, kinds = 10;
  auto eye = SceneObject::create("Camera")->add<Camera>();
  eye->object().setPosition({0, 0, -60});
  std::vector<Ref<Material>> materials;
  for (int i = 0; i < kinds; ++i) materials.push_back(Material::create("Lit"));
  std::vector<Ref<SceneObject>> moving;
  for (int i = 0; i < count; ++i) {
    auto o = SceneObject::create("Thing");
    o->setPosition({float(i % 25) - 12, float(i / 25) - 20, 0});
    o->add<MeshFilter>()->mesh = Mesh::load(i % 2 ? "Box" : "Sphere");
    o->add<MeshRenderer>()->material = materials[size_t(i % kinds)];
    if (i % 3 == 0) moving.push_back(o);
  }
  float turn = 0;
  for (auto _ : state) {
    for (auto& o : moving) o->setLocalRotation(Quat::around(Vec3::up, turn += 0.1f));
    world.frame(0.01);
  }
  state.counters["seen"] = Picture::statistics.objects;
  state.counters["draw calls"] = Picture::statistics.drawCalls;
  world.clear();
  world.frame(0);
  Picture::stop();
}
BENCHMARK(drawnObjects)->Unit(benchmark::kMicrosecond);

}  // namespace
