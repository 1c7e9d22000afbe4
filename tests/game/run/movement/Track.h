// Fixture with the hero on a road that the test builds piece by piece.
#pragma once
#include <gtest/gtest.h>

#include <functional>

#include "engine/physics/CapsuleMover.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/road/splines/Spline.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/PlayerInput.h"
#include "game/run/movement/Running.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/CharacterEventReceiver.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

struct Track : testing::Test {
  Ref<GroundManager> road;
  Ref<PlayerControl> player;
  Ref<Character> character;
  Ref<Running> running;
  Ref<SplineRun> splineRun;

  Track() {
    road = SceneObject::create("GroundManager")->add<GroundManager>();
    GameEventDispatcher::addListener(AnimatorEvent::Name, {this, &Track::note});
    Master::GameState = GameState::Running;
    Master::gameMode = GameMode::NormalRun;
    CharacterState::speedMultiplier = 1;
  }
  ~Track() override {
    GameEventDispatcher::removeListener(AnimatorEvent::Name, {this, &Track::note});
    Master::GameState = GameState::None;
    world.clear();
  }

  // Creates a solid box on the ground layer.
  static Ref<Collider> block(Vec3 low, Vec3 high, Ref<SceneObject> parent = nullptr, std::string name = "Block") {
    auto o = SceneObject::create(name, parent);
    o->layer = Layer::Ground;
    o->setPosition((low + high) * 0.5f);
    auto box = o->add<BoxCollider>();
    box->size = high - low;
    return box;
  }

  using Path = std::vector<Vec3>;
  static Path straight(float from, float to, float x = 0, float step = 20) {
    Path path;
    for (float z = from; z <= to; z += step) path.push_back({x, 0, z});
    return path;
  }
  // Adds a road piece after the last one. If `hasFloor` is true, each path gets a floor that is 10 units wide.
  Ref<Ground> addPiece(const std::vector<Path>& paths, bool hasFloor = true) {
    auto piece = SceneObject::create("Road_1_" + std::to_string(++pieces_))->add<Ground>();
    for (size_t p = 0; p < paths.size(); ++p) {
      auto track = SceneObject::create("track" + std::to_string(p + 1), refTo(piece));
      auto& path = piece->trackNodes.emplace_back();
      for (Vec3 place : paths[p]) {
        auto node = SceneObject::create("node", track);
        node->setPosition(place);
        path.nodes.push_back(node);
        path.waypoints.emplace_back().position = place;
      }
      Vec3 from = paths[p].front(), to = paths[p].back();
      if (hasFloor) block(from - Vec3{5, 1, 0}, to + Vec3{5, 0, 0}, SceneObject::create("chunk1", track), "Track");
    }
    piece->moveSpeed = 20;
    if (road->endGround) {
      road->endGround->nextGround = piece;
      piece->preGround = road->endGround;
    } else {
      road->curGround = piece;
    }
    road->endGround = piece;
    piece->Reset(1);
    return piece;
  }

  void addPlayer(Vec3 at = {0, 0.02f, 1}) {
    auto hero = SceneObject::create("Player");
    hero->tag = "Player";
    hero->layer = Layer::Player;
    hero->setPosition(at);
    auto capsule = hero->add<CapsuleMover>();
    capsule->center = {0, 1, 0};
    capsule->radius = 0.4f;
    character = hero->add<Character>();
    running = hero->add<Running>();
    splineRun = hero->add<SplineRun>();
    hero->add<CharacterEventReceiver>();
    hero->add<PlayerInput>();
    player = hero->add<PlayerControl>();
    character->playerCtrl = player;
    player->changeCurGround = true;
    player->currentSpeed = running->speed = 20;
    world.frame(1 / 60.);
  }
  void reset() {  // destroys the hero and detaches the road, so that the test can add new ones
    destroyNow(Ref<SceneObject>(&player->object()));
    road->curGround = road->endGround = nullptr;
    Master::gameMode = GameMode::NormalRun;
  }
  // Adds another runner. A plain `CharacterControl` moves only when the test calls `move`.
  template <class T = CharacterControl> static Ref<T> addRival(Vec3 at) {
    auto o = SceneObject::create("Rival");
    o->setPosition(at);
    o->add<CapsuleMover>()->center = {0, 1, 0};
    auto flags = o->add<Character>();
    o->add<Running>();
    o->add<CharacterEventReceiver>();
    auto rival = o->add<T>();
    flags->playerCtrl = rival;
    rival->Init();
    rival->currentSpeed = rival->running->speed = 20;
    return rival;
  }
  static void move(Ref<CharacterControl> rival) {
    rival->characterState->Move();
    rival->characterState->UpdateLate();
  }
  void runAt(float speed) {  // sets the speed of the hero and of all road pieces from the current one onwards
    for (auto piece = road->curGround; piece; piece = piece->nextGround) piece->moveSpeed = speed;
    player->currentSpeed = running->speed = speed;
  }
  Vec3 at() const { return player->object().position(); }

  // Plays until `isOver` returns true or the time is up. Returns the elapsed seconds.
  static float play(float seconds, float rate = 60, const std::function<bool()>& isOver = [] { return false; }) {
    int frames = 0, most = int(std::round(seconds * rate));
    while (frames < most && !isOver()) world.frame(1 / double(rate)), ++frames;
    return float(frames) / rate;
  }

  int count(AnimatorEventType type) const { return int(std::count(told.begin(), told.end(), type)); }
  std::vector<AnimatorEventType> told;  // types of all animation events, in order

 private:
  static Ref<SceneObject> refTo(Ref<Ground> g) { return &g->object(); }
  void note(Ref<Object>, const GameEvent& e) { told.push_back(static_cast<const AnimatorEvent&>(e).eventType); }
  int pieces_ = 0;
};

}  // namespace game
