// Base fixture for these tests: an off-screen renderer and helpers to create objects and examine the picture.
#pragma once
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Surroundings.h"

namespace engine {

class Stage : public testing::Test {
 protected:
  static constexpr int width = 160, height = 120;

  void SetUp() override {
    listener_ = Log::addListener([this](LogLevel level, std::string_view line) {
      if (level == LogLevel::Error) errors += std::string(line) + "\n";
    });
    ASSERT_TRUE(Picture::start(Picture::Mode::OffScreen, width, height));
    Fog::isOn = false;
    Ambient::colour = Colour::white;
    LightMaps::maps.clear();
  }
  void TearDown() override {
    EXPECT_EQ(errors, "");
    Log::removeListener(listener_);
    world.clear();
    world.frame(0);
    Picture::stop();
  }

  static Ref<Camera> camera(Vec3 position = {0, 0, -5}) {
    auto o = SceneObject::create("Camera");
    o->tag = "MainCamera";
    o->setPosition(position);
    auto c = o->add<Camera>();
    c->clearFlags = ClearFlags::Colour;
    c->background = Colour::black;
    return c;
  }
  static Ref<MeshRenderer> shape(std::string_view mesh, Vec3 position, Colour colour,
                                 std::string shader = "Unlit/Texture") {
    auto o = SceneObject::create(std::string(mesh));
    o->setPosition(position);
    o->add<MeshFilter>()->mesh = Mesh::load(mesh);
    auto r = o->add<MeshRenderer>();
    r->material = Material::create(std::move(shader));
    r->material->colour = colour;
    return r;
  }

  void take(int w = width, int h = height) {
    pixels_ = Picture::pixels(w, h);
    width_ = w, height_ = h;
  }
  // Returns the average colour around a pixel. The origin is the lower left corner.
  Colour at(Vec3 pixel, int around = 1) const {
    Colour sum = Colour::clear;
    int n = 0, cx = int(pixel.x), cy = int(pixel.y);
    for (int y = std::max(cy - around, 0); y <= std::min(cy + around, height_ - 1); ++y)
      for (int x = std::max(cx - around, 0); x <= std::min(cx + around, width_ - 1); ++x, ++n) {
        Colour c = pixels_[size_t(y * width_ + x)].toColour();
        sum = {sum.r + c.r, sum.g + c.g, sum.b + c.b, 1};
      }
    return {sum.r / float(n), sum.g / float(n), sum.b / float(n), 1};
  }
  int count(Colour like, Rect within) const {  // returns the number of pixels with approximately this colour
    int n = 0;
    for (int y = std::max(int(within.y), 0); y < std::min(int(within.y + within.height), height_); ++y)
      for (int x = std::max(int(within.x), 0); x < std::min(int(within.x + within.width), width_); ++x)
        n += bool(alike(pixels_[size_t(y * width_ + x)].toColour(), like, 0.15f));
    return n;
  }
  static testing::AssertionResult alike(Colour a, Colour b, float tolerance = 0.06f) {
    if (std::fabs(a.r - b.r) < tolerance && std::fabs(a.g - b.g) < tolerance && std::fabs(a.b - b.b) < tolerance)
      return testing::AssertionSuccess();
    return testing::AssertionFailure() << toString(a) << " is not " << toString(b);
  }

  std::string errors;

 private:
  std::vector<Colour8> pixels_;
  int width_ = 0, height_ = 0, listener_ = 0;
};

}  // namespace engine
