#include "game/spawn/pieces/BuildGroup.h"

#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Renderer.h"
#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/obstacles/triggers/RoadSplineTrigger.h"
#include "game/obstacles/triggers/RoadTriggers.h"
#include "game/road/baking/RoadBakingReceiver.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"
#include "game/road/mesh/TrackChunkBehavior.h"
#include "game/road/model/Segment.h"
#include "game/run/level/DeadTrigger.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/BuildGroupTransition.h"
#include "game/spawn/pool/CombineBuildMaterial.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(BuildInfo)
REGISTER(BuildGroup)

static constexpr float behindHeroCosine = -0.5f;  // cosine of 120 degrees, measured from the hero's direction

static const char roadChangeName[] = "变道触发器", roadSplineName[] = "道路引导";

template <class T> static Ref<T> createPart(const std::string& name, SceneObject& parent) {
  return SceneObject::create(name, &parent)->template add<T>();
}

// ---- The layout -------------------------------------------------------------------------------------
void BuildGroup::CreateBuildGroup(const std::shared_ptr<BuildGroupData>& data) {
  if (!data) return;
  buildList.clear();
  deadZone.clear();
  boxCollider.clear();
  roadChange.clear();
  roadSpline.clear();
  for (auto& build : data->buildList)
    if (build) buildList.push_back(BuildGroupTransition::TransBuildInfo(*build));
  for (auto& zone : data->deadZone) {
    if (!zone) continue;
    auto made = deadZone.emplace_back(createPart<DeadTrigger>(zone->name, object()));
    BuildGroupTransition::TransDeadTriggerInfo(*zone, made);
  }
  for (auto& box : data->boxCollider) {
    if (!box) continue;
    auto made = boxCollider.emplace_back(SceneObject::create(box->name, &object()));
    BuildGroupTransition::TransBoxColliderInfo(*box, made);
  }
  for (auto& change : data->roadChange) {
    if (!change) continue;
    auto made = roadChange.emplace_back(createPart<RoadChangeTrigger>(roadChangeName, object()));
    BuildGroupTransition::TransRoadChangeInfo(*change, made);
  }
  for (auto& spline : data->roadSpline) {
    if (!spline) continue;
    auto made = roadSpline.emplace_back(createPart<RoadSplineTrigger>(roadSplineName, object()));
    made->Deserialize(*spline, &object());
  }
  ShowDistance = data->ShowDistance;
}

void BuildGroup::Init(BuildLoadType buildLoadType) {
  builds.assign(buildList.size(), nullptr);
  this->buildLoadType = buildLoadType;
}

bool BuildGroup::IsBuildLoadStatic() const {
  auto chain = GroundManager::Instance();
  return buildLoadType == BuildLoadType::仅允许静态加载 || (chain && chain->IsBuildStatic());
}

// ---- Decorations ------------------------------------------------------------------------------------
Ref<SceneObject> BuildGroup::take(const BuildInfo& info) const {
  auto pools = SpawnManager::Instance();
  auto prefab = pools ? pools->GetBuildPrefab(info.buildName) : nullptr;
  return prefab ? pools->GetSpawnObjectByPrefab(prefab, true) : nullptr;
}

void BuildGroup::place(SceneObject& piece, const BuildInfo& info, Ref<SceneObject> parent) const {
  piece.setParent(parent, true);
  piece.name = info.buildName;
  piece.setLocalPosition(info.localPosition);
  piece.setLocalEulerAngles(info.localRotation);
  piece.setLocalScale(info.localScale);
  piece.setActive(true);
  if (auto motion = piece.get<BuildComponent>(); motion && info.buildCompInfo) motion->Deserialize(*info.buildCompInfo);
}

// ---- Showing decorations by distance ----------------------------------------------------------------
void BuildGroup::onFrame() {
  if (!Program::isPlaying || builds.size() != buildList.size() || IsBuildLoadStatic()) return;
  auto player = PlayerControl::Instance();
  if (!player) return;
  Vec3 hero = player->object().position(), ahead = player->object().forward();
  for (size_t i = 0; i < buildList.size(); ++i) {
    auto& info = buildList[i];
    auto& piece = builds[i];
    if (!info.isSpawned) {
      if ((object().toWorld(info.localPosition) - hero).lengthSquared() >= ShowDistance * ShowDistance) continue;
      info.isSpawned = true;
      info.isHide = false;
      piece = take(info);
      if (piece) place(*piece, info, &object());
    }
    if (info.isHide || !piece) continue;
    Vec3 away = piece->position() - hero;
    float far = ObstacleGroup::HideDistance;
    if (away.lengthSquared() <= far * far || dot(away.normalized(), ahead) >= behindHeroCosine) continue;
    info.isHide = true;
    SpawnManager::Instance()->PutbackSpawnObject(std::exchange(piece, nullptr));
  }
}

// ---- Showing all decorations at once ----------------------------------------------------------------
void BuildGroup::ShowBuild() {
  builds.resize(buildList.size());
  for (size_t i = 0; i < buildList.size(); ++i) {
    auto& info = buildList[i];
    auto piece = builds[i] = take(info);
    if (!piece) {
      VelkarLog::Error("建筑对象\"" + info.buildName + "\"不存在!");
      continue;
    }
    place(*piece, info, piece->tag == "Combine" ? findOrCreateGroup(info.buildName) : &object());
  }
  auto piece = object().parent();
  if (auto model = piece ? piece->find("model") : nullptr) applyRoadLightMaps(model);
  startRoutine("CombineMaterial");
}

Ref<SceneObject> BuildGroup::findOrCreateGroup(const std::string& name) {
  for (auto& group : combines)
    if (group && group->name == name) return group;
  return combines.emplace_back(SceneObject::create(name, &object()));
}

void BuildGroup::applyRoadLightMaps(Ref<SceneObject> model) const {
  if (roadBakingData)
    for (auto& chunk : model->getAllInChildren<TrackChunkBehavior>()) chunk->ShowStripsSeparately();
  size_t i = 0;
  for (auto& renderer : model->getAllInChildren<MeshRenderer>()) {
    auto* lit =
        roadBakingData && i < roadBakingData->roadBakingData.size() ? roadBakingData->roadBakingData[i].get() : nullptr;
    renderer->lightMapIndex = lit ? lit->lightmapIndex : -1;
    if (lit) renderer->lightMapScaleOffset = lit->lightmapTilingOffset;
    ++i;
  }
}

Routine BuildGroup::CombineMaterial() {
  for (size_t i = 0; i < combines.size(); ++i) {
    if (!combines[i] || combines[i]->childCount() <= 1) continue;
    combines[i]->add<CombineBuildMaterial>()->CombineWithLightMap();
    co_await nextFrame();
  }
}

void BuildGroup::DestroyBuild() {
  stopRoutine("CombineMaterial");
  for (auto& group : combines)
    if (auto merged = group ? group->get<CombineBuildMaterial>() : nullptr) merged->ResetChildMaterial();
  auto pools = SpawnManager::Instance();
  for (auto& piece : builds)
    if (auto taken = std::exchange(piece, nullptr); taken && pools) pools->PutbackSpawnObject(taken);
  for (auto& info : buildList) info.isSpawned = false;
  for (auto& group : combines) destroy(group);
  combines.clear();
  object().setActive(false);
}

// ---- For the level editor ---------------------------------------------------------------------------
void BuildGroup::collectRoadTriggers() {
  roadChange = object().getAllInChildren<RoadChangeTrigger>(true);
  roadSpline = object().getAllInChildren<RoadSplineTrigger>(true);
}

bool BuildGroup::CheckBuild(Ref<SceneObject> o) {
  collectRoadTriggers();
  auto isOn = [&](auto& part) { return part && &part->object() == o.get(); };
  return std::none_of(deadZone.begin(), deadZone.end(), isOn) &&
         std::none_of(roadChange.begin(), roadChange.end(), isOn) &&
         std::none_of(roadSpline.begin(), roadSpline.end(), isOn) &&
         std::find(boxCollider.begin(), boxCollider.end(), o) == boxCollider.end();
}

bool BuildGroup::CheckBuilds() {
  auto parts = object().children();
  return std::any_of(parts.begin(), parts.end(), [this](auto& part) { return CheckBuild(part); });
}

bool BuildGroup::CheckBuildGroup() const {
  auto parts = object().children();
  return std::all_of(parts.begin(), parts.end(), [](auto& part) { return bool(part->template get<DeadTrigger>()); });
}

// Removes the copy number: "Tree_01 (3)" becomes "Tree_01".
static std::string removeCopyNumber(const std::string& name) {
  auto bracket = name.find('(');
  std::string cut = bracket == std::string::npos || bracket == 0 ? name : name.substr(0, bracket);
  auto first = cut.find_first_not_of(' ');
  return first == std::string::npos ? "" : cut.substr(first, cut.find_last_not_of(' ') - first + 1);
}

void BuildGroup::SerializeBuilds() {
  std::vector<BuildInfo> made;
  auto parts = object().children();
  for (auto& part : parts) {
    if (!CheckBuild(part)) continue;
    auto& info = made.emplace_back(BuildInfo{removeCopyNumber(part->name), part->localPosition(),
                                             part->localEulerAngles(), part->localScale(), nullptr});
    if (auto motion = part->get<BuildComponent>()) {
      info.buildCompInfo = std::make_shared<BuildComponentInfo>();
      motion->Serialize(*info.buildCompInfo);
    }
    destroyNow(part);
  }
  if (!made.empty() || parts.empty()) buildList = std::move(made);
  TransBuildGroupData(get<DataSerializableProxyBehavior>());
}

void BuildGroup::TransBuildGroupData(Ref<DataSerializableProxyBehavior> target) {
  auto data = target ? std::dynamic_pointer_cast<BuildGroupData>(target->GetDataSerializable()) : nullptr;
  if (!data) return;
  collectRoadTriggers();
  DataRecords<BuildInfoData> pieces;
  DataRecords<DeadTriggerData> zones;
  DataRecords<BoxColliderData> boxes;
  DataRecords<RoadChangeData> changes;
  DataRecords<RoadSplineData> splines;
  for (auto& info : buildList) pieces.push_back(BuildGroupTransition::TransBuildInfoData(info));
  for (auto& zone : deadZone)
    if (zone) zones.push_back(BuildGroupTransition::TransDeadTriggerData(*zone));
  for (auto& box : boxCollider)
    if (box) boxes.push_back(BuildGroupTransition::TransBoxColliderData(*box));
  for (auto& change : roadChange) changes.push_back(BuildGroupTransition::TransRoadChangeData(*change));
  for (auto& spline : roadSpline) splines.push_back(spline->Serialize());
  data->buildList = std::move(pieces);
  data->deadZone = std::move(zones);
  data->boxCollider = std::move(boxes);
  data->roadChange = std::move(changes);
  data->roadSpline = std::move(splines);
  data->ShowDistance = ShowDistance;
}

void BuildGroup::TransBuildGroup() {
  if (auto proxy = get<DataSerializableProxyBehavior>())
    CreateBuildGroup(std::dynamic_pointer_cast<BuildGroupData>(proxy->GetDataSerializable()));
}

void BuildGroup::DeserializeBulids() {
  auto pools = SpawnManager::Instance();
  if (!pools || buildList.empty() || CheckBuilds()) return;
  pools->ImportLightData();
  auto road = object().parent();
  if (road && road->parent()) road = road->parent();
  if (!road) return;
  int buildId = 0;
  readText(buildId, std::string_view(object().name).substr(0, object().name.find('-')));
  if (auto baking = RoadBakingReceiver::Instance()) roadBakingData = baking->GetRoadBakingData(road->name, buildId);
  for (auto& info : buildList)
    if (auto piece = pools->GetBuildObjectInEdit(info.buildName)) place(*piece, info, &object());
  if (auto model = road->find("model")) applyRoadLightMaps(model);
}

void BuildGroup::CreateDeadZone() {
  auto zone = deadZone.emplace_back(createPart<DeadTrigger>("死亡陷阱", object()));
  DeadTriggerData defaults;
  defaults.name = zone->object().name;
  defaults.localScale = defaults.colliderSize = Vec3::one;
  BuildGroupTransition::TransDeadTriggerInfo(defaults, zone);
}

void BuildGroup::CreateCollision() {
  BoxColliderData defaults;
  defaults.name = "阻挡框";
  defaults.localScale = defaults.colliderSize = Vec3::one;
  auto box = boxCollider.emplace_back(SceneObject::create(defaults.name, &object()));
  BuildGroupTransition::TransBoxColliderInfo(defaults, box);
}

void BuildGroup::CreateRoadChangeTrigger() {
  RoadChangeData defaults;
  defaults.localScale = defaults.colliderSize = Vec3::one;
  BuildGroupTransition::TransRoadChangeInfo(defaults, createPart<RoadChangeTrigger>(roadChangeName, object()));
}

void BuildGroup::CreateRoadSplineTrigger() {
  auto trigger = createPart<RoadSplineTrigger>(roadSplineName, object());
  trigger->object().layer = Layer::Obstacle;
  trigger->object().add<BoxCollider>()->isTrigger = true;
  trigger->object().add<SplineObstacleInterpolator>();
}

}  // namespace game
