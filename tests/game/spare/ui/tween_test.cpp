#include "game/spare/ui/Tween.h"

#include "tests/game/common/Fixture.h"

namespace game {

struct SpareTween : Game {
  static void play(double seconds) {
    for (int i = 0; i < std::lround(seconds * 50); ++i) world.frame(0.02);
  }
};

TEST_F(SpareTween, ReportsPassesAndRestartsOnRequest) {
  auto t = make<Tween>();
  t->Duration = 0.1f, t->RepeatTimes = 3;
  int ends = 0, completions = 0;
  float last = -1;
  t->OnUpdate.subscribe([&](float v) { last = v, ends += v == 1; });
  t->OnComplete.subscribe([&] { return ++completions == 1; });
  t->Play();
  world.frame(0.02);
  EXPECT_EQ(last, 0);
  play(2);
  EXPECT_EQ(ends, 6);
  EXPECT_EQ(completions, 2);
  t->Revert = true;
  t->Play();
  play(0.04);
  EXPECT_GT(last, 0.5f);

  auto once = Tween::AutoManagerTween(SceneObject::create("Once"), 0.1f, Curve::constant(3));
  once->Play();
  play(0.3);
  EXPECT_FALSE(once);
}

TEST_F(SpareTween, ScalesCurvesToDuration) {
  auto t = make<Tween>();
  Curve c;
  c.keys = {{1, 2, 0, 4}, {5, 6, 4, 0}};
  t->SetCurve(c, 2);
  ASSERT_EQ(t->m_pCurve.keys.size(), 2u);
  auto& k = t->m_pCurve.keys;
  EXPECT_EQ((std::array{k[0].time, k[0].value, k[0].outTangent}), (std::array{0.f, 0.f, 2.f}));
  EXPECT_EQ((std::array{k[1].time, k[1].value, k[1].inTangent}), (std::array{2.f, 1.f, 2.f}));
  t->SetCurve({}, 3);
  EXPECT_EQ(t->Duration, 3);
  EXPECT_EQ(t->m_pCurve.keys.size(), 2u);
}

}  // namespace game
