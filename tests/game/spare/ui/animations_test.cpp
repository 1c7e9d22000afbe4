// Tests the intro and outro animations of screen elements, which run in fixed time steps.
#include "engine/interface/Image.h"
#include "game/spare/ui/FadeAnimations.h"
#include "game/spare/ui/KVAnimaGroup.h"
#include "game/spare/ui/ScaleAnimations.h"
#include "game/spare/ui/SlideAnimations.h"
#include "game/spare/ui/TurnAnimations.h"
#include "tests/game/common/Fixture.h"

namespace game {

// Records events as letters: "i" and "o" for the start of an intro or outro, "I" and "O" for its
// end, "s" and "h" for the show and hide times. One frame of 0.02 is one fixed step, so tests can
// count steps.
struct Animations : Game {
  std::string told;
  void listen(Ref<KVAnimation> a) {
    a->callback.subscribe([this](auto, bool intro, bool finish) {
      told += finish ? (intro ? "I" : "O") : intro ? "i" : "o";
    });
    a->onTimeReach.subscribe([this](auto, bool show) { told += show ? "s" : "h"; });
  }
  static void steps(int n) {
    for (int i = 0; i < n; ++i) world.frame(0.02);
  }
  // Slides 10 units along x at constant speed. A speed of 50 moves 1 unit per step, and 500 covers
  // the whole way in one step.
  template <class T> Ref<T> slide(float speed) {
    auto a = make<T>();
    a->endPos = {10, 0, 0};
    a->startSpeed = speed;
    a->accelerate = 0;
    return a;
  }
};

TEST_F(Animations, ReportPhasesInOrder) {
  auto a = slide<KVSlideAnima2>(100);
  listen(a);
  a->timeToShow = 0.06f;
  a->timerToEnd = 0.06f;
  a->reset();
  a->startIntro(false);
  EXPECT_EQ(told, "i");
  // The delay of 0.06 seconds takes 3 steps, during which the element must not move.
  steps(3);
  EXPECT_EQ(a->object().localPosition(), Vec3());
  steps(30);
  // The hide time is reported before the end of the intro, and the outro follows by itself.
  EXPECT_EQ(told, "ishIoO");
}

// The delay of 0.1 seconds takes 5 steps on the first run. The second start arrives within 2
// steps, so the delay isn't repeated without a reset.
TEST_F(Animations, PlayAgainImmediatelyWithoutReset) {
  auto a = slide<KVSlideAnima2>(500);
  a->timeToShow = 0.1f;
  a->reset();
  a->startIntro(false);
  steps(20);
  EXPECT_FALSE(a->isEnabled());
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
  a->startIntro(false);
  steps(2);
  EXPECT_EQ(a->object().localPosition(), Vec3(10, 0, 0));
}

TEST_F(Animations, RestartAfterPanelWasHidden) {
  auto panel = SceneObject::create("Panel");
  auto a = slide<KVSlideAnima2>(50);
  a->object().setParent(panel);
  a->startOnEnable = true;
  a->startIntro(false);
  steps(5);
  float half = a->object().localPosition().x;
  panel->setActive(false);
  // Steps pass while the panel is hidden. Showing it again restarts the slide from its beginning
  // instead of going on from halfway.
  steps(5);
  panel->setActive(true);
  EXPECT_GT(half, 4);
  EXPECT_EQ(a->object().localPosition(), Vec3());
  steps(12);
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
}

TEST_F(Animations, PlayOutroWhenDisabledAndCanHideAfterIntro) {
  auto a = slide<KVSlideAnima2>(500);
  a->startOnDisable = true;
  a->hideAfterFinish = true;
  // Disabling is turned into an outro. The component must stay enabled for this, or the outro
  // would never move.
  a->setEnabled(false);
  EXPECT_TRUE(a->isEnabled());
  EXPECT_EQ(a->mStatus, AnimaStatus::OUTRO);
  steps(4);
  EXPECT_FALSE(a->object().isSelfActive());

  auto b = slide<KVSlideAnima2>(500);
  // Hiding after the intro also disables the component, but this must not count as a request for
  // an outro, so the status stays SHOW.
  b->startOnDisable = b->hideAfterIntro = true;
  b->startIntro(false);
  steps(4);
  EXPECT_FALSE(b->object().isSelfActive());
  EXPECT_EQ(b->mStatus, AnimaStatus::SHOW);
}

TEST_F(Animations, GroupsReportStatusOfTheirMembers) {
  auto fast = slide<KVSlideAnima2>(500), slow = slide<KVSlideAnima2>(50);
  auto group = SceneObject::create("Group");
  group->setActive(false);
  auto g = group->add<KVAnimaGroup>();
  g->animations = {fast, slow};
  g->startBaseOnGroup = true;
  // The group is activated only after its members and options are set.
  group->setActive(true);
  std::string last;
  int heard = g->onGroupEvent.subscribe([&](auto, bool shows, int intros, int outros, int show, int hide) {
    last = (shows ? "+" : "-") + std::to_string(intros) + std::to_string(outros) + std::to_string(show) +
           std::to_string(hide);
  });
  g->startIntro(false);
  steps(4);
  // Reads as showing, with 1 intro still running, 0 outros, 1 member shown and 0 hidden. The slow
  // member has covered about 4 of 10 units, so the group as a whole is still in its intro.
  EXPECT_EQ(last, "+1010");
  EXPECT_EQ(g->mStatus, AnimaStatus::INTRO);
  steps(12);
  EXPECT_EQ(last, "+0020");
  EXPECT_EQ(g->mStatus, AnimaStatus::SHOW);
  // After Destroy the group no longer reports on its members, so the last message stays unchanged.
  g->Destroy();
  g->startOutro();
  EXPECT_EQ(last, "+0020");
  // The listener refers to a local variable and must not outlive this test.
  g->onGroupEvent.unsubscribe(heard);
}

// Plays one second at 30 and at 144 frames per second. The results must match because motion
// advances in fixed steps, not once per frame.
TEST_F(Animations, PositionsDontDependOnFrameRate) {
  auto play = [](int rate) {
    auto bouncing = make<KVSlideBoundAnima>();
    bouncing->endPos = {300, 0, 0};
    bouncing->startSpeed = 100, bouncing->accelerate = 900, bouncing->boundIntro = true;
    auto growing = make<KVScaleAnima>();
    growing->endScale = {1, 1, 1};
    growing->startSpeed = 0.01f, growing->accelerate = 0.02f;
    auto circling = make<KVRoundAnima>();
    auto rocking = make<KVShakeAnima>();
    for (Ref<KVAnimation> a : std::initializer_list<Ref<KVAnimation>>{bouncing, growing, circling, rocking})
      a->startIntro(false);
    for (int i = 0; i < rate; ++i) world.frame(1.0 / rate);
    world.frame(0.001);  // just past the last fixed step
    return std::array{bouncing->object().localPosition(), growing->object().localScale(),
                      circling->object().localPosition(), rocking->object().localEulerAngles()};
  };
  auto slow = play(30);
  clearWorld();
  // The first run lasted 1.001 seconds. Another 0.019 makes 1.02, a whole number of 0.02 steps.
  world.frame(0.019);  // so that both runs begin at the start of a fixed step
  auto fast = play(144);
  for (size_t i = 0; i < slow.size(); ++i) EXPECT_EQ(slow[i], fast[i]) << i;
  // Makes sure that something moved, since two motionless runs would also be equal.
  EXPECT_GT(slow[0].x, 100);
}

TEST_F(Animations, ScaleOvershootsAndReturns) {
  auto a = make<KVScaleBoundAnima>();
  a->endScale = {1, 1, 1};
  a->startIntro(false);
  steps(5);
  EXPECT_LT(a->object().localScale().x, 1);
  // The sixth step lands exactly on the end scale instead of passing it, and the overshoot to 1.1
  // only comes with the seventh.
  steps(1);
  EXPECT_EQ(a->object().localScale(), Vec3::one);
  steps(1);
  EXPECT_EQ(a->object().localScale(), Vec3::one * 1.1f);
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);

  a->boundLimitRate = 5000;  // bounces more often before it shrinks
  a->startOutro();
  float greatest = 0;
  // The limit of 200 steps keeps the test from hanging if the outro never ends.
  for (int i = 0; i < 200 && a->mStatus == AnimaStatus::OUTRO; ++i) {
    steps(1);
    greatest = std::max(greatest, a->object().localScale().x);
  }
  EXPECT_FLOAT_EQ(greatest, 1.2f);
  EXPECT_EQ(a->object().localScale(), Vec3());
}

TEST_F(Animations, PopUpPositionFollowsScale) {
  auto a = make<KVPopUpAnimation>();
  a->startIntro(false);
  steps(5);
  Vec3 scale = a->object().localScale(), place = a->object().localPosition();
  EXPECT_GT(scale.x, 0.05f);
  // The distance below the final place shrinks as the scale grows: at scale 0.2 it is 350 * 0.8 =
  // 280.
  EXPECT_NEAR(place.y, -350 * (1 - scale.x), 0.01f);
  steps(50);
  EXPECT_EQ(a->object().localPosition(), Vec3());
  // With equal start and end scales there is no range to measure progress by, so the position must
  // fall back to the start and not become an invalid number.
  a->startScale = a->endScale;
  a->startOutro();
  steps(1);
  EXPECT_EQ(a->object().localPosition(), a->startPos);
}

TEST_F(Animations, BouncesGetWeakerAndEndInPlace) {
  auto a = make<KVSlideBoundAnima>();
  a->endPos = {100, 0, 0};
  a->startSpeed = 100, a->accelerate = 400, a->boundIntro = true;
  a->startIntro(false);
  int bounces = 0;
  float lowest = 100;
  bool wasAtEnd = false;
  for (int i = 0; i < 500 && a->mStatus == AnimaStatus::INTRO; ++i) {
    steps(1);
    bool isAtEnd = a->object().localPosition() == a->endPos;
    // Counts arrivals only, so several steps spent at the end are still one bounce.
    bounces += isAtEnd && !wasAtEnd;
    if (bounces) lowest = std::min(lowest, a->object().localPosition().x);
    wasAtEnd = isAtEnd;
  }
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
  EXPECT_EQ(a->object().localPosition(), a->endPos);
  EXPECT_GE(bounces, 2);
  // After the first arrival the element must visibly spring back, but by less than a fifth of the
  // way.
  EXPECT_LT(lowest, 99);
  EXPECT_GT(lowest, 80);
}

TEST_F(Animations, SlidesGrowAndShrinkAgain) {
  auto a = slide<KVSlideScaleRotAnima>(50);
  a->endScale = {2, 2, 2};
  // Scale and turn grow for the first half of the way and go back in the second.
  a->revertProgress = 0.5f;
  a->rotaTotal = 90;
  a->rotaDiect = {0, 0, 1};
  a->startIntro(false);
  float greatest = 0, turned = 0;
  // Keeps the largest values seen, since the exact peak can fall between two steps.
  for (int i = 0; i < 9; ++i) {
    steps(1);
    greatest = std::max(greatest, a->object().localScale().x);
    turned = std::max(turned, a->object().localEulerAngles().z);
  }
  EXPECT_GT(greatest, 1.8f);
  EXPECT_GT(turned, 50);
  steps(3);
  EXPECT_EQ(a->object().localScale(), Vec3::one);
  EXPECT_EQ(a->object().localRotation(), Quat());
  EXPECT_EQ(a->object().localPosition(), a->endPos);
}

TEST_F(Animations, FadesWorkWithAndWithoutImage) {
  auto fade = [](Ref<KVAlphaAnima> a) {
    a->endAlpha = 1, a->startSpeed = 2;
    a->startIntro(false);
    return a;
  };
  auto picture = make<Image>();
  auto a = fade(picture->object().add<KVAlphaAnima>()), without = fade(make<KVAlphaAnima>());
  steps(10);
  // A speed of 2 over 10 steps, or 0.2 seconds, gives 0.4. After 30 steps it would be 1.2, but
  // alpha stops at 1.
  EXPECT_NEAR(picture->renderAlpha, 0.4f, 1e-4f);
  steps(20);
  EXPECT_EQ(picture->renderAlpha, 1);
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
  // An element without an image has nothing to fade but must still finish, or whoever waits for it
  // would wait forever.
  EXPECT_EQ(without->mStatus, AnimaStatus::SHOW);
}

// Starting at the intro gives three full rounds. The other case ends on an intro and so stays
// visible.
TEST_F(Animations, FlickerEndsAfterItsRounds) {
  struct Case {
    bool startAtIntro;
    std::string_view told;
    AnimaStatus end;
  } cases[] = {{true, "ioioioO", AnimaStatus::HIDE}, {false, "ioioiI", AnimaStatus::SHOW}};
  for (auto& c : cases) {
    told.clear();
    auto a = make<KVFlickerAnima>();
    listen(a);
    a->endAlpha = 1, a->startSpeed = 10;
    a->startAtIntro = c.startAtIntro;
    a->removeAnimaAfterFinished = true;
    a->startIntro(false);
    AnimaStatus last = a->mStatus;
    for (int i = 0; i < 100 && a; ++i) {
      // The status is noted before each step because the component is gone after the last one.
      last = a->mStatus;
      steps(1);
    }
    EXPECT_FALSE(a);
    // The last letter of each expected string is the end report, so it is cut off before
    // comparing.
    EXPECT_EQ(told, c.told.substr(0, c.told.size() - 1)) << "must be removed before its end is reported";
    EXPECT_EQ(last, c.end == AnimaStatus::SHOW ? AnimaStatus::INTRO : AnimaStatus::OUTRO);
  }
}

// The event passes 1 and then 2, and no more calls follow in the remaining steps. The card ends at
// exactly 180 degrees.
TEST_F(Animations, CardsReportEachHalfTurnOnce) {
  auto a = make<CardAnima>();
  a->rotateAngle = 180, a->startSpeed = 400, a->direct = {0, 1, 0};
  std::string halves;
  a->SetHalfEvent([&](int times) { halves += std::to_string(times); });
  a->startIntro(false);
  steps(40);
  EXPECT_EQ(halves, "12");
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
  EXPECT_EQ(a->object().localRotation(), Quat::fromEuler(0, 180, 0));
}

TEST_F(Animations, CirclesEndAtTheirStart) {
  auto left = SceneObject::create("Left"), right = SceneObject::create("Right"), o = SceneObject::create("Round");
  left->setLocalPosition({-150, 20, 0});
  right->setLocalPosition({250, 20, 0});
  o->setActive(false);
  auto a = o->add<KVRoundAnima>();
  a->tag1 = left, a->tag2 = right, a->useTag = true;
  a->radioAccelerate = 0, a->rotateSpeed = 360;
  // The circle is worked out from the two tags: its center is (50, 20) and its radius 200. The
  // start is at the right tag.
  o->setActive(true);
  a->startIntro(false);
  EXPECT_EQ(o->localPosition(), Vec3(250, 20, 0));
  steps(13);
  // After 0.26 seconds at 360 degrees per second the element has turned about 94 degrees and is
  // near the lowest point, y -180.
  EXPECT_LT(o->localPosition().y, -170) << "must move clockwise";
  // Together the steps last 1.16 seconds, a little longer than the full turn needs.
  steps(45);
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
  EXPECT_NEAR(distance(o->localPosition(), {250, 20, 0}), 0, 0.1f);
}

TEST_F(Animations, RockingStopsOnOutro) {
  auto a = make<KVShakeAnima>();
  a->direction = {0, 0, 1};
  a->startSpeed = 100, a->timeBetween = 0.1f, a->angleAfterOutro = 5;
  a->startIntro(false);
  steps(11);  // the first swing, up to the pause that follows it
  // The pause of 0.1 seconds takes 5 steps, so two steps into it the element must rest upright.
  steps(2);
  EXPECT_EQ(a->object().localRotation(), Quat());
  steps(50);
  // Rocking has no end of its own and stays in the intro until an outro is requested. The outro
  // takes effect at once, with the final angle of 5 degrees, and leaves the element shown.
  EXPECT_EQ(a->mStatus, AnimaStatus::INTRO);
  a->startOutro();
  EXPECT_EQ(a->mStatus, AnimaStatus::SHOW);
  EXPECT_EQ(a->object().localRotation(), Quat::fromEuler(0, 0, 5));
}

}  // namespace game
