/*
 * Checks how the rig follows the hero and how its view, fog and sky change. New parameters arrive
 * through `replaceCameraParam` or, with their own damping and animation speed, through
 * `ChanageCameraAttri`, which keeps the previous ones in `tempParam` for the way back. After a
 * change, `play` moves the hero and the world together, and `behind` and `above` tell where the
 * camera has settled. Several tests also check single frames, since a camera that arrives
 * correctly may still have jumped on its way. The last test converts between the parameter types
 * and needs no scene.
 */
#include "game/camera/CameraFollow.h"

#include "engine/core/Text.h"
#include "engine/motion/Clip.h"
#include "engine/picture/Material.h"
#include "engine/picture/Surroundings.h"
#include "game/camera/SkyboxCtrl.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "tests/game/camera/Rig.h"

namespace game {

TEST_F(Rig, FollowsRunnerAtConfiguredDistance) {
  rig->replaceCameraParam(set(10, 5), true, 0);
  speed = 10;
  // The camera must settle at the same place whatever the frame rate is.
  for (int rate : {30, 60, 144}) {
    play(4, rate);
    EXPECT_NEAR(behind(), 20, 0.05f) << rate;  // the camera keeps twice the configured distance
    EXPECT_NEAR(above(), 5, 0.05f) << rate;
    EXPECT_GT(dot(rig->tr->forward(), (target->position() - rig->tr->position()).normalized()), 0.999f);
  }
  hero->setEulerAngles({0, 90, 0});  // the hero has run around a bend
  play(4);
  EXPECT_NEAR(behind(), 20, 0.05f);
  // A camera 20 units behind and 5 above looks down by atan(5 / 20), about 14 degrees, when it is
  // aimed at the target. The hero's direction is horizontal, so this is the angle between the two.
  EXPECT_NEAR(angle(rig->tr->forward(), hero->forward()), std::atan(5 / 20.f) * degreesPerRadian, 1);
}

TEST_F(Rig, EasesIntoNewParametersAndBack) {
  float first = rig->distance;
  play(4);
  ChangeCameraAttri change(set(4, 1));
  change.distanceDamping = 1;
  change.aniSpeed = 3;
  rig->ChanageCameraAttri(change);
  float last = behind();
  for (int i = 0; i < 180; ++i) {
    play(1 / 60.f);
    // A limit for each frame shows that the camera eases to its new distance instead of jumping
    // there.
    EXPECT_LE(std::abs(behind() - last), 0.5f);
    last = behind();
  }
  EXPECT_NEAR(behind(), 8, 0.1f);
  EXPECT_TRUE(rig->CameraHasStopMove());
  EXPECT_EQ(rig->tempParam.distance, first);

  // With `false`, the call leaves the current distance of 4 as it is.
  rig->replaceCameraParam(set(50, 50), false, 0);
  EXPECT_EQ(rig->distance, 4);
  rig->replaceCameraParam(rig->tempParam, true, 0);  // back to the previous parameters
  EXPECT_EQ(rig->distance, first);
  // Going back through `replaceCameraParam` doesn't reset the animation speed, which
  // `RestoreCameraAttri` does below.
  EXPECT_EQ(rig->aniSpeed, 3);
  // The distance is `first` again at this point, so the change stores it once more and
  // `RestoreCameraAttri` can return to it.
  rig->ChanageCameraAttri(change);
  rig->RestoreCameraAttri();
  EXPECT_FALSE(rig->CameraWillStopMove());
  EXPECT_EQ(rig->aniSpeed, 2);
  play(5);
  EXPECT_NEAR(behind(), 2 * first, 0.05f);
  EXPECT_TRUE(rig->CameraHasStopMove());
}

TEST_F(Rig, ResumesFollowingWithoutJump) {
  play(4);
  auto still = set(5, 3);
  // The camera stays in place but keeps turning towards the hero.
  still.isFollowTarget = false;
  rig->replaceCameraParam(still, true, 0);
  Vec3 place = rig->tr->position();
  speed = 10;
  play(1);
  EXPECT_EQ(rig->tr->position(), place);
  EXPECT_GT(rig->tr->forward().z, 0.9f);  // the camera still looks at the hero
  rig->replaceCameraParam(set(5, 3), true, 0);
  Vec3 last = place;
  for (int i = 0; i < 240; ++i) {
    play(1 / 60.f);
    // The hero has run 10 units ahead by now. The camera has to catch up gradually, at most 2
    // units in a frame.
    EXPECT_LT((rig->tr->position() - last).length(), 2) << i;
    last = rig->tr->position();
  }
  EXPECT_NEAR(behind(), 10, 0.1f);
}

TEST_F(Rig, StopsFollowingWhileDisabledOrAnimated) {
  play(1);
  speed = 10;
  // Tells whether the rig stays exactly where it is for 0.2 s while the hero runs on.
  auto rests = [&] {
    Vec3 place = rig->tr->position();
    play(0.2f);
    return rig->tr->position() == place;
  };
  EXPECT_FALSE(rests());
  Master::SetState(GameState::Die);
  EXPECT_TRUE(rests());
  Master::SetState(GameState::Running);
  rig->Disable();
  EXPECT_TRUE(rests());
  rig->Enable = true;
  rig->levelCompleteAnims = {Clip::load("Camera/kaichang")};
  // The list has a single clip, so index 1 plays nothing and the camera goes on following. Index 0
  // below does stop it until the clip is over.
  rig->PlayAnim(1);
  EXPECT_FALSE(rests());
  rig->PlayAnim(0);
  EXPECT_TRUE(rests());
  play(2);
  EXPECT_FALSE(rests());
  EXPECT_EQ(rig->PlayCallMechCameraMove(), 2);
  destroyNow(hero);
  // `play` uses the hero, who is gone, so the frames are run directly. The rig has to get through
  // them without him.
  for (int i = 0; i < 3; ++i) world.frame(0.02);
}

TEST_F(Rig, GameModesChangeDistanceAndHeight) {
  Master::SetGameMode(GameMode::Fly);
  play(5.5f);
  EXPECT_NEAR(rig->disMulti, 1.1f, 0.001f);
  EXPECT_NEAR(rig->heightMulti, 0.7f, 0.001f);
  Master::SetGameMode(GameMode::Acc);
  play(0.1f);
  // Leaving `Fly` has to reset both factors within these six frames, although they had 5.5 s to
  // reach their values.
  EXPECT_EQ(rig->disMulti, 1);
  EXPECT_EQ(rig->heightMulti, 1);
}

TEST_F(Rig, RepeatedFocusNarrowsViewOnlyOnce) {
  float view = rig->fieldOfView, damping = rig->fieldOfViewDamping;
  rig->StopCameraFocus();  // the focus was never started
  EXPECT_EQ(rig->fieldOfView, view);
  EXPECT_EQ(rig->fieldOfViewDamping, damping);
  // While this flag is set, the focus can't be started.
  rig->stopCameraFocus = true;
  rig->StartCameraFocus();
  EXPECT_FALSE(rig->isFocus);
  rig->stopCameraFocus = false;
  // If each call narrowed the view, three of them would leave `viewFocusPercent` cubed instead of
  // applying it once.
  for (int i = 0; i < 3; ++i) rig->StartCameraFocus();
  EXPECT_FLOAT_EQ(rig->fieldOfView, view * rig->viewFocusPercent);
  play(3);
  EXPECT_NEAR(rig->cam->fieldOfView, view * rig->viewFocusPercent, 0.1f);
  rig->StopCameraFocus();
  // The second stop finds no focus to end and must not change the restored values.
  rig->StopCameraFocus();
  EXPECT_EQ(rig->fieldOfView, view);
  EXPECT_EQ(rig->fieldOfViewDamping, damping);

  rig->StartCameraFocus();  // a field of view that is set during the focus must be kept afterwards
  auto wide = set(5, 3);
  wide.fieldOfView = 90;
  rig->replaceCameraParam(wide, true, 0);
  rig->StopCameraFocus();
  EXPECT_EQ(rig->fieldOfView, 90);
}

TEST_F(Rig, LooksAtForcedTarget) {
  // Gives the angle in degrees between the camera's direction and the line from the camera to the
  // point.
  auto sight = [&](Vec3 point) { return angle(rig->tr->forward(), point - rig->tr->position()); };
  auto monster = SceneObject::create("Monster");
  monster->setPosition({0, 4, 40});
  rig->StartForceLookAt(Vec3{0, 0, 5});
  // The later call wins: the camera turns to the monster, not to the point.
  rig->StartForceLookAt(monster);
  play(4);
  EXPECT_LT(sight({0, 4, 40}), 1);
  // The forced target disappears while it is in use, and a new one must still be accepted.
  destroyNow(monster);
  rig->StartForceLookAt(Vec3{0, 10, 30});
  play(4);
  EXPECT_LT(sight({0, 10, 30}), 1);
  rig->EndForceLookAt();
  play(4);
  EXPECT_LT(sight(target->position()), 1);

  target->setLocalEulerAngles({0, 0, 20});  // if the target is tilted, so is the camera
  rig->targetRot = {0, 0, 20};
  play(4);
  EXPECT_NEAR(rig->animTrans->localEulerAngles().z, 20, 0.5f);
  rig->StartForceLookAt(Vec3{0, 10, 30});
  play(4);
  // An angle slightly below zero may be given as almost 360, so the difference is taken around the
  // circle.
  EXPECT_LT(std::abs(deltaAngle(rig->animTrans->localEulerAngles().z, 0)), 0.5f);
}

TEST_F(Rig, ChangesProjectionWhenNearlyStopped) {
  // This starts a long move, to 40 units behind the hero, so the camera is still on its way at the
  // first check.
  rig->replaceCameraParam(set(20, 3), true, 0);
  rig->NeedChangeOrthographic(true, 7);
  play(0.05f);
  EXPECT_FALSE(rig->cam->isOrthographic);
  play(5);
  EXPECT_TRUE(rig->cam->isOrthographic);
  EXPECT_EQ(rig->cam->orthographicSize, 7);
}

TEST_F(Rig, CallsSplineCallbackUntilItReturnsTrue) {
  int calls = 0;
  rig->cameraSplineEvt = [&calls] { return ++calls == 3; };
  // These are 12 frames, but the callback must be dropped after the third, when it returns true.
  play(0.2f);
  EXPECT_EQ(calls, 3);
  EXPECT_FALSE(rig->cameraSplineEvt);
}

TEST_F(Rig, LevelCompletionChangesView) {
  rig->SetCompleteAnimID(7);
  rig->OnMissionComplete();
  EXPECT_EQ(rig->aniSpeed, 2);
  rig->SetCompleteAnimID(0);
  rig->OnMissionComplete();
  play(8);
  EXPECT_LT(rig->tr->forward().z, -0.8f);  // the camera looks at the hero's face
}

TEST_F(Rig, FogAppearsAndDisappearsWithTheme) {
  rig->skyBox = SceneObject::create("Sky");
  rig->SetCameraState(3, 0);
  play(0.1f);
  EXPECT_FALSE(Fog::isOn);
  rig->SetCameraState(2, 1);
  // The second argument delays the fog by 1 s, so nothing may be seen after 0.9 s.
  play(0.9f);
  EXPECT_FALSE(Fog::isOn);
  play(1.5f);
  EXPECT_TRUE(Fog::isOn);
  EXPECT_EQ(Fog::colour, rig->fogColor);
  // The sky stays visible while the fog approaches and is hidden only when the fog has closed in.
  EXPECT_TRUE(rig->skyBox->isActive());
  play(3);
  EXPECT_NEAR(Fog::start, 50, 0.5f);
  EXPECT_FALSE(rig->skyBox->isActive());
  rig->SetCameraState(1, 0);
  play(1.4f);
  EXPECT_FALSE(rig->skyBox->isActive());
  play(2.3f);
  EXPECT_TRUE(rig->skyBox->isActive());
  EXPECT_FALSE(Fog::isOn);
}

TEST_F(Rig, FogAndSkyReplaceEachOther) {
  rig->skyBox = SceneObject::create("Sky");
  rig->ShowFog(5);
  play(1);
  rig->ShowSkyBox();  // cancels the fog before it appears
  // By then 7 s have passed since `ShowFog`, so a fog that was merely delayed by 5 s would have
  // appeared.
  play(6);
  EXPECT_FALSE(Fog::isOn);
  rig->ShowFog(0);
  play(2);
  float half = Fog::start;
  rig->ShowFog(0);  // the second call neither restarts the fog nor doubles its speed
  play(0.5f);
  // The fog approaches at 20 units per second, so half a second takes 10 off its start. At double
  // speed it would be 20.
  EXPECT_NEAR(Fog::start, half - 10, 0.5f);
  rig->ShowSkyBox();
  play(5);
  EXPECT_FALSE(Fog::isOn);
  EXPECT_TRUE(rig->skyBox->isActive());
}

TEST_F(Rig, SkyMatchesCurrentTheme) {
  auto road = SceneObject::create("GroundManager")->add<GroundManager>();
  auto sky = SceneObject::create("Sky");
  auto control = sky->add<SkyboxCtrl>();
  control->mat = Material::create("Sky");
  control->matColors = {{255, 0, 0, 255}, {0, 0, 255, 255}};
  auto themes = sky->add<SkyBoxSet>();
  themes->mat = control->mat;
  themes->skyBoxs[0] = Texture::create(1, 1), themes->skyBoxs[1] = Texture::create(1, 1);
  // Only themes 1 and 2 are given a texture here. The others must keep the one shown last, so the
  // order of the pairs matters: 3, 9 and 0 follow 2 and still show its sky.
  for (auto [theme, shown] : {std::pair{1, 0}, {2, 1}, {3, 1}, {9, 1}, {0, 1}, {1, 0}}) {
    road->SceneID = theme;
    themes->onImmediateDraw();
    EXPECT_EQ(control->mat->texture, themes->skyBoxs[size_t(shown)]) << theme;
  }
  // Colours are numbered from 1, so 2 selects blue. With two colours, 0 and 3 are out of range and
  // must change nothing.
  for (int colour : {2, 0, 3}) control->SetSkyBoxMaterial(colour);
  EXPECT_EQ(control->mat->getColour("_TintColor"), Colour::blue);
  // The control is disabled so that `play` alone moves the hero.
  hero->add<PlayerControl>()->setEnabled(false);
  speed = 10;
  play(0.1f);
  EXPECT_EQ(sky->position(), hero->position());
}

TEST(CameraChange, ConversionsKeepValues) {
  ChangeCameraAttri plain;
  EXPECT_EQ(plain.targetPos, (Vec3{0, 8, -2.5f}));
  EXPECT_EQ(plain.aniSpeed, 5);
  EXPECT_EQ(plain.heightDamping, 1);
  plain.ConfigId = 4;
  plain.configName = "远景";
  plain.size = 3;
  ChangeCameraAttriInfo stored;
  // An empty stored record gives a speed of 0, not the default of 5 that a new `ChangeCameraAttri`
  // has.
  EXPECT_EQ(ChangeCameraAttri(stored).aniSpeed, 0);
  stored.DeSerialize(plain);
  ChangeCameraAttri back(stored);
  // Comparing the texts covers the fields that `toString` writes, without listing them here.
  EXPECT_EQ(toString(back), toString(plain));

  CameraParam set;
  set.Clone(plain);
  EXPECT_EQ(set.targetRot, plain.targetRot);
  ChangeCameraAttri made(set);
  EXPECT_EQ(made.distance, plain.distance);
  // `CameraParam` doesn't carry the name, size and animation speed, so the 远景 and 3 set above are
  // lost and other values take their place.
  EXPECT_EQ(made.configName, "相机参数");
  EXPECT_EQ(made.size, 0);
  EXPECT_EQ(made.aniSpeed, 5);
}

}  // namespace game
