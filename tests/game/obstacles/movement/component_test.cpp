// Tests the start and end of movements, their saved settings, and movements without a path, such as circles and throws.
#include "engine/motion/Clocks.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/obstacles/movement/ActiveTrigger.h"
#include "game/obstacles/movement/MoveToTarget.h"
#include "tests/game/obstacles/movement/Path.h"

namespace game {

// The constructor clears playerTrans, which is static and outlives a single test, so that a hero
// from an earlier test can't start a movement here.
struct Movement : Path {
  Movement() { ObstacleMoveComponent::playerTrans = nullptr; }
  // Places the object `ahead` units in front of the hero, who looks along z. Returns true if it starts moving.
  bool startsAt(float ahead, float distance, bool isStraight, bool isReverse) {
    auto& path = twoPoints({0, 0, 10}, 5, true);
    path.ActiveDistance = distance;
    path.useRealDistance = isStraight;
    road->isReverse = isReverse;
    movement->activeType = ActiveType::主角距离;
    movement->object().setPosition({0, 0, ahead});
    // All cases reuse one component, so it is told to read its settings again before Reset puts it
    // back to waiting.
    movement->NeedReInit();
    movement->Reset(true);
    // Reset leaves the object waiting even if the hero is already in range. The distance is
    // checked in the single frame that follows.
    EXPECT_FALSE(movement->enabled);
    run(1 / 60.f);
    return movement->enabled;
  }
};

TEST_F(Movement, StartsAtConfiguredDistanceFromHero) {
  addPlayer({});
  struct Case {
    float ahead, distance;
    // Straight and not reversed, an object starts between the hero and `distance` ahead, so 49
    // starts at 50, but 51 and -10 don't. A negative distance means the object must be that far
    // behind, so -21 starts at -20 and -19 doesn't. isReverse swaps the two sides of the limit.
    // With isStraight off, an object behind the hero also counts as near enough, so -90 starts at
    // 50.
    bool isStraight, isReverse, starts;
  } cases[] = {
      {49, 50, true, false, true},   {51, 50, true, false, false},   {-10, 50, true, false, false},
      {-21, -20, true, false, true}, {-19, -20, true, false, false}, {51, 50, true, true, true},
      {49, 50, true, true, false},   {-19, -20, true, true, true},   {-21, -20, true, true, false},
      {49, 50, false, false, true},  {-90, 50, false, false, true},  {51, 50, false, false, false},
      {51, 50, false, true, true},   {49, 50, false, true, false},
  };
  for (auto& c : cases)
    EXPECT_EQ(startsAt(c.ahead, c.distance, c.isStraight, c.isReverse), c.starts) << c.ahead << " at " << c.distance;
}

TEST_F(Movement, ContactStartsMovementFromBeginning) {
  addPlayer();
  square(true, true);
  movement->activeType = ActiveType::主角碰撞;
  movement->Reset(true);
  // The object must stay where it is for this second, because only contact with the hero may start
  // it.
  run(1);
  expectNear(place(), {});
  auto toucher = SceneObject::create("Toucher")->add<BoxCollider>();
  toucher->object().tag = "Obstacle";
  movement->onTriggerEnter(toucher);
  EXPECT_FALSE(movement->enabled);
  toucher->object().tag = "Player";
  movement->onTriggerEnter(toucher);
  // The square has sides of 10 units and takes 8 seconds, which makes 5 units per second.
  run(1);
  expectNear(place(), {0, 0, 5});
  // Another contact during the movement puts the object back at its start at once, before a frame
  // is played.
  movement->onTriggerEnter(toucher);
  expectNear(place(), {});
}

TEST_F(Movement, PausesWithTimeline) {
  auto monster = movement->object().add<MonsterControl>();
  monster->timeline = movement->object().add<Timeline>();
  twoPoints({0, 0, 100}, 5, false);
  movement->Reset(true);
  // Calls UpdateMove directly, once per frame. 50 frames of 0.02 s make one second, or 5 units of
  // path, and the tolerance of 0.2 allows for two frames of 0.1 units.
  auto play = [&](int frames) {
    for (int i = 0; i < frames; ++i) {
      world.frame(0.02f);
      movement->UpdateMove(1, false);
    }
  };
  play(50);
  Vec3 before = place();
  expectNear(before, {0, 0, 5}, 0.2f);
  monster->timeline->paused = true;
  play(50);
  // The comparison is exact, because a paused timeline must not let the object creep at all.
  EXPECT_EQ(place(), before);
  monster->timeline->paused = false;
  play(50);
  // The object continues from where it stopped and doesn't catch up on the paused second, which
  // would put it 10 units further instead of 5.
  expectNear(place(), before + Vec3{0, 0, 5}, 0.2f);
}

// Counts the calls at the end of a path. The overrides don't call the base class, so the object
// stays in the world and the test can use it a second time.
struct CountedMonster final : MonsterControl {
  COMPONENT(CountedMonster, MonsterControl)
  int counted = 0, retired = 0;
  void AddDieCount() override { ++counted; }
  void RecycleAsset() override { ++retired; }
};
REGISTER(CountedMonster)

TEST_F(Movement, MonsterIsRemovedOnceAtEndOfPath) {
  auto monster = movement->object().add<CountedMonster>();
  movement->needDestroyWhenMoveEnd = true;
  twoPoints({0, 0, 5}, 5, false);
  movement->Reset(true);
  // The path takes one second. The other two would reveal a second removal.
  run(3);
  EXPECT_EQ(monster->counted, 1);
  EXPECT_EQ(monster->retired, 1);
  EXPECT_TRUE(movement->isRetired);
  square(false, false);
  // Reset clears isRetired, so an object that is used again can also be removed again. The open
  // square takes 6 seconds, which fits into the 8 played below.
  movement->NeedReInit();
  movement->Reset(true);
  EXPECT_FALSE(movement->isRetired);
  run(8);
  EXPECT_EQ(monster->retired, 2);
}

TEST_F(Movement, ReusedMovementStartsOver) {
  int heard = 0;
  auto& path = twoPoints({0, 0, 10}, 5, true);
  path.changePoints = {0.25f};
  // The first use ends in the middle of this 9-second wait. It begins after half a second, when
  // the object has covered a quarter of its 10 units.
  path.cpexMotions = {std::make_shared<ChangePointExMotion>(ChangePointExMotion{CPExMotionType::等待, 9})};
  movement->object().setPosition({0, 0, 1});
  path.SetMoveChangeCallBack([&] { ++heard; });
  movement->Reset(true);
  run(2);
  EXPECT_EQ(heard, 1);
  movement->object().setActive(false);
  movement->object().setPosition({50, 0, 0});
  movement->object().setActive(true);
  movement->Reset(true);
  // The path now starts at the new position, although it was first set up at z = 1.
  expectNear(place(), {50, 0, 0});
  run(0.25f);
  // 0.25 s at 5 units per second make 1.25 units, so nothing is left of the earlier wait.
  expectNear(place(), {50, 0, 1.25f});
  run(2);
  // The object passes the change point again, but the callback belonged to the earlier use and is
  // no longer called.
  EXPECT_EQ(heard, 1);
}

TEST_F(Movement, CopiesMoveIndependently) {
  twoPoints({0, 0, 10}, 5, false);
  auto twin = world.copy(&movement->object())->get<ObstacleMoveComponent>();
  movement->Reset(true);
  twin->Reset(true);
  run(1);
  expectNear(place(), {0, 0, 5});
  // Only the original is played. If the copy still referred to the original's movableTrans, it
  // would be at z = 5 as well.
  expectNear(twin->movableTrans->position(), {});
}

TEST_F(Movement, DrawActivePointShowsWhereMovementStarts) {
  auto piece = addPiece({straight(0, 100)});
  movement->object().setParent(&piece->object());
  movement->object().setPosition({3, 0, 60});
  EXPECT_NEAR(movement->DrawActivePoint(20, false).z, 40, 0.02f);
  EXPECT_NEAR(movement->DrawActivePoint(5, true).z, 56, 0.02f);  // four units along the road and three to the side
  // The point may lie before the start of the road piece: 60 - 80 = -20.
  EXPECT_NEAR(movement->DrawActivePoint(80, false).z, -20, 0.02f);
  // A negative distance gives a point beyond the object. The root of 30² - 3² is 29.85, which is
  // added to 60.
  EXPECT_NEAR(movement->DrawActivePoint(-30, true).z, 89.85f, 0.02f);
  // Here the sideways offset no longer counts: the result is 120, while the root of 60² - 3² would
  // give 119.92.
  EXPECT_NEAR(movement->DrawActivePoint(-60, true).z, 120, 0.02f);
  // A movement that isn't on a road piece has no such point and returns the zero vector.
  EXPECT_EQ(make()->DrawActivePoint(20, true), Vec3());
}

// ---- Records ------------------------------------------------------------------------------------------
TEST_F(Movement, ObstacleRecordRestoresMovement) {
  spline(false, true).durations = {1, 2, 3, 4};
  movement->splineObstacleAttribute->changePoints = {0.5f};
  movement->activeType = ActiveType::主角碰撞;
  ObstacleComponentFieldInfo info;
  movement->Serialized(info);
  info.triggerTargetInfo = std::make_shared<TriggerTargetData>();
  info.triggerTargetInfo->localPosition = {0, 1, 0};
  info.triggerTargetInfo->localRotation = {};
  info.triggerTargetInfo->localScale = {1, 1, 1};
  info.triggerTargetInfo->size = {4, 4, 4};
  auto other = make();
  // Reading the record repeatedly must reuse the nodes and the trigger box. Otherwise the number
  // of children would grow each time.
  for (int i = 0; i < 3; ++i) other->Deserialize(info);
  EXPECT_EQ(other->object().childCount(), 6);  // the body, four path nodes and a trigger box
  ObstacleComponentFieldInfo again;
  other->Serialized(again);
  EXPECT_EQ(again.moveType, 3);
  EXPECT_EQ(again.splineNodePos, info.splineNodePos);
  EXPECT_EQ(again.durations, info.durations);
  EXPECT_EQ(again.changePoints, info.changePoints);
  EXPECT_EQ(again.moveSpeed, 5);
  ASSERT_TRUE(again.triggerTargetInfo);
  EXPECT_EQ(again.triggerTargetInfo->size, (Vec3{4, 4, 4}));

  other->Reset(true);
  EXPECT_FALSE(other->enabled);
  auto toucher = SceneObject::create("Hero")->add<BoxCollider>();
  toucher->object().tag = "Player";
  auto box = other->splineObstacleAttribute->triggerTarget;
  // The hero touches the separate trigger box, not the object itself, and ActiveTrigger passes the
  // contact on to the movement.
  box->get<ActiveTrigger>()->onTriggerEnter(toucher);
  EXPECT_TRUE(other->enabled);
  info.moveActiveType = 0;
  other->Deserialize(info);
  // With another way of starting, the box is switched off but not destroyed, so `box` can still be
  // used here.
  EXPECT_FALSE(box->isActive());
}

TEST_F(Movement, PathRecordRestoresEveryMoveType) {
  BaseMovePathInfo info;
  auto& line = twoPoints({0, 0, 8}, 4, false);
  line.useParaCurveMove = true;
  line.paraTarget = SceneObject::create("Ledge", &movement->object());
  line.paraTarget->setLocalPosition({0, 2, 8});
  info.Serialize(*movement);
  auto other = make();
  for (int i = 0; i < 3; ++i) other->DeSerialize(info);
  // The jump target is created once and reused, like the nodes in the test above.
  EXPECT_EQ(other->object().childCount(), 2);
  EXPECT_EQ(other->moveObstacleAttribute->paraTarget->localPosition(), (Vec3{0, 2, 8}));
  EXPECT_EQ(other->GetCurSpeed(), 4);

  for (int kind : {3, 6, 7}) {
    BaseMovePathInfo stored;
    stored.MoveType = kind;
    stored.LineMove_speed = 2;
    // Type 6 reads lineNodePos and the other two read splineNodePos, so both lists get the same
    // nodes and one expected value serves all three.
    stored.lineNodePos = stored.splineNodePos = std::vector<Vec3>{{}, {0, 0, 6}, {3, 0, 6}};
    auto config = SceneObject::create("Path")->add<MonsterMovePathConfig>();
    config->type = ObstacleMoveType(kind);
    config->DeSerialize(stored);
    BaseMovePathInfo again;
    again.Serialize(*config);
    EXPECT_EQ(kind == 6 ? again.lineNodePos : again.splineNodePos, stored.lineNodePos) << kind;
    movement->copyPath(*config);
    EXPECT_TRUE(movement->attribute()) << kind;
    // Copying a path of another type must also drop the two-point settings made above, so that
    // only one set of settings is left.
    EXPECT_FALSE(movement->moveObstacleAttribute);
  }
}

// ---- Moves without a path -------------------------------------------------------------------------------
TEST_F(Movement, CircleTakesItsDuration) {
  GameDataManager::Initialize();
  auto& circle = use(ObstacleMoveType::圆形移动, &MovePath::circleAttribute);
  // The circle has a radius of 3 and starts at the origin. A quarter of a lap takes 1 s and ends
  // at x = -3, and half a lap ends at z = 6. After 44 s, or 11 laps, the object is back at its
  // start.
  circle.duration = 4;
  circle.CircleCenter = {0, 0, 3};
  circle.cMoveType = CircleMoveType::逆时针;
  for (int rate : {15, 144}) {
    movement->NeedReInit();
    movement->Reset(true);
    run(1, rate);
    expectNear(place(), {-3, 0, 3}, 0.02f);
    run(1, rate);
    expectNear(place(), {0, 0, 6}, 0.02f);
    run(42, rate);
    expectNear(place(), {}, 0.05f);
  }
  circle.isLoop = false;
  movement->Reset(true);
  // Nine seconds would be more than two laps, but without a loop the object stops after the first
  // one, exactly at its start.
  run(9);
  expectNear(place(), {});
  EXPECT_FALSE(circle.enableMove);
}

TEST_F(Movement, FloatingObjectBobsAndChaserStopsAtTarget) {
  use(ObstacleMoveType::原地漂浮, &MovePath::waveObstacleAttribute).GetCurve();
  movement->object().setPosition({1, 5, 2});
  movement->Reset(true);
  // Both values start outside the range of the movement, so the first frame replaces them.
  float low = 9, high = 0;
  for (int i = 0; i < 200; ++i) {
    world.frame(0.013f);
    movement->UpdateMove(1, false);
    low = std::min(low, place().y);
    high = std::max(high, place().y);
  }
  EXPECT_NEAR(low, 4.5f, 0.02f);
  EXPECT_NEAR(high, 5.5f, 0.02f);
  EXPECT_EQ(place().z, 2);

  auto& chase = use(ObstacleMoveType::向目标移动, &MovePath::move2TargetAttribute);
  chase.speed = 30;
  chase.target = SceneObject::create("Target");
  chase.target->setPosition({20, 0, 0});
  movement->NeedReInit();
  movement->Reset(true);
  // At 7 frames per second, a step is 30 / 7 = 4.3 units long. The last one must be cut short, or
  // the object would jump past the target.
  run(3, 7);
  expectNear(place(), {20, 0, 0});
}

TEST_F(Movement, AwardIsThrownToTarget) {
  auto award = SceneObject::create("Award")->add<MoveToTarget>();
  auto collider = award->object().add<BoxCollider>();
  award->object().send("MoveTo", Vec3{0, 3, 20});
  for (int i = 0; i < 10; ++i) world.frame(0.02f);
  // The collider is off during the flight, which takes 0.4 s, and is on again after landing.
  EXPECT_FALSE(collider->isEnabled());
  expectNear(award->object().position(), {0, 1.5f + 2.4f, 10});  // halfway to the target, plus g t² / 2
  for (int i = 0; i < 12; ++i) world.frame(0.02f);
  EXPECT_TRUE(collider->isEnabled());
  expectNear(award->object().position(), {0, 3, 20});
  for (int i = 0; i < 150; ++i) world.frame(0.02f);
  // The award removes itself within about 3 s of landing, after which the reference is false.
  EXPECT_FALSE(award);
}

TEST_F(Movement, CameraFollowsPathAndRigTakesOverPosition) {
  auto rig = SceneObject::create("Rig");
  auto camera = SceneObject::create("Main Camera", rig);
  camera->tag = "MainCamera";
  camera->add<Camera>();
  rig->add<CameraFollow>();
  rig->setPosition({0, 5, 0});
  SplineCameraAttribute path;
  path.mTransforms = nodes({{}, {0, 0, 10}, {4, 0, 20}});
  path.duration = {1, 2};
  for (bool isFree : {false, true}) {
    // Converts false and true to the first two move types. In the first, only the camera flies and
    // the rig stays until the end. In the second, the rig itself moves.
    path.moveType = SplineCameraAttribute::MoveType(isFree);
    rig->setPosition({0, 5, 0});
    path.Init(rig);
    // UpdateSpline is called without playing world frames, so the length of a step has to be set
    // by hand.
    Time::delta = 0.1f;
    for (int i = 0; i < 10; ++i) EXPECT_FALSE(path.UpdateSpline());
    expectNear(camera->position(), {0, 5, 10});
    expectNear(rig->position(), isFree ? Vec3{0, 5, 10} : Vec3{0, 5, 0});
    int ends = 0;
    for (int i = 0; i < 40; ++i) ends += path.UpdateSpline();
    // The remaining leg takes 2 s and 4 s are played, so the end must be reported by a single call
    // and not by those after it.
    EXPECT_EQ(ends, 1);
    expectNear(rig->position(), {4, 5, 20}, 1);
    // At the end the rig stands where the camera arrived, and the camera has no offset from it.
    // Normal following can therefore go on without a jump.
    EXPECT_EQ(camera->localPosition(), Vec3());
  }
}

}  // namespace game
