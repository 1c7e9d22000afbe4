// Tests the functions that screens use to control a run.
#include "game/combat/weapons/BulletEmitter.h"
#include "game/common/gamedata/Item.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/run/level/DravoUIGameInterface.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "tests/game/run/skills/Skills.h"

namespace game {

static DravoUIGameInterface implementation;
static UIInterface& run = implementation;

struct Menu : testing::Test {  // no run is loaded
  Menu() {
    world.clear();
    Master::GameState = GameState::None;
    Master::canPause = true;
  }
  ~Menu() override {
    Master::GameState = GameState::None;
    Master::SetPreState(GameState::Pause);
    world.clear();
  }
};

TEST_F(Menu, EveryFunctionWorksWithoutRun) {
  float seconds = 7;
  EXPECT_EQ(run.getPlayerItemDropAdd(), 1);
  EXPECT_TRUE(run.getIsDravo());
  run.setPemmoDistance(5);
  EXPECT_EQ(run.getStartTime(), "0");
  EXPECT_FALSE(run.isTutorial());
  run.addPet();
  EXPECT_EQ(run.getDistance(), 1111);
  EXPECT_FALSE(run.isDoubleCoin() || run.isPowerUpShark() || run.isPowerUpDophin());
  EXPECT_EQ(run.getPowerUpItemNum() + run.getRideSharkPropNum() + run.getRideDolphinPropNum(), 0);
  run.overCg();
  EXPECT_EQ(run.getObstacleName(), "ObstacleName");
  EXPECT_EQ(run.getPlayerRunTime(), "");
  EXPECT_EQ(run.getPlayerScore(), 2000);
  run.createRoadAndRole(true);
  run.Resurrection();
  EXPECT_EQ(run.getLoadAssetPercent(), 0);
  run.ResetLoadPercent();
  EXPECT_FALSE(run.isAssetLoading());
  run.PlayHumanAnima(nullptr);
  run.playHumanHello(nullptr);
  EXPECT_EQ(run.getSingleRoundCoin(), 100);
  EXPECT_EQ(run.getPlayerSingleRoundCurrencyWithoutEncode(), 100);
  run.addCoin(3);
  run.setDoubleCoin(true);
  run.acquiredToyCardDistance(7);
  EXPECT_EQ(run.acquiredToyCardDistance(), 100);
  EXPECT_EQ(run.costItem(), nullptr);
  run.acquiredToyCard(std::make_shared<Item>());
  EXPECT_EQ(run.acquiredToyCard(), nullptr);
  run.disCheck(7);
  EXPECT_EQ(run.disCheck(), 1000);
  run.isPre1000(true);
  EXPECT_FALSE(run.isPre1000());
  run.OnRide();

  EXPECT_FALSE(run.PauseGame());
  run.ReverseGameState();
  EXPECT_EQ(Master::GameState, GameState::Pause);  // the default if no state was saved
  run.SaveGameStateAndPause();
  EXPECT_FALSE(run.IsGameRunState());
  run.ResumeGame();
  EXPECT_TRUE(run.IsGameRunState());  // resuming works without a run, but must not make skills available
  EXPECT_FALSE(run.IsCanUseProp(PropType::StartRideShark, seconds));
  EXPECT_FALSE(run.UseProp(PropType::Magnet, seconds));
  EXPECT_FALSE(run.UseSkill(1, 1, seconds));
  EXPECT_EQ(seconds, 7);
  EXPECT_FALSE(run.IsCanUsePetSkill(1, 1, 1) || run.UsePetSkill(1, 1, 1));
  EXPECT_FALSE(run.IsCanUseWeaponSkill() || run.UseWeaponSkill());
  EXPECT_FALSE(run.IsCanUsePlayerSkill() || run.UsePlayerSkill());
  EXPECT_EQ(run.getSkillItemId(1), -1);
  EXPECT_EQ(run.GetSkillCDTime(1, 1), 0);

  run.PlayChoiceAnima(1);
  run.PlayRoleChoiceAnima(1);
  run.PlayNeedPetAni();
  run.PlayRoleFailAnim();
  run.CallWeapon();
  run.UseSuperShield();
  run.UseMissile({1, 2, 3});
  run.UseSuperBomp();
  run.UpGradeWeapon(1);
  run.UseFrozenBomb();
  run.CallMechNPC(1);
  run.CallFenloNPC(1);
  run.UseMechSkill(1);
  run.UseRoleSkill(1);
  run.DoLevelComplete();
  run.PreViewMechWeapon(1, 1);
  run.ShowDefenseObjHintArrow(true);
  EXPECT_EQ(run.GetDefenseObjCurPlayerIndex(), -1);
  run.ChangeShootBulletTyoe(1);
  run.TakeWeapon();
  run.PutDownWeapon();
  run.ReloadPet();
  EXPECT_FALSE(run.IsShootMode());
  run.HideBossHealth();
  run.HandleSwipe(2);
  run.DoubleDamageHurt();
  run.CloseDoubleDamageHurt();
}

TEST_F(Menu, OnlyActiveRunCanBePaused) {
  using enum GameState;
  for (GameState state : {None, Start, Pause, Running, Die, LevelComplete})
    for (bool isAllowed : {false, true}) {
      SCOPED_TRACE(int(state));
      Master::GameState = state;
      Master::canPause = isAllowed;
      bool isPaused = state == Running && isAllowed;
      EXPECT_EQ(run.PauseGame(), isPaused);
      EXPECT_EQ(Master::GameState, isPaused ? Pause : state);
      EXPECT_EQ(GlobalClock::of("Root")->paused, isPaused);
      run.ResumeGame();
      EXPECT_FALSE(GlobalClock::of("Root")->paused);

      Master::GameState = state;
      run.SaveGameStateAndPause();
      EXPECT_EQ(Master::GameState, Pause);
      run.ReverseGameState();
      EXPECT_EQ(Master::GameState, state);
    }
}

TEST_F(Skills, DependOnHerosState) {
  skills->canUseSkill = true;
  SceneObject::create("Tutorial")->add<TutorialManager>();
  auto level = SceneObject::create("Level")->add<LevelModelManager>();
  auto boss = SceneObject::create("Boss")->add<PetBossCtrl>();
  boss->object().setActive(false);
  float seconds = 0;
  auto answers = [&] {
    std::string all;
    if (run.IsCanUseProp(PropType::Magnet, seconds)) all += "prop ";
    if (run.IsCanUseProp(PropType::StartRideShark, seconds)) all += "ride ";
    if (run.UseSkill(1, 1, seconds)) all += "skill ";
    if (run.IsCanUsePetSkill(1, 1, 1)) all += "pet ";
    if (run.IsCanUseWeaponSkill()) all += "weapon ";
    if (run.IsCanUsePlayerSkill()) all += "player ";
    return all;
  };
  EXPECT_EQ(answers(), "prop ride skill pet weapon player ");
  struct Case {
    const char* what;
    std::function<void(bool)> set;
    const char* left;
  };
  for (auto& c : std::vector<Case>{
           {"no skills", [&](bool on) { skills->canUseSkill = !on; }, "prop ride "},
           {"paused", [&](bool on) { Master::GameState = on ? GameState::Pause : GameState::Running; }, ""},
           {"tutorial", [&](bool on) { level->levelID = on; }, ""},
           {"shooting", [&](bool on) { player->isShootMode = on; }, "prop skill pet weapon player "},
           {"in the air", [&](bool on) { character->isInArir = on; }, "prop skill "},
           {"carried", [&](bool on) { character->isAutoMove = on; }, "prop ride skill "},
           {"dead", [&](bool on) { character->isDead = on; }, "prop ride skill "},
           {"pet skill", [&](bool on) { skills->isPetSkilling = on; }, "prop ride skill pet "},
           {"weapon skill", [&](bool on) { skills->isWeaponSkilling = on; }, "prop ride skill weapon "},
           {"player skill", [&](bool on) { skills->isPlayerSkilling = on; }, "prop ride skill player "},
           {"boss", [&](bool on) { boss->object().setActive(on); }, "prop ride skill pet "}}) {
    c.set(true);
    EXPECT_EQ(answers(), c.left) << c.what;
    c.set(false);
  }
  EXPECT_EQ(answers(), "prop ride skill pet weapon player ");
}

TEST_F(Skills, IdsStartAtOne) {
  skills->canUseSkill = true;
  int count = int(skills->skillList.size());
  ASSERT_GT(count, 0);
  for (int id : {0, -1, count + 1}) {
    float seconds = 7;
    EXPECT_FALSE(run.UseSkill(id, 1, seconds));
    EXPECT_EQ(seconds, 7);
    EXPECT_EQ(run.getSkillItemId(id), -1);
    EXPECT_EQ(run.GetSkillCDTime(id, 1), 0);
  }
  float seconds = 0;
  EXPECT_TRUE(run.UseSkill(count, 1, seconds));
  EXPECT_EQ(seconds, skills->skillList.back().GetCDTime(1));
  EXPECT_EQ(run.getSkillItemId(count), skills->skillList.back().itemID);
}

}  // namespace game
