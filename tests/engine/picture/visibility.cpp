// Tests cameras, visibility events, materials and particle effects, mostly without drawing.
#include "engine/picture/ParticleSystem.h"
#include "engine/picture/TextMesh.h"
#include "engine/picture/TrailRenderer.h"
#include "tests/Allocations.h"
#include "tests/engine/picture/Stage.h"

using namespace engine;

class Seen : public Stage {
 protected:
  // Stage is set up first, then the picture is started again in the mode without drawing. Tests
  // that need drawing have to start another mode themselves.
  void SetUp() override {
    Stage::SetUp();
    Picture::start(Picture::Mode::None, width, height);
  }
};

namespace {
// Adds one letter for each event, so the string shows the order of the events as well as their
// number.
struct Watcher : Component {
  COMPONENT(Watcher, Component)
  std::string told;
  void onBecameVisible() override { told += 'v'; }
  void onBecameInvisible() override { told += 'i'; }
};
REGISTER(Watcher)
}  // namespace

TEST_F(Seen, VisibilityIsReportedForTheFirstAndTheLastCamera) {
  auto one = camera(), two = camera();
  auto r = shape("Box", {}, Colour::white);
  auto w = r->object().add<Watcher>();
  w->setEnabled(false);  // disabled components are notified as well
  auto frame = [&] { world.frame(0.01); };
  // Two cameras and two frames still give a single "v", because only a change from unseen to seen
  // is reported.
  frame(), frame();
  EXPECT_EQ(w->told, "v");
  EXPECT_TRUE(r->isVisible());
  // The second camera still sees the box, so losing the first one is no change.
  one->setEnabled(false), frame();
  EXPECT_EQ(w->told, "v");
  // Cameras look along +z, so from z = 5 the box at the origin is behind the only camera left.
  two->object().setPosition({0, 0, 5}), frame();
  EXPECT_EQ(w->told, "vi");
  // The camera's return adds "v", the box moving to x = 100 adds "i" and its way back adds "v",
  // which makes "vi" into "viviv".
  two->object().setPosition({0, 0, -5}), frame();
  r->object().setPosition({100, 0, 0}), frame();
  r->object().setPosition({0, 0, 0}), frame();
  EXPECT_EQ(w->told, "viviv");
  r->object().setActive(false), r->object().setActive(true), frame();
  EXPECT_EQ(w->told, "viviv")
      << "must not be notified, because the object is visible again when the next frame is drawn";
  // The second frame must not repeat the "i" of the first.
  r->object().setActive(false), frame(), frame();
  EXPECT_EQ(w->told, "vivivi");
}

TEST_F(Seen, ObjectsThatAreTooCloseAreHidden) {
  auto eye = camera();
  auto r = shape("Box", {}, Colour::white);
  r->nearest = 4;
  // The camera stands `away` units from the box. Going from 5 to 3 and back to 5 checks that the
  // box is hidden below 4 and also that it returns.
  for (float away : {5.0f, 3.0f, 5.0f}) {
    eye->object().setPosition({0, 0, -away});
    world.frame(0.01);
    EXPECT_EQ(r->isVisible(), away > 4) << away;
  }
}

TEST_F(Seen, ScreenPositionsCanBeConvertedBothWays) {
  auto c = camera({1, 2, 3});
  c->object().setEulerAngles({20, 30, 5});
  // A point on the camera's axis must land in the middle of the screen with either projection, and
  // its z must be the depth in front of the camera, here 7.
  Vec3 ahead = c->object().toWorld({0, 0, 7});
  for (bool flat : {false, true}) {
    c->isOrthographic = flat;
    Vec3 middle = c->worldToScreen(ahead);
    EXPECT_NEAR(middle.x, width / 2.f, 0.01f);
    EXPECT_NEAR(middle.y, height / 2.f, 0.01f);
    EXPECT_NEAR(middle.z, 7, 0.001f);
    for (Vec3 p : {Vec3{3, 4, 2}, Vec3{140, 100, 30}}) {
      EXPECT_LT(distance(c->worldToScreen(c->screenToWorld(p)), p), 0.01f);
      Ray ray = c->screenPointToRay(p);
      Vec3 far = c->screenToWorld(p);
      // The dot product gives how far along the ray the converted point lies. The ray at that
      // distance must meet the point again, which holds only if the direction has length 1 and the
      // ray passes through the point.
      EXPECT_LT(distance(ray.at(dot(far - ray.origin, ray.direction)), far), 0.01f);
    }
  }
  c->isOrthographic = false;
  EXPECT_LT(c->worldToScreen(c->object().toWorld({0, 0, -2})).z, 0) << "must be negative behind the camera";
  c->viewport = {0.5f, 0, 0.5f, 0.5f};
  // The viewport covers x from 0.5 to 1 and y from 0 to 0.5, so its middle is at 0.75 and 0.25 of
  // the whole picture. Viewport positions are relative to that part and stay at 0.5.
  EXPECT_NEAR(c->worldToScreen(ahead).x, width * 0.75f, 0.01f);
  EXPECT_NEAR(c->worldToScreen(ahead).y, height * 0.25f, 0.01f);
  EXPECT_NEAR(c->worldToViewport(ahead).x, 0.5f, 0.001f);
}

TEST_F(Seen, ParticlesAppearAndDisappear) {
  auto o = SceneObject::create("Effect");
  auto p = o->add<ParticleSystem>();
  // Starts from an empty, stopped system, so that the counts below come from these settings alone.
  p->stop(), p->clear();
  p->loops = false, p->duration = 1;
  p->rate = 10, p->burst = 5, p->most = 12;
  p->startLifetime = {0.5f, 0.5f};
  p->play();
  // The burst comes with play() itself, before any frame.
  EXPECT_EQ(p->count(), 5);
  // 11 frames of 0.04 s make 0.44 s. At 10 particles a second that is 4 whole ones, and the burst
  // of 5 is still within its 0.5 s of life, so 9 are left.
  for (int i = 0; i < 11; ++i) world.frame(0.04);
  EXPECT_EQ(p->count(), 9);
  EXPECT_TRUE(p->isPlaying());
  // The time is now 2.04 s. Emission ended at 1 s and the last particles lived 0.5 s longer, so
  // nothing remains after about 1.5 s.
  for (int i = 0; i < 40; ++i) world.frame(0.04);
  EXPECT_FALSE(p->isAlive());
  p->emit(100);
  EXPECT_EQ(p->count(), 12) << "must not exceed `most`";
}

TEST_F(Seen, SteadyFramesDontAllocateMemory) {
  for (auto mode : {Picture::Mode::None, Picture::Mode::OffScreen}) {
    ASSERT_TRUE(Picture::start(mode, width, height));
    camera({0, 0, -10});
    for (int i = 0; i < 50; ++i)
      shape(i % 2 ? "Box" : "Sphere", {float(i % 10) - 5, float(i / 10) - 2, 0}, Colour::white);
    auto effect = SceneObject::create("Effect");
    auto particles = effect->add<ParticleSystem>();
    particles->startLifetime = {0.5f, 0.5f};
    effect->add<TrailRenderer>();
    effect->add<TextMesh>()->text = "天天 100";
    auto frame = [&](int i) {
      effect->setPosition({std::sin(float(i) * 0.1f), 0, 0});
      world.frame(0.02);
    };
    // These frames let buffers grow to their final size. The counted frames then start again at i
    // = 0 and repeat positions already visited, so they should need no more room than before.
    for (int i = 0; i < 300; ++i) frame(i);
    size_t before = allocations;
    for (int i = 0; i < 100; ++i) frame(i);
    EXPECT_EQ(allocations - before, 0u) << int(mode);
    world.clear();
  }
}

TEST_F(Seen, MaterialsAreSharedUntilTheyAreChanged) {
  auto a = shape("Box", {}, Colour::white), b = shape("Box", {}, Colour::white);
  // Both renderers now share one material. ownMaterial() has to part b from it once and then keep
  // returning the same one, or earlier changes would be lost.
  b->material = a->material;
  auto own = b->ownMaterial();
  EXPECT_EQ(own, b->ownMaterial());
  own->setFloat("_Alpha", 0.5f);
  EXPECT_EQ(a->material->getFloat("_Alpha"), 0);
  EXPECT_EQ(b->material->getFloat("_Alpha"), 0.5f);
  own->shader = "Particles/Additive";
  EXPECT_EQ(own->getColour("_TintColor"), (Colour{0.5f, 0.5f, 0.5f, 0.5f})) << "must be the shader's default";
  destroyNow(Ref<SceneObject>(&b->object()));
  world.frame(0.01);
  // The material made for b goes away with its object, and the reference then tests as false
  // instead of dangling.
  EXPECT_FALSE(own);
}

// Covers empty data, a PNG signature with nothing valid behind it, another format and an excessive
// size. The last string needs its s suffix, because a plain literal would end at its first zero
// byte.
TEST_F(Seen, BrokenPicturesAreRejected) {
  EXPECT_FALSE(Texture::decode(""));
  EXPECT_FALSE(Texture::decode("\x89PNG\r\n\x1a\nrubbish"));
  EXPECT_FALSE(Texture::decode("GIF89a"));
  using namespace std::string_literals;
  // A tiny file that claims to need 256 megabytes.
  EXPECT_FALSE(Texture::decode("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x20\0\0\0\x20\0\x08\x06\0\0\0\0\0\0\0"s));
}
