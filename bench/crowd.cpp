#include "bench/Screen.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/core/World.h"
#include "engine/data/Templates.h"
#include "engine/interface/Canvas.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"

namespace {
using namespace engine;

int hits;

struct Flight : Component {  // a shot that flies through the enemies and starts again
  COMPONENT(Flight, Component, speed, reach)
  float speed = 60, reach = 50;
  void onFrame() override {
    object().translate({0, 0, speed * Time::delta});
    if (object().position().z < reach) return;
    object().setActive(false);
    object().translate({0, 0, -reach});
    object().setActive(true);
  }
  void onTriggerEnter(Ref<Collider>) override { ++hits; }
};
struct March : Component {
  COMPONENT(March, Component)
  float way = 0;
  void onFrame() override { object().translate({0, 0, std::sin(way += Time::delta) * Time::delta}); }
};
REGISTER(Flight)
REGISTER(March)

constexpr const char* enemy = R"(<object name="Enemy">
  <SphereCollider isTrigger="true" center="0 1 0" radius="0.8"/> <March/> <ClipPlayer/> <Behaviour/>
  <object name="Part0"> <MeshFilter mesh="Sphere"/> <MeshRenderer/> </object>
  <object name="Part1"> <MeshFilter mesh="Sphere"/> <MeshRenderer/> </object>
  <object name="Part2"> <MeshFilter mesh="Sphere"/> <MeshRenderer/> </object>
  <object name="Part3"> <MeshFilter mesh="Sphere"/> <MeshRenderer/> </object>
  <object name="Part4"> <MeshFilter mesh="Box"/> <MeshRenderer/> </object>
  <object name="Part5"> <MeshFilter mesh="Box"/> <MeshRenderer/> </object>
  <object name="Part6"> <MeshFilter mesh="Box"/> <MeshRenderer/> </object>
  <object name="Part7"> <MeshFilter mesh="Quad"/> <MeshRenderer/> </object>
  <object name="Part8"> <MeshFilter mesh="Quad"/> <MeshRenderer/> </object>
</object>)";
constexpr const char* shot = R"(<object name="Shot" scale="0.2 0.2 0.6">
  <SphereCollider isTrigger="true" radius="0.5"/> <Flight/> <MeshFilter mesh="Sphere"/> <MeshRenderer/>
</object>)";
constexpr const char* entry = R"(<object name="Entry">
  <Image sprite="plate" size="60 60"/> <object name="Caption"> <Label text="金币 1280" outline="0 0 0 1"/> </object>
</object>)";

Ref<Clip> makeClip() {  // rotates each part around three axes, with four keys per axis
  auto clip = Clip::create("Move");
  clip->length = 1, clip->wrap = WrapMode::Loop;
  for (int i = 0; i < 9; ++i) {
    Clip::Track track{"Part" + std::to_string(i) + ":rotation", {}};
    for (int key = 0; key < 12; ++key) track.parts[size_t(key % 3)].add(float(key / 3) / 3, float(key % 4) * 10);
    clip->tracks.push_back(std::move(track));
  }
  return clip;
}

template <class F> void fill(const char* text, int count, Ref<SceneObject> parent, F place) {
  auto original = readTree(text, "a trial template");
  for (int i = 0; i < count; ++i) place(i, copy(original, parent));
  destroyNow(original);
}

// A full screen with 150 enemies of 10 objects each, 300 shots and 400 interface elements. A frame should take at most
// 2 ms. The three arguments enable the enemies, the shots and the interface.
void crowd(benchmark::State& state) {
  if (!startScreen(state)) return;
  auto eye = SceneObject::create("Camera")->add<Camera>();
  eye->object().setPosition({0, 20, -30});
  eye->object().setEulerAngles({20, 0, 0});
  auto panel = SceneObject::create("Interface");
  panel->add<Canvas>();

  auto clip = makeClip();
  auto graph = BehaviourGraph::read(R"(<BehaviourGraph><on event="hurt" to="Die"/>
      <state name="Hide"> <Wait seconds="1000000"/> </state> <state name="Die"/></BehaviourGraph>)");
  if (state.range(0))
    fill(enemy, 150, nullptr, [&](int i, Ref<SceneObject> o) {
      o->setPosition({float(i % 15) * 2 - 15, 0, float(i / 15) * 4});
      for (int k = 0; k < 9; ++k) o->child(k)->setLocalPosition({float(k % 3) - 1, float(k / 3) * 0.7f, 0});
      auto player = o->get<ClipPlayer>();
      player->add(clip);
      player->play("Move");
      o->get<Behaviour>()->graph = graph;
    });
  if (state.range(1))
    fill(shot, 300, nullptr,
         [&](int i, Ref<SceneObject> o) { o->setPosition({float(i % 15) * 2 - 15.5f, 1, float(i / 15) * 2.5f}); });
  if (state.range(2))
    fill(entry, 200, panel, [&](int i, Ref<SceneObject> o) {
      o->setLocalPosition({float(i % 10) * 70 - 315, float(i / 10) * 62 - 590, 0});
    });
  std::vector<Ref<SceneObject>> moving;
  for (int i = 0; i < panel->childCount(); i += 10) moving.push_back(panel->child(i));

  world.frame(1 / 60.);
  hits = 0;
  float x = 0;
  for (auto _ : state) {
    for (auto& o : moving) o->setLocalPosition(o->localPosition() + Vec3{std::sin(x), 0, 0});
    x += 0.01f;
    world.frame(1 / 60.);
  }
  state.counters["draw calls"] = Picture::statistics.drawCalls;
  state.counters["seen"] = Picture::statistics.objects;
  state.counters["hits"] = benchmark::Counter(hits, benchmark::Counter::kAvgIterations);
  world.clear();
  destroyNow(graph), destroyNow(clip);
  world.frame(0);
  Picture::stop();
}
BENCHMARK(crowd)->Args({1, 1, 1})->Args({1, 0, 0})->Args({0, 1, 0})->Args({0, 0, 1})->Unit(benchmark::kMicrosecond);

}  // namespace
