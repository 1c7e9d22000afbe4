#include "game/leveldata/editor/DataFactories.h"

#include "game/leveldata/records/ObstacleComponentFieldInfoData1.h"
#include "game/road/model/Segment.h"

namespace game {

using TrackChunkFactory = DefaultDataSerializableFactory<TrackChunk>;
using TrackWaypointFactory = DefaultDataSerializableFactory<TrackWaypoint>;
using TrackChunkStartPositionFactory = DefaultDataSerializableFactory<TrackChunkStartPosition>;

using Entry = std::pair<std::string_view, const IDataSerializableFactory*>;
static const std::vector<Entry>& all() {
#define ENTRY(Name) {#Name, &Name::Instance()},
  static const std::vector<Entry> factories{ENGINE_EACH(
      ENTRY, SegmentFactory, TrackChunkFactory, TrackWaypointFactory, TrackChunkStartPositionFactory,
      TrackMeshGeneratorFactory, RoadShoulderMeshGeneratorFactory, SidewallMeshGeneratorFactory,
      ExtraSidewallMeshGeneratorFactory, WaypointModifierFactory, ObstacleGroupFactory,
      ObstacleComponentFieldInfoFactory, TriggerTargetFactory, ObstacleAnimClipFactory, ChangePointExMotionDataFactory,
      ObstacleContainerFieldInfoFactory, ObstacleTriggerInfoFactory, SimpleMonsterGeneratorInfoFactory,
      MonsterGeneratorConfigInfoFactory, MonsterGeneratorInfoFactory, ExecuteConfigInfoFactory, BaseMovePathInfoFactory,
      ChangeCameraAttriInfoFactory, CameraParameterRecorderFactory, BuildGroupFactory, BuildInfoFactory,
      BuildComponentFactory, DeadTriggerFactory, BoxColliderFactory, RoadChangeFactory, RoadSplineFactory,
      FishPushFactory, MonsterFieldInfoFactory, EnemyControlFactory, BossAttackRandomFactory, BossRewardFactory,
      EnemyContainerFactory, BossDataFactory, BossDataDropVOFactory, BossDataDropItemVOFactory, PickupSpawnGroupFactory,
      PropSpawnInfoFactory, BuffPropInfoFactory, PlebDataFactory, PlebDataPickupVOFactory, SwicthRoadModeFactory,
      StoryControlFactory, TutorialShowFactory, CatchObstacleInfoFactory, BrokenLineAnimEventFactory,
      ObstacleMoreDataFactory, ObstacleComponentCurvedFactory, ObstacleComponentDebuffFactory,
      ObstacleMultiAnimDataFactory, ObstacleMultiAnimTriggerDataFactory, KeyframeAnimAttributeFactory)};
#undef ENTRY
  return factories;
}

const IDataSerializableFactory* DataFactories::Find(std::string_view name) {
  for (auto& [n, factory] : all())
    if (n == name) return factory;
  return nullptr;
}
std::string DataFactories::NameOf(const IDataSerializableFactory& wanted) {
  for (auto& [name, factory] : all())
    if (factory == &wanted) return std::string(name);
  return {};
}

}  // namespace game
