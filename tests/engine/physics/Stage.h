// Base fixture for these tests: an empty scene and helpers to add objects to it.
#pragma once
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"

namespace engine {

inline void near(Vec3 is, Vec3 wanted, float within = 1e-3f) {
  EXPECT_LT(distance(is, wanted), within) << is.x << " " << is.y << " " << is.z;
}

struct Stage : testing::Test {
  Stage() { world.clear(); }
  ~Stage() override {
    world.clear();
    world.frame(0);  // frees the memory of the destroyed objects
  }

  template <class T> static Ref<T> put(std::string name, Vec3 at, int layer = Layer::Default) {
    auto o = SceneObject::create(std::move(name));
    o->layer = layer;
    o->setPosition(at);
    return o->add<T>();
  }
  static Ref<BoxCollider> box(Vec3 at, Vec3 size, bool isTrigger = false) {
    auto b = put<BoxCollider>("box", at);
    b->size = size;
    b->isTrigger = isTrigger;
    return b;
  }
  // The first frame is slightly longer than a fixed step, so that rounding errors can't skip a step.
  static void step(int times = 1) {
    for (int i = 0; i < times; ++i) world.frame(double(Time::step) * (i ? 1 : 1.0001));
  }
};

}  // namespace engine
