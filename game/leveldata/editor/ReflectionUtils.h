// The fields of a record as the level editor shows them.
#pragma once
#include "game/leveldata/format/DataSerializer.h"

namespace game {

// A field that holds a list or rows of records.
struct DataSerializableArrayInfo {
  std::shared_ptr<IDataSerializable> data;  // the record it belongs to
  std::string fieldName, niceFieldName;     // as in "waypoints" and "Waypoints"
  DataRecordField field;
};
// A nested record that is shown as an object of its own.
struct DataSerializableNonInlineInfo {
  std::shared_ptr<IDataSerializable> data;
  std::string niceFieldName;
  DataRecordField field;
};

class ReflectionUtils {
 public:
  // With the lists of its nested records, one level deep: "Outer.Inner".
  static std::vector<DataSerializableArrayInfo> GetArrayFields(const std::shared_ptr<IDataSerializable>&);
  static std::vector<DataSerializableNonInlineInfo> GetNonInlineFields(const std::shared_ptr<IDataSerializable>&);

  // Null unless the record has a field of that name and exactly that type.
  template <class T> static T* GetField(IDataSerializable* record, std::string_view name) {
    return static_cast<T*>(fieldOf(record, name, *typeOf<T>()));
  }
  template <class T> static T GetFieldValue(IDataSerializable* record, std::string_view name, T otherwise) {
    T* field = GetField<T>(record, name);
    return field ? *field : otherwise;
  }
  static std::string NiceFieldName(std::string_view);     // "obstacleInfoList": "Obstacle Info List"
  static std::string ToString(const IDataSerializable&);  // its class

 private:
  static void* fieldOf(IDataSerializable*, std::string_view name, const Type&);
};

}  // namespace game
