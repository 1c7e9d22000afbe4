// Tests how obstacles react to runners, taps and attacks.
#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterObstacleControl.h"
#include "game/obstacles/contact/ObstacleAIComponent.h"
#include "game/obstacles/contact/ObstacleAnimComponent.h"
#include "game/obstacles/contact/ObstacleAwardComponent.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"
#include "game/obstacles/triggers/RoadTriggers.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/Healthy.h"
#include "tests/game/obstacles/Layout.h"

namespace game {

struct Touch : Track {
  std::string heard;
  Vec3 bounceTarget;
  Ref<ObstacleComponent> obstacle;

  Touch() {
    for (auto* tag : tags) GameEventDispatcher::addListener(tag, {this, &Touch::hear});
    addPiece({straight(0, 200)});
    addPlayer();
    obstacle = SceneObject::create("Obstacle")->add<ObstacleComponent>();
    obstacle->obstacleTrans = SceneObject::create("Model", &obstacle->object());
  }
  ~Touch() override {
    for (auto* tag : tags) GameEventDispatcher::removeListener(tag, {this, &Touch::hear});
  }
  static constexpr const char* tags[] = {CharacterAccEvent::Name, CharacterAccHitEvent::Name,
                                         CharacterBounceEvent::Name, MonsterDieEvent::name};
  void hear(Ref<Object>, const GameEvent& event) {
    heard += std::string(event._TAG) + " ";
    if (event._TAG == CharacterBounceEvent::Name) bounceTarget = static_cast<const CharacterBounceEvent&>(event).target;
  }
};

TEST_F(Touch, SpeedStripWorksOnceForPlayerAndRepeatedlyForRivals) {
  obstacle->triggerResult = TriggerResult::加速;
  auto runner = SceneObject::create("Rival");
  runner->add<Character>();
  runner->add<Running>();
  auto rival = runner->add<CharacterControl>();
  rival->Init();
  obstacle->GetObstacle(rival);
  obstacle->GetObstacle(rival);
  obstacle->GetObstacle(player);
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_ACC_EVT CHARACTER_ACC_EVT CHARACTER_ACC_EVT ");
  heard = "";
  obstacle->Init(nullptr);  // the obstacle is reused on another road piece
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_ACC_EVT ");
}

TEST_F(Touch, TapHitsVisibleObstacle) {
  Picture::start(Picture::Mode::None);
  auto eye = SceneObject::create("Eye");
  eye->tag = "MainCamera";
  eye->setPosition({0, 1, 3});  // in front of the hero
  auto camera = eye->add<Camera>();
  auto put = [](Ref<SceneObject> object, int layer, float z) {
    object->layer = layer;
    object->setPosition({0, 1, z});
    object->add<BoxCollider>()->isTrigger = true;
  };
  player->setEnabled(false);
  put(Ref(&obstacle->object()), Layer::Obstacle, 30);
  obstacle->triggerResult = TriggerResult::点击击飞;
  obstacle->Init(nullptr);
  put(SceneObject::create("Gate"), Layer::Trigger, 10);
  auto wall = SceneObject::create("Wall");
  put(wall, Layer::Default, 20);
  auto tap = [&] {
    Vec3 at = camera->worldToScreen({0, 1, 30});
    for (auto phase : {TouchPhase::Began, TouchPhase::Ended}) {
      Input::touch(1, phase, {at.x, at.y});
      play(1 / 60.f);
    }
  };
  tap();
  EXPECT_FALSE(obstacle->isTriggered) << "a wall must block the tap";
  destroyNow(wall);
  tap();
  EXPECT_TRUE(obstacle->isTriggered) << "an invisible trigger must not block the tap";
}

TEST_F(Touch, BouncePadThrowsRunnerToTarget) {
  obstacle->triggerResult = TriggerResult::弹跳;
  obstacle->triggerData.bounceStart = &obstacle->object();
  obstacle->triggerData.bounceTarget = SceneObject::create("Target");
  obstacle->triggerData.bounceTarget->setPosition({0, 4, 60});
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_BOUNCE_EVT ");
  EXPECT_EQ(bounceTarget, (Vec3{0, 4, 60}));
  EXPECT_FALSE(character->isCanShift);
}

TEST_F(Touch, ChargeAttackDoesntStartTwice) {
  obstacle->triggerResult = TriggerResult::加速攻击;
  character->isAcc = true;
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "");
  character->isAcc = false;
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_HIT_ACC_EVT ");
}

TEST_F(Touch, PushedObstacleFliesAwayAndDisappears) {
  obstacle->triggerResult = TriggerResult::碰撞击飞;
  obstacle->triggerData.flyTime = 0.5f;
  obstacle->GetObstacle(player);
  play(0.4f);
  Vec3 place = obstacle->obstacleTrans->position();
  EXPECT_GT(place.x, 0.5f);
  EXPECT_GT(place.y, 3);
  EXPECT_GT(place.z, 5);
  play(0.2f);
  EXPECT_FALSE(obstacle->object().isActive());
  obstacle->object().setActive(true);
  obstacle->GetObstacle(player);
  play(0.2f);
  obstacle->Init(nullptr);  // the road piece is reused while the obstacle is flying
  EXPECT_FALSE(obstacle->isTriggered);
  EXPECT_EQ(obstacle->obstacleTrans->localPosition(), Vec3());
}

TEST_F(Touch, RidingHeroKnocksMonstersAway) {
  obstacle->staticsticsType = StatisticsType::怪物;
  obstacle->OnHitFly();
  play(1);
  EXPECT_NEAR(obstacle->object().position().z, 200, 10);
  EXPECT_EQ(heard, "");
  play(1.1f);
  EXPECT_EQ(heard, "MONSTER_DIE_EVENT ");
  EXPECT_FALSE(obstacle->object().isActive());
}

TEST_F(Touch, ObjectIsCreatedAfterDelay) {
  obstacle->triggerResult = TriggerResult::生成物体;
  obstacle->triggerData.newPrefab = SceneObject::create("Box");
  obstacle->triggerData.delyTime = 0.5f;
  obstacle->GetObstacle(player);
  play(0.4f);
  EXPECT_FALSE(world.find("Box(Clone)"));
  play(0.2f);
  EXPECT_TRUE(world.find("Box(Clone)"));
}

TEST_F(Touch, RoadTriggerChangesLane) {
  auto trigger = SceneObject::create("Change")->add<RoadChangeTrigger>();
  trigger->swipeDir = SwipeDir::Left;
  auto other = SceneObject::create("Sword")->add<SphereCollider>();
  other->object().tag = "Player";
  trigger->onTriggerEnter(other);
  EXPECT_EQ(character->trackId, 0);
  other->object().name = "Player";
  trigger->onTriggerEnter(other);
  EXPECT_EQ(character->trackId, -1);
}

// ---- Obstacles in a layout --------------------------------------------------------------------------
struct OnRoad : Layout {
  Ref<ObstacleComponent> out(size_t i = 0) { return layout->obstacleComps[i]; }
  void frames(float seconds) {
    for (int i = 0; i < int(seconds * 50); ++i) world.frame(0.02);
  }
  static int prizes() {
    auto all = world.roots();
    return int(std::ranges::count(all, "Prize(Clone)", [](auto& o) { return o->name; }));
  }
};

TEST_F(OnRoad, HurdleHurtsOnlyPlayerAndDisappears) {
  addObstacle(Hurdle, {0, 0, 20});
  show();
  look({});
  auto rival = addRival({0, 0, 0});
  out()->GetObstacle(rival);
  EXPECT_TRUE(out()->object().isActive());
  character->healthy = player->object().add<Healthy>();
  character->healthy->healthyValue = 9;
  out()->GetObstacle(player);
  EXPECT_LT(character->healthy->healthyValue, 9);
  EXPECT_FALSE(out()->object().isActive());
  layout->PutbackObstacles();
  layout->ShowObstacles();
  look({});
  EXPECT_TRUE(out()->object().isActive());
}

TEST_F(OnRoad, MissingFieldsAreResetToTemplateValues) {
  auto strong = std::make_shared<ObstacleComponentFieldInfo>(), plain = std::make_shared<ObstacleComponentFieldInfo>();
  strong->MO_health = 40;
  strong->awardTimes = std::vector<float>{9};
  strong->idleAnimClips = emptyValue;
  auto crate = pools->GetObjectFromPool(Crate)->get<ObstacleComponent>();
  auto imp = crate->monsterObstacleControl = crate->object().add<MonsterObstacleControl>();
  auto anim = crate->animComponent = crate->object().add<ObstacleAnimComponent>();
  anim->idleAnimClips.resize(1);
  float time = crate->awardComponent->awardClasses[0].createTime;
  for (auto& record : {strong, plain}) {
    crate->Deserialize(*record);
    bool isPlain = record == plain;
    EXPECT_EQ(imp->health, isPlain ? 3 : 40);
    EXPECT_EQ(anim->idleAnimClips.size(), isPlain ? 1u : 0u);
    EXPECT_EQ(crate->awardComponent->awardClasses[0].createTime, isPlain ? time : 9);
  }
  crate->Deserialize(*strong);
  crate->RestoreTemplateValues();  // SimpleCreateMonster does this when it reuses an obstacle
  EXPECT_EQ(imp->health, 3);
}

TEST_F(OnRoad, CrateDropsAwardOnce) {
  auto crate = addObstacle(Crate, {0, 0, 20});
  crate->triggerResult = int(TriggerResult::碰撞击飞);
  crate->awardPoses = std::vector<Vec3>{{0, 1, 9}};
  crate->awardTimes = std::vector<float>{0.2f};
  show();
  look({});
  out()->GetObstacle(player);
  frames(0.18f);
  EXPECT_EQ(prizes(), 0);
  frames(0.3f);
  EXPECT_EQ(prizes(), 1);
  EXPECT_EQ(world.find("Prize(Clone)")->position(), Vec3(0, 1, 29));
  out()->CreateAward();
  EXPECT_EQ(prizes(), 1);
}

TEST_F(OnRoad, CrateDropsAwardWhenHitByRideOrSkill) {
  auto crate = addObstacle(Crate, {0, 0, 20});
  crate->triggerResult = int(TriggerResult::碰撞击飞);
  crate->awardPoses = std::vector<Vec3>{{0, 1, 9}};
  crate->awardTimes = std::vector<float>{0.2f};
  int got = 0;
  for (auto hit : {&ObstacleComponent::OnHitFly, &ObstacleComponent::OnHitBySkill}) {
    show();
    look({});
    ((*out()).*hit)();
    EXPECT_EQ(prizes(), ++got);
    layout->PutbackObstacles();
  }
}

TEST_F(OnRoad, CarrierReleasesHeroAtEndOfPath) {
  auto ride = addObstacle(8, {3, 0, 20});
  ride->triggerResult = int(TriggerResult::主角跟随);
  ride->moveType = int(ObstacleMoveType::两点移动);
  ride->moveSpeed = 20;
  ride->PointB = {0, 0, 30};
  show();
  look({3, 0, 19});
  float way = splineRun->curDistance;
  frames(1);  // the obstacle waits for the hero
  EXPECT_EQ(out()->ObstacleTrans().position().z, 20);
  out()->GetObstacle(player);
  frames(1);
  EXPECT_TRUE(character->isAutoMove);
  EXPECT_NEAR(at().z, 40, 1);
  frames(1);
  EXPECT_FALSE(character->isAutoMove);
  EXPECT_EQ(at(), Vec3(3, 0, 50));
  EXPECT_NEAR(splineRun->curDistance - way, 31, 0.1f);

  // An obstacle that is removed while it carries the hero releases him.
  layout->PutbackObstacles();
  layout->ShowObstacles();
  look({3, 0, 19});
  out()->GetObstacle(player);
  frames(0.5f);
  layout->PutbackObstacles();
  EXPECT_FALSE(character->isAutoMove);
  // An obstacle that doesn't move doesn't pick up the hero.
  ride->moveType = int(ObstacleMoveType::静态障碍);
  show();
  look({3, 0, 19});
  out()->GetObstacle(player);
  EXPECT_FALSE(character->isAutoMove);
}

TEST_F(OnRoad, SleepingMonsterWakesWhenHeroApproaches) {
  addObstacle(9, {0, 0, 100});
  show();
  look({});
  auto imp = out()->monsterObstacleControl;
  frames(0.1f);
  EXPECT_EQ(imp->mostate, MonsterObstacleState::发呆);
  EXPECT_TRUE(imp->anim->isPlaying("Doze"));
  player->object().setPosition({0, 0, 60});
  frames(0.1f);
  EXPECT_EQ(imp->mostate, MonsterObstacleState::惊讶);
  EXPECT_TRUE(imp->anim->isPlaying("Wake"));
  frames(1.5f);
  EXPECT_TRUE(imp->anim->isPlaying("Stand"));
}

TEST_F(Touch, ObstacleAppearsAtConfiguredDistance) {
  struct Case {
    float distance;
    bool isReverse;
    float at;  // position of the hero; the obstacle is at 0
    bool shows;
  };
  auto anim = obstacle->object().add<ObstacleAnimComponent>();
  anim->anim = obstacle->obstacleTrans->add<ClipPlayer>();
  anim->showAnimClips.resize(1);
  for (auto& c : std::vector<Case>{{50, false, -51, false},
                                   {50, false, -49, true},
                                   {50, false, 49, true},
                                   {-20, false, -30, false},
                                   {-20, false, 19, false},
                                   {-20, false, 21, true},
                                   {50, true, -49, false},
                                   {50, true, -51, true},
                                   {50, true, 51, false},
                                   {-20, true, 19, true},
                                   {-20, true, 21, false},
                                   {-20, true, -19, false}}) {
    anim->showAnimDis = c.distance;
    road->isReverse = c.isReverse;
    player->object().setPosition({0, 0, c.at});
    anim->Reset();
    anim->UpdateAnimation();
    EXPECT_EQ(anim->animState != AnimState::Hide, c.shows) << c.distance << " " << c.isReverse << " " << c.at;
  }
}

TEST_F(Touch, BoomBarrierLowersOnlyOnce) {
  auto boom = spawn("障碍物/跑酷/Boom", {0, 0, 50})->get<ObstacleComponent>();
  boom->Init(nullptr);
  auto arm = boom->object().find("Model/Arm");
  auto tilt = [&] { return arm->localEulerAngles().z; };
  EXPECT_NEAR(tilt(), 78, 1);
  play(0.9f);
  EXPECT_NEAR(tilt(), 0, 1);
  play(0.4f);
  EXPECT_NEAR(tilt(), 0, 1) << "its sound must not restart the clip";
  boom->Init(nullptr);  // the obstacle is reused on another road piece
  EXPECT_NEAR(tilt(), 78, 1);
}

TEST_F(Touch, TallObstaclesFoldDownBehindHero) {
  player->setEnabled(false);  // the hero stands still
  running->setEnabled(false);
  for (auto [name, part] : {std::pair("障碍物/跑酷/Gate", "Model/Board"), {"障碍物/跑酷/ChargeStrip", "Model/Bolt"}}) {
    auto obstacle = spawn(name, {0, 0, 50})->get<ObstacleComponent>();
    auto height = [&, part = obstacle->object().find(part)] { return part->localScale().y; };
    for (int piece = 0; piece < 2; ++piece) {  // the second time, the obstacle is reused
      player->object().setPosition({0, 0, 49});
      obstacle->Init(nullptr);
      play(0.2f);
      EXPECT_GT(height(), 1) << name << piece;
      player->object().setPosition({0, 0, 52});
      play(0.2f);
      EXPECT_LT(height(), 0.2f) << name << piece;
    }
    destroyNow(Ref(&obstacle->object()));
  }
}

TEST_F(Touch, GetMoveDirReturnsOnlyAllowedDirections) {
  EXPECT_EQ(obstacle->GetMoveDir(), 5);
  auto hints = obstacle->aiComponent = obstacle->object().add<ObstacleAIComponent>();
  EXPECT_EQ(obstacle->GetMoveDir(), 4);
  hints->up = hints->left = true;
  std::map<int, int> drawn;
  for (int i = 0; i < 200; ++i) ++drawn[obstacle->GetMoveDir()];
  EXPECT_EQ(drawn.size(), 2u);
  EXPECT_GT(std::min(drawn[0], drawn[2]), 60);
}

}  // namespace game
