/*
 * Switches a road piece between its layouts and takes it through one cycle of use. `SetObstacleID`
 * stores the choice and starts a routine that turns off the other layouts and shows the chosen
 * ones a frame later. `OnDisableObstacle` ends the cycle: it clears the scenery, then the
 * additional layouts, then the chosen obstacles. `OnPutbackObstaclesObstacleOver` is the last
 * step, and `additionalGroups_` holds it back until the additional layouts are done.
 */
#include "game/spawn/pieces/Obstacles.h"

#include "engine/core/Text.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/road/baking/RoadBakingReceiver.h"
#include "game/road/model/Segment.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pieces/BuildGroup.h"

namespace game {

REGISTER(Obstacles)

static Ref<SceneObject> at(const std::vector<Ref<SceneObject>>& layouts, int i) {
  // An index out of range gives null, so -1 works as "no layout" without a special case.
  return i >= 0 && i < int(layouts.size()) ? layouts[size_t(i)] : nullptr;
}

static void deactivateOthers(const std::vector<Ref<SceneObject>>& layouts, int chosen) {
  // If `chosen` is -1, it matches no index, and all active layouts are turned off.
  for (int i = 0; i < int(layouts.size()); ++i)
    if (auto layout = at(layouts, i); i != chosen && layout && layout->isSelfActive()) layout->setActive(false);
}

void Obstacles::onCreate() { ground = get<Ground>(); }

void Obstacles::onFrame() {
  // `isShowObstacles` is set below after the first showing, so the distance check runs until it
  // succeeds once.
  if (isShowObstacles || !obstacleGroup || !ground) return;
  if (!playerTrans) {
    auto player = PlayerControl::Instance();
    if (!player) return;
    playerTrans = &player->object();
  }
  auto start = ground->StartPoint();
  // Squared lengths are compared, which avoids a square root: for a distance of 300, the squared
  // length must be below 90,000.
  float near = obstacleGroup->ShowDistance;
  if (!start || (playerTrans->position() - start->position()).lengthSquared() >= near * near) return;
  obstacleGroup->ShowObstacles();
  isShowObstacles = true;
}

// ---- Showing and clearing layouts -------------------------------------------------------------------
void Obstacles::SetObstacleID(int obstacleId, int buildId, BuildLoadType buildLoadType) {
  this->buildLoadType = buildLoadType;
  // IDs become indices: obstacle 3 and scenery 0 give `ID` 2 and `buildId` -1, so no scenery is
  // shown.
  ID = obstacleId - 1;
  this->buildId = buildId - 1;
  isInDisable = false;  // set it now, because the road piece may be retired before its layouts are active
  startRoutine("SetActive");
}

Routine Obstacles::SetActive() {
  deactivateOthers(obstacle, ID);
  deactivateOthers(build, buildId);
  co_await nextFrame();
  showObstacleLayout();
  showBuildLayout();
}

void Obstacles::showObstacleLayout() {
  auto layout = at(obstacle, ID);
  if (!layout) return;
  layout->setActive(true);
  // The group is remembered even if its obstacles aren't shown now, so `OnDisableObstacle` still
  // clears it.
  obstacleGroup = layout->get<ObstacleGroup>();
  if (obstacleGroup && PlayerControl::Instance() && Master::GameState != GameState::LevelComplete)
    obstacleGroup->ShowObstacles();
}

void Obstacles::showAdditionalLayout(int obstacleId) {
  auto layout = at(obstacle, obstacleId - 1);
  if (!layout) return;
  layout->setActive(true);
  auto group = layout->get<ObstacleGroup>();
  if (!group || !PlayerControl::Instance() || Master::GameState == GameState::LevelComplete) return;
  group->ShowObstacles();
  // The chosen layout is left out because `OnDisableObstacle` clears it separately. The search
  // keeps a layout that is requested twice from being listed and cleared twice.
  if (group != obstacleGroup &&
      std::find(additionalGroups_.begin(), additionalGroups_.end(), group) == additionalGroups_.end())
    additionalGroups_.push_back(group);
}
// Clearing a layout calls `OnPutbackObstaclesObstacleOver`, which retires the road piece if `additionalGroups_` is
// empty. So a layout is removed from the list only after it has been cleared.
void Obstacles::putBackAdditionalGroups() {
  while (!additionalGroups_.empty()) {
    auto group = additionalGroups_.back();
    if (group) group->PutbackObstacles();
    // `OnPutbackObstaclesObstacleOver` deactivates only the layout at `ID`, so additional ones are
    // turned off here.
    if (group) group->object().setActive(false);
    additionalGroups_.pop_back();
  }
}

void Obstacles::showBuildLayout() {
  auto layout = at(build, buildId);
  if (!layout) return;
  layout->setActive(true);
  buildGroup = layout->get<BuildGroup>();
  if (!buildGroup) return;
  // `Init` comes first because it receives the load type that the next check depends on. If
  // loading isn't static, `BuildGroup::onFrame` shows the decorations by distance instead.
  buildGroup->Init(buildLoadType);
  if (!buildGroup->IsBuildLoadStatic()) return;
  if (auto baking = RoadBakingReceiver::Instance())
    buildGroup->SetRoadBakingData(baking->GetRoadBakingData(object().name, buildId));
  buildGroup->ShowBuild();
}

void Obstacles::StopObstacleCheckShow() {
  if (obstacleGroup) obstacleGroup->StopCheckShow();
  for (auto& group : additionalGroups_)
    if (group) group->StopCheckShow();
}

void Obstacles::OnDisableObstacle() {
  // A second call does nothing until `SetObstacleID` resets the flag, so the piece isn't returned
  // to its pool twice.
  if (isInDisable) return;
  isInDisable = true;
  if (auto scenery = std::exchange(buildGroup, nullptr)) scenery->DestroyBuild();
  putBackAdditionalGroups();
  // Clearing the chosen layout leads to `OnPutbackObstaclesObstacleOver`. Without such a layout
  // nothing else would call it, and the piece would never reach its pool.
  if (auto group = std::exchange(obstacleGroup, nullptr))
    group->PutbackObstacles();
  else
    OnPutbackObstaclesObstacleOver();
}

void Obstacles::OnPutbackObstaclesObstacleOver() {
  if (!additionalGroups_.empty()) return;
  if (auto layout = at(obstacle, ID)) layout->setActive(false);
  if (auto pools = AssetManager::Instance()) pools->addObject(&object(), true);
}

std::string Obstacles::GetObstacleName() const {
  auto layout = at(obstacle, ID);
  return object().name + (layout ? layout->name : "");
}

// ---- For handmade pieces ----------------------------------------------------------------------------
static int layoutNumber(const SceneObject& layout) {
  int number = 0;
  // Reads the part before the hyphen: "2" for "2-crates". A name without a hyphen is read whole.
  readText(number, std::string_view(layout.name).substr(0, layout.name.find('-')));
  return number;
}

void Obstacles::InitObstacleGroups() {
  auto holder = object().find("Obstacles");
  if (!holder) return VelkarLog::Error("请将所有障碍方案放于 “Obstacles”下！");
  obstacle = holder->children();
  // The sort is stable, so layouts with the same number keep their order in the scene.
  std::stable_sort(obstacle.begin(), obstacle.end(),
                   [](auto& a, auto& b) { return layoutNumber(*a) < layoutNumber(*b); });
  for (size_t p = 0; p < obstacle.size(); ++p) {
    auto& name = obstacle[p]->name;
    // Layouts "1-bridge" and "4-crates" become "1-bridge" and "2-crates". If there is no hyphen,
    // `npos + 1` wraps to 0 and the whole name is kept after the new number.
    if (layoutNumber(*obstacle[p]) != int(p) + 1) name = std::to_string(p + 1) + "-" + name.substr(name.find('-') + 1);
  }
}

void Obstacles::RenameObstacle() {
  for (size_t p = 0; p < obstacle.size(); ++p) {
    if (!obstacle[p]) continue;
    auto& name = obstacle[p]->name;
    VelkarLog::Log(name);
    // Uses the position in the list: an unnumbered third layout "crates" becomes "3-crates".
    // Existing numbers aren't changed, even if they don't match the position.
    if (name.find('-') == std::string::npos) name = std::to_string(p + 1) + "-" + name;
  }
}

void Obstacles::HideObstacles() {
  for (auto& layout : obstacle) {
    if (!layout) continue;
    if (auto group = layout->get<ObstacleGroup>()) group->SerializeObstacles();
    layout->setActive(false);
  }
}

}  // namespace game
