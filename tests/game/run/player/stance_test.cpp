// Tests that the hero's states survive interruptions such as skills, cutscenes and deaths.
#include "engine/core/Text.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/combat/weapons/FirePointUpdateEvent.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "tests/game/run/skills/Skills.h"

namespace game {
namespace {

// MechTime is so long that the armour never ends by itself here, and a test has to take it off.
struct Stances : Skills {
  Stances() {
    addCamera();
    player->startSpeed = buffs->flySpeed = 1;  // slow, because the road is short
    player->currentSpeed = 1.5f;
    ships->MechTime = 1e9f;
  }

  Ref<BulletEmitter> gun() const { return ships->playerModelCtrl->BulletEmitters[0]; }
  // Waits until everything has settled and describes what the player sees.
  std::string seen() {
    // Waits at most 10 seconds for a cutscene to end, then 3 more for transitions. look() must
    // come before the first use of state(), because the deed may have replaced the model.
    play(10, 15, [this] { return !player->isInCutScene; });
    play(3, 15);
    look();
    // The running states differ in name, and which one is playing doesn't matter, so they all
    // count as Run.
    auto clip = state().starts_with("Run") ? "Run" : state();
    // Heights are relative to the hero and rounded to tenths, so 0.43 becomes 0.4 and small
    // movements don't change the text.
    auto height = [&](const SceneObject& o) { return toString(std::round((o.position().y - at().y) * 10) / 10); };
    std::string text = std::string(clip) + " at " + height(model->object());
    if (ships->Driver) text += ", his ride at " + height(*ships->Driver);
    if (model->IsPlayRunAni()) text += ", pace " + toString(graph->getFloat("runSpeed"));
    if (gun()->type == BulletEmitterType::水平旋转弹幕 && gun()->tempBulletPrefab)
      text += ", level shots of " + gun()->tempBulletPrefab->name;
    if (!gun()->isEnabled()) text += ", holding fire";
    return text;
  }

  void stand() { Master::gameMode = GameMode::Defense; }
  void ride() { buffs->StartRideDriver(1000); }
  void fly() { buffs->StartFly(1000, 2); }
  // Puts the hero on `runbackPlatform` without making him run backwards.
  void board() { player->StartRunBack(true), character->isRunBack = false; }
  void getFan() {
    player->isShootMode = true;
    player->ChangeShootType(BulletEmitterType::水平旋转弹幕);
    player->UseTempBullet(std::make_shared<BulletLevelPropertyConfig>(), loadTemplate("Skills/Shots/Curve"), true);
  }
  void dieAndRevive() {
    // Invincibility held by buffs or a running window would refuse the blow. The half second is
    // shorter than the delay before a revival is offered, so the hero is revived straight from the
    // state Die.
    character->isInvicinble.release(buffs);
    health->time = 0;
    hurt(1e6f);
    play(0.5f, 15);
    player->Resurrection();
  }
  void hideForAShow() {
    // The model is inactive for half a second while the cutscene is held. The release names the
    // same holder as the hold.
    player->isInCutScene.hold(skills);
    ships->playerObj->setActive(false);
    play(0.5f, 15);
    ships->playerObj->setActive(true);
    player->isInCutScene.release(skills);
  }
};

using Deed = void (*)(Stances&);
// begin puts the hero into the state, and looks is the exact text that seen() must return for it.
struct State {
  const char* name;
  Deed begin;
  const char* looks;
  // GoogleTest prints parameters with this function, and the suite below uses the result as the
  // test's name. Names must therefore be unique and consist of letters, digits and underscores.
  friend void PrintTo(const State& state, std::ostream* out) { *out << state.name; }
};
// The pace of 1.5 is the speed set in the constructor. States can be combined: on a ride the hero
// keeps sitting even when he flies, and on the platform his ride is raised by 0.4 along with him.
const State states[] = {
    {"Running", [](Stances&) {}, "Run at 0, pace 1.5"},
    {"Defending", [](Stances& h) { h.stand(); }, "Idle at 0"},
    {"AtFork", [](Stances&) { Master::gameMode = GameMode::PassCGing; }, "Idle at 0"},
    {"LeavingFork",
     [](Stances& h) {
       Master::gameMode = GameMode::PassCGing;
       // This hold makes the difference to AtFork: the mode is the same, but the hero runs.
       h.player->isMovedByScript.hold(h.player);
       h.running->SetSpeedImmediate(0.5f);
     },
     "Run at 0, pace 0.5"},
    {"Stunned", [](Stances& h) { h.player->OnStun(1000); }, "Idle at 0"},
    {"Rolling", [](Stances& h) { h.animations->PlayRollLoop(); }, "RollLoop at 0"},
    {"OnPlatform", [](Stances& h) { h.board(); }, "Idle at 0.4"},
    {"Riding", [](Stances& h) { h.ride(); }, "Ride at 0, his ride at 0"},
    {"RidingOnPlatform", [](Stances& h) { h.ride(), h.board(); }, "Ride at 0.4, his ride at 0.4"},
    {"Flying", [](Stances& h) { h.fly(); }, "Fly at 0"},
    {"FlyingOnRide", [](Stances& h) { h.ride(), h.fly(); }, "Ride at 0, his ride at 0"},
    {"ShootingWhileRunning", [](Stances& h) { h.player->isShootMode = true; }, "ShootRun at 0, pace 1.5"},
    {"WithLevelsOwnShots", [](Stances& h) { h.stand(), h.getFan(); }, "Idle at 0, level shots of Curve"},
    {"HoldingFire", [](Stances& h) { h.stand(), h.player->EnableBulletEmitter(false); }, "Idle at 0, holding fire"},
};
// The order matters, because nothing is reset between the deeds. The hero wears his armour from
// the call until the last entry, so an entry's place decides which model it is tested with.
const std::pair<const char*, Deed> between[] = {
    {"his weapon's skill", [](Stances& h) { h.skills->UseWeaponSkill(); }},
    {"his device's skill", [](Stances& h) { h.skills->UsePlayerNewSkill(); }},
    {"a punch", [](Stances& h) { h.animations->playHitEnemy(); }},
    {"a better weapon", [](Stances&) { GameEventDispatcher::dispatcherEvent(nullptr, FirePointUpdateEvent()); }},
    {"a higher level", [](Stances& h) { h.ships->UpgradeRoleInGame(); }},
    {"a cutscene", [](Stances& h) { h.hideForAShow(); }},
    {"a death", [](Stances& h) { h.dieAndRevive(); }},
    {"calling his armour", [](Stances& h) { h.ships->CallMech(); }},
    {"a skill in his armour", [](Stances& h) { h.skills->UseWeaponSkill(); }},
    {"a death in his armour", [](Stances& h) { h.dieAndRevive(); }},
    {"leaving his armour", [](Stances& h) { h.ships->ChangeMechToRole(); }},
};

struct InEachState : Stances, testing::WithParamInterface<State> {};

// The first check stops the test if the state wasn't reached at all. Later ones let it go on, so a
// state lost early can make the following deeds fail too.
TEST_P(InEachState, IsUnchangedAfterInterruptions) {
  GetParam().begin(*this);
  ASSERT_EQ(seen(), GetParam().looks);
  for (auto& [name, happen] : between) {
    happen(*this);
    EXPECT_EQ(seen(), GetParam().looks) << "after " << name;
  }
}
INSTANTIATE_TEST_SUITE_P(Hero, InEachState, testing::ValuesIn(states), testing::PrintToStringParamName());

// The states begin on the hero's own model and end while he wears armour. Neither the armour nor
// the model that returns afterwards may show them again.
TEST_F(Stances, StatesEndedInArmourStayEnded) {
  std::string before = seen();
  Vec3 pet = ships->PetContainer->localPosition();
  ride(), board(), stand(), getFan();
  ships->CallMech();
  // The result isn't needed here: the call gives the armour time to appear before the states end.
  seen();
  buffs->EndRideDriver();
  player->StartRunBack(false);
  player->ResetShootType();
  player->UseTempBullet(nullptr, nullptr, false);
  player->isShootMode = false;
  Master::gameMode = GameMode::NormalRun;
  EXPECT_EQ(seen(), before);
  ships->ChangeMechToRole();
  EXPECT_EQ(seen(), before);
  EXPECT_EQ(gun()->type, BulletEmitterType::自由方向弹幕);
  // The ride had raised the pet by 1, so this shows that its end in armour was applied.
  EXPECT_LT(distance(ships->PetContainer->localPosition(), pet), 0.01f);
}

TEST_F(Stances, HorizontalShotsStartAtSameHeightAfterAiming) {
  ships->CallMech();
  seen();
  auto muzzle = gun()->emitterConfigs[0].firePoint();
  Vec3 atRest = muzzle->localPosition();
  gun()->launchportTrans->translate(Vec3::up * 2);
  gun()->GetWorldTargetPos({360, 1000}, true);
  // If aiming hadn't moved the muzzle, the last check would hold without proving anything.
  ASSERT_NE(muzzle->localPosition(), atRest);
  getFan();
  EXPECT_EQ(muzzle->localPosition(), atRest);
}

}  // namespace
}  // namespace game
