/*
 * Checks what accompanies the hero: his pet, a helper who shoots at monsters, and the gathering of
 * heroes that interrupts a run. `addPet` sets up the managers and lets the hero's ship create the
 * pet, and `raise` sends the animation events that the pet reacts to. Other tests call the
 * components directly and use `play` to reach the moments when something should have happened.
 * Many depend on the global game state, as pausing it has to stop the timers of the pet and the
 * helper.
 */
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "game/combat/companions/HelpNPCController.h"
#include "game/combat/companions/ModelScaler.h"
#include "game/combat/companions/PetModelController.h"
#include "game/combat/companions/VRNShow.h"
#include "game/combat/shots/Bullet.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/shop/GameGiftsPanel.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct Companions : Hero {
  Ref<PetModelController> addPet(int id) {
    SceneObject::create("PetModels")->add<PetModelManager>()->isLoadLocal = true;
    // Both managers and the saved pet number have to be in place before `CreatePet` uses them.
    SceneObject::create("Pets")->add<PetManager>()->Initialize(std::make_shared<DefaultPetInfImpl>());
    GameDataManager::setVal(G_DataType::Pet_ID, id);
    ships->CreatePet();
    play(0.1f);
    return ships->petModelCtrl;
  }
  static void raise(Ref<Object> sender, AnimatorEventType type, int param = 0) {
    GameEventDispatcher::dispatcherEvent(sender, AnimatorEvent(type, param, 0));
    // Two frames pass so that the animator has reacted before a test reads its state.
    world.frame(1 / 60.);
    world.frame(1 / 60.);
  }
};

TEST_F(Companions, PetCopiesOnlyItsOwnersMoves) {
  auto pet = addPet(1);
  ASSERT_TRUE(pet && pet->aniControl && pet->aniControl->animator);
  // Returns the state that the animator is in or is blending to, then goes back to "Run", so that
  // the next call shows only what has happened since.
  auto plays = [&] {
    auto& graph = *pet->aniControl->animator;
    std::string name(graph.isBlending() ? graph.next().name : graph.current().name);
    graph.play("Run");
    return name;
  };
  // The result is ignored: this call just puts the animator into "Run".
  plays();
  // Events from a rival or without a sender must not move the pet.
  raise(addRival(), AnimatorEventType::Jump);
  raise(nullptr, AnimatorEventType::Jump);
  EXPECT_EQ(plays(), "Run");
  for (auto [type, state] : {std::pair{AnimatorEventType::Jump, "Jump"},
                             {AnimatorEventType::Roll, "Roll"},
                             {AnimatorEventType::Turn_Left, "Left"},
                             {AnimatorEventType::Turn_Right, "Right"}}) {
    raise(player, type);
    EXPECT_EQ(plays(), state);
  }
  // The pet is displaced on purpose, since landing has to bring it back to its original position.
  pet->object().setLocalPosition({1, 2, 3});
  raise(player, AnimatorEventType::Fall_To_Ground);
  EXPECT_EQ(pet->object().localPosition(), pet->originalPos);

  raise(player, AnimatorEventType::Use_Skill);  // the pet doesn't copy the hero's moves until the skill ends
  plays();
  raise(player, AnimatorEventType::Roll);
  EXPECT_EQ(plays(), "Run");
  // The container grows by half during the skill and has to get its exact size back at the end.
  Vec3 size = ships->PetContainer->localScale();
  pet->onSkillStartAniStart();
  EXPECT_EQ(ships->PetContainer->localScale(), size * 1.5f);
  pet->onSkillEnd();
  EXPECT_EQ(ships->PetContainer->localScale(), size);
  raise(player, AnimatorEventType::Roll);
  EXPECT_EQ(plays(), "Roll");
}

// The pet must not fly around the hero at the end of a run, because it could hide his face from the camera.
TEST_F(Companions, PetStaysBesideHeroAtTheEndOfARun) {
  auto pet = addPet(1);
  for (auto result : {AnimatorEventType::Mission_Success, AnimatorEventType::Mission_Failed}) {
    // Asks for the flight around the hero and tells whether the animator has entered it after half
    // a second.
    auto flies = [&] {
      pet->aniControl->changeRunAni(1);
      play(0.5f);
      return pet->aniControl->animator->current().name == "Around";
    };
    // This first check proves that the pet can fly at all; otherwise the one after the result
    // would mean nothing.
    EXPECT_TRUE(flies());
    raise(player, result);
    play(2);
    EXPECT_FALSE(flies());
    // The pet goes back to running so that the second result is tested from the same start.
    pet->aniControl->PlayRunAni();
    play(0.5f);
  }
}

TEST_F(Companions, PetSendsCleanersOnlyWhileRunning) {
  auto pet = SceneObject::create("Pet")->add<PetModelController>();
  int ends = 0;
  auto use = [&](int count) {
    ends = 0;
    pet->PlayPetSkillAni(count, 0.5f, 1, [&] { ++ends; });
  };
  auto sent = [] {
    auto all = world.roots();
    return std::count_if(all.begin(), all.end(), [](auto& o) { return o->name == "Cleaner(Clone)"; });
  };
  use(3);
  EXPECT_EQ(ends, 1);  // without a `CleanObstaclePrefab`, the skill ends at once
  pet->CleanObstaclePrefab = SceneObject::create("Cleaner");
  // One cleaner leaves immediately, the other after 0.5 s of running time. The second in the pause
  // must not bring it closer.
  use(2);
  EXPECT_EQ(sent(), 1);
  Master::GameState = GameState::Pause;
  play(1);
  EXPECT_EQ(sent(), 1);
  Master::GameState = GameState::Running;
  play(0.6f);
  EXPECT_EQ(sent(), 2);
  EXPECT_EQ(ends, 0);
  // The end is reported once, later than 0.6 s but within 1.1 s of running time.
  play(0.5f);
  EXPECT_EQ(ends, 1);
  use(2);
  pet->object().setActive(false);  // hiding the pet ends the skill
  EXPECT_EQ(ends, 1);
  // A hidden pet can't send anything, so the skill ends at once and the caller isn't left waiting.
  use(2);
  EXPECT_EQ(ends, 1);
}

// Adds up the damage, so a test can tell a monster that was never hit from one that was.
struct Target final : Component {
  COMPONENT(Target, Component, OnHurt)
  float hurt = 0;
  void OnHurt(float damage) { hurt += damage; }
};
REGISTER(Target)

TEST_F(Companions, HelperIgnoresMonstersNearScreenEdge) {
  auto eyes = SceneObject::create("Eyes");
  eyes->tag = "MainCamera";
  eyes->setPosition({0, 3, 90});
  auto camera = eyes->add<Camera>();
  auto add = [](Vec3 place) {
    auto monster = SceneObject::create("Monster");
    monster->layer = Layer::Monster;
    monster->setPosition(place);
    monster->add<SphereCollider>()->isTrigger = true;
    return monster->add<Target>();
  };
  // This point is 12 units in front of the camera but at 90% of the screen's width, close to the
  // right edge. The other monster is straight ahead, 16 units away.
  Vec3 aside = camera->viewportToWorld({0.9f, 0.5f, 12});
  auto hidden = add(aside), seen = add({0, 1, 106});
  auto helper = spawn("Players/FenloNpc_1", Vec3{0, 0, 98}, Quat())->get<HelpNPCController>();
  helper->StartAutoAttack(0);
  play(5);
  EXPECT_GE(seen->hurt, 20);
  EXPECT_EQ(hidden->hurt, 0);
  // With the visible monster gone, the helper still must not turn to the one at the edge.
  destroy(Ref<SceneObject>(&seen->object()));
  Master::GameState = GameState::Pause;  // the pause doesn't shorten the helper's lifetime
  play(10);
  Master::GameState = GameState::Running;
  // Without the pause, the helper has existed for 5 + 14.5 = 19.5 s here and for 20.2 s after the
  // next step, so its lifetime of about 20 s is checked from both sides.
  play(14.5f);
  EXPECT_TRUE(helper);
  EXPECT_EQ(hidden->hurt, 0);
  play(0.7f);
  EXPECT_FALSE(helper);
}

TEST_F(Companions, RunContinuesAfterGathering) {
  auto screens = SceneObject::create("Screens");
  screens->add<Canvas>();
  screens->add<UIManager>();
  screens->add<KVUIInterface>();
  auto pet = addPet(1);
  // The same hero and pet go through both endings, so the first one also has to leave them fit for
  // another gathering.
  for (bool isBought : {false, true}) {
    auto show = spawn("Players/Gathering")->get<VRNShow>();
    play(3.5f);
    EXPECT_EQ(show->playerModelCtrlList.size(), 6u);
    EXPECT_EQ(show->playerModelCtrlList[0]->roleIndex, 1);  // hero 0 isn't in the list: the player is playing as him
    EXPECT_EQ(Master::GameState, GameState::Pause);
    // The game is paused by the show itself, and `canPause` stays off until the show is over.
    EXPECT_FALSE(Master::canPause);
    auto offer = GameGiftsPanel::instance;
    isBought ? offer->BuyResult(true) : offer->OnClose();
    if (isBought) {
      play(4);
      // The purchase puts one more hero at the front of the list, while the running hero and his
      // pet are hidden.
      EXPECT_EQ(show->playerModelCtrlList.size(), 7u);
      EXPECT_EQ(show->playerModelCtrlList[0]->object().parent(), show->vrnPoses[0]);
      EXPECT_FALSE(model->object().isActive());
      EXPECT_FALSE(pet->object().isActive());
      EXPECT_FALSE(player->runFollowEffect->isActive()) << "there must be no dust without a hero";
    }
    // After a purchase the show goes on much longer than after a refusal, hence the different
    // limits.
    play(isBought ? 15 : 1.6f, 60, [&] { return !show; });
    EXPECT_FALSE(show);
    EXPECT_EQ(Master::GameState, GameState::Running);
    EXPECT_TRUE(Master::canPause);
    EXPECT_TRUE(model->object().isActive());
    EXPECT_TRUE(pet->object().isActive());
  }
  // It is removed explicitly so that it doesn't stay for later tests.
  destroyNow(screens);  // `world.clear` doesn't destroy the screens
}

TEST_F(Companions, ModelScalesAlongCurve) {
  auto thing = SceneObject::create("Model");
  auto curve = Curve::linear(0, 0, 2, 1);
  ModelScaler::instance().ScaleMode(thing, {5, 5, 5}, &curve);
  play(1);
  // Halfway through the 2 s curve, the scale is halfway from 1 to 5.
  EXPECT_NEAR(thing->localScale().x, 3, 0.2f);
  // This replaces the running animation and starts from the current scale.
  ModelScaler::instance().ScaleMode(thing, {1, 1, 1});
  play(1.1f);
  EXPECT_EQ(thing->localScale(), Vec3::one);
  // The replaced animation must not come back and pull the scale towards 5 again.
  play(1);
  EXPECT_EQ(thing->localScale(), Vec3::one);
}

}  // namespace game
