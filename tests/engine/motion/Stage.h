// A scene with objects to animate, and a component that records calls.
#pragma once
#include <gtest/gtest.h>

#include "engine/core/World.h"

namespace engine {

struct Listener : Component {
  COMPONENT(Listener, Component, strength, tint, level, hit, shout)
  float strength = 0;
  Colour tint;
  int level = 0;
  int changes = 0;
  std::vector<std::string> heard;
  void onFieldsChanged() override { ++changes; }
  void hit(int damage) { heard.push_back("hit " + std::to_string(damage)); }
  void shout() { heard.push_back("shout"); }
};

class Stage : public testing::Test {
 protected:
  void SetUp() override {
    Time::scale = 1;
    object = SceneObject::create("Model");
    arm = SceneObject::create("Arm", object);
    listener = object->add<Listener>();
  }
  void TearDown() override {
    world.clear();
    for (int i = 0; i < 2; ++i) world.frame(0);  // memory is freed during the next frames
  }
  void run(float seconds, float rate = 50) {
    for (int i = int(std::lround(seconds * rate)); i > 0; --i) world.frame(1 / double(rate));
  }
  Ref<SceneObject> object, arm;
  Ref<Listener> listener;
};

inline void expectNear(Vec3 a, Vec3 b, float most = 1e-3f) {
  EXPECT_TRUE((a - b).length() <= most) << a.x << " " << a.y << " " << a.z << " instead of " << b.x << " " << b.y << " "
                                        << b.z;
}

}  // namespace engine
