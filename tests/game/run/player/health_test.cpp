// Tests hit points and what reduces them.
#include "engine/picture/Renderer.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "tests/game/run/player/Hero.h"

namespace game {

// The listener holds a pointer to this fixture, so the destructor must remove the same pair, or a
// later death would call into a destroyed object.
struct Health : Hero {
  std::vector<Ref<Object>> deaths;
  Health() { GameEventDispatcher::addListener(CharacterDieEvent::Name, {this, &Health::note}); }
  ~Health() override { GameEventDispatcher::removeListener(CharacterDieEvent::Name, {this, &Health::note}); }
  void note(Ref<Object> sender, const GameEvent&) { deaths.push_back(sender); }
};

TEST_F(Health, DamageIsRoundedDownAndStartsInvincibility) {
  struct Case {
    float damage, window;
    int left;
    bool isNextTaken;
  };
  // 2.9 points cost 2 and leave 98, and without a window the next hit counts. 0.5 points cost
  // nothing, yet the hit is accepted and its window of 1 second refuses the next one.
  for (Case c : {Case{2.9f, 0, 98, true}, {0.5f, 1, 100, false}, {3, 1, 97, false}}) {
    health->healthyValue = 100;
    // A window left by the previous case would refuse this hit.
    health->time = 0;
    EXPECT_TRUE(health->OnHurt(c.damage, c.window, nullptr));
    EXPECT_EQ(health->healthyValue, c.left);
    // This second hit can change the health, so it comes after the check of the remaining points.
    EXPECT_EQ(health->OnHurt(1, 0, nullptr), c.isNextTaken);
  }
  health->SetInvincible(0.1f);  // replaces the remaining time, even if the new time is shorter
  play(0.2f);
  EXPECT_EQ(health->time, 0);
}

TEST_F(Health, DeathIsReportedOnceUntilRevival) {
  EXPECT_TRUE(health->OnHurt(1000, 0, player));
  EXPECT_EQ(health->healthyValue, 0);
  EXPECT_FALSE(health->OnHurt(1000, 0, player));
  // Setting the points directly lets hits count again but isn't a revival: the hit from 5 to 0 is
  // accepted, and the list of deaths keeps its single entry.
  health->healthyValue = 5;
  EXPECT_TRUE(health->OnHurt(5, 0, player));  // the hero hasn't been revived, so his death isn't reported again
  ASSERT_EQ(deaths.size(), 1u);
  EXPECT_EQ(deaths[0], player);

  health->OnResurrection();
  EXPECT_EQ(health->healthyValue, 100);
  // A revival starts a window too, which has run out after 3.1 seconds.
  EXPECT_FALSE(health->OnHurt(1, 0, player));
  play(3.1f);
  EXPECT_TRUE(health->OnHurt(1000, 0, player));
  EXPECT_EQ(deaths.size(), 2u);
}

TEST_F(Health, MaximumDependsOnHerosLevel) {
  SceneObject::create("Screens")->add<KVUIInterface>();
  health->ResetHealth();
  ASSERT_TRUE(health->currlAttr);
  // The fraction is cut off before the multiplication: 40.7 below becomes 40 and then 120, whereas
  // cutting afterwards would give 122.
  EXPECT_EQ(health->healthyValue, 3 * int(health->currlAttr->blood));
  EXPECT_FLOAT_EQ(player->GetHPPercent(), 3);
  // The old value is kept and written back below, so the attributes leave the test unchanged.
  float blood = std::exchange(health->currlAttr->blood, 40.7f);
  health->ResetHealth();
  EXPECT_EQ(health->healthyValue, 120);
  health->currlAttr->blood = blood;

  GameDataManager::setVal(G_DataType::Role_Id, 177);  // the table has no row for this hero
  health->ResetHealth();
  EXPECT_EQ(health->healthyValue, 100);
  EXPECT_EQ(player->GetHPPercent(), 0);
}

TEST_F(Health, HeroBlinksWhileInvincible) {
  ASSERT_FALSE(health->renders.empty());
  health->SetInvincible(1);
  int shown = 0, hidden = 0;
  // 50 frames last 0.83 seconds and so stay within the window of 1 second. Another half second
  // takes the hero past its end, where a renderer left hidden would show.
  for (int i = 0; i < 50; ++i) play(1 / 60.f), ++(health->renders[0]->isEnabled() ? shown : hidden);
  EXPECT_GT(shown, 15);
  EXPECT_GT(hidden, 15);
  play(0.5f);
  for (auto& r : health->renders) EXPECT_TRUE(r->isEnabled());
}

// ---- Events --------------------------------------------------------------------------------------------
TEST_F(Health, ObstacleTakesThreePointsAndGivesInvincibility) {
  // The first contact takes 3 points and starts a window of 3 seconds, which refuses the second.
  auto receiver = player->object().get<CharacterEventReceiver>();
  receiver->OnCharacterGetObstacle();
  receiver->OnCharacterGetObstacle();
  EXPECT_EQ(health->healthyValue, 97);
  EXPECT_FLOAT_EQ(health->time, 3);
  // Without the old window, it is the shield that saves the points here. The contact still starts
  // a new window.
  health->time = 0;
  character->isShield = true;  // obstacles don't use up the shield
  receiver->OnCharacterGetObstacle();
  EXPECT_EQ(health->healthyValue, 97);
  EXPECT_FLOAT_EQ(health->time, 3);
  EXPECT_TRUE(character->isShield);
}

// Both runners listen to the same event, but two hits must cost 8 points and lead to two Hurt
// events, not four.
TEST_F(Health, HitCountsOnceWithSeveralRunners) {
  addRival();
  told.clear();
  hurt(4);
  hurt(4);  // a monster's hit doesn't make the hero invincible
  EXPECT_EQ(health->healthyValue, 92);
  EXPECT_EQ(count(AnimatorEventType::Hurt), 2);
  // This call and the hit after it cost 4 points together, so the call doesn't block the hit.
  player->object().get<CharacterEventReceiver>()->OnHurt();
  hurt(4);
  EXPECT_EQ(health->healthyValue, 88);

  hurt(500);
  hurt(500);
  EXPECT_EQ(count(AnimatorEventType::Dead), 1);
  EXPECT_EQ(Master::GameState, GameState::Die);
}

TEST_F(Health, ShieldAndInvincibilityBlockHits) {
  // The flag and the shield are tested one at a time, so neither can hide a failure of the other.
  character->isInvicinble = true;
  hurt(4);
  character->isInvicinble = false;
  character->isShield = true;
  hurt(4);
  EXPECT_EQ(health->healthyValue, 100);
  EXPECT_FLOAT_EQ(health->time, 2);
}

TEST_F(Health, OtherRunnersDeathsAreIgnored) {
  auto rival = addRival();
  // A death counts for the game's state if its sender is the player. A rival or a missing sender
  // leaves the game running.
  GameEventDispatcher::dispatcherEvent(rival, CharacterDieEvent());
  GameEventDispatcher::dispatcherEvent(nullptr, CharacterDieEvent());
  EXPECT_EQ(Master::GameState, GameState::Running);
  GameEventDispatcher::dispatcherEvent(player, CharacterDieEvent());
  EXPECT_EQ(Master::GameState, GameState::Die);
}

TEST_F(Health, HitAnimationIsPlayedOncePerHit) {
  // The event names the runner as its argument and has no sender. With two runners listening, each
  // hit must still add exactly one HitEnemy event.
  auto rival = addRival();
  told.clear();
  GameEventDispatcher::dispatcherEvent(nullptr, CharacterHitEvent(player));
  EXPECT_EQ(count(AnimatorEventType::HitEnemy), 1);
  GameEventDispatcher::dispatcherEvent(nullptr, CharacterHitEvent(rival));
  EXPECT_EQ(count(AnimatorEventType::HitEnemy), 2);
}

}  // namespace game
