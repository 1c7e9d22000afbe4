/*
 * Lists the stored fields of a scenery layout and of the records inside it. The group holds six
 * lists, and an object in buildList can hold component settings with an animation clip, so reading
 * the group reads the whole tree.
 */
#include "game/leveldata/records/BuildGroupData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

// animClip is a record itself. A null pointer counts as an absent field, while the numbers always
// have a value.
RECORD_KEYS(BuildComponentInfoData, moveType, rotateType, target, speed, acceration, activeDis, animClip)

RECORD_KEYS(BuildInfoData, buildName, localPosition, localRotation, localScale, buildCompInfo)

RECORD_KEYS(DeadTriggerData, name, localPosition, localRotation, localScale, colliderCenter, colliderSize,
            resurrectPosition)

RECORD_KEYS(BoxColliderData, name, localPosition, localRotation, localScale, colliderCenter, colliderSize)

RECORD_KEYS(RoadChangeData, swipeDir, localPosition, localRotation, localScale, colliderCenter, colliderSize)

RECORD_KEYS(RoadSplineData, localPosition, localRotation, localScale, colliderCenter, colliderSize, splineNodesPos,
            splineNodesRot, speed, trackId)

RECORD_KEYS(FishPushData, type, localPosition, localRotation, localScale, colliderCenter, colliderSize)

RECORD_KEYS(BuildGroupData, (ShowDistance, "BuildShowDistance"), (buildList, hidden), (deadZone, hidden),
            (boxCollider, hidden), (roadChange, hidden), (roadSpline, hidden), (fishPush, hidden))

}  // namespace game
