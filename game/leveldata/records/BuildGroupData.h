// A scenery layout for a road piece: objects, zones that kill the hero, colliders and triggers.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"

namespace game {

struct BuildComponentInfoData : IDataSerializable {
  int moveType = 0, rotateType = 0;
  Vec3 target;
  float speed = 0, acceration = 0, activeDis = 0;
  std::shared_ptr<ObstacleAnimClipData> animClip;

  // RECORD_KEYS in the .cpp file lists the fields for this. A new field must be added there too,
  // or it is neither read nor written.
  void Serialize(DataSerializer&) override;
};
using BuildComponentFactory = DefaultDataSerializableFactory<BuildComponentInfoData>;

struct BuildInfoData : IDataSerializable {
  DataText buildName;
  // The rotation has three components here, while the zones and triggers below use a Quat.
  Vec3 localPosition, localRotation, localScale;
  // Null if the object has no component settings, so check it before use.
  std::shared_ptr<BuildComponentInfoData> buildCompInfo;

  void Serialize(DataSerializer&) override;
};
using BuildInfoFactory = DefaultDataSerializableFactory<BuildInfoData>;

struct DeadTriggerData : IDataSerializable {
  DataText name;
  Vec3 localPosition;
  // Starts as four zeros, which is not the identity rotation, and stays that way if the key is
  // missing.
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, colliderCenter, colliderSize, resurrectPosition;

  void Serialize(DataSerializer&) override;
};
using DeadTriggerFactory = DefaultDataSerializableFactory<DeadTriggerData>;

// Has the same fields as DeadTriggerData except for resurrectPosition.
struct BoxColliderData : IDataSerializable {
  DataText name;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, colliderCenter, colliderSize;

  void Serialize(DataSerializer&) override;
};
using BoxColliderFactory = DefaultDataSerializableFactory<BoxColliderData>;

struct RoadChangeData : IDataSerializable {
  int swipeDir = 0;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, colliderCenter, colliderSize;

  void Serialize(DataSerializer&) override;
};
using RoadChangeFactory = DefaultDataSerializableFactory<RoadChangeData>;

struct RoadSplineData : IDataSerializable {
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, colliderCenter, colliderSize;
  // Positions and rotations are read under separate keys, so the lengths of the two lists can
  // differ. Compare them before pairing nodes by index.
  DataList<Vec3> splineNodesPos;
  DataList<Quat> splineNodesRot;
  float speed = 0;
  int trackId = 0;

  void Serialize(DataSerializer&) override;
};
using RoadSplineFactory = DefaultDataSerializableFactory<RoadSplineData>;

struct FishPushData : IDataSerializable {  // stored, but not used
  // Apart from this field, the record has the same fields as RoadChangeData, which has swipeDir
  // instead.
  int type = 0;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, colliderCenter, colliderSize;

  void Serialize(DataSerializer&) override;
};
using FishPushFactory = DefaultDataSerializableFactory<FishPushData>;

// The root record of a layout. Its six lists hold the records above, except
// BuildComponentInfoData, which belongs to an entry of buildList.
struct BuildGroupData : IDataSerializable {
  // Stored as "BuildShowDistance", so the key can't be derived from the field's name.
  float ShowDistance = 0;
  DataRecords<BuildInfoData> buildList;
  DataRecords<DeadTriggerData> deadZone;
  DataRecords<BoxColliderData> boxCollider;
  DataRecords<RoadChangeData> roadChange;
  DataRecords<RoadSplineData> roadSpline;
  DataRecords<FishPushData> fishPush;

  void Serialize(DataSerializer&) override;
};
using BuildGroupFactory = DefaultDataSerializableFactory<BuildGroupData>;

}  // namespace game
