// Tests buffs, skills started by screens, and the search for targets.
#include "tests/game/run/skills/Skills.h"

#include "game/combat/companions/PetModelController.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/enemies/bosses/brute/BrumaxBoss.h"
#include "game/run/level/DravoUIGameInterface.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

TEST(SkillTable, CooldownDependsOnLevel) {
  Skill skill;
  float times[] = {8, 7, 5, 4};
  for (int level = 1; level <= 4; ++level) EXPECT_EQ(skill.GetCDTime(level), times[level - 1]) << level;
  skill.cdTimeLvlAdd = "10%,-50%, 2.5 ,x";
  EXPECT_FLOAT_EQ(skill.GetCDTime(1), 11);
  EXPECT_FLOAT_EQ(skill.GetCDTime(2), 5);
  EXPECT_FLOAT_EQ(skill.GetCDTime(3), 12.5f);
  for (int wrong : {-1, 0, 4, 5}) EXPECT_EQ(skill.GetCDTime(wrong), 0) << wrong;
}

// ---- Buffs ---------------------------------------------------------------------------------------------
struct Buffs : Skills {
  void pick(PropSpawnType type, float duration) {
    GameEventDispatcher::dispatcherEvent(nullptr, CharacterGetPropEvent(player, type, duration));
  }
  void usePet(SkillType type, float duration) {
    GameEventDispatcher::dispatcherEvent(nullptr, UsePetSkillEvent(type, duration));
  }
};

TEST_F(Buffs, PickupsLastForDurationAndCanBeRenewed) {
  pick(PropSpawnType::Magnet, 0);
  EXPECT_EQ(buffs->magnetDuration, 10);
  EXPECT_EQ(buffs->skillLauncher, SkillLauncher::PLAYER);
  EXPECT_FALSE(buffs->magnetEffectObj);
  play(8);
  pick(PropSpawnType::Magnet, 3);
  play(2.9f);
  EXPECT_TRUE(character->isMagnet);
  Master::GameState = GameState::Pause;
  play(1);
  EXPECT_TRUE(character->isMagnet);
  Master::GameState = GameState::Running;
  play(0.2f);
  EXPECT_FALSE(character->isMagnet);
  pick(PropSpawnType::PetItem, 3);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Tmp_Data3), 2);
  EXPECT_EQ(ships->petId, 2);
}

TEST_F(Buffs, RivalsPickupsDontAffectPlayer) {
  GameEventDispatcher::dispatcherEvent(nullptr, CharacterGetPropEvent(addRival(), PropSpawnType::Magnet, 5));
  EXPECT_FALSE(character->isMagnet);
}

TEST_F(Buffs, PropTimeCountsEachBuff) {
  SceneObject::create("Game")->add<GameControl>()->isLevelMode = true;
  DynamicData::Clear();
  buffs->UseMagnet(5, SkillLauncher::PLAYER);
  buffs->EquipShield(5);
  float before = DynamicData::UsePropTime();
  for (int i = 0; i < 30; ++i) buffs->onFrame();
  EXPECT_NEAR(DynamicData::UsePropTime() - before, 60 * Time::delta, 1e-3f);
}

TEST_F(Buffs, ShieldAbsorbsOneHit) {
  buffs->EquipShield(10);
  EXPECT_TRUE(buffs->shieldParticle);
  int health = this->health->HealthyValue();
  hurt(10);
  EXPECT_FALSE(character->isShield);
  EXPECT_EQ(this->health->HealthyValue(), health);
  EXPECT_GT(this->health->time, 1.9f);
  play(0.1f);
  EXPECT_FALSE(buffs->shieldParticle);
  EXPECT_FALSE(player->object().find("Shield(Clone)"));
}

TEST_F(Buffs, PetSkillStartsAfterItsAnimation) {
  usePet(SkillType::SHIELD, 4);  // skills aren't allowed yet
  EXPECT_FALSE(buffs->gameEvent);
  buffs->onSkillStartAniOver();
  EXPECT_FALSE(character->isShield);
  skills->canUseSkill = true;
  usePet(SkillType::SHIELD, 4);
  EXPECT_TRUE(character->isShield) << "without a pet, there is no animation to wait for";
  EXPECT_EQ(Master::GameState, GameState::Running);
  buffs->EndShield();
  ships->isHavePet = true;
  ships->petModelCtrl = SceneObject::create("Pet")->add<PetModelController>();
  for (auto [type, flag] : {std::pair{SkillType::SHIELD, &Character::isShield},
                            {SkillType::MAGNET, &Character::isMagnet},
                            {SkillType::SPEEDUP, &Character::isSpeedUp},
                            {SkillType::FLY_BY_PET, &Character::isFly}}) {
    usePet(type, 4);
    EXPECT_EQ(Master::GameState, GameState::Pause);
    EXPECT_FALSE((*character).*flag);
    buffs->onSkillStartAniOver();
    EXPECT_EQ(Master::GameState, GameState::Running);
    EXPECT_TRUE((*character).*flag) << int(type);
  }
  buffs->EndMagnet();
  usePet(SkillType::MAGNET, 4);
  destroy(Ref<SceneObject>(&ships->petModelCtrl->object()));  // so nothing reports the end of the animation
  play(0.1f);
  EXPECT_EQ(Master::GameState, GameState::Running);
  play(5);
  EXPECT_TRUE(character->isMagnet);
  buffs->UseMagnet(5, SkillLauncher::PET);
  buffs->SpeedUp(5);
  play(0.1f);
  EXPECT_TRUE(player->object().find("SpeedUp(Clone)"));
  // only one of these effects can be shown at a time, so the new one replaces the old one
  EXPECT_FALSE(player->object().find("Magnet(Clone)"));
}

TEST_F(Buffs, FlightEndsInFall) {
  buffs->EndFly();
  EXPECT_FALSE(character->isJump);
  buffs->StartFly(1, 2);
  EXPECT_TRUE(character->isInvicinble);
  EXPECT_EQ(character->flySpeed, 60);
  play(1.1f);
  EXPECT_FALSE(character->isFly);
  EXPECT_FALSE(character->isInvicinble);
  EXPECT_GT(health->time, 1.8f) << "the hero must be invincible while he falls";
  EXPECT_GT(count(AnimatorEventType::Rise_To_Air), 0);
}

TEST_F(Buffs, BuffsFromDifferentSourcesAreIndependent) {
  character->isShootDoubleDamage = true;  // the reward for watching a video
  buffs->DoubleDamage(1);
  play(1.1f);
  EXPECT_TRUE(character->isShootDoubleDamage);
  buffs->DoubleDamage(1);
  character->isShootDoubleDamage = false;
  EXPECT_TRUE(character->isShootDoubleDamage);
  play(1.1f);
  EXPECT_FALSE(character->isShootDoubleDamage);

  character->isRoll = true;
  buffs->StartFly(5, 2);
  EXPECT_FALSE(character->isRoll) << "a roll would keep him on the ground in spline sections";
  character->isFly = false;  // ends the flight
  play(0.1f);
  EXPECT_FALSE(character->isInvicinble);
}

TEST_F(Buffs, RideCarriesHeroOverGaps) {
  for (int rate : {15, 60, 144})
    for (float duration : {10.f, 1.2f, 0.6f}) {  // the shorter rides would end above the gap or just in front of it
      float from = 1000;                         // beyond the fixture's own road
      road->curGround = road->endGround = nullptr;
      auto piece = addPiece({straight(from, from + 200)}, false);
      block({-5, -1, from}, {5, 0, from + 20}, &piece->object());
      block({-5, -1, from + 45}, {5, 0, from + 200}, &piece->object());
      player->ResetPosition({0, 0.02f, from + 1});
      player->currentSpeed = running->speed = 20;
      buffs->StartRideDriver(duration);
      float lowest = 0;
      play(3, float(rate), [&] {
        lowest = std::min(lowest, at().y);
        return false;
      });
      EXPECT_GT(at().z, from + 50);
      EXPECT_GT(lowest, -0.3f) << rate << " frames per second, ride of " << duration << " s";
      EXPECT_EQ(character->isRide, duration > 3);
      buffs->EndRideDriver();
      road->isReverse = true;
      EXPECT_TRUE(road->IsGapAhead({0, 0, from + 60}, 20) && !road->IsGapAhead({0, 0, from + 70}, 20));
      road->isReverse = false;
      destroyNow(Ref<SceneObject>(&piece->object()));
    }
}

TEST_F(Buffs, UsePropStartsBuffs) {
  EXPECT_EQ(skills->UseProp(int(PropType::DoubleCoin), 7), 7);
  EXPECT_FALSE(character->isShield || character->isMagnet || character->isRide);
  EXPECT_EQ(skills->UseProp(int(PropType::StartRideShark), 10), 30);
  EXPECT_TRUE(character->isRide);
  play(10.2f);
  EXPECT_FALSE(character->isRide);
  EXPECT_GT(health->time, 0.7f) << "obstacles may be close when the ride ends";
  skills->UseProp(int(PropType::Shield), 5);
  EXPECT_TRUE(character->isShield);
  skills->EndProp(int(PropType::Shield));
  EXPECT_FALSE(character->isShield);
}

// ---- Skills that pause the run -------------------------------------------------------------------------
TEST_F(Skills, WeaponSkillPausesRunAndClearsSurroundings) {
  auto near = addObstacle({1, 1, 5}), stuck = addObstacle({-1, 1, 5}), far = addObstacle({0, 1, 45});
  auto monster = addMonster({0, 1, 7});
  auto boss = addMonster({2, 1, 7});
  boss->isBoss = true;
  stuck->cannotBeHitFly = true;
  std::vector<Ref<ObstacleComponent>> helps;
  for (auto result : {TriggerResult::加速, TriggerResult::弹跳, TriggerResult::主角跟随})
    (helps.emplace_back(addObstacle({0, 1, 4})))->triggerResult = result;
  play(0.1f);
  skills->UseWeaponSkill();
  for (auto& one : helps) EXPECT_TRUE(one->object().isActive()) << int(one->triggerResult);
  EXPECT_FALSE(near->object().isActive());
  EXPECT_TRUE(stuck->object().isActive());
  EXPECT_TRUE(far->object().isActive());
  EXPECT_LE(monster->curHealth, 0);
  EXPECT_GT(boss->curHealth, 0);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  EXPECT_TRUE(GlobalClock::of("Root")->paused);
  EXPECT_TRUE(character->isInvicinble);

  skills->UsePlayerNewSkill();  // must be refused, because another skill is in use
  EXPECT_FALSE(skills->isPlayerSkilling);
  EXPECT_LT(play(5, 60, [&] { return !skills->isWeaponSkilling; }), 4);
  EXPECT_EQ(Master::GameState, GameState::Running);
  EXPECT_FALSE(GlobalClock::of("Root")->paused);
  EXPECT_FALSE(character->isInvicinble);
  EXPECT_EQ(copiesOf("Fireball").size(), 1u);
  play(3);
  EXPECT_TRUE(copiesOf("Fireball").empty());
  EXPECT_FALSE(far->object().isActive());
}

TEST_F(Skills, SearchSkillMarksAndDestroysTargets) {
  auto camera = addCamera();
  auto obstacle = addObstacle({1, 1, 200});                    // distant targets count, too
  obstacle->object().add<SphereCollider>()->isTrigger = true;  // two colliders still count as one target
  auto stuck = addObstacle({-1, 1, 20}), beside = addObstacle({60, 1, 20}), behind = addObstacle({0, 3, -40});
  stuck->cannotBeHitFly = true;
  auto monster = addMonster({0, 1, 25});
  play(0.1f);
  camera->object().setEulerAngles({0, 90, 0});  // during a camera flight, which the skill ends in the same frame
  skills->UsePlayerNewSkill();
  camera->object().setEulerAngles({});
  auto times = appearances({"Mark", "Laser"}, 2.8f);
  ASSERT_EQ(times["Mark"].size(), 2u);
  ASSERT_EQ(times["Laser"].size(), 2u);
  EXPECT_NEAR(times["Mark"][1] - times["Mark"][0], 1, 0.05f);
  EXPECT_NEAR(times["Laser"][0], 2, 0.1f);
  EXPECT_NEAR(times["Laser"][1] - times["Laser"][0], 0.5f, 0.05f);
  EXPECT_TRUE(obstacle->object().isActive());
  EXPECT_GT(monster->curHealth, 0);
  EXPECT_NEAR(play(1, 60, [&] { return !obstacle->object().isActive(); }), 0.2f, 0.1f);
  EXPECT_LE(monster->curHealth, 0);  // the monster has been hit as well
  EXPECT_TRUE(stuck->object().isActive());
  EXPECT_TRUE(beside->object().isActive());
  EXPECT_TRUE(behind->object().isActive());
  EXPECT_TRUE(skills->isPlayerSkilling);
  EXPECT_NEAR(play(4, 60, [&] { return !skills->isPlayerSkilling; }), 1.35f, 0.05f);
  EXPECT_EQ(Master::GameState, GameState::Running);

  float before = z();  // the skill can be used again immediately
  skills->UsePlayerNewSkill();
  play(1);
  EXPECT_TRUE(skills->isPlayerSkilling);
  EXPECT_NEAR(z(), before - 3, 1e-3f);
}

TEST_F(Skills, SearchSkillMarksBruteWithoutLaserPoint) {
  addCamera();
  auto brute = spawn("怪物/Brumax/Brumax", {0, 0, 20}, Quat())->get<BrumaxBoss>();
  brute->laserTR = nullptr;
  play(0.1f);
  ASSERT_TRUE(brute->bossModel->isActive());
  skills->UsePlayerNewSkill();
  EXPECT_EQ(appearances({"Mark"}, 2.5f)["Mark"].size(), 1u);
  play(4);
  EXPECT_FALSE(skills->isPlayerSkilling);
}

TEST_F(Skills, SearchSkillShootsAroundWithoutTargets) {
  addCamera();
  skills->UsePlayerNewSkill();
  auto times = appearances({"Laser"}, 3);
  ASSERT_EQ(times["Laser"].size(), 5u);
  EXPECT_NEAR(times["Laser"][0], 2, 0.1f);
  EXPECT_NEAR(play(4, 60, [&] { return !skills->isPlayerSkilling; }), 1.4f, 0.2f);
}

TEST_F(Skills, WeaponAndHeroSkillExcludeEachOther) {
  DravoUIGameInterface run;
  addCamera();
  skills->canUseSkill = true;
  EXPECT_TRUE(run.UseWeaponSkill());  // the run's screen calls both functions and expects the second one to fail
  EXPECT_FALSE(run.UsePlayerSkill());
  play(4, 60, [&] { return !skills->isWeaponSkilling; });
  play(0.2f);
  EXPECT_TRUE(run.UsePlayerSkill());
  EXPECT_FALSE(run.UseWeaponSkill());
}

TEST_F(Skills, DontResumeFinishedLevel) {
  addCamera();
  for (auto use : {&SkillManager::UseWeaponSkill, &SkillManager::UsePlayerNewSkill}) {
    auto level = SceneObject::create("Level")->add<LevelModelManager>();
    Master::GameState = GameState::Start;
    Master::GameState = GameState::Running;
    ((*skills).*use)();
    play(0.5f);
    level->OnLevelEnd(false);  // the skill has killed the last monster
    play(8, 60, [&] { return !skills->isWeaponSkilling && !skills->isPlayerSkilling; });
    EXPECT_EQ(Master::GameState, GameState::Pause);
    EXPECT_TRUE(character->isInvicinble);
    EXPECT_TRUE(copiesOf("Fireball").empty());
    destroyNow(Ref<SceneObject>(&level->object()));
  }
}

TEST_F(Skills, HideHerosEffectsAndRestoreActiveOnes) {
  addCamera();
  auto isSeen = [](Ref<SceneObject> part) { return part && part->isActive(); };
  auto show = [&](auto during) {
    skills->UseWeaponSkill();
    play(0.1f);
    EXPECT_FALSE(isSeen(player->ShadowContainer) || isSeen(buffs->shieldParticle) || isSeen(attacks->shieldObject));
    during();
    play(0.1f);
    EXPECT_FALSE(isSeen(player->ShadowContainer) || isSeen(buffs->shieldParticle) || isSeen(attacks->shieldObject));
    play(4, 60, [&] { return !skills->isWeaponSkilling; });
    play(0.1f);
  };
  buffs->EquipShield(10);
  attacks->UseSuperShield();
  show([] {});
  EXPECT_TRUE(isSeen(player->ShadowContainer) && isSeen(buffs->shieldParticle) && isSeen(attacks->shieldObject));
  show([&] {
    buffs->EndShield();
    attacks->Init();
  });
  EXPECT_TRUE(isSeen(player->ShadowContainer));
  EXPECT_FALSE(isSeen(buffs->shieldParticle) || isSeen(attacks->shieldObject));
  auto longerShow = SceneObject::create("Show");
  show([&] { player->isInCutScene.hold(longerShow); });
  EXPECT_FALSE(isSeen(player->ShadowContainer));
  destroy(longerShow);
  play(0.1f);
  EXPECT_TRUE(isSeen(player->ShadowContainer));
  show([&] {
    buffs->EquipShield(10);
    buffs->StartRideDriver(10);
  });
  EXPECT_TRUE(isSeen(buffs->shieldParticle));
  EXPECT_FALSE(isSeen(player->ShadowContainer)) << "there is no shadow during a ride";
  skills->OnPetSkillCGEnd();
  EXPECT_FALSE(isSeen(player->ShadowContainer));
}

TEST_F(Skills, EndWhenModelIsReplaced) {
  addCamera();
  for (auto use : {&SkillManager::UseWeaponSkill, &SkillManager::UsePlayerNewSkill}) {
    ((*skills).*use)();
    play(0.5f);
    EXPECT_EQ(Master::GameState, GameState::Pause);
    ships->CallMech();
    play(0.1f);
    EXPECT_EQ(Master::GameState, GameState::Running);
    EXPECT_FALSE(skills->isWeaponSkilling || skills->isPlayerSkilling || character->isInvicinble);
    EXPECT_FALSE(GlobalClock::of("Root")->paused);
    EXPECT_TRUE(Master::canPause);
    ships->ChangeMechToRole();
    play(0.1f);
  }
}

TEST_F(Buffs, FlightEndsShootModeOnlyWhileRunningForward) {
  struct Case {
    GameMode mode;
    bool isRunBack, keepsGun;
  };
  for (auto [mode, isRunBack, keepsGun] :
       {Case{GameMode::NormalRun, false, false}, {GameMode::NormalRun, true, true}, {GameMode::Defense, false, true}}) {
    Master::SetGameMode(mode);
    character->isRunBack = isRunBack;
    player->isShootMode = true;
    buffs->StartFly(1, 2);
    EXPECT_EQ(player->isShootMode, keepsGun) << int(mode) << isRunBack;
    if (mode == GameMode::Defense) {  // the last monster dies while the hero is in the air
      Master::SetGameMode(GameMode::NormalRun);
      play(0.1f);
      EXPECT_FALSE(player->isShootMode);
    }
    buffs->EndFly();
  }
}

TEST_F(Buffs, FlightsEndSmoothlyAroundSplines) {
  road->curGround->splineSegmentInfo[1] = {{5, 15, 0}};  // a spline section from z = 100 to 300
  road->curGround->object().add<Spline>();
  for (float rate : {15.f, 60.f, 144.f})
    for (auto [start, end] : {std::pair{40.f, 92.f}, {40, 200}, {240, 290}, {240, 297}, {240, 305}}) {
      SCOPED_TRACE(std::to_string(rate) + " frames per second, until " + std::to_string(end));
      player->SetCharacterState(Ref<CharacterState>(running));
      player->ResetPosition({0, 0.02f, 40});
      running->Reset();
      player->currentSpeed = running->speed = 20;
      play(20, rate, [&] { return at().z > start; });
      buffs->StartFly(60, 2);
      play(10, rate, [&] { return at().z > end; });
      buffs->EndFly();
      float before = at().y, steepest = 0;
      play(2, rate, [&] {
        steepest = std::max(steepest, std::abs(at().y - before));
        before = at().y;
        return false;
      });
      EXPECT_LT(steepest, player->gravity / rate + 0.3f);
      EXPECT_NEAR(at().y, 0, 0.1f);
      EXPECT_FALSE(character->isInArir) << "otherwise, he couldn't use any skills";
      EXPECT_FALSE(character->isJump);
    }
}

TEST_F(Buffs, FlightReplacesJumpOnSpline) {
  road->curGround->splineSegmentInfo[1] = {{5, 15, 0}};
  road->curGround->object().add<Spline>();
  player->ResetPosition({0, 0.02f, 95});
  player->currentSpeed = running->speed = 20;
  play(2, 60, [&] { return player->IsSplineRun(); });
  player->characterState->HandleSwipe(SwipeDir::Up);
  play(0.2f);
  buffs->StartFly(2, 2);
  play(1.5f);
  EXPECT_TRUE(character->isFly);
  EXPECT_GT(at().y, 5);
  play(2);
  EXPECT_FALSE(character->isFly);
  EXPECT_FALSE(character->isInvicinble);
}

TEST_F(Buffs, EndOfFlightKeepsWaitingHeroWaiting) {
  for (auto [mode, then] : {std::pair{GameMode::SplineRun, GameMode::NormalRun},
                            {GameMode::Defense, GameMode::Defense},
                            {GameMode::PassCGing, GameMode::PassCGing}}) {  // the mode while the hero waits at a fork
    buffs->StartFly(1, 2);
    Master::SetGameMode(mode);
    buffs->EndFly();
    EXPECT_EQ(Master::gameMode, then);
  }
}

TEST_F(Skills, DontEndInvincibilityOfFlight) {
  buffs->StartFly(20, 2);
  skills->UseWeaponSkill();
  play(4, 60, [&] { return !skills->isWeaponSkilling; });
  EXPECT_TRUE(character->isInvicinble);
  buffs->EndFly();
  EXPECT_FALSE(character->isInvicinble);
}

TEST_F(Skills, WeaponSkillDependsOnHero) {
  // there is no hero with index 7, so the default skill is used
  for (auto [role, sent] : {std::pair{0, "Fireball"}, {4, "Boulder"}, {7, "Cleaner"}}) {
    ships->playerModelCtrl->roleIndex = role;
    buffs->OnWeaponSkillOver();
    EXPECT_EQ(copiesOf(sent).size(), 1u) << role;
  }
}

TEST_F(Skills, PetClearsRoadAhead) {
  skills->UsePetSkill(2, 1, 2);
  EXPECT_FALSE(skills->isPetSkilling);  // there is no pet
  ships->petModelCtrl = SceneObject::create("Pet")->add<PetModelController>();
  ships->petModelCtrl->CleanObstaclePrefab = buffs->CleanObstaclePrefab;
  auto obstacle = addObstacle({0, 1, 30});
  skills->UsePetSkill(2, 1, 2);
  EXPECT_EQ(Master::GameState, GameState::Running);
  play(1.5f);
  EXPECT_EQ(copiesOf("Cleaner").size(), 2u);
  EXPECT_FALSE(obstacle->object().isActive());
  EXPECT_TRUE(skills->isPetSkilling);
  play(1);
  EXPECT_FALSE(skills->isPetSkilling);

  skills->UsePetSkill(2, 1, 2);
  destroy(Ref<SceneObject>(&ships->petModelCtrl->object()));
  play(0.1f);
  EXPECT_FALSE(skills->isPetSkilling);  // otherwise, the hero couldn't use his own skills
}

TEST_F(Skills, CutsceneEndsOnce) {
  skills->canUseSkill = true;
  GameEventDispatcher::dispatcherEvent(nullptr, UsePetSkillEvent(SkillType::CLEANOBSTACLE, 5));
  EXPECT_EQ(Master::GameState, GameState::Pause);
  ASSERT_EQ(copiesOf("SkillCutScene").size(), 1u);
  EXPECT_NEAR(play(3, 60, [] { return Master::GameState == GameState::Running; }), 1.45f, 0.1f);
  EXPECT_EQ(copiesOf("Fireball").size(), 1u);
  play(0.5f);
  EXPECT_TRUE(copiesOf("SkillCutScene").empty());
  EXPECT_EQ(copiesOf("Fireball").size(), 1u);

  GameDataManager::setVal(G_DataType::Role_Id, 130);  // this hero has no cutscene, so the run isn't paused
  skills->CreateSkillCG();
  EXPECT_EQ(Master::GameState, GameState::Running);
}

}  // namespace game
