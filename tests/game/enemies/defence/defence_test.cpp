#include "engine/picture/Renderer.h"
#include "game/enemies/defence/Defense.h"
#include "game/enemies/defence/DefenseProtectObj.h"
#include "tests/game/enemies/waves/Fight.h"

namespace game {

struct Defence : Fight {
  // Creates monsters side by side. As in the game, the collider is on a child of the object that takes the damage.
  std::vector<Ref<MonsterControl>> addMonsters(int count, Vec3 at) {
    std::vector<Ref<MonsterControl>> all;
    for (int i = 0; i < count; ++i) {
      all.push_back(world.copy(monsterTemplate, at + Vec3(float(i) * 0.3f, 0, 0), Quat())->get<MonsterControl>());
      all.back()->Init();
      all.back()->monsterTrans->setActive(true);
    }
    return all;
  }
};

struct Hit : Component {  // records the frames in which it is hurt
  COMPONENT(Hit, Component, OnHurt)
  static inline std::vector<int> frames;
  void OnHurt(float damage) {
    EXPECT_EQ(damage, 100000);
    frames.push_back(Time::frames);
  }
};
REGISTER(Hit)

TEST_F(Defence, MissileHitsTargetsOneAfterTheOtherAtAimedPosition) {
  Hit::frames.clear();
  for (int i = 0; i < 10; ++i) {
    auto target = SceneObject::create("Target");
    target->setPosition({float(i), 0, 40});
    target->add<Hit>();
    auto body = SceneObject::create("Body", target);
    body->layer = Layer::Monster;
    body->add<BoxCollider>()->isTrigger = true;
  }
  auto missile = make<DefenseMissile>();
  missile->object().setPosition({0, 10, 40});
  float lowest = 10;
  for (int i = 0; i < 40 && missile; ++i) {
    lowest = missile->object().position().y;
    world.frame(1 / 7.);  // the missile falls a long way in one frame
  }
  EXPECT_FALSE(missile);
  EXPECT_NEAR(lowest, 0, 1e-4f);
  ASSERT_EQ(Hit::frames.size(), 10u);
  EXPECT_GT(Hit::frames.back(), Hit::frames.front()) << "hitting all of them in one frame could cause a stutter";
}

TEST_F(Defence, TowerColourShowsRemainingHealth) {
  auto tower = make<DefenseTowerCtrl>();
  tower->render = tower->object().add<MeshRenderer>();
  tower->Health = 10;
  tower->Init();
  tower->OnHurt(5);
  world.frame(0.1);
  EXPECT_NEAR(tower->curScale, 0.9f, 1e-4f);
  play(3);
  EXPECT_NEAR(tower->curScale, 0.5f, 0.01f);
  tower->OnHurt(6);
  EXPECT_FALSE(tower->IsActive());
  tower->OnHurt(-20);  // the tower has already been destroyed
  EXPECT_FALSE(tower->IsActive());
  EXPECT_EQ(tower->targetScale, 0);
}

TEST_F(Defence, AttackersOfDestroyedTowerTurnToAlly) {
  auto tower = make<DefenseTowerCtrl>("Tower");
  auto ally = make<DefenseProtectObj>("Ally");
  MonsterGenerator spawner;
  spawner.creationPoint = SceneObject::create("Alley");
  spawner.monsterId = spawner.maxNum = 1;
  spawner.tower = tower;
  tower->Init();
  auto comes = [&] {
    spawner.CreateMonster(0);
    return spawner.monsterCtrl;
  };
  auto first = comes(), other = comes();
  other->SetTarget(nullptr);
  EXPECT_EQ(first->targetTrans, &tower->object());
  tower->OnHurt(tower->Health);
  EXPECT_EQ(first->targetTrans, &ally->object());
  EXPECT_EQ(other->targetTrans, &player->object()) << "must keep attacking the hero";
  EXPECT_EQ(comes()->targetTrans, &ally->object());
}

TEST_F(Defence, StartsWithHeroInPosition) {
  auto creator = SceneObject::create("MonsterCreater");
  auto start = creator->add<DefenseTrigger>();
  auto waves = creator->add<MonsterGeneratorManager>();
  auto& spawner = waves->generatorConfigs.emplace_back().generators.emplace_back();
  waves->generatorConfigs[0].interval = 0;
  spawner.creationPoint = creator;
  spawner.monsterId = spawner.maxNum = 1;
  start->defenseTower = make<DefenseTowerCtrl>();
  start->towerHealth = 20;
  character->trackId = 1;
  start->InitDefense();
  EXPECT_EQ(Master::gameMode, GameMode::Defense);
  EXPECT_FALSE(player->EnableInput);
  EXPECT_EQ(character->trackId, 0);
  EXPECT_EQ(start->defenseTower->health, 20);
  EXPECT_TRUE(skills->canUseSkill);
  play(0.2f);
  EXPECT_EQ(monsters().size(), 1u);
}

struct Ally : Defence {
  Ref<DefenseProtectObj> ally = make<DefenseProtectObj>("Ally");
  Ally() {
    ally->object().setPosition({0, 0, 30});
    for (int role = 0; role < 3; ++role) ally->PlayerObjs.push_back(SceneObject::create("Model", &ally->object()));
  }
  Ref<SceneObject> currentModel() { return ally->PlayerObjs[size_t(ally->curPlayerIndex)]; }
};

TEST_F(Ally, NeverUsesTheHerosRole) {
  for (int i = 0; i < 20; ++i) {
    auto other = make<DefenseProtectObj>();
    for (int role = 0; role < 3; ++role) other->PlayerObjs.push_back(SceneObject::create("Model", &other->object()));
    other->Init();
    EXPECT_NE(other->curPlayerIndex, 0);
    EXPECT_EQ(other->object().childCount(), 1);
  }
  ally->PlayerObjs.resize(1);  // there is no other model to choose
  ally->Init();
  EXPECT_EQ(ally->curPlayerIndex, 0);
  EXPECT_TRUE(currentModel()->isActive());
}

TEST_F(Ally, RevivesBlinkingAndClearsItsSurroundings) {
  ally->Init();
  play(0.1f);
  ally->object().send("OnHurt", 20.f);
  EXPECT_EQ(ally->curHp, 30);
  EXPECT_FALSE(ally->CanShowHurtText());  // too soon after the last hit
  play(5.2f);
  EXPECT_TRUE(ally->CanShowHurtText());
  ally->OnHurt(30);
  EXPECT_TRUE(ally->isDead);
  ally->OnHurt(5);
  EXPECT_EQ(ally->curHp, 0);

  auto near = addMonsters(2, {1, 0, 30}), far = addMonsters(1, {0, 0, 40});
  ally->OnResurrect();
  EXPECT_FALSE(ally->isDead);
  float shown = 0;
  for (int i = 0; i < 100; ++i) {
    world.frame(1 / 50.);
    ally->OnHurt(10);
    shown += currentModel()->isActive();
    if (i == 40) { EXPECT_GT(near[0]->curHealth, 0); }
  }
  EXPECT_EQ(ally->curHp, 50);
  EXPECT_NEAR(shown, 50, 10);
  EXPECT_GT(far[0]->curHealth, 0);
  play(0.1f);
  EXPECT_TRUE(currentModel()->isActive());
  ally->OnHurt(10);
  EXPECT_EQ(ally->curHp, 40);
  Master::SetState(GameState::Die);
  ally->OnHurt(50);  // monsters keep attacking while the hero is dying
  EXPECT_FALSE(ally->isDead);
}

TEST_F(Ally, OneRevivalHelpsEverybodyWhoIsDead) {
  ally->Init();
  for (bool isHeroDead : {false, true})
    for (bool isAllyDead : {false, true}) {
      if (!isHeroDead && !isAllyDead) continue;
      SCOPED_TRACE(testing::Message() << "hero " << isHeroDead << ", ally " << isAllyDead);
      ally->undeadTime = health->time = 0;
      ally->curHp = 30;
      if (isAllyDead) ally->OnHurt(30);
      if (isHeroDead) hurt(1000);
      ASSERT_EQ(ally->isDead, isAllyDead);
      ASSERT_EQ(health->isDie, isHeroDead);
      player->Resurrection();
      EXPECT_FALSE(ally->isDead || health->isDie);
      EXPECT_EQ(ally->curHp, isAllyDead ? 50 : 30);
      EXPECT_EQ(Master::GameState, GameState::Running);
    }
}

}  // namespace game
