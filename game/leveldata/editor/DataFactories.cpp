#include "game/leveldata/editor/DataFactories.h"

#include "game/leveldata/records/ObstacleComponentFieldInfoData1.h"
#include "game/road/model/Segment.h"

namespace game {

using TrackChunkFactory = DefaultDataSerializableFactory<TrackChunk>;
using TrackWaypointFactory = DefaultDataSerializableFactory<TrackWaypoint>;
using TrackChunkStartPositionFactory = DefaultDataSerializableFactory<TrackChunkStartPosition>;

using Entry = std::pair<std::string_view, const IDataSerializableFactory*>;
static const std::vector<Entry>& all() {
#define F(Name) {#Name, &Name::Instance()},
  static const std::vector<Entry> factories{
      F(SegmentFactory) F(TrackChunkFactory) F(TrackWaypointFactory) F(TrackChunkStartPositionFactory)
          F(TrackMeshGeneratorFactory) F(RoadShoulderMeshGeneratorFactory) F(SidewallMeshGeneratorFactory)
              F(ExtraSidewallMeshGeneratorFactory) F(WaypointModifierFactory) F(ObstacleGroupFactory) F(
                  ObstacleComponentFieldInfoFactory) F(TriggerTargetFactory) F(ObstacleAnimClipFactory)
                  F(ChangePointExMotionDataFactory) F(ObstacleContainerFieldInfoFactory) F(
                      ObstacleTriggerInfoFactory) F(SimpleMonsterGeneratorInfoFactory)
                      F(MonsterGeneratorConfigInfoFactory) F(MonsterGeneratorInfoFactory) F(
                          ExecuteConfigInfoFactory) F(BaseMovePathInfoFactory) F(ChangeCameraAttriInfoFactory)
                          F(CameraParameterRecorderFactory) F(BuildGroupFactory) F(BuildInfoFactory) F(
                              BuildComponentFactory) F(DeadTriggerFactory) F(BoxColliderFactory)
                              F(RoadChangeFactory) F(RoadSplineFactory) F(FishPushFactory) F(
                                  MonsterFieldInfoFactory) F(EnemyControlFactory) F(BossAttackRandomFactory)
                                  F(BossRewardFactory) F(EnemyContainerFactory) F(BossDataFactory)
                                      F(BossDataDropVOFactory) F(BossDataDropItemVOFactory) F(
                                          PickupSpawnGroupFactory) F(PropSpawnInfoFactory)
                                          F(BuffPropInfoFactory) F(PlebDataFactory) F(PlebDataPickupVOFactory)
                                              F(SwicthRoadModeFactory) F(StoryControlFactory)
                                                  F(TutorialShowFactory) F(CatchObstacleInfoFactory)
                                                      F(BrokenLineAnimEventFactory) F(ObstacleMoreDataFactory)
                                                          F(ObstacleComponentCurvedFactory)
                                                              F(ObstacleComponentDebuffFactory)
                                                                  F(ObstacleMultiAnimDataFactory)
                                                                      F(ObstacleMultiAnimTriggerDataFactory)
                                                                          F(KeyframeAnimAttributeFactory)};
#undef F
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
