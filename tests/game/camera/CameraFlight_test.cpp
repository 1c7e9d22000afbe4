/*
 * Checks flights of the camera along the nodes of a `CameraParameterRecorder`, and components that
 * turn or scale objects towards the camera. A flight test fills the path with `nodes`, starts it
 * with `TriggerResult` and advances the world with `play`, whose result reveals jumps of the
 * camera. After a flight, `cameraSplineEvt` must be empty and the camera must be back at the
 * origin of the rig, which has kept following the hero.
 */
#include "game/camera/CameraFacing.h"
#include "game/camera/CameraParameterRecorder.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "tests/game/camera/Rig.h"

namespace game {

// `recorder` is built from `place`, so `place` has to be declared first.
struct Flight : Rig {
  Ref<SceneObject> place = SceneObject::create("Sight");
  Ref<CameraParameterRecorder> recorder = place->add<CameraParameterRecorder>();
  SceneObject& camera = rig->cam->object();

  // The camera gets three seconds to settle behind the running hero, so that flights start from
  // steady following.
  Flight() {
    speed = 20;
    play(3);
    recorder->useSpline = true;
  }
  // Positions are relative to `place`. Nodes are appended, so a test that builds a second path
  // must clear `mTransforms` first, whereas the times replace the old ones. There is one time for
  // each section between two nodes, thus one fewer than there are nodes.
  void nodes(std::initializer_list<Vec3> places, std::vector<float> times) {
    for (Vec3 p : places) {
      auto node = recorder->mTransforms.emplace_back(SceneObject::create("Node", place));
      node->setLocalPosition(p);
    }
    recorder->duration = std::move(times);
  }
  // Returns the camera's highest speed relative to the hero, in units per 1/60 s.
  float play(float seconds, int rate = 60) {
    float most = 0;
    for (int i = 0; i < std::lround(seconds * float(rate)); ++i) {
      Vec3 last = camera.position() - hero->position();
      Rig::play(1.f / float(rate), rate);
      // Scaling by the rate makes one limit fit all frame rates: 4 units in a frame at 15 frames
      // per second count as 4 * 15 / 60 = 1.
      most = std::max(most, (camera.position() - hero->position() - last).length() * float(rate) / 60);
    }
    return most;
  }
};

TEST_F(Flight, PassesNodesOnTimeAndReturnsToFollowing) {
  for (int rate : {15, 60, 144}) {
    SCOPED_TRACE(rate);
    Vec3 home = camera.position() - hero->position();
    Vec3 start = hero->position();
    recorder->mTransforms.clear();
    place->setPosition(start);
    // The flight takes 1 + 2 = 3 s, in which the hero runs 3 * 20 = 60 units. The last node is
    // therefore where the following camera will be at that moment, and the return needs no jump.
    nodes({{6, 5, 0}, {8, 6, 20}, home + Vec3{0, 0, 60}}, {1, 2});
    recorder->moveType = CameraParameterRecorder::MoveType::不跟随主角移动;
    recorder->TriggerResult();
    play(1.f / float(rate), rate);  // without a start speed, the camera jumps to the first node
    EXPECT_EQ(camera.position(), start + Vec3(6, 5, 0));
    play(1, rate);
    EXPECT_LT((camera.position() - (start + Vec3{8, 6, 20})).length(), 0.1f);
    EXPECT_GT(camera.forward().z, 0.9f);
    // These three seconds include the rest of the flight and the change back to following.
    EXPECT_LT(play(3, rate), 2);
    EXPECT_FALSE(rig->cameraSplineEvt);
    EXPECT_EQ(camera.localPosition(), Vec3::zero);
    EXPECT_LT((camera.position() - hero->position() - home).length(), 0.1f);
  }
}

TEST_F(Flight, ApproachesFirstNodeAtStartSpeed) {
  Vec3 start = rig->tr->position();
  // `place` is at the world's origin, so the local positions of the nodes are also world
  // positions.
  nodes({start + Vec3{0, 20, 0}, start + Vec3{0, 20, 30}}, {1});
  recorder->moveType = CameraParameterRecorder::MoveType::不跟随主角移动;
  recorder->startSpeed = 10;
  recorder->TriggerResult();
  play(1);
  // The first node is 20 units above the camera, so a speed of 10 covers half of the way in 1 s.
  // The height of z must not change although the hero runs on.
  EXPECT_NEAR(camera.position().y, start.y + 10, 0.2f);
  EXPECT_NEAR(camera.position().z, start.z, 0.01f);
  Master::SetState(GameState::Pause);  // the flight pauses with the run
  // `play` would move the hero even during the pause.
  speed = 0;
  play(2);
  EXPECT_NEAR(camera.position().y, start.y + 10, 0.2f);
  Master::SetState(GameState::Running);
  // With the second before the pause this makes 2.1 s, just more than the 2 s that the approach
  // takes.
  play(1.1f);
  EXPECT_EQ(recorder->splineState, CameraParameterRecorder::Flight);
}

TEST_F(Flight, FollowsHeroAroundBend) {
  hero->setEulerAngles({0, 90, 0});
  play(3);
  // By default the nodes move with the rig, so the second one is 4 units to its side wherever the
  // hero has run. The empty nodes are at the rig itself, so the path begins and ends in the
  // following position.
  nodes({{}, {4, 1, 0}, {}}, {1, 1});
  recorder->AutoClose = false;
  recorder->TriggerResult();
  EXPECT_LT(play(1), 0.5f);
  EXPECT_NEAR(rig->tr->toLocal(camera.position()).x, 4, 0.1f);
  EXPECT_LT(play(3), 0.5f);
  EXPECT_GT(dot(camera.forward(), hero->forward()), 0.9f);
}

TEST_F(Flight, ReturnsToFollowingFromAnyView) {
  auto aside = set(5, 3);
  // The camera looks from an unusual direction here, which the return from the flight has to
  // restore without a jump.
  aside.shiftAngle = 60, aside.XShiftAngle = 20;
  rig->replaceCameraParam(aside, true, 0);
  play(5);
  nodes({{}, {0, 1, 1}, {}}, {0.5f, 0.5f});
  recorder->TriggerResult();
  EXPECT_LT(play(3), 0.5f);
  EXPECT_FALSE(rig->cameraSplineEvt);
}

TEST_F(Flight, EndsWhenItsRoadPieceIsRemoved) {
  // Destruction comes last, because `place` and its recorder can't be used afterwards.
  for (bool isDestroyed : {false, true}) {
    recorder->mTransforms.clear();
    nodes({{0, 3, 0}, {9, 3, 0}}, {5});
    recorder->TriggerResult();
    play(1);
    EXPECT_NE(camera.localPosition(), Vec3::zero);
    // Either way, the flight is cut off after 1 of its 5 seconds.
    if (isDestroyed)
      destroyNow(place);
    else
      place->setActive(false), place->setActive(true);  // as if the road piece had been reused
    EXPECT_LT(play(3), 1.5f);
    EXPECT_FALSE(rig->cameraSplineEvt);
    EXPECT_EQ(camera.localPosition(), Vec3::zero);
    EXPECT_GT(camera.forward().z, 0.9f);
  }
}

TEST_F(Flight, NewFlightReplacesCurrentOne) {
  nodes({{0, 3, 0}, {9, 3, 0}}, {5});
  recorder->TriggerResult();
  play(1);
  auto other = SceneObject::create("Other")->add<CameraParameterRecorder>();
  other->useSpline = true;
  other->mTransforms = recorder->mTransforms;
  other->duration = {1};
  other->startSpeed = 5;
  other->TriggerResult();
  play(0.1f);
  EXPECT_EQ(other->splineState, CameraParameterRecorder::Approach);
  // Only 4.1 s have passed since the first flight of 5 s began. If it were still going on, the
  // callback wouldn't be empty below.
  play(3);
  EXPECT_FALSE(rig->cameraSplineEvt);
  EXPECT_EQ(camera.localPosition(), Vec3::zero);
  other->mTransforms = {nullptr};  // not a valid path, so the camera keeps following the hero
  other->TriggerResult();
  EXPECT_FALSE(rig->cameraSplineEvt);
}

TEST_F(Flight, ChangesCameraParametersUnlessLevelIsComplete) {
  recorder->useSpline = false;
  recorder->fileOfView = 80;
  recorder->restorePreParam = true;
  recorder->TriggerResult();
  EXPECT_NE(rig->fieldOfView, 80);
  recorder->restorePreParam = false;
  auto run = SceneObject::create("Run");
  // The components are added and disabled while the object is inactive, so they are still disabled
  // when it becomes active.
  run->setActive(false);
  run->add<GameControl>()->isLevelMode = true;
  auto level = run->add<LevelModelManager>();
  run->get<GameControl>()->setEnabled(false), level->setEnabled(false);
  run->setActive(true);
  level->isComplete = true;
  recorder->TriggerResult();
  EXPECT_NE(rig->fieldOfView, 80);
  level->isComplete = false;
  recorder->TriggerResult();
  EXPECT_EQ(rig->fieldOfView, 80);
  EXPECT_EQ(rig->distance, 8.99f);
}

TEST_F(Rig, MarkersFaceTheCamera) {
  SceneObject& camera = rig->cam->object();
  // A rig that follows the hero would overwrite the positions set below.
  rig->Disable();
  rig->tr->setPosition({0, 0, -30});
  rig->tr->setRotation({});
  auto centre = SceneObject::create("Centre"), marker = SceneObject::create("Marker", centre);
  marker->setLocalPosition({2, 0, 0});
  marker->add<BiaoJiRotToCamera>()->rotCenter = centre;
  auto label = SceneObject::create("Label");
  auto grows = label->add<FixScaleByCameraDistance>();
  // The label is at the origin, 30 units from the camera, and is enlarged to 1.3. At 60 units,
  // beyond this limit, its scale is 1.
  grows->maxScaleDis = 50;
  auto face = label->add<LookAtMainCamera>();
  face->LookType = LookAtMainCamera::LOOKTYPE::面朝摄像机角度不变;
  play(0.1f);
  EXPECT_NEAR(label->localScale().x, 1.3f, 0.01f);
  EXPECT_LT(dot(label->forward(), camera.forward()), -0.999f);
  rig->tr->setPosition({0, 0, -60});
  play(0.1f);
  EXPECT_EQ(label->localScale(), (Vec3{1, 1, 1}));
  // Disabling the component has to leave the marker at the local position that it was given.
  marker->get<BiaoJiRotToCamera>()->setEnabled(false);
  EXPECT_EQ(marker->localPosition(), (Vec3{2, 0, 0}));
}

}  // namespace game
