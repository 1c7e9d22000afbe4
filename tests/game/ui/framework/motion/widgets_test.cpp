// Tests elements that follow a spline, bounce or move between two positions, and bars that change gradually.
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"
#include "game/ui/framework/motion/SimpleThrowItem.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/motion/SliderAniItem.h"
#include "game/ui/framework/motion/SplineMoveAni.h"
#include "tests/game/common/Fixture.h"

namespace game {

// Counts how often an animation reports its end. `hear` is listed in COMPONENT because the binding
// looks it up by name.
struct EndListener final : Component {
  COMPONENT(EndListener, Component, heard, hear)
  int heard = 0;
  void hear() { ++heard; }
};
REGISTER(EndListener)

struct MotionWidgets : Game {
  Ref<EndListener> listener = make<EndListener>("Listener");
  Binding end() const { return {listener, "hear"}; }
  // Rounds the number of frames, because a product slightly below a whole number would otherwise
  // lose a frame.
  static void play(double seconds, int rate = 50) {
    for (int i = 0, n = int(std::lround(seconds * rate)); i < n; ++i) world.frame(1.0 / rate);
  }
};

TEST_F(MotionWidgets, SplinesPassPointsOnTime) {
  auto a = make<SplineMoveAni>();
  // Makes a zigzag from x = 0 to 40. The numbers in the names run backwards from 14 to 10, so that
  // sorting has something to change.
  for (int i = 0; i < 5; ++i) {
    a->mTransforms.push_back(SceneObject::create("ScenePoint__" + std::to_string(14 - i)));
    a->mTransforms.back()->setLocalPosition({float(i * 10), float(i % 2 * 5), 0});
  }
  a->Play();
  EXPECT_FALSE(a->get<SplineObstacleInterpolator>()->IsInit()) << "there is nothing to move";
  a->MoveTrans = SceneObject::create("Star");
  a->Duration = 1, a->FinalEvent = end();
  a->Play();
  // Five points have four sections between them, so with a duration of 1 a point is due every 0.25
  // s.
  for (size_t i = 0; i < 5; ++i)
    EXPECT_EQ(a->getPointAtTime(0.25f * float(i)), a->mTransforms[i]->localPosition()) << i;
  play(0.52);
  EXPECT_NEAR(a->MoveTrans->localPosition().x, 20, 0.5);
  play(0.6);
  EXPECT_EQ(listener->heard, 1);
  EXPECT_NEAR(a->MoveTrans->localPosition().x, 40, 1);

  a->Play();
  a->object().setActive(false);
  a->object().setActive(true);
  play(2);
  EXPECT_EQ(listener->heard, 1) << "hiding the object halfway must cancel the movement";

  // Closing the curve adds a fifth section back to the first point, so points are now 0.2 s apart
  // and time 1 is the start again.
  a->AutoClose = a->isLoop = true;
  a->Play();
  EXPECT_EQ(a->getPointAtTime(0.2f), a->mTransforms[1]->localPosition());
  EXPECT_EQ(a->getPointAtTime(1), a->mTransforms[0]->localPosition());
  play(3.1);
  // Three rounds have passed, but a loop has no end to report.
  EXPECT_EQ(listener->heard, 1);
  a->Sort();
  EXPECT_EQ(a->mTransforms[0]->name, "ScenePoint__10");
  a->RenameChildren();
  EXPECT_EQ(a->mTransforms[4]->name, "pivot05");
}

TEST_F(MotionWidgets, BarsMoveOneAfterAnother) {
  auto a = make<SliderAniItem>();
  a->nowSlider = make<Slider>();
  a->nextSlider = make<Slider>();
  // Without animation both bars jump to their values at once, which gives the next call a known
  // start.
  a->SetValue(0.2f, 0.3f, false);
  EXPECT_EQ(a->nowSlider->value, 0.2f);
  a->SetValue(0.5f, 0.8f, true);
  play(0.3);
  EXPECT_GT(a->nowSlider->value, 0.3f);
  // The second bar has to wait at its old value until the first has arrived.
  EXPECT_EQ(a->nextSlider->value, 0.3f);
  play(4);
  // The bars may stop about a hundredth short of the target, so an exact comparison would fail.
  EXPECT_NEAR(a->nowSlider->value, 0.5f, 0.011f);
  EXPECT_NEAR(a->nextSlider->value, 0.8f, 0.011f);
}

TEST_F(MotionWidgets, ThrownItemsBounceAndReportEnd) {
  auto o = SceneObject::create("Coin");
  // The object is hidden first because activating it starts the throw, and the fields must be set
  // by then.
  o->setActive(false);
  auto a = o->add<SimpleThrowItem>();
  a->finishEvent = end();
  a->StayTime = 1;
  struct Case {
    float power, gravity, from;
  };
  for (Case c : {Case{10, -10, 0}, Case{900, -2600, 150}, Case{200, -2600, 0}}) {
    listener->heard = 0;
    a->Power = c.power, a->Gravity = c.gravity, a->FromPos = {0, c.from, 0};
    o->setActive(true);
    float highest = 0, lowest = 0;
    int frames = 0;
    // The limit of 1000 frames, or 20 s, keeps an item that never comes to rest from blocking the
    // tests.
    for (; !listener->heard && frames < 1000; ++frames) {
      world.frame(0.02);
      highest = std::max(highest, o->localPosition().y);
      lowest = std::min(lowest, o->localPosition().y);
    }
    EXPECT_EQ(listener->heard, 1) << c.power;
    EXPECT_GT(highest, c.from + 3) << c.power;
    // An item may sink below the ground by at most the way it covers in two frames at its initial
    // speed: 0.4 for a power of 10, 36 for 900.
    EXPECT_GT(lowest, c.power * -0.04f) << c.power;
    EXPECT_NEAR(o->localPosition().y, 0, 1e-3) << c.power;
    EXPECT_LT(o->localPosition().x, 0) << "must fly to the left";
    // Waits longer than StayTime to show that the end isn't reported again.
    play(2);
    EXPECT_EQ(listener->heard, 1);
    o->setActive(false);
  }
}

TEST_F(MotionWidgets, ElementsTweenRelativeToAnchorAndBack) {
  auto o = SceneObject::create("Panel", SceneObject::create("Parent"));
  auto box = o->add<Image>();
  box->anchorPoint = {300, 0};
  o->setLocalPosition({300, 0, -5});
  auto a = o->add<SimpleTweenAni>();
  a->from = {10, 20, 0}, a->to = {110, 20, 0};
  a->finalEvent = {end()};
  a->PlayForward();
  // `from` is relative to the anchor: 300 + 10 = 310. The depth of -5 isn't part of the tween and
  // must be kept.
  EXPECT_EQ(o->localPosition(), Vec3(310, 20, -5));
  play(0.5);
  EXPECT_NEAR(o->localPosition().x, 360, 3);
  a->PlayReverse();  // starts at `to`, although the element is only halfway there
  EXPECT_EQ(o->localPosition(), Vec3(410, 20, -5));
  play(1.1);
  EXPECT_EQ(o->localPosition(), Vec3(310, 20, -5));
  EXPECT_EQ(listener->heard, 1) << "must be reported only once, because the first tween was cancelled";

  a->loopTime = 3, a->loopType = LoopType::Yoyo, a->duration = 0.2f;
  a->PlayForward();
  play(1);
  // Three loops of 0.2 s fit into this second, and each reports its end: 1 + 3 = 4.
  EXPECT_EQ(listener->heard, 4);

  // For transparency only x counts, as the alpha value. A loopTime of -1 repeats without end, so
  // only StopAni can stop it.
  a->aniType = StaType::透明, a->from = {0, 0, 0}, a->to = {1, 0, 0}, a->loopTime = -1;
  a->PlayForward();
  play(0.1);
  a->StopAni();
  float alpha = box->colour.a;
  play(0.1);
  EXPECT_EQ(box->colour.a, alpha);
  EXPECT_GT(alpha, 0.2f);
  auto bare = make<SimpleTweenAni>();
  bare->aniType = StaType::颜色;
  bare->PlayForward();
  // Without an element to colour there must be no tween at all.
  EXPECT_FALSE(bare->tween);
}

}  // namespace game
