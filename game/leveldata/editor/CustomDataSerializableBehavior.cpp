#include "game/leveldata/editor/CustomDataSerializableBehavior.h"

#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/road/model/Segment.h"

namespace game {

static Ref<DataSerializableArrayBehavior> containingList(const SceneObject& element) {
  return element.parent() ? element.parent()->get<DataSerializableArrayBehavior>() : nullptr;
}
static int rowNumber(const SceneObject& row) { return std::atoi(row.name.c_str()); }  // the name looks like "1-Chunks"

// ---- Waypoints -------------------------------------------------------------------------------------
static bool isZeroAngle(float degrees) { return std::abs(deltaAngle(0, degrees)) < 1e-3f; }

// Returns a waypoint's rotation, corrected if it is the first or last waypoint of its chunk.
static Quat correctedRotation(Quat rotation, bool isFirst, bool isLast, int chunk, int chunkCount,
                              const std::function<std::optional<Quat>()>& previousChunkEnd) {
  Vec3 angles = rotation.toEuler();
  if (isFirst && chunk == 0) return {};
  if (isFirst) {  // the chunk continues the previous one, so it needs the same roll
    auto end = previousChunkEnd();
    if (!end) return rotation;
    float roll = end->toEuler().z;
    bool isRight = isZeroAngle(angles.x) && isZeroAngle(angles.y) && isZeroAngle(angles.z - roll);
    return isRight ? rotation : Quat::fromEuler(0, 0, roll);
  }
  if (!isLast) return rotation;
  if (chunk == chunkCount - 1)
    return isZeroAngle(angles.x) && isZeroAngle(angles.z) ? rotation : Quat::fromEuler(0, angles.y, 0);
  return isZeroAngle(angles.x) ? rotation : Quat::fromEuler(0, angles.y, angles.z);
}

CustomDataSerializableBehavior::Record CustomDataSerializableWaypointBehavior::Update(
    Ref<DataSerializableBehavior> behavior, const Record& record, bool& hasChanged) {
  auto chunk = behavior->FindParentWithDataOfType<TrackChunk>();
  auto waypoints = containingList(behavior->object());
  auto row = chunk ? containingList(chunk->object()) : nullptr;
  if (!waypoints || !row || !behavior->FindParentWithDataOfType<SegmentSequence>()) return record;
  auto chunks = row->GetSortedProxies();
  int chunkIndex = row->IndexOf(*chunk), index = waypoints->IndexOf(*behavior);
  if (chunkIndex < 0 || index < 0) return record;

  auto changed = std::make_shared<DataBox<TrackWaypoint>>(static_cast<DataBox<TrackWaypoint>&>(*record));
  TrackWaypoint& w = changed->value;
  auto previousChunkEnd = [&]() -> std::optional<Quat> {
    auto before = chunks[size_t(chunkIndex - 1)]->GetArrayBehavior("waypoints");
    auto points = before ? before->GetSortedProxies() : std::vector<Ref<DataSerializableProxyBehavior>>();
    if (points.size() < 2) return std::nullopt;
    return points.back()->object().localRotation();
  };
  bool isFirst = index == 0, isLast = index == int(waypoints->GetSortedProxies().size()) - 1;
  Quat rotation = correctedRotation(w.rotation, isFirst, isLast, chunkIndex, int(chunks.size()), previousChunkEnd);
  if (isFirst && !(w.position == Vec3())) {
    w.position = {};
    behavior->object().setLocalPosition({});
    hasChanged = true;
  }
  if (!(rotation == w.rotation)) {
    w.rotation = rotation;
    behavior->object().setLocalRotation(rotation);
    hasChanged = true;
  }
  return hasChanged ? changed : record;
}

void CustomDataSerializableWaypointBehavior::OnDrawGizmos(Ref<DataSerializableBehavior> behavior,
                                                          const Record& record) {
  auto& frame = behavior->object().matrix();
  float width = static_cast<DataBox<TrackWaypoint>&>(*record).value.halfWidth * 2;
  SceneView::Box(frame, {}, {width, 1, 1}, Colour::magenta);
  SceneView::Box(frame, {0, 0, 1}, {0.5f, 0.5f, 1}, Colour::green);
}

// ---- Chunks ----------------------------------------------------------------------------------------
static std::shared_ptr<TrackChunk> placedChunk(const DataSerializableBehavior& behavior) {
  auto segment = behavior.FindParentDataWithDataOfType<SegmentSequence>();
  auto row = containingList(behavior.object());
  if (!segment || !row) return nullptr;
  int index = row->IndexOf(behavior), track = rowNumber(row->object());
  if (index < 0 || track < 0 || track >= segment->GetTrackCount()) return nullptr;
  return segment->GetTrackChunkByNumber(index, false, track);
}

void CustomDataSerializableTrackChunkBehavior::Init(Ref<DataSerializableBehavior> behavior, const Record& record) {
  bool hasChanged = false;
  Update(behavior, record, hasChanged);
}
CustomDataSerializableBehavior::Record CustomDataSerializableTrackChunkBehavior::Update(
    Ref<DataSerializableBehavior> behavior, const Record& record, bool& hasChanged) {
  auto chunk = placedChunk(*behavior);
  auto& o = behavior->object();
  if (!chunk || (o.localPosition() == chunk->position && o.localRotation() == chunk->rotation)) return record;
  o.setLocalPosition(chunk->position);
  o.setLocalRotation(chunk->rotation);
  hasChanged = true;
  return record;
}

void CustomDataSerializableTrackChunkStartPositionBehavior::OnDrawGizmos(Ref<DataSerializableBehavior> behavior,
                                                                         const Record&) {
  SceneView::Sphere(behavior->object().matrix(), 1.5f, Colour::blue);
}

std::shared_ptr<CustomDataSerializableBehavior> CustomDataSerializableBehaviorFactory::GetCustomBehavior(
    const IDataSerializable* record) {
  if (!record) return nullptr;
  if (typeid(*record) == typeid(DataBox<TrackWaypoint>))
    return std::make_shared<CustomDataSerializableWaypointBehavior>();
  if (typeid(*record) == typeid(TrackChunk)) return std::make_shared<CustomDataSerializableTrackChunkBehavior>();
  if (typeid(*record) == typeid(DataBox<TrackChunkStartPosition>))
    return std::make_shared<CustomDataSerializableTrackChunkStartPositionBehavior>();
  if (dynamic_cast<const ObstacleGroupData*>(record))
    return std::make_shared<CustomDataSerializableObstacleGroupBehavior>();
  return nullptr;
}

}  // namespace game
