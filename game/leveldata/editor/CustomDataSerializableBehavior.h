// Additional rules for editing a record in the level editor. For example, waypoints at the ends of a road chunk
// can't be rotated freely. Each class of records can have its own rules.
#pragma once
#include "game/leveldata/editor/ReflectionUtils.h"

namespace game {

class DataSerializableBehavior;

class CustomDataSerializableBehavior {
 public:
  using Record = std::shared_ptr<IDataSerializable>;
  virtual ~CustomDataSerializableBehavior() = default;
  virtual void Init(Ref<DataSerializableBehavior>, const Record&) {}
  virtual Record Update(Ref<DataSerializableBehavior>, const Record& record, bool& /*hasChanged*/) { return record; }
  virtual void OnDrawGizmos(Ref<DataSerializableBehavior>, const Record&) {}
  // Return true if the object's rotation, position or scale may differ from the default. Otherwise, it is reset every
  // frame.
  virtual bool UseTransformRotation() const { return false; }
  virtual bool UseTransformPosition() const { return false; }
  virtual bool UseTransformScale() const { return false; }
};

class CustomDataSerializableWaypointBehavior final : public CustomDataSerializableBehavior {
 public:
  Record Update(Ref<DataSerializableBehavior>, const Record&, bool& hasChanged) override;
  void OnDrawGizmos(Ref<DataSerializableBehavior>, const Record&) override;
  bool UseTransformRotation() const override { return true; }
  bool UseTransformPosition() const override { return true; }
};

// Keeps the object at the chunk's position on the road.
class CustomDataSerializableTrackChunkBehavior final : public CustomDataSerializableBehavior {
 public:
  void Init(Ref<DataSerializableBehavior>, const Record&) override;
  Record Update(Ref<DataSerializableBehavior>, const Record&, bool& hasChanged) override;
  bool UseTransformRotation() const override { return true; }
  bool UseTransformPosition() const override { return true; }
};

class CustomDataSerializableTrackChunkStartPositionBehavior final : public CustomDataSerializableBehavior {
 public:
  void OnDrawGizmos(Ref<DataSerializableBehavior>, const Record&) override;
  bool UseTransformPosition() const override { return true; }
};

class CustomDataSerializableObstacleGroupBehavior final : public CustomDataSerializableBehavior {};

struct CustomDataSerializableBehaviorFactory {
  // Returns null for most records, which have no additional rules.
  static std::shared_ptr<CustomDataSerializableBehavior> GetCustomBehavior(const IDataSerializable*);
};

}  // namespace game
