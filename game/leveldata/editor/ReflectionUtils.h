// Gives the level editor access to the fields of a record.
#pragma once
#include "game/leveldata/format/DataSerializer.h"

namespace game {

// A field that contains a list of records or a list of such lists.
struct DataSerializableArrayInfo {
  std::shared_ptr<IDataSerializable> data;  // the record that has this field
  std::string fieldName, niceFieldName;     // for example "waypoints" and "Waypoints"
  DataRecordField field;
};
// A field with a nested record that is shown as a separate object.
struct DataSerializableNonInlineInfo {
  std::shared_ptr<IDataSerializable> data;
  std::string niceFieldName;
  DataRecordField field;
};

class ReflectionUtils {
 public:
  // Includes the lists inside nested records, one level deep. Their `niceFieldName` looks like "Outer.Inner".
  static std::vector<DataSerializableArrayInfo> GetArrayFields(const std::shared_ptr<IDataSerializable>&);
  static std::vector<DataSerializableNonInlineInfo> GetNonInlineFields(const std::shared_ptr<IDataSerializable>&);

  // Returns null if the record has no field with this name and exactly this type.
  template <class T> static T* GetField(IDataSerializable* record, std::string_view name) {
    return static_cast<T*>(findField(record, name, *typeOf<T>()));
  }
  template <class T> static T GetFieldValue(IDataSerializable* record, std::string_view name, T defaultValue) {
    T* field = GetField<T>(record, name);
    return field ? *field : defaultValue;
  }
  static std::string NiceFieldName(std::string_view);     // turns "obstacleInfoList" into "Obstacle Info List"
  static std::string ToString(const IDataSerializable&);  // returns the name of the record's class

 private:
  static void* findField(IDataSerializable*, std::string_view name, const Type&);
};

}  // namespace game
