// Tests the boss Krell with its template from the game's content. It floats in front of the running hero.
#include "game/enemies/bosses/floating/BossHurtBomb.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct FloatingBoss : Hero {
  Ref<PetBossCtrl> boss;
  Ref<KVUIInterface> screens;

  FloatingBoss() {
    for (int i = 1; i < 10; ++i) addPiece({straight(float(i) * 400, float(i + 1) * 400)});
    screens = SceneObject::create("Screens")->add<KVUIInterface>();
    boss = spawn("怪物/射击/正视角/Krell", Vec3{0, 0, 60}, Quat())->get<PetBossCtrl>();
    boss->Init();
  }
  void play(float seconds, int rate = 60) {
    for (int i = 0; i < int(seconds * float(rate)); ++i) world.frame(1. / rate);
  }
  void charge(float damage) {
    GameEventDispatcher::dispatcherEvent(nullptr, CharacterAccHitEvent(true, player, 1.5f, damage, 60));
  }
  static std::vector<int> kills() {
    std::vector<int> counts;
    for (auto slot : {G_DataType::Kill_NPC_Batter, G_DataType::Kill_NPC, G_DataType::Tmp_Data1})
      counts.push_back(GameDataManager::getVali(slot));
    return counts;
  }
  void expectFree() {
    EXPECT_EQ(Time::scale, 1);
    EXPECT_TRUE(player->EnableInput);
    EXPECT_TRUE(screens->isSkillAvailable);
    EXPECT_FALSE(road->RoadLoop);
  }
};

TEST_F(FloatingBoss, RestoresGameStateHoweverItEnds) {
  struct Case {
    const char* how;
    std::function<void()> end;
    int killed;
  };
  for (auto& c : std::vector<Case>{{"by a ball",
                                    [&] {
                                      boss->TestPetDied(100);
                                      play(0.8f);
                                      boss->OnBallHurt(100);
                                    },
                                    1},
                                   {"by a charge", [&] { charge(200); }, 1},
                                   {"hidden while time is slow",
                                    [&] {
                                      charge(200);
                                      play(0.5f);
                                      boss->object().setActive(false);
                                    },
                                    0}}) {
    SCOPED_TRACE(c.how);
    if (!boss) {
      boss = spawn("怪物/射击/正视角/Krell", player->object().position() + Vec3{0, 0, 60}, Quat())->get<PetBossCtrl>();
      boss->Init();
    }
    EXPECT_TRUE(road->RoadLoop);
    play(5.5f);
    auto before = kills();
    boss->curHealth = 50;
    c.end();
    if (c.killed) {
      play(0.2f);
      EXPECT_LT(Time::scale, 1);
      EXPECT_FALSE(player->EnableInput);
    }
    play(12);
    expectFree();
    auto after = kills();
    for (size_t i = 0; i < after.size(); ++i) EXPECT_EQ(after[i], before[i] + c.killed);
    EXPECT_EQ(!boss, c.killed == 1);
  }
}

TEST_F(FloatingBoss, FightContinuesIfLastBallMisses) {
  play(5.5f);
  boss->curHealth = 50;
  boss->TestPetDied(100);
  EXPECT_EQ(boss->stats, PetBossStatus::受伤);
  EXPECT_TRUE(boss->isPlaySlow);
  play(6.6f);
  EXPECT_FALSE(boss->isPlaySlow);
  EXPECT_NE(boss->stats, PetBossStatus::受伤);
}

TEST_F(FloatingBoss, AttackSequenceDependsOnHealth) {
  auto hurt = [&](float damage) { boss->OnHurt(damage, AttackBossType::加速攻击); };
  EXPECT_EQ(boss->lastConfigIndex, 1);
  boss->curAttackIndex = 2;
  hurt(300);  // leaves 700 of 1000 health points
  EXPECT_EQ(boss->lastConfigIndex, 1);
  EXPECT_EQ(boss->curAttackIndex, 2);
  hurt(50);  // the next sequence of attacks begins at 65% health
  EXPECT_EQ(boss->lastConfigIndex, 2);
  EXPECT_EQ(boss->curAttackIndex, 0);
  boss->OnSkillHurt();
  boss->OnSkillHurt();  // ignored, because it comes too soon after the first
  EXPECT_EQ(boss->curHealth, 650 - boss->roleSkillDamage);
  boss->OnBulletHurt(100);
  boss->MonsterControl::OnHurt(100);
  EXPECT_EQ(boss->curHealth, 650 - boss->roleSkillDamage) << "shots must have no effect";
  hurt(200);
  EXPECT_EQ(boss->lastConfigIndex, 3);
}

TEST_F(FloatingBoss, FastestHeroCanKickItsBombBack) {
  runAt(30);
  for (int rate : {15, 60, 144}) {
    SCOPED_TRACE(rate);
    boss->stats = PetBossStatus::停止;  // the boss stays ahead of the hero, but doesn't attack
    play(8, rate);
    ASSERT_GT(boss->object().position().z - at().z, boss->normalDistance - 1);
    ASSERT_NEAR(player->GetCurrentSpeed(), 30, 0.5f);
    boss->curAttackIndex = 0;
    boss->stats = PetBossStatus::待机漂浮;
    for (int i = 0; i < 3 * rate && !world.findFirst<BossHurtBomb>(); ++i) world.frame(1. / rate);
    boss->stats = PetBossStatus::停止;
    auto bomb = world.findFirst<BossHurtBomb>();
    ASSERT_TRUE(bomb);
    float before = boss->curHealth;
    boss->onTriggerEnter(bomb->get<Collider>());
    EXPECT_EQ(boss->curHealth, before) << "must not hurt the boss before the hero has kicked it";
    float hearts = health->healthyValue;
    play(3, rate);
    EXPECT_EQ(boss->curHealth, before - 100);
    EXPECT_EQ(health->healthyValue, hearts) << "kicking the bomb must not hurt the hero";
    EXPECT_FALSE(bomb);
  }
}

TEST(AttackSequence, IgnoresInvalidIds) {
  PetObstacleConfig attack;
  for (auto& [text, ids] : std::vector<std::pair<const char*, std::vector<int>>>{
           {"1,3", {1, 3}}, {" 2 , 4x,,5", {2, 5}}, {"", {}}, {"all", {}}}) {
    attack.prefabIndex = text;
    EXPECT_EQ(attack.GetObstacleIds(), ids) << text;
  }
}

}  // namespace game
