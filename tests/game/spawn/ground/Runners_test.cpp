// Runs over every piece of the game's own roads, in every lane, in both directions and at low and high frame rates.
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/road/maps/MapRandom.h"
#include "game/run/level/TutorialManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "tests/game/run/movement/Track.h"

namespace game {

// A run consists of lay, which builds the road and the hero, a loop over frames, and clear, which
// removes both so that the next run can use the same fixture.
struct Runners : Track {
  Ref<MapRandom> plan;
  static constexpr float fastest = 31;  // top speed in endless mode

  Runners() {
    GameDataManager::Initialize();
    spawn("Road/TrackMaterials");
    SceneObject::create("Assets")->add<AssetManager>();
    SceneObject::create("Lessons")->add<TutorialManager>();  // otherwise, the game would search for it every frame
    plan = road->mapRandom = road->object().add<MapRandom>();
    plan->useLoop = true;
  }

  static std::vector<std::pair<int, int>> pieces() {  // theme and map IDs of all road pieces
    std::vector<std::pair<int, int>> found;
    for (auto& file : std::filesystem::directory_iterator(Files::contentFolder + "/roads")) {
      int theme = 0, map = 0;
      if (std::sscanf(file.path().filename().c_str(), "Road_%d_%d.xml", &theme, &map) == 2)
        found.push_back({theme, map});
    }
    // The order of a directory iterator is unspecified; sorting makes the order of the runs the
    // same everywhere.
    std::ranges::sort(found);
    return found;
  }

  // Builds a road from copies of one piece, fills its pits and puts the hero on it.
  void lay(int theme, int map, bool isReverse) {
    // The plan has a single entry and loops, so each piece that is added later is a copy of the
    // same one and the run also crosses its joints.
    plan->mapContentArrList = {{{{MapType::指定, map, 0, fastest, 0, 1}}, theme}};
    auto first = AssetManager::Instance()->GetRoad(theme, map);
    first->setActive(true);
    // There is one piece so far, so it is the current, the last and the newest one at the same
    // time. AddNextRoad needs this state to continue the road from it.
    road->curGround = road->endGround = road->newMapGround = first->get<Ground>();
    road->curGround->moveSpeed = fastest;
    road->curGround->Reset(1);
    road->AddNextRoad();
    fillPits();
    auto start = isReverse ? road->curGround->EndPoint() : road->curGround->StartPoint();
    // Both starts lie 4 inside the piece: after its first node, or before its last one if the run
    // is reversed. The hero is put slightly above the road so as not to start inside the floor.
    addPlayer(start->position() + start->forward() * (isReverse ? -4.f : 4.f) + Vec3{0, 0.05f, 0});
    // The rotation is that of the road even in a reversed run; isRunBack stands for the opposite
    // direction.
    player->object().setRotation(start->rotation());
    player->currentSpeed = running->speed = fastest;
    if (!isReverse) return;
    road->ReverseMoveDirection(true);
    character->isRunBack = true;
  }
  static std::vector<Ref<Ground>> laid() {  // returns the active pieces, which are top-level objects
    std::vector<Ref<Ground>> pieces;
    for (auto& o : world.roots())
      if (auto piece = o->get<Ground>(); piece && o->isActive()) pieces.push_back(piece);
    return pieces;
  }
  void fillPits() {
    for (auto& piece : laid()) {
      // The child also marks a piece as done, so calling this after every frame costs little and
      // doesn't stack floors.
      if (piece->object().find("Fill")) continue;
      auto fill = SceneObject::create("Fill", &piece->object());
      auto& nodes = piece->trackNodes[0].nodes;
      for (size_t i = 0; i + 1 < nodes.size(); ++i) {
        Vec3 from = nodes[i]->position(), to = nodes[i + 1]->position(), middle = (from + to) * 0.5f;
        // The ray starts 1 above the middle of the segment and reaches 2 below it. If it meets the
        // Ground layer, the segment has a floor already.
        if (Physics::ray(middle + Vec3::up, Vec3::down, 3, 1u << Layer::Ground)) continue;
        // The floor is half a unit longer than the segment at both ends, so it overlaps its
        // neighbours and leaves no gap at a bend.
        auto floor = block({-6, -0.5f, -distance(from, to) / 2 - 0.5f}, {6, 0, distance(from, to) / 2 + 0.5f}, fill);
        floor->object().setPosition(middle - Vec3{0, 0.25f, 0});
        floor->object().setRotation(Quat::looking(to - from));
      }
    }
  }
  float fromRoad() const {  // the hero's distance from the middle of the road
    float least = 1e9f;
    for (auto& piece : laid())
      for (size_t i = 0; i + 1 < piece->trackNode.size(); ++i) {
        Vec3 from = piece->trackNode[i]->position(), way = piece->trackNode[i + 1]->position() - from;
        // Projects the hero onto the segment and limits the result to its ends. For a segment from
        // z = 0 to 50 and a hero at z = 60, 1.2 becomes 1, and the distance is measured to the end
        // node. Two nodes at the same position would lead to a division by 0.
        float along = way == Vec3::zero ? 0 : clamp01(dot(at() - from, way) / way.lengthSquared());
        least = std::min(least, distance(at(), from + way * along));
      }
    return least;
  }
  // The pieces have to be gone at once, as laid would still find them in the next run. The static
  // settings of Master and CharacterState outlive the hero and are therefore put back by hand.
  void clear() {
    destroyNow(Ref<SceneObject>(&player->object()));
    for (auto& piece : laid()) destroyNow(Ref<SceneObject>(&piece->object()));
    road->isReverse = false;
    road->curGround = road->endGround = road->newMapGround = nullptr;
    Master::gameMode = GameMode::NormalRun;
    Master::GameState = GameState::Running;
    CharacterState::speedMultiplier = 1;
  }

  // The lane is -1, 0 or 1 from left to right, and the rate is in frames per second.
  struct Way {
    bool isReverse, flies;
    int lane;
    float rate;
  };
  void run(int theme, int map, Way way) {
    SCOPED_TRACE("Road_" + std::to_string(theme) + "_" + std::to_string(map) + (way.isReverse ? " reversed" : "") +
                 (way.flies ? " flying" : "") + " lane " + std::to_string(way.lane) + " rate " +
                 std::to_string(int(way.rate)));
    lay(theme, map, way.isReverse);
    character->trackId = way.lane;
    if (way.flies)
      character->isFly = true, character->flyHeight = 8, character->flySpeed = 2 * fastest,
      character->flySpeedMultiplier = 1;
    float covered = 0, speed = way.flies ? 2 * fastest : fastest, worst = 0;
    Vec3 before = at();
    Ref<Ground> piece = road->curGround;
    int seams = 0;
    // Lasts as long as 500 units take at full speed, about 16 seconds on foot and 8 in flight. The
    // 400 expected below leave a fifth of that for losses.
    for (float t = 0; t < 500 / speed; t += 1 / way.rate) {
      world.frame(1 / double(way.rate));
      // Pieces are added during the run, and their pits must be filled before the hero gets there.
      fillPits();
      covered += distance(at(), before);
      before = at();
      // The distance includes height, so the flying height of 8 is taken off. In an outer lane, 3
      // from the middle, about 0.5 remains of the 8.5.
      worst = std::max(worst, fromRoad() - (way.flies ? 8 : 0));
      if (road->curGround != piece) ++seams, piece = road->curGround;
      // A hero this far off won't come back, so the rest of the run would tell nothing new.
      if (worst > 20) break;
    }
    EXPECT_LT(worst, 7) << "z " << at().z << " after " << covered;
    EXPECT_GT(covered, 400);
    EXPECT_GE(seams, 1);
    clear();
  }
};

TEST_F(Runners, StayOnRoadOnEveryPiece) {
  for (auto [theme, map] : pieces()) {
    // The lane has no loop of its own but changes from run to run: -1, 0, 1, -1 and so on through
    // the 20 runs of a piece.
    int turn = 0;
    for (float rate : {5, 10, 30, 60, 240})
      for (bool isReverse : {false, true})
        for (bool flies : {false, true}) run(theme, map, {isReverse, flies, turn++ % 3 - 1, rate});
  }
}

// The road in this test has a right-angled corner, to the left or right, between two straight parts.
TEST_F(Runners, TakeRightAngledCornersOnEveryLane) {
  auto turnedAs = [](Ref<Ground> piece, std::vector<float> headings) {
    for (size_t i = 0; i < headings.size(); ++i) piece->trackNode[i]->setEulerAngles({0, headings[i], 0});
  };
  for (float side : {1.f, -1.f})
    for (bool isReverse : {false, true})
      for (float speed : {31.f, 62.f})
        for (int lane : {-1, 0, 1})
          for (float rate : {5, 10, 15, 30, 60, 144, 240}) {
            SCOPED_TRACE(testing::Message() << "to " << side << (isReverse ? " reversed" : "") << " speed " << speed
                                            << " lane " << lane << " rate " << rate);
            // Node 2 is the corner itself. It keeps the heading of the first part, and the nodes
            // after it have that of the second.
            Path corner{{0, 0, 0}, {0, 0, 50}, {0, 0, 100}, {side * 50, 0, 100}, {side * 100, 0, 100}};
            // This is the piece the hero reaches second: the one before the corner piece in a
            // reversed run, otherwise the one after it.
            Path behind = isReverse ? Path{{0, 0, -400}, {0, 0, -200}, {0, 0, 0}}
                                    : Path{{side * 100, 0, 100}, {side * 250, 0, 100}, {side * 500, 0, 100}};
            auto piece = addPiece({corner}, false), next = addPiece({behind}, false);
            for (auto p : {piece, next})
              for (auto& w : p->trackNodes[0].waypoints) w.halfWidth = 5;
            for (auto p : {piece, next}) p->curRoadID = -1, p->Reset(1), p->moveSpeed = speed;
            // turnedAs changes trackNode, the nodes of the selected path, so it comes after Reset
            // has selected path 1.
            turnedAs(piece, {0, 0, 0, side * 90, side * 90});
            if (!isReverse) turnedAs(next, {side * 90, side * 90, side * 90});
            auto floor = block({-600, -1, -600}, {600, 0, 600});
            addPlayer(isReverse ? Vec3{side * 95, 0.02f, 100} : Vec3{0, 0.02f, 5});
            if (isReverse) {
              player->object().setEulerAngles({0, side * 90, 0});
              road->ReverseMoveDirection(true);
              // In a reversed run, nextGround leads to the piece that comes next for the hero,
              // although it lies before this one on the road.
              piece->nextGround = next;
              character->isRunBack = true;
            }
            character->trackId = lane;
            player->currentSpeed = running->speed = speed;
            // The hero covers about 300 units, 95 of them before the corner. That leads to x =
            // 205, or to z = -105 in a reversed run, so the limits below allow a loss of about 45.
            play(300 / speed, rate);
            EXPECT_EQ(road->curGround, next);
            if (isReverse) {
              EXPECT_NEAR(at().x, float(lane) * 3, 0.5f);  // left and right aren't swapped
              EXPECT_LT(at().z, -60);
            } else {
              // On a road towards positive x, right is towards negative z: lane 1 runs at z = 97
              // after a right turn and at 103 after a left turn.
              EXPECT_NEAR(at().z, 100 - side * float(lane) * 3, 0.5f);
              EXPECT_GT(at().x * side, 160);
            }
            // clear removes just the hero and the pieces, so this floor would stay under the next
            // run.
            destroyNow(Ref<SceneObject>(&floor->object()));
            clear();
          }
}

}  // namespace game
