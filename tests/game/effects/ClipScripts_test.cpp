/*
 * Plays animation clips frame by frame and checks what the scripts bound to them do to objects,
 * sounds and the score. The fixture keeps its object inactive while a test adds clips and scripts;
 * activating it starts them, and `play()` then advances the time. The derived fixture adds a
 * camera and a collider so that touches can hit the object. The world and the game state are
 * global, so the destructor resets both.
 */
#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/sound/AudioSource.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/effects/ClipMoments.h"
#include "game/effects/ClipOrders.h"
#include "game/effects/TapAttack.h"
#include "game/effects/TapAttackLocal.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

struct ClipScripts : testing::Test {
  Ref<SceneObject> object = SceneObject::create("Thing"), part = SceneObject::create("Part", object);
  Ref<ClipPlayer> player;
  Ref<SceneObject> hero;
  // Keeps the clips until the destructor can destroy them, after the objects that use them.
  std::vector<Ref<Clip>> made;

  ClipScripts() {
    Master::SetState(GameState::Running);
    // Scripts added later must not start before the test has set their fields.
    object->setActive(false);
    player = object->add<ClipPlayer>();
    player->playsAutomatically = false;
    hero = SceneObject::create("Player");
    // Disabled so that the hero stays where a test puts it.
    hero->add<PlayerControl>()->setEnabled(false);
    hero->setPosition({0, 0, -100});
  }
  ~ClipScripts() override {
    world.clear();
    world.frame(0);
    for (auto& clip : made) destroyNow(clip);
    Master::SetState(GameState::None);
  }
  // Moves "Part" from y = `height` to `height` + 1 over the clip's length, so its y tells which
  // clip is shown and how far it is: a clip with height 5 gives 5 at its start and 6 at its end.
  Ref<Clip> clip(const std::string& name, float length, float height, WrapMode wrap = WrapMode::Once) {
    auto c = made.emplace_back(Clip::create(name));
    c->length = length;
    c->wrap = wrap;
    c->tracks.push_back({"Part:position", {Curve{}, Curve::linear(0, height, length, height + 1), Curve{}, Curve{}}});
    // Clips keep the order of their creation, which tests rely on when they use `clips[0]`.
    player->clips.push_back(c);
    return c;
  }
  // Deactivates first so that the activation is a real change, as when an object is reused.
  void again() {
    object->setActive(false);
    object->setActive(true);
  }
  // Rounds to whole frames: 1.5 s at 15 frames per second are 22.5, so 23 frames run, which is
  // 1.53 s.
  static void play(double seconds, int rate = 60) {
    for (int i = 0; i < std::lround(seconds * rate); ++i) world.frame(1.0 / rate);
  }
};

TEST_F(ClipScripts, ActionsHappenAtTheirTimeInEveryRound) {
  auto motion = clip("Open", 1, 0);
  auto lamp = SceneObject::create("Lamp", object), spark = SceneObject::create("Spark");
  auto show = object->add<AnimationActiveObject>();
  // The checks at 0.2 s and 0.4 s lie on both sides of this moment.
  show->obj = lamp, show->animClip = motion, show->time = 0.3f;
  auto make = object->add<OnAnimationEnd>();
  make->animClip = motion, make->particle = spark, make->particleTr = part, make->isFollow = true;
  for (int round = 0; round < 2; ++round) {
    again();
    player->play("Open");
    play(0.2);
    EXPECT_FALSE(lamp->isActive());
    play(0.2);
    EXPECT_TRUE(lamp->isActive());
    // Copies of earlier rounds remain attached to `part`, so the count before the clip's end
    // equals the number of finished rounds.
    EXPECT_EQ(part->childCount(), round);
    play(1);
    EXPECT_EQ(part->childCount(), round + 1);
  }
  object->setActive(false);
  // The lamp must be hidden again for the next use. `isActive()` would be false anyway because its
  // parent is inactive.
  EXPECT_FALSE(lamp->isSelfActive());
}

TEST_F(ClipScripts, SoundPlaysOncePerLoopWhileRunning) {
  auto music = SceneObject::create("Music")->add<MusicManager>();
  world.frame(0);
  music->TurnOn();
  auto sound = object->add<AudioSource>();
  sound->clip = new AudioClip;
  // Much shorter than the loop of 1 s, so there is silence between two sounds and each start can
  // be told apart.
  sound->clip->length = 0.2f;
  auto script = object->add<AduioWithAnimation>();
  script->animation = player, script->ani = clip("Turn", 1, 0, WrapMode::Loop);
  Random::seed(1);  // the script starts at a random point in the loop, which must not affect the count
  // Counts changes from silent to playing, looking once per frame. A sound that is already playing
  // at the beginning isn't counted.
  auto count = [&](double seconds) {
    int sounds = 0;
    for (bool was = sound->isPlaying(); seconds > 0; seconds -= 1 / 60.0) {
      play(1 / 60.0);
      sounds += !was && sound->isPlaying();
      was = sound->isPlaying();
    }
    return sounds;
  };
  object->setActive(true);
  play(1);
  EXPECT_EQ(count(3), 3);
  Master::SetState(GameState::Pause);
  // Lets a sound that has already begun come to its end before counting.
  play(0.5);
  EXPECT_EQ(count(2), 0);
  Master::SetState(GameState::Running);
  music->TurnOff();
  play(0.5);
  EXPECT_EQ(count(2), 0);
  again();
  EXPECT_FALSE(script->isEnabled());
  destroyNow(sound->clip);
}

TEST_F(ClipScripts, StartWhenHeroIsNear) {
  clip("Rest", 1, 0);
  auto script = object->add<AnimationByDistance>();
  script->animClip = clip("Wave", 1, 5);
  for (int round = 0; round < 2; ++round) {  // the second round simulates a reused road piece
    // 51 lies just outside and 49 just inside the distance at which the script starts the clip;
    // the test leaves that distance at its default.
    hero->setPosition({0, 0, -51});
    again();
    play(0.5);
    // The waiting object shows the first pose of "Wave" without playing it. In the second round it
    // must return there from y = 6.
    EXPECT_EQ(part->localPosition().y, 5);
    EXPECT_FALSE(player->isPlaying());
    hero->setPosition({0, 0, -49});
    play(1.5);
    EXPECT_EQ(part->localPosition().y, 6);
  }
  script->animClip = nullptr;
  again();
  EXPECT_FALSE(script->isEnabled());
}

TEST_F(ClipScripts, ChooseRandomClips) {
  auto a = clip("A", 0.5f, 0), b = clip("B", 0.5f, 10);
  auto chance = object->add<RandomAnimation>();
  chance->anims = {a, b}, chance->p = {50, 50};
  again();
  // The weights add up to limits that are inclusive: 0 to 50 give the first clip, 51 and above the
  // second.
  for (auto [r, drawn] : {std::pair{0, 0}, {1, 0}, {50, 0}, {51, 1}, {99, 1}}) EXPECT_EQ(chance->Draw(r), drawn) << r;
  // These 4 s span about eight clips of 0.5 s, and there must be no gap between them.
  for (int i = 0; i < 40; ++i) {
    play(0.1);
    EXPECT_TRUE(player->isPlaying());
  }
  chance->p = {0, 100};
  again();
  // Because the limit is inclusive, 0 still gives the first clip although its weight is 0; from 1
  // on it is the second.
  EXPECT_EQ(chance->Draw(0), 0);
  EXPECT_EQ(chance->Draw(1), 1);
}

TEST_F(ClipScripts, CreateDustOnGroundContact) {
  auto ground = SceneObject::create("Ground");
  ground->layer = Layer::Ground;
  ground->add<BoxCollider>()->size = {10, 1, 10};
  auto dust = SceneObject::create("Dust");
  object->add<OnHitGround>()->particle = dust;
  auto box = object->add<BoxCollider>();
  box->isTrigger = true;
  object->setPosition({1, 3, 2});
  object->setActive(true);
  // Lowers the object from y = 3 to 0.5 in steps of 0.1, with exactly one frame after each step,
  // so that the contact is noticed on the way.
  for (int i = 0; i < 25; ++i) {  // the object falls to the ground
    object->translate({0, -0.1f, 0});
    play(0.02, 50);
  }
  auto made = world.find("Dust(Clone)");
  ASSERT_TRUE(made);
  // The ground is 1 high around y = 0, so its top is at 0.5. The dust takes this height and the x
  // and z of the object.
  EXPECT_EQ(made->position(), (Vec3{1, 0.5f, 2}));
}

struct TapTargets : ClipScripts {
  Ref<Camera> camera;
  TapTargets() {
    Picture::start(Picture::Mode::None);
    auto eye = SceneObject::create("Eye");
    eye->tag = "MainCamera";
    eye->setPosition({0, 0, -10});
    camera = eye->add<Camera>();
    object->add<BoxCollider>();
    // "JumpFromWater" must come first, because tests take it from `clips[0]`.
    for (auto* name : {"JumpFromWater", "AwaitLocal", "AwaitJump", "DeadFly"}) clip(name, 0.5f, 0);
  }
  // Converts a place in the world to a screen position. Touch and release get a frame each, so
  // that scripts can see both.
  void tap(Vec3 place) {
    Vec3 p = camera->worldToScreen(place);
    Input::touch(1, TouchPhase::Began, {p.x, p.y});
    play(1 / 60.0);
    Input::touch(1, TouchPhase::Ended, {p.x, p.y});
    play(1 / 60.0);
  }
};

TEST_F(TapTargets, EnemyFallsOnlyAfterJump) {
  auto enemy = object->add<TapAttack>();
  enemy->ani = player, enemy->JumpFromWater = player->clips[0], enemy->gap = 30, enemy->Cam = camera;
  enemy->child = SceneObject::create("Body", object);
  DynamicData::SetRunScore(0);
  auto gate = SceneObject::create("Gate");  // an invisible trigger in front of the enemy must not block the tap
  gate->layer = Layer::Trigger;
  gate->setPosition({0, 0, -3});
  gate->add<BoxCollider>()->isTrigger = true;
  std::vector<Vec3> ends;
  // Flies at a low and a high frame rate to show that the path doesn't depend on it.
  for (int rate : {15, 144}) {
    // 40 away with a `gap` of 30: the enemy hasn't jumped yet and ignores the tap. At 20 it jumps.
    hero->setPosition({0, 0, -40});
    again();
    float score = DynamicData::RunScore();
    tap({});
    EXPECT_FALSE(enemy->fly);
    hero->setPosition({0, 0, -20});
    play(0.1);
    // Beside the enemy's collider, so the tap misses.
    tap({3, 0, 0});
    EXPECT_FALSE(enemy->fly);
    tap({});  // while the enemy is still jumping out of the water
    EXPECT_TRUE(enemy->fly);
    EXPECT_TRUE(player->isPlaying("DeadFly"));
    // The tap itself has already run some frames at 60 per second. Resetting time and place lets
    // both rates start from the same point.
    enemy->flyTime = 0;
    enemy->child->setLocalPosition({});
    play(1, rate);
    ends.push_back(enemy->child->localPosition());
    play(1.5, rate);
    Vec3 end = enemy->child->position();
    tap({});  // tapping the defeated enemy again has no effect
    EXPECT_EQ(enemy->child->position(), end);
    // 50 points for the defeat, and none for the tap that followed.
    EXPECT_FLOAT_EQ(DynamicData::RunScore(), score + 50);
    object->setActive(false);
    EXPECT_NEAR(enemy->child->localPosition().x, 1.8316f, 0.001f);
  }
  EXPECT_LT((ends[0] - ends[1]).length(), 0.05f);
  EXPECT_LT(ends[0].z, -30);
}

TEST_F(TapTargets, ArrowKeyDefeatsEnemyOnTv) {
  auto enemy = object->add<TapAttack>();
  enemy->ani = player, enemy->JumpFromWater = player->clips[0], enemy->gap = 30, enemy->Cam = camera;
  enemy->sign = SceneObject::create("Sign", object);
  // Ends with false, which also leaves the static flag off for later tests.
  for (bool isTv : {true, false}) {
    DataController::IsIPTV = isTv;
    again();
    EXPECT_EQ(enemy->sign->isSelfActive(), !isTv) << "the sign must be hidden on a TV, which has no touch screen";
    hero->setPosition({0, 0, -20});
    play(0.1);
    Input::key(Key::Left, true);
    play(1 / 60.0);
    Input::key(Key::Left, false);
    EXPECT_EQ(enemy->fly, isTv);
  }
}

TEST_F(TapTargets, TutorialEnemyIsReadyFromTheStart) {
  auto enemy = object->add<TapAttackLocal>();
  enemy->ani = player;
  DynamicData::SetRunScore(0);
  // The hero is still 100 away, so this enemy doesn't wait for it to come near.
  object->setActive(true);
  play(1);
  EXPECT_TRUE(player->isPlaying("AwaitJump"));
  tap({4, 0, 0});
  EXPECT_FALSE(enemy->fly);
  tap({});
  EXPECT_TRUE(enemy->fly);
  EXPECT_EQ(DynamicData::RunScore(), 0);

  again();
  auto tutorial = SceneObject::create("Tutorial")->add<TutorialManager>();
  tutorial->IsTutorial = tutorial->isShowUI = true;
  // `Down` comes first because the tap in the second round defeats the enemy. A tap that wasn't
  // asked for must leave the tutorial's display open as well.
  for (Gesture asked : {Gesture::Down, Gesture::Click}) {
    tutorial->showGesture = asked;
    tap({});
    EXPECT_EQ(enemy->fly, asked == Gesture::Click) << "the enemy must still be there when the tutorial asks for a tap";
    EXPECT_EQ(tutorial->isShowUI, !enemy->fly);
  }
}

}  // namespace game
