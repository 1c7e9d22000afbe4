// A frame of the run with 300 obstacles around the hero. Once all obstacles of a layout have been created, the layout
// should take almost no time.
#include <benchmark/benchmark.h>

#include "engine/data/Templates.h"
#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnManager.h"

using namespace game;

static void layoutOf(benchmark::State& state) {
  SceneObject::create("Road")->add<GroundManager>()->setEnabled(false);
  SceneObject::create("Player")->add<PlayerControl>()->setEnabled(false);
  spawn("Spawns/SpawnManager");
  Master::SetState(GameState::Running);
  ObstacleGroupData data;
  for (int i = 0; i < state.range(0); ++i) {
    auto info = std::make_shared<ObstacleComponentFieldInfoData>();
    info->obstacleID = 1 + i % 3;
    info->localPosition = {float(i % 3) * 3 - 3, 0, float(i / 3) * 2};
    info->localRotation = {};
    info->localScale = Vec3::one;
    data.obstacleInfoList.push_back(info);
  }
  auto layout = SceneObject::create("Layout")->add<ObstacleGroup>();
  layout->CreateObstacleGroup(data, true);
  layout->ShowObstacles();
  for (int i = 0; i < 10; ++i) world.frame(0.02);
  for (auto _ : state) world.frame(0.02);
  Master::SetState(GameState::None);
  world.clear();
}
BENCHMARK(layoutOf)->Arg(0)->Arg(300)->Unit(benchmark::kMicrosecond);
