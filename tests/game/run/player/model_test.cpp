// Tests what the hero's model shows: animation states, skills and rides.
#include "game/run/movement/Master.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct Model : Hero {
  // The player is the sender, so the event concerns his own model and not that of a rival.
  void raise(AnimatorEventType type, int param = 0, float second = 0) {
    GameEventDispatcher::dispatcherEvent(player, AnimatorEvent(type, param, second));
  }
  // Skills move the animated object back by 3 within the model, which shows in its local position.
  float z() const { return graph->object().localPosition().z; }
};

TEST_F(Model, HeroIsReadyAfterOneSecond) {
  EXPECT_FALSE(isReady);
  play(1.1f);
  EXPECT_TRUE(isReady);
  EXPECT_EQ(ships->playerObj->parent(), ships->PlayerContainer);
  EXPECT_EQ(player->playerAnimCtrl, animations);
  EXPECT_EQ(player->playerModelCtrl, model);
}

TEST_F(Model, EachEventHasItsOwnState) {
  struct Case {
    AnimatorEventType type;
    int param;
    std::vector<std::string_view> states;
  };
  using enum AnimatorEventType;
  // The cases share one graph and run in this order, so each starts in the state the previous one
  // left. Fall_To_Ground brings the hero back to Run between the states in the air. Where two
  // states are listed, either is accepted.
  for (auto& c : std::vector<Case>{{Jump, 0, {"Jump", "JumpSplit"}},
                                   {Roll, 0, {"Roll", "Slide"}},
                                   {HighJump, 0, {"HighJump"}},
                                   {Fall_To_Ground, 0, {"Run"}},
                                   {Hurt, 0, {"Hurt"}},
                                   {Rise_To_Air, 0, {"Fall"}},
                                   {Fall_To_Ground, 0, {"Run"}},
                                   {Use_Skill, 8, {"Fly"}},
                                   {飞行漂浮待机, 0, {"FlyIdle"}},
                                   {Fall_To_Ground, 0, {"Run"}},
                                   {HitEnemy, 0, {"Punch"}},
                                   {Dead, 0, {"Dead"}},
                                   {Resurrection, 100, {"Revive"}},
                                   {Mission_Failed, 1, {"Lose"}},
                                   {Mission_Success, 1, {"Win"}}}) {
    raise(c.type, c.param);
    // Updates the animator alone, so nothing else in the game can change the state. One step is
    // enough for state() to report the state being entered, and the ten steps below give the
    // transition 0.2 seconds before the next event.
    graph->update(0.02f);
    EXPECT_TRUE(std::ranges::count(c.states, state())) << int(c.type) << " leads to " << state();
    for (int i = 0; i < 10; ++i) graph->update(0.02f);
  }
}

TEST_F(Model, PulseParametersActOnce) {
  animations->changeRunAniTime = 1e9f;
  // Sets the parameter `name` and returns the state that a test graph reaches. The graph changes to its next state in
  // every frame in which the parameter is set.
  auto seen = [&](HashedName name) {
    // The test graph leads from 0 to 1 to 2. A parameter that is set for one frame takes it to 1,
    // while one that stays set for a second frame would take it on to 2.
    auto before = graph->graph;
    graph->graph = StateGraph::read(
        R"(<StateGraph><parameter name="Run_Ani_Id" kind="Int"/><parameter name="Idle_Ani_Id" kind="Int"/>
      <parameter name="IsSkillOver" kind="Bool"/><layer name="Base"><state name="0"><way to="1" when="Run_Ani_Id != 0"/>
      <way to="1" when="Idle_Ani_Id != 0"/><way to="1" when="IsSkillOver"/></state>
      <state name="1"><way to="2" when="Run_Ani_Id != 0"/><way to="2" when="Idle_Ani_Id != 0"/><way to="2" when="IsSkillOver"/></state>
      <state name="2"/></layer></StateGraph>)");
    if (name == HashedName("Run_Ani_Id")) animations->changeRunAni(2);
    if (name == HashedName("Idle_Ani_Id")) animations->playIdle(3);
    if (name == HashedName("IsSkillOver")) animations->stopSkill();
    // The value must be set right after the call and be cleared by the frames that follow, without
    // another call.
    EXPECT_NE(graph->getInt(name), 0);
    play(0.1f);
    EXPECT_EQ(graph->getInt(name), 0);
    // The name is copied because the graph it comes from is replaced before the function returns.
    std::string state(graph->current().name);
    graph->graph = before;
    return state;
  };
  EXPECT_EQ(seen("Run_Ani_Id"), "1");
  EXPECT_EQ(seen("Idle_Ani_Id"), "1");
  EXPECT_EQ(seen("IsSkillOver"), "1");
}

TEST_F(Model, ChargeAnimationIsntInterrupted) {
  // The charge lasts 0.5 seconds. The three requests come at 0.1 and must have no effect at 0.3.
  // At 0.7 the charge is over, and the hero runs instead of catching up on a jump, roll or punch.
  animations->PlayAccHit(0.5f);
  play(0.1f);
  EXPECT_EQ(state(), "AccAttack");
  animations->playJump();
  animations->playRoll();
  animations->playHitEnemy();
  play(0.2f);
  EXPECT_EQ(state(), "AccAttack");
  play(0.4f);
  EXPECT_EQ(state(), "Run");
}

TEST_F(Model, StopFireAnimationDependsOnMode) {
  // Both running modes reset the parameter to 0 and Defense sets it to -1. In Fly it keeps the 7
  // from PlayFireAni.
  for (auto [mode, id] :
       {std::pair{GameMode::NormalRun, 0}, {GameMode::SplineRun, 0}, {GameMode::Defense, -1}, {GameMode::Fly, 7}}) {
    Master::gameMode = mode;
    animations->PlayFireAni(7);
    animations->StopFireAni();
    EXPECT_EQ(graph->getInt("Shoot_Ani_Id"), id) << int(mode);
  }
}

TEST_F(Model, RivalsAnimateOnlyTheirOwnModels) {
  auto rival = addRival();
  GameEventDispatcher::dispatcherEvent(rival, AnimatorEvent(AnimatorEventType::Dead, 0, 0));
  play(0.05f);
  EXPECT_EQ(state(), "Run");
  // After 0.05 seconds the rival is still in the transition, so Dead is his next state and not yet
  // his current one.
  EXPECT_EQ(rival->playerAnimCtrl->animator->next().name, "Dead");
  // This event has no sender. Its argument decides who charges, so the hero mustn't react.
  GameEventDispatcher::dispatcherEvent(nullptr, CharacterAccHitEvent(true, rival, 1, 1, 80));
  EXPECT_TRUE(rival->character->isAcc);
  EXPECT_FALSE(character->isAcc);
}

TEST_F(Model, TurnsAroundUpAxis) {
  // The model turns to 90 degrees at 45 degrees per second. It has reached 45 after one second,
  // and after 2.5 seconds it must have stopped at 90 instead of going on to 112.5.
  raise(AnimatorEventType::Up轴转向, 90, 45);
  play(1);
  EXPECT_NEAR(model->object().localEulerAngles().y, 45, 2);
  play(1.5f);
  EXPECT_NEAR(model->object().localEulerAngles().y, 90, 0.2f);
}

// ---- Skills --------------------------------------------------------------------------------------------
TEST_F(Model, SkillsEndOnceAndRestorePosition) {
  float before = z();
  int ends = 0;
  auto note = [&ends] { ++ends; };
  model->EndTime = 0.4f;
  model->equipSkillPrefab = SceneObject::create("Sent");
  // The repetitions reveal errors that add up: if the position weren't restored, the model would
  // be 3 further back after each skill and 30 after ten.
  for (int i = 0; i < 10; ++i) {
    model->PlayPlayerNewSkillAni(note);
    EXPECT_EQ(state(), "Skill");
    EXPECT_NEAR(z(), before - 3, 1e-4f);
    EXPECT_TRUE(GlobalClock::of("Root")->paused);
    EXPECT_FALSE(Master::canPause);
    float shown = graph->current().normalizedTime;
    play(0.2f);
    EXPECT_GT(graph->current().normalizedTime, shown);  // the hero's animation continues during the pause
    model->PlayPlayerWeaponSkillAni([] { FAIL() << "must be refused during another skill"; });
    // Together with the 0.2 seconds above this makes 0.6, which is past EndTime, so the skill has
    // ended by itself.
    play(0.4f);
    EXPECT_EQ(ends, i + 1);
    // Ending a skill that is already over mustn't call the callback again or move the model.
    model->endRoadClearingSkill();
    EXPECT_EQ(ends, i + 1);
    EXPECT_NEAR(z(), before, 1e-4f);
    EXPECT_FALSE(GlobalClock::of("Root")->paused);
    EXPECT_TRUE(Master::canPause);
  }
  // The weapon's skill takes more than one second but less than two, so its end isn't counted at
  // the first check. In the first round the count stays at 10, then rises to 11 and, with the
  // other skill, to 12.
  for (int i = 0; i < 2; ++i) {
    model->PlayPlayerWeaponSkillAni(note);
    play(1);
    EXPECT_EQ(ends, 10 + 2 * i);
    play(1);
    model->PlayPlayerSkillAni(note);
    play(1);
    EXPECT_EQ(ends, 12 + 2 * i);
    EXPECT_NEAR(z(), before, 1e-4f);
  }
}

// Without an animation the callback runs during the call itself, and the game isn't paused. The
// first of three copies appears at once, and the others follow at intervals of 0.2 seconds, so one
// second is enough for all.
TEST_F(Model, SkillWithoutAnimationEndsImmediately) {
  int ends = 0;
  model->dontShowRoleSkillAction = true;
  model->equipSkillPrefab = SceneObject::create("Sent");
  model->equipSkillCount = 3;
  model->equipSkillInterval = 0.2f;
  model->PlayPlayerNewSkillAni([&] { ++ends; });
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(GlobalClock::of("Root")->paused);
  auto sent = [] {
    auto all = world.roots();
    return std::ranges::count_if(all, [](auto& o) { return o->name == "Sent(Clone)"; });
  };
  EXPECT_EQ(sent(), 1);
  play(1);
  EXPECT_EQ(sent(), 3);
}

TEST_F(Model, CreatesOneEffectPerFrame) {
  auto effect = SceneObject::create("Effect");
  // The first two effects are due at the same time, so they show whether a frame creates more than
  // one.
  for (float time : {0.1f, 0.1f, 0.9f}) model->VRNParticleConfigs.push_back({effect, &model->object(), time, true, 2});
  model->EndTime = 0.5f;
  model->PlayPlayerSkillAni(nullptr);
  // Stops in the frame in which the step is exactly 1. If both effects were created together, the
  // step would skip 1 and the next check but one would come too late to tell them apart.
  play(1, 60, [&] { return model->particleStep == 1; });
  play(1 / 60.f);
  EXPECT_EQ(model->particleStep, 2);
  play(1);
  EXPECT_EQ(model->particleStep, 2);  // the third effect would only start after the skill has ended
  auto shown = model->object().find("Effect(Clone)");
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->localScale(), Vec3::one * 2);
}

// ---- Heroes, armour and rides --------------------------------------------------------------------------
TEST_F(Model, MissingHeroKeepsCurrentOne) {
  // No model exists for hero 150, so the current object must survive the call. Hero 102 does
  // replace it, after which the old reference is false because its object has been destroyed.
  auto before = ships->playerObj;
  GameDataManager::setVal(G_DataType::Role_Id, 150);
  ships->CallRole();
  play(0.1f);
  EXPECT_EQ(ships->playerObj, before);
  GameDataManager::setVal(G_DataType::Role_Id, 102);
  ships->CallRole();
  play(0.1f);
  EXPECT_FALSE(before);
  EXPECT_EQ(ships->playerObj->name, "Player_3(Clone)");
}

TEST_F(Model, ArmourCanBePutOnAndTakenOff) {
  ships->ChangeMechToRole();  // has no effect, because the hero wears no armour
  auto hero = ships->playerObj;
  ships->CallMech();
  play(0.1f);
  EXPECT_FALSE(hero);
  EXPECT_EQ(ships->playerObj->name, "Mech1");
  auto mech = ships->playerObj;
  // A second call while the armour is worn must keep the same object, not build a new one.
  ships->CallMech();
  play(0.1f);
  EXPECT_EQ(ships->playerObj, mech);
  ships->ChangeMechToRole();
  play(0.1f);
  EXPECT_EQ(ships->playerObj->name, "Player_1(Clone)");
}

TEST_F(Model, ArmourEndsAfterItsTime) {
  ships->CallMech();
  play(1);
  RunKeeper::pause();
  // Together with the second before the pause this exceeds MechTime, so the armour would be gone
  // if paused time counted.
  play(ships->MechTime);
  RunKeeper::resume();
  EXPECT_EQ(ships->playerObj->name, "Mech1") << "the pause must not count";
  // The hero stops so that he can't run off the end of the road while the armour's time passes.
  running->speed = player->currentSpeed = 0;
  play(ships->MechTime);
  EXPECT_EQ(ships->playerObj->name, "Player_1(Clone)");
  EXPECT_TRUE(ships->hasCalledMech);
}

TEST_F(Model, RidesCanBeStartedAndEnded) {
  Vec3 pet = ships->PetContainer->localPosition();
  // Ending a ride that hasn't begun must not lower the pet. Only a started ride raises it by 1,
  // and its end takes back exactly that.
  ships->endRide();
  EXPECT_EQ(ships->PetContainer->localPosition(), pet);
  ships->startRide();
  EXPECT_EQ(ships->PetContainer->localPosition(), pet + Vec3::up);
  EXPECT_TRUE(ships->driverModelCtrl);
  play(0.3f);
  EXPECT_EQ(state(), "Ride");
  ships->endRide();
  EXPECT_EQ(ships->PetContainer->localPosition(), pet);
  play(0.3f);
  EXPECT_EQ(state(), "Run");
  EXPECT_EQ(ships->DriverContainer->childCount(), 0);
}

}  // namespace game
