// Tests forks in the road, and objects that carry the hero along a curve.
#include "game/leveldata/records/BuildGroupData.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/obstacles/triggers/RoadChooser.h"
#include "game/obstacles/triggers/RoadSplineTrigger.h"
#include "tests/game/run/movement/Track.h"

namespace game {

// Places a trigger on a piece of road, steps the simulated world until the hero meets it, and
// compares his position and the trigger's state with what is expected. The fork test fills a
// RoadChooser from an ObstacleTriggerInfo, while the curve tests get a RoadSplineTrigger from
// addCurve. The tests that loop over frame rates repeat the whole scenario for each rate and call
// reset() last, because all passes share one fixture.
TEST_F(Track, ForkWaitsForChoiceAndLeadsToChosenRoad) {
  for (float rate : {8.f, 60.f, 144.f}) {
    SCOPED_TRACE(rate);
    auto here = addPiece({straight(0, 100)});
    addPlayer();
    auto branch = SceneObject::create("Road_2_1")->add<Ground>();
    road->newMap = &branch->object();
    ObstacleTriggerInfo info;
    info.RC_EndName = "End", info.RC_LeftName = "Left", info.RC_RightName = "Right";
    info.RC_EndLocalPos = {0, 0, 6};
    info.RC_RightLocalPos = {4, 0, 9};
    info.RC_RightLocalRot = {0, 60, 0};
    info.useRightRoad = true;
    auto chooser = SceneObject::create("Fork", &here->object())->add<RoadChooser>();
    chooser->DeSerialize(info);
    chooser->StartUpdate();
    play(3, rate);
    EXPECT_LT(at().z, 2);  // the hero waits for the player's choice
    // False selects the right road, so the checks below expect roadid 1 and a hero within 1 unit
    // of RightRoadStartTrans.
    chooser->choose(false);
    play(0.5f, rate);
    Master::GameState = GameState::Pause;
    Vec3 held = at();
    play(1, rate);
    EXPECT_EQ(at(), held);
    Master::GameState = GameState::Running;
    play(10, rate, [&] { return Master::gameMode == GameMode::NormalRun; });
    EXPECT_EQ(Master::gameMode, GameMode::NormalRun);
    EXPECT_EQ(chooser->roadid, 1);
    EXPECT_EQ(road->curGround, branch);
    EXPECT_LT(distance(at(), chooser->RightRoadStartTrans->position()), 1);
    reset();
  }
}

// Nodes are relative to the trigger, which sits at z = 10. A last node at z = 40 therefore ends
// the curve near z = 50, and callers expect the hero beyond 48.
static Ref<RoadSplineTrigger> addCurve(Ref<Ground> piece, const std::vector<Vec3>& nodes) {
  RoadSplineData data;
  data.localRotation = {};
  data.localScale = Vec3::one;
  data.localPosition = {0, 0, 10};
  data.colliderSize = {10, 10, 1};
  data.splineNodesPos = nodes;
  data.splineNodesRot.resize(nodes.size());
  data.speed = 5;
  auto curve = SceneObject::create("道路引导")->add<RoadSplineTrigger>();
  curve->Deserialize(data, &piece->object());
  return curve;
}

// At speed 5, the curve takes two seconds. It leads 3 units to the side and back.
TEST_F(Track, CurveCarriesHeroAndAllowsJump) {
  for (float rate : {30.f, 60.f, 144.f}) {
    SCOPED_TRACE(rate);
    auto piece = addPiece({straight(0, 200)});
    addPlayer();
    auto curve = addCurve(piece, {{0, 0, 0}, {3, 0, 12}, {3, 0, 28}, {0, 0, 40}});
    curve->onEnable();
    play(1, rate, [&] { return curve->isCarrying; });
    ASSERT_TRUE(curve->isCarrying);
    play(0.8f, rate);
    EXPECT_NEAR(at().x, 3, 0.5f);
    for (int jump = 0; jump < 2; ++jump) {  // the curve ends during the second jump
      player->HandleSwipe(SwipeDir::Up);
      EXPECT_TRUE(character->isJump && curve->isCarrying);
      float top = 0, air = 0;
      // The limit of 2 seconds ends the loop if the hero never lands.
      while (character->isJump && air < 2) {
        world.frame(1 / rate);
        air += 1 / rate;
        top = std::max(top, at().y);
      }
      // With constant gravity, a jump lasts 2v/g and rises v²/(2g). The tolerances absorb the
      // error of stepping in whole frames.
      EXPECT_NEAR(air, 2 * player->verticalSpeed / player->gravity, 0.15f);
      EXPECT_NEAR(top, player->verticalSpeed * player->verticalSpeed / (2 * player->gravity), 0.3f);
      play(0.2f, rate);
    }
    EXPECT_FALSE(curve->isCarrying);
    EXPECT_FALSE(player->isRoadSpline);
    EXPECT_GT(at().z, 48);
    // The curve has already run to its end once. If it resumed from there, the hero would land
    // near z = 50 instead of staying below 20.
    player->ResetPosition({0, 0.02f, 5});  // as if the hero had been revived before the curve
    play(1, rate, [&] { return curve->isCarrying; });
    play(0.2f, rate);
    EXPECT_LT(at().z, 20);
    curve->onEnable();
    road->isReverse = true;
    curve->onTriggerEnter(player->object().get<Collider>());
    EXPECT_FALSE(curve->isCarrying);
    road->isReverse = false;
    reset();
    destroyNow(Ref<SceneObject>(&piece->object()));
  }
}

TEST_F(Track, CurveGuidesHeroFromSideLane) {
  auto piece = addPiece({straight(0, 200)});
  addPlayer({-3, 0.02f, 1});
  character->trackId = -1;
  auto curve = addCurve(piece, {{0, 0, 0}, {0, 0, 12}, {0, 0, 28}, {0, 0, 40}});
  float most = 0, before = at().x;
  // Runs per frame and keeps the largest sideways step. A snap from x = -3 to 0 in one frame would
  // give 3 and fail.
  play(4, 60, [&] {
    most = std::max(most, std::abs(at().x - before));
    before = at().x;
    return curve->updateTime > curve->Duration;
  });
  EXPECT_GT(at().z, 48);
  EXPECT_NEAR(at().x, 0, 0.1f);
  EXPECT_LT(most, 0.5f) << "the hero jumps sideways";  // a lane change moves him 0.33 units per frame
}

}  // namespace game
