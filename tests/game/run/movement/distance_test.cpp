// Tests runners that keep a set distance from the hero.
#include "game/run/movement/CommonMoveCtrl.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Distance : Track {
  Distance() {
    addPiece({straight(0, 600)});
    addPlayer({0, 0.02f, 10});
    player->currentSpeed = running->speed = 30;
  }
};

TEST_F(Distance, IsKept) {
  auto runner = addRival<CommonMoveCtrl>({0, 0.02f, at().z + 15});
  runner->UpdateMove(20, 1);
  EXPECT_NEAR(runner->currentSpeed, 35, 0.1f);
  runner->object().setPosition({0, 0.02f, at().z + 15});
  runner->character->isReverse = true;  // the runner now faces the hero
  runner->UpdateMove(20, 1);
  EXPECT_NEAR(runner->currentSpeed, 25, 0.1f);
}

TEST_F(Distance, FollowsCurveExceptDuringPause) {
  auto runner = addRival<CommonMoveCtrl>({0, 0.02f, 20});
  runner->distanceCurve = Curve::linear(0, 10, 2, 30);
  runner->disTime = 0;
  play(1);
  EXPECT_NEAR(runner->normalDistance, 20, 0.5f);
  Master::GameState = GameState::Pause;
  play(1);
  EXPECT_NEAR(runner->normalDistance, 20, 0.5f);
  Master::GameState = GameState::Running;
  play(5);
  EXPECT_NEAR(CommonMoveCtrl::AxesDistance(player->object(), runner->object()), 30, 1);
}

}  // namespace game
