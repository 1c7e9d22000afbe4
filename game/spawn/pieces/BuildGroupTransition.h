// Converts scenery layouts between stored records and in-game objects.
#pragma once
#include "game/common/Common.h"

namespace game {

class DeadTrigger;
class RoadChangeTrigger;
struct BoxColliderData;
struct BuildInfo;
struct BuildInfoData;
struct DeadTriggerData;
struct RoadChangeData;

struct BuildGroupTransition {
  static BuildInfo TransBuildInfo(const BuildInfoData&);
  static std::shared_ptr<BuildInfoData> TransBuildInfoData(const BuildInfo&);

  // The next three functions set up an existing object and its collider.
  static void TransDeadTriggerInfo(const DeadTriggerData&, Ref<DeadTrigger>);
  static void TransBoxColliderInfo(const BoxColliderData&, Ref<SceneObject>);
  static void TransRoadChangeInfo(const RoadChangeData&, Ref<RoadChangeTrigger>);
  static std::shared_ptr<DeadTriggerData> TransDeadTriggerData(const DeadTrigger&);
  static std::shared_ptr<BoxColliderData> TransBoxColliderData(const SceneObject&);
  static std::shared_ptr<RoadChangeData> TransRoadChangeData(const RoadChangeTrigger&);
};

}  // namespace game
