// Tests the brute boss (BossBrumaxCtrl) with its template from the game's content. The hero stands in front of it.
#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "game/enemies/bosses/brute/BossBrumaxCtrl.h"
#include "game/enemies/bosses/brute/BossBrumaxMoveCtrl.h"
#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"
#include "game/enemies/monster/AttackPointCtrl.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {
namespace {

using enum BossBrumaxStats;

struct Brute : Hero {
  Ref<BossBrumaxCtrl> boss;
  float hurts = 0;

  explicit Brute(float away = 20) {
    player->currentSpeed = running->speed = 0;
    Random::seed(1);
    boss = spawn("怪物/Brumax/Brumax", at() + Vec3{0, 0, away}, Quat())->get<BossBrumaxCtrl>();
    boss->get<BossBrumaxMoveCtrl>()->adjustSpeed = 0;  // the boss stands still
    GameEventDispatcher::addListener(CharacterGetHurtEvent::Name, {this, &Brute::count});
  }
  ~Brute() override { GameEventDispatcher::removeListener(CharacterGetHurtEvent::Name, {this, &Brute::count}); }
  void count(Ref<Object>, const GameEvent& e) { hurts += static_cast<const CharacterGetHurtEvent&>(e).damage; }

  void meet() {
    player->attackCtrl->isEnableWeapon = true;
    play(0.1f);
    boss->stats = 移动;
    boss->attackPrepareTime = 1000;
  }
  void attack(BrumaxBoss::Attack attack, BossBrumaxStats state) {
    boss->AttackID = attack;
    boss->stats = state;
    boss->OnAttackAnimStart(attack);
  }
  std::vector<Ref<BossBrumaxStoneCtrl>> sendStones() {  // returns stones that are on their way to the hero
    attack(BrumaxBoss::Stones, 投掷石块);
    auto stones = boss->stoneCtrls;
    play(1.5f);
    for (auto& stone : stones) stone->AttackPlayer(1);
    return stones;
  }
  std::vector<Ref<AttackPointCtrl>> crosses() { return boss->object().getAllInChildren<AttackPointCtrl>(); }
  bool hasBody() { return boss->get<SphereCollider>()->isEnabled(); }
};

TEST_F(Brute, AppearsWhenHeroIsNearAndWaitsForHisWeapon) {
  boss->showDis = 19.9f;
  play(0.1f);
  EXPECT_FALSE(boss->bossModel->isActive());
  boss->showDis = 20.1f;
  play(3);  // longer than the boss's entrance
  EXPECT_TRUE(boss->bossModel->isActive());
  EXPECT_EQ(boss->health, boss->Health);
  EXPECT_EQ(boss->stats, 出场);
  player->attackCtrl->isEnableWeapon = true;
  play(0.05f);
  EXPECT_GT(boss->stats, 出场);
}

TEST_F(Brute, StaggersWhenAllWeakPointsAreShot) {
  meet();
  boss->deadHealth = 10;
  for (float health : {100.f, 15.f}) {
    boss->health = health;
    attack(BrumaxBoss::Skill, 释放技能);
    EXPECT_FALSE(hasBody());
    play(2);
    auto open = crosses();
    ASSERT_EQ(int(open.size()), boss->attackPointNum);
    ASSERT_GT(open.size(), 1u);
    for (size_t i = 0; i < open.size(); ++i) {
      EXPECT_EQ(boss->stats, 释放技能) << i;
      open[i]->OnBulletHurt(100);
    }
    EXPECT_EQ(boss->stats, 受伤);
    EXPECT_EQ(boss->health, std::max(health - boss->attackPointData.damage, 10.f));
    EXPECT_TRUE(hasBody());
    EXPECT_FALSE(boss->isCastSkill);
  }
  boss->CreateLaser();  // the attack animation may still call this, but the laser must not hit
  EXPECT_EQ(hurts, 0);
  boss->OnHurtAnimEnd();
  play(0.05f);
  EXPECT_EQ(boss->stats, 死亡);
}

TEST_F(Brute, SkillDestroysWeakPoints) {
  meet();
  attack(BrumaxBoss::Skill, 释放技能);
  play(2);
  SceneObject::create("Skills")->add<SkillManager>()->OnPlayerNewSkillCGEnd();
  EXPECT_EQ(boss->stats, 受伤);
  EXPECT_NEAR(boss->health, boss->Health * 0.8f - boss->attackPointData.damage, 0.01f);
}

TEST_F(Brute, AttacksWhenWeakPointsExpire) {
  meet();
  attack(BrumaxBoss::Skill, 释放技能);
  auto duration = boss->attackPointData.duration;
  play(duration + 2.5f, 60, [&] { return hasBody(); });
  EXPECT_TRUE(hasBody());
  EXPECT_EQ(boss->stats, 释放技能);
  play(0.2f);
  EXPECT_TRUE(crosses().empty());
  boss->CreateLaser();
  EXPECT_EQ(hurts, 1);
  boss->OnAttackAnimEnd();
  EXPECT_EQ(boss->stats, 移动);
}

TEST_F(Brute, ThrowEndsWithLastStone) {
  meet();
  attack(BrumaxBoss::Stones, 投掷石块);
  auto stones = boss->stoneCtrls;
  ASSERT_EQ(stones.size(), 3u);
  play(1.5f);
  for (auto& stone : stones) {
    EXPECT_EQ(boss->stats, 投掷石块);
    EXPECT_EQ(stone->stats, BossBrumaxStoneCtrl::StoneStats::相对玩家静止);
    stone->OnBulletHurt(100);
    stone->OnBulletHurt(100);  // a second hit in the same frame
  }
  EXPECT_EQ(boss->stats, 移动);
  EXPECT_EQ(hurts, 0);

  for (int rate : {60, 14}) {
    hurts = 0;
    attack(BrumaxBoss::Stones, 投掷石块);
    stones = boss->stoneCtrls;
    play(boss->CastSkillTime + 1, rate);
    EXPECT_EQ(boss->stats, 移动);
    for (auto& stone : stones) EXPECT_FALSE(stone);
    EXPECT_EQ(hurts, 3) << rate;
  }
}

TEST_F(Brute, StonesWaitDuringPause) {
  meet();
  sendStones();
  ASSERT_TRUE(RunKeeper::pause());
  play(3);
  EXPECT_EQ(hurts, 0);
  RunKeeper::resume();
  play(1);
  EXPECT_EQ(hurts, 3);
}

TEST_F(Brute, AttackWaitsWhileRunIsPaused) {
  meet();
  boss->AttackDistance = 20;  // the boss attacks from where it stands
  boss->AttackConfigs = {"2"};
  boss->HealthPercent = {0};
  for (bool hasPaused : {true, false}) {
    boss->StartAttackPrepare();
    play(10, 60, [&] { return boss->isCastSkill; });
    play(10, 60, [&] { return !boss->isCastSkill; });  // until the boss starts to strike
    float before = hurts;
    hasPaused ? void(RunKeeper::pause()) : RunKeeper::hold(health);
    play(4);
    EXPECT_EQ(hurts, before) << hasPaused;
    hasPaused ? RunKeeper::resume() : RunKeeper::release(health);
    play(4, 60, [&] { return boss->stats == 移动; });
    EXPECT_GT(hurts, before) << hasPaused;
  }
}

TEST_F(Brute, LaserHitsHeroOnBend) {
  meet();
  boss->object().setRotation(Quat::fromEuler(0, 25, 0));
  attack(BrumaxBoss::Skill, 释放技能);
  boss->CreateLaser();
  ASSERT_EQ(boss->laserTR->childCount(), 1);
  SceneObject& beam = *boss->laserTR->child(0);
  Vec3 way = at() + Vec3::up - beam.position();
  EXPECT_GT(dot(beam.forward(), way.normalized()), 0.999f);
}

TEST_F(Brute, StonesDisappearWhenBossDies) {
  meet();
  auto stones = sendStones();
  boss->OnHurt(1e6f);
  play(0.05f);
  ASSERT_EQ(boss->stats, 死亡);
  for (auto& stone : stones) EXPECT_FALSE(stone);
  EXPECT_EQ(hurts, 0);
}

TEST_F(Brute, ChoosesAttackByHealthAndCyclesThroughPointSets) {
  meet();
  boss->HealthPercent = {70, 40, 0};
  boss->AttackConfigs = {"1", " 2, x", "3"};
  struct Case {
    float percent;
    int attack;
  };
  for (auto& c : {Case{71, 1}, {70, 2}, {41, 2}, {40, 3}, {1, 3}, {0, 1}}) {
    boss->health = boss->Health * c.percent / 100;
    boss->StartAttackPrepare();
    EXPECT_EQ(boss->AttackID, c.attack) << c.percent;
  }
  auto sets = boss->attackPointCtrl;
  sets->AttackPointIDs = {"2,1", ""};
  sets->onEnable();
  EXPECT_EQ(sets->GetTransIDByAttackID(1), 2);
  EXPECT_EQ(sets->GetTransIDByAttackID(1), 1);
  EXPECT_EQ(sets->GetTransIDByAttackID(1), 1);
  EXPECT_TRUE(sets->GetAttackPointDataByAttackID(2).trans.empty());
  EXPECT_TRUE(sets->GetAttackPointDataByAttackID(9).trans.empty());
}

TEST_F(Brute, RunContinuesAfterAnyHeroWins) {
  for (int hero = 0; hero <= 8; ++hero) {  // heroes 7 and 8 don't exist, so they have no cutscene
    if (hero > 0) boss = spawn("怪物/Brumax/Brumax", at() + Vec3{0, 0, 20}, Quat())->get<BossBrumaxCtrl>();
    meet();
    GameDataManager::setVal(G_DataType::Role_Id, 100 + hero);
    int kills = GameDataManager::getVali(G_DataType::Kill_NPC);
    int shownKills = GameDataManager::getVali(G_DataType::Tmp_Data1);
    boss->OnHurt(1e6f);
    float rest = play(10, 60, [&] { return !boss; });
    EXPECT_FALSE(boss) << hero;
    EXPECT_EQ(rest > 3, hero < 7) << hero;
    EXPECT_EQ(Master::GameState, GameState::Running) << hero;
    EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC), kills + 1) << hero;
    EXPECT_EQ(GameDataManager::getVali(G_DataType::Tmp_Data1), shownKills + 1) << hero;
  }
}

TEST_F(Brute, DestroyedCutsceneEndsFight) {
  meet();
  boss->OnHurt(1e6f);
  play(1);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  destroy(Ref(&world.findFirst<LevelCGCtrl>()->object()));
  play(0.1f);
  EXPECT_FALSE(boss);
  EXPECT_EQ(Master::GameState, GameState::Running);
}

}  // namespace
}  // namespace game
