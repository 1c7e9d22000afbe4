// Fixture with road pieces created in code, a road plan and a hero.
#pragma once
#include <gtest/gtest.h>

#include "engine/core/Layer.h"
#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/road/maps/MapRandom.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/ground/MapRandomManager.h"
#include "game/spawn/pieces/AssetManager.h"

namespace game {

struct Node {  // a node of a path, relative to the piece
  Vec3 position, turn;
  float halfWidth = 5;
};
using Path = std::vector<Node>;

// In this path and those below, each node's turn is the direction in which the road leaves it, so
// that the next piece can be joined to the last node.
inline const Path straight{{{0, 0, 0}, {}}, {{0, 0, 50}, {}}, {{0, 0, 100}, {}}};
inline const Path bend{{{0, 0, 0}, {}}, {{0, 0, 40}, {}}, {{30, 0, 70}, {0, 90, 0}}, {{70, 0, 70}, {0, 90, 0}}};
inline const Path bendBack{{{0, 0, 0}, {}}, {{0, 0, 40}, {}}, {{-30, 0, 70}, {0, -90, 0}}, {{-70, 0, 70}, {0, -90, 0}}};
// A negative turn about x points uphill. The second half rises 10 over a length of 50, which is
// about 11 degrees.
inline const Path slope{{{0, 0, 0}, {}}, {{0, 5, 50}, {-11, 0, 0}}, {{0, 15, 100}, {-11, 0, 0}}};
inline const Path slopeDown{{{0, 0, 0}, {}}, {{0, -5, 50}, {11, 0, 0}}, {{0, -15, 100}, {11, 0, 0}}};

// Creates a piece whose paths exist twice, as markers in the scene and as waypoints with a width.
// Both lists are filled in the same order, so an index means the same point in both.
inline Ref<Ground> makePiece(const std::string& name, const std::vector<Path>& paths) {
  auto root = SceneObject::create(name);
  auto ground = root->add<Ground>();
  for (auto& path : paths) {
    auto& made = ground->trackNodes.emplace_back();
    for (auto& node : path) {
      auto marker = SceneObject::create("point", root);
      marker->setLocalPosition(node.position);
      marker->setLocalEulerAngles(node.turn);
      made.nodes.push_back(marker);
      TrackWaypoint waypoint;
      waypoint.position = node.position;
      waypoint.halfWidth = node.halfWidth;
      made.waypoints.push_back(waypoint);
    }
  }
  // Selects path 1, counted from 1. A piece without paths has nothing to select.
  if (!paths.empty()) ground->SetTrackNode(1);
  auto floor = SceneObject::create("floor", root);
  floor->layer = Layer::Ground;
  // One level floor serves all paths of the piece; it doesn't follow slopes.
  floor->add<BoxCollider>()->size = {400, 1, 400};
  return ground;
}

// The constructor leaves a hero, a plan, a pool and one straight piece, but neither a plan entry
// nor a piece in the pool. Tests that extend the road call stock and planOf first, with the same
// map numbers.
struct Road : testing::Test {
  Ref<GroundManager> road;
  Ref<MapRandom> plan;
  Ref<AssetManager> pools;
  Ref<PlayerControl> player;
  Ref<Ground> first;

  Road() {
    GameDataManager::Initialize();
    auto hero = SceneObject::create("Player");
    player = hero->add<PlayerControl>();
    player->setEnabled(false);  // the tests move the hero themselves
    player->character = hero->add<Character>();
    player->character->setEnabled(false);
    player->changeCurGround = true;
    pools = SceneObject::create("Assets")->add<AssetManager>();
    first = makePiece("Road_1_0", {straight});
    first->object().setParent(SceneObject::create("Grounds"));
    auto object = SceneObject::create("GroundManager");
    plan = object->add<MapRandom>();
    plan->useLoop = true;
    road = object->add<GroundManager>();
    world.frame(0.02);  // calls `MapRandom::onStart`, which resets the road plan
  }
  // The world is shared by all tests, so whatever is left in it would turn up in the next one.
  ~Road() override { world.clear(); }

  // Each copy is an object of its own, so several pieces of the same map can lie on the road at
  // once.
  void stock(int map, const std::vector<Path>& paths, int copies = 12) {
    for (int i = 0; i < copies; ++i)
      pools->addObject(&makePiece("Road_1_" + std::to_string(map), paths)->object(), true);
  }
  static MapContent entry(int map, float speed = 30) { return {MapType::指定, map, 0, speed, 0, 1}; }
  // The 1 is the theme and has to match the names that stock gives to the pieces, such as Road_1_3
  // for map 3.
  void planOf(std::vector<MapContent> entries) { plan->mapContentArrList = {{std::move(entries), 1}}; }
  void movePlayer(Vec3 to) { player->object().setPosition(to); }
  // Follows the chain from the current piece, which isn't counted itself. curGround must be set.
  int piecesAhead() const {
    int n = 0;
    for (auto g = road->curGround->nextGround; g; g = g->nextGround) ++n;
    return n;
  }
};

// Comparing the upward directions as well reveals a joint that is twisted about the road's own
// axis. The assertion ends just this function, not the test that calls it.
inline void expectJoined(Ref<SceneObject> end, Ref<SceneObject> start) {
  ASSERT_TRUE(end && start);
  EXPECT_LT(distance(end->position(), start->position()), 0.01f);
  EXPECT_LT(distance(end->forward(), start->forward()), 0.001f);
  EXPECT_LT(distance(end->up(), start->up()), 0.001f);
}

}  // namespace game
