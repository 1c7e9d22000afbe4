// Tests damage from shots, skills and weak points, and the health bar.
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Shaders.h"
#include "game/enemies/monster/AttackPointCtrl.h"
#include "game/enemies/monster/HPBarCtrl.h"
#include "tests/game/enemies/monster/Monsters.h"

namespace game {
namespace {

struct Damage : Monsters {
  // Makes a boss with 100 health and one stage for each entry of `stages`. The entries are
  // fractions of the full health, so 0.7 stands for 70. Each stage gets its own places for weak
  // points, as children of the model.
  static Ref<MonsterControl> addBoss(std::vector<float> stages, int places = 3) {
    auto boss = add({0, 0, 20}, {counting()}, [](MonsterControl& m) {
      m.isBoss = true;
      m.health = 100;
      m.WPPrefab = readTree("<object name=\"Point\"> <AttackPointCtrl/> </object>", "Point");
    });
    boss->monsterTrans->setActive(true);
    for (float percent : stages) {
      WeakPointConfig stage;
      for (int i = 0; i < places; ++i) stage.weakPoints.push_back(SceneObject::create("Place", boss->monsterTrans));
      stage.HpPercent = percent;
      boss->weakPointCfg.push_back(stage);
    }
    return boss;
  }
  // The graph keeps its own copy of the health in 血量, so both have to be set or they would
  // disagree from the start.
  static void setHealth(Ref<MonsterControl> m, float health) {
    m->curHealth = health;
    m->SetFsmFloat("血量", health);
  }
};

// 5 health minus 1 from the bullet and 1 from the splash leaves 3, and the next bullet takes the
// rest. The graph counts all three hits once frames have run.
TEST_F(Damage, BulletsHurtOnlyWithinHurtDistance) {
  auto monster = add({0, 0, 20}, {counting()}, [](MonsterControl& m) { m.health = 5; });
  monster->OnBulletHurt(1);
  monster->object().send("OnHurt", 1.f);  // splash damage
  EXPECT_EQ(value<float>(monster, "血量"), 3);
  monster->OnBulletHurt(3);
  EXPECT_EQ(value<float>(monster, "血量"), 0);
  EXPECT_EQ(monster->curHealth, 0);
  play(0.1f);
  EXPECT_EQ(value<int>(monster, "次数"), 3);

  monster->Init();
  // At exactly the hurt distance a bullet does nothing; the monster has to be nearer than that.
  monster->hurtDistance = distance(monster->monsterTrans->position(), player->object().position());
  monster->OnBulletHurt(1);
  EXPECT_EQ(monster->curHealth, 5);
  monster->hurtDistance += 0.1f;
  monster->OnBulletHurt(1);
  EXPECT_EQ(monster->curHealth, 4);
  monster->SetInvincible(true);
  monster->OnBulletHurt(1);
  EXPECT_EQ(monster->curHealth, 4);
  // A skill that kills outright ignores invincibility, unlike the bullet before it.
  monster->OnSkillKilled();
  EXPECT_EQ(monster->curHealth, 0);
  monster->SetInvincible(false);
  monster->Init();
  monster->object().send("OnHurt", 100000);  // missiles send the damage as an int
  EXPECT_EQ(monster->curHealth, 0);
}

TEST_F(Damage, BossCantBeHurtUntilAllowed) {
  auto boss = addBoss({});
  boss->OnBulletHurt(10);
  play(0.1f);
  EXPECT_EQ(boss->curHealth, 100);
  // The graph is still told about the hit, although it costs no health.
  EXPECT_EQ(value<int>(boss, "次数"), 1);
  boss->SetCanBeHurt(true);
  boss->OnBulletHurt(10);
  EXPECT_EQ(boss->curHealth, 90);
}

// A skill takes the health down to the next stage below it: 55 is already under 70, so it drops to
// 40, and the skill after that takes it to 0.
TEST_F(Damage, SkillReducesBossToNextStage) {
  auto boss = addBoss({0.7f, 0.4f, 0});
  setHealth(boss, 55);
  boss->OnSkillHit();
  EXPECT_NEAR(value<float>(boss, "血量"), 40, 0.01f);
  boss->OnSkillHit();  // the boss is still protected after the previous skill
  EXPECT_NEAR(boss->curHealth, 40, 0.01f);
  Master::GameState = GameState::Pause;
  // Six seconds would be enough to end the protection, but it doesn't run down while the game is
  // paused.
  play(6);
  boss->OnSkillHit();
  EXPECT_NEAR(boss->curHealth, 40, 0.01f);
  Master::GameState = GameState::Running;
  play(5);
  boss->OnSkillHit();
  EXPECT_EQ(boss->curHealth, 0);
  play(5);
  boss->OnSkillHit();  // the boss has no health left and must not recover
  EXPECT_EQ(boss->curHealth, 0);
  // The second hit must move on from 128.7 to 0. If rounding made the stage just reached look like
  // the next one below, the boss would stay at 128.7 for good.
  auto rounded = addBoss({0.33f, 0});
  rounded->health = 390;  // 0.33f * 390 / 390 is slightly more than 0.33f
  setHealth(rounded, 390);
  for (float rest : {128.7f, 0.f}) {
    rounded->OnSkillHit();
    EXPECT_NEAR(rounded->curHealth, rest, 0.01f);
    // Ends the protection at once, so that the next round's hit counts.
    rounded->skillHurtProtectedTime = 0;
  }
  // Without stages, there is neither a health to drop to nor a place for a weak point, so both
  // calls have no effect.
  auto plain = addBoss({});
  plain->OnSkillHit();
  plain->ShowRandomWeakPoints(2, 1);
  EXPECT_EQ(plain->curHealth, 100);
  EXPECT_FALSE(plain->isShowWeakPoint);
}

TEST_F(Damage, LastWeakPointInterruptsAttack) {
  auto boss = addBoss({0});
  // Asks for five points where there are only three places, so three appear, each in a place of
  // its own. Each adds 1 to the health that the boss will lose.
  boss->ShowRandomWeakPoints(5, 1);
  ASSERT_EQ(boss->weakPointObjs.size(), 3u);
  EXPECT_NEAR(boss->targetHurtHp, 3, 0.001f);
  std::set<SceneObject*> places;
  for (auto& point : boss->weakPointObjs) places.insert(point->parent().get());
  EXPECT_EQ(places.size(), 3u);
  boss->ShowRandomWeakPoints(2, 1);  // replaces the current weak points
  // Frames have to run before counting, so that the replaced points are gone from their places.
  play(0.05f);
  int count = 0;
  for (auto& place : boss->weakPointCfg[0].weakPoints) count += place->childCount();
  EXPECT_EQ(count, 2);
  // Two shots at the same point must not pass for both points: the boss keeps its 100 health until
  // the other one is destroyed too. Only then does it lose 1 for each point, which leaves 98.
  boss->weakPointObjs[0]->send("OnBulletHurt", 5.f);
  boss->weakPointObjs[0]->send("OnBulletHurt", 5.f);
  EXPECT_EQ(boss->curHealth, 100);
  boss->DestroyAllWeakPoint();
  EXPECT_NEAR(boss->curHealth, 98, 0.001f);
  EXPECT_FALSE(boss->isShowWeakPoint);
  play(0.1f);
  EXPECT_EQ(value<int>(boss, "打断"), 1);
  boss->ShowRandomWeakPoints(1, 1);
  boss->RecycleAsset();  // must also remove the weak points, because the boss may be reused
  play(0.05f);
  for (auto& place : boss->weakPointCfg[0].weakPoints) EXPECT_EQ(place->childCount(), 0);
}

TEST_F(Damage, RemoteControlHurtsWeakPointsLikeShots) {
  auto boss = addBoss({0.5f});
  boss->ShowRandomWeakPoints(1, 1);
  auto point = boss->weakPointObjs[0]->get<AttackPointCtrl>();
  // Enough health to outlast both calls, so that the damage of each can be read: 3 at first, then
  // 6 with double damage.
  point->curHealth = 100;
  boss->IptvDestroyAllWeakPoint();
  EXPECT_EQ(point->curHealth, 97);
  player->character->isShootDoubleDamage = true;
  boss->IptvDestroyAllWeakPoint();
  EXPECT_EQ(point->curHealth, 91);
}

TEST_F(Damage, WeakPointLosesEdgesWithHealth) {
  auto o = SceneObject::create("Point");
  auto point = o->add<AttackPointCtrl>();
  // The edges are set before Init and are children of the point.
  for (auto& edge : point->edges) edge = SceneObject::create("Edge", o);
  point->Health = 100;
  int broken = 0;
  point->Init([&] { ++broken; }, 1, nullptr);
  // Gives one digit per edge, in order, with 1 for an edge that is still shown.
  auto shown = [&] {
    std::string all;
    for (auto& edge : point->edges) all += edge->isActive() ? '1' : '0';
    return all;
  };
  // The health goes from 100 to 70, 60, 30 and 0. The last edge goes first, between 70 and 60, and
  // the middle one is gone at 30.
  point->OnBulletHurt(30);
  EXPECT_EQ(shown(), "111");
  point->OnBulletHurt(10);
  EXPECT_EQ(shown(), "110");
  point->OnBulletHurt(30);
  EXPECT_EQ(shown(), "100");
  point->OnBulletHurt(30);
  // The point is already broken by now, so this shot must not call the callback again.
  point->OnBulletHurt(30);
  EXPECT_EQ(broken, 1);
  play(0.05f);
  EXPECT_FALSE(o);
}

TEST_F(Damage, WeakPointShowsThatTimeRunsOut) {
  auto eye = SceneObject::create("Eye");
  eye->tag = "MainCamera";
  eye->add<Camera>();
  auto point = spawn("怪物/WeakPoint", Vec3{0, 0, 10})->get<AttackPointCtrl>();
  point->Init(nullptr, 1, nullptr);
  point->changeColorTime = 5;
  ASSERT_FALSE(point->edgeColors.empty());
  auto material = point->edgeColors[0].renderer->ownMaterial();
  ASSERT_TRUE(Shader::find(material->shader).preset("_TintColor")) << "the shader ignores the colour";
  auto green = [&] { return material->getColour("_TintColor").g; };
  play(0.1f);
  float first = green();
  play(2.5f);
  EXPECT_LT(green(), first / 2) << "from yellow to red";
  int flashes = 0;
  // 2.6 s have passed by now, and the loop stops when the 5 s are over. It counts only rises
  // through 0.25 between two samples, so a flash that lasts for several samples counts once.
  for (float before = green(), t = 2.6f; t < 5; t += 0.05f) {
    play(0.05f);
    flashes += before < 0.25f && green() >= 0.25f;
    before = green();
  }
  EXPECT_GE(flashes, 3);
}

TEST_F(Damage, HealthBarShowsLevelsAndFades) {
  auto eye = SceneObject::create("Eye");
  eye->tag = "MainCamera";
  eye->add<Camera>();
  auto o = SceneObject::create("Bar");
  // The bar stays inactive until its renderer and levels are set, so that it doesn't start without
  // them.
  o->setActive(false);
  auto bar = o->add<HPBarCtrl>();
  bar->rendererHP = o->add<MeshRenderer>();
  bar->rendererHP->material = Material::create("Custom/LayeredBar");
  bar->isProtectObjHPBar = false;
  bar->hpbarLevels = {{0, {1, 0, 0, 1}}, {500, {0, 1, 0, 1}}, {1000, {0, 0, 1, 1}}};
  o->setActive(true);
  // A level counts once the health goes beyond its start: 400 is only above 0, while 1200 is above
  // 0, 500 and 1000.
  bar->SetHPLevels(400);
  EXPECT_EQ(bar->fullLevel, 1);
  bar->SetHPLevels(1200);
  EXPECT_EQ(bar->fullLevel, 3);
  bar->SetInitValue(1, 1);
  EXPECT_FALSE(o->isActive());
  bar->SetValue(1);
  EXPECT_EQ(bar->curHpLevel, 2);
  // The levels share the bar equally. Half of three levels is 1.5, so level 0 is full and level 1
  // is half full. The full level 0 is drawn as layer 3, in its red.
  bar->SetValue(0.5f);
  EXPECT_TRUE(o->isActive());
  EXPECT_EQ(bar->curHpLevel, 1);
  auto material = bar->rendererHP->ownMaterial();
  EXPECT_NEAR(material->getFloat("_FillAmount1"), 0.5f, 0.001f);
  EXPECT_EQ(material->getFloat("_FillAmount3"), 1);
  EXPECT_EQ(material->getColour("_Color3"), Colour(1, 0, 0, 1));
  // The bar fades evenly over about a second after the last change, then switches itself off.
  play(0.5f);
  EXPECT_NEAR(material->getFloat("_Alpha"), 0.5f, 0.05f);
  play(0.6f);
  EXPECT_FALSE(o->isActive());
  auto monster = add({0, 0, 20}, {}, [](MonsterControl& m) { m.hpScale = 2; });
  // Setting the master twice must not multiply the scale twice, which would give 4 instead of 2.
  for (int life = 0; life < 2; ++life) bar->SetMaster(monster, 1);
  EXPECT_EQ(o->localScale(), Vec3(2, 2, 2));
  bar->SetInitValue(1, 1);
  o->setParent(nullptr);
  // The extra scale depends on the depth: none at 50, 2.5 at 350 and none again at 700.
  for (auto [depth, grown] : {std::pair{50.f, 0.f}, {350.f, 2.5f}, {700.f, 0.f}}) {
    o->setPosition({0, 0, depth});
    EXPECT_NEAR(bar->GetScaleByDisToCamera(), grown, 0.001f) << depth;
  }
}

}  // namespace
}  // namespace game
