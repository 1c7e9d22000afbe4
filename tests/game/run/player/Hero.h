// Fixture with the complete hero, including his model, on a straight road.
#pragma once
#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clocks.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Hero : Track {
  Ref<Healthy> health;
  Ref<ShipsControl> ships;
  Ref<PlayerModelController> model;
  Ref<AnimatorControl> animations;
  Ref<Animator> graph;
  bool isReady = false;

  // The components and both singletons are read after the player has been spawned. GameState stays
  // at Start while ships sets up the model and becomes Running after one frame. The callback
  // hasn't run by then, so a test that needs isReady must play on for about a second.
  Hero() {
    GameDataManager::Initialize();
    GameDataManager::ResetInGame();
    GameDataManager::setVal(G_DataType::Role_Id, 100);
    addPiece({straight(0, 400)});
    player = spawn("Players/Player", Vec3{0, 0.02f, 1}, Quat())->get<PlayerControl>();
    character = player->object().get<Character>();
    running = player->object().get<Running>();
    health = Healthy::instance;
    ships = ShipsControl::instance;
    Master::GameState = GameState::Start;
    ships->Init([this] { isReady = true; });
    world.frame(1 / 60.);
    Master::GameState = GameState::Running;
    running->speed = 20;
    look();
  }
  // Follows the references from ships to the animator. state() reads graph, so it needs a new call
  // of this function after a change of model.
  void look() {  // updates the references after the model has changed
    model = ships->playerModelCtrl;
    animations = model->aniControl;
    graph = animations->animator;
  }
  // During a transition this is the state being entered: between Run and Jump it returns Jump,
  // although current() is still Run.
  std::string_view state() const { return graph->next().name.empty() ? graph->current().name : graph->next().name; }
  // The event has no sender, so it reaches the listeners of all runners, unlike a direct call of
  // OnHurt.
  void hurt(float damage) { GameEventDispatcher::dispatcherEvent(nullptr, CharacterGetHurtEvent(damage, false)); }

  // Adds a rival: a second runner with his own model.
  Ref<CharacterControl> addRival() {
    auto rival = Track::addRival({});
    spawn("Players/Player_2", &rival->object())->get<PlayerModelController>()->Init(rival, true);
    world.frame(1 / 60.);
    return rival;
  }
};

}  // namespace game
