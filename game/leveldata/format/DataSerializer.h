// Reads and writes records. One read or write at a time, on the main thread.
#pragma once
#include <functional>
#include <optional>
#include <string_view>

#include "game/common/Common.h"
#include "game/leveldata/format/DataObject.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

template <class F> struct DataRecordOf { using Type = F; };  // the record class of a field that holds records
template <class T> struct DataRecordOf<std::shared_ptr<T>> : DataRecordOf<T> {};
template <class T> struct DataRecordOf<std::vector<T>> : DataRecordOf<T> {};
template <class V> struct DataRecordOf<OrNone<V>> : DataRecordOf<V> {};
template <class F>
concept HoldsDataRecords = requires(typename DataRecordOf<F>::Type& record, DataSerializer& s) {
  record.Serialize(s);
};
template <class F>
concept AlwaysPresentData = (isList<F> && !HoldsDataRecords<F>) || std::is_same_v<F, std::string>;
template <class F>
concept DataEnum = std::is_enum_v<F> && sizeof(F) == sizeof(int);  // listed with ENUM

// How the level editor treats a field that holds records.
struct DataFieldMarker {
  bool isListed = true;  // its records become objects of their own
  bool isVisible = true, isEditable = true, isInline = true;
};

// A field that holds records, whatever its class: one record, a list or rows. Values are given as copies.
struct DataRecordField {
  using Row = std::vector<std::shared_ptr<IDataSerializable>>;
  using Rows = std::vector<Row>;
  DataType type;  // Object, ObjectArray or ObjectArray2
  const IDataSerializableFactory& factory;
  DataFieldMarker marker;
  std::function<std::optional<Rows>()> get;  // none if the field is absent
  std::function<void(const Rows&)> set;      // throws DataError for a record of another class
};

std::string_view dataFieldName(std::string_view key);  // some keys end with a blank that the field's name lacks

// Is shown the fields of a record, in their order.
struct DataFieldVisitor {
  virtual ~DataFieldVisitor() = default;
  // `isPresent`: of a text or list, which may be absent; null for all others. Both may be changed.
  virtual void OnValue(std::string_view key, Type&, void* field, bool* isPresent) = 0;
  virtual void OnRecords(std::string_view key, const DataRecordField&) = 0;
};

class DataSerializer {
 public:
  // Reads a file; none if it is of a later version. Throws DataError for malformed bytes.
  static std::shared_ptr<IDataSerializable> Deserialize(std::string_view bytes, const IDataSerializableFactory&);
  static void Deserialize(IDataSerializable& record, std::string_view bytes);  // later version: no change
  static std::string Serialize(IDataSerializable& record, const IDataSerializableFactory&);
  static std::string Serialize(IDataSerializable& record);
  static void Visit(IDataSerializable& record, DataFieldVisitor&);

  bool WriteMode() const { return writeMode; }
  bool ReadMode() const { return !writeMode; }

  // A key that is missing or of another type leaves the field alone, except that a list of floats becomes absent.
  void Serialize(std::string_view key, bool&);
  void Serialize(std::string_view key, int32_t&);
  void Serialize(std::string_view key, float&);
  void Serialize(std::string_view key, Vec2&);
  void Serialize(std::string_view key, Vec3&);
  void Serialize(std::string_view key, Vec4&);
  void Serialize(std::string_view key, Quat&);
  void Serialize(std::string_view key, Colour&);
  void Serialize(std::string_view key, Colour8&);
  void Serialize(std::string_view key, DataText&);
  void Serialize(std::string_view key, DataList<float>&);
  void Serialize(std::string_view key, DataList<int32_t>&);
  void Serialize(std::string_view key, DataList<std::string>&);
  void Serialize(std::string_view key, DataList<bool>&);
  void Serialize(std::string_view key, DataList<Vec3>&);
  void Serialize(std::string_view key, DataList<Quat>&);
  void Serialize(std::string_view key, SceneObject&);  // its pose within its parent
  template <DataEnum E> void Serialize(std::string_view key, E&);
  template <AlwaysPresentData V> void Serialize(std::string_view key, V&);
  // Records: std::shared_ptr<X>, X by value, a list of either, or rows.
  template <HoldsDataRecords F>
  void Serialize(
      std::string_view key, F& field,
      const IDataSerializableFactory& = DefaultDataSerializableFactory<typename DataRecordOf<F>::Type>::Instance(),
      DataFieldMarker = {});

 private:
  struct Use;  // one read or write: restores all that it changes
  void SerializeEnum(std::string_view key, Type&, void* field);
  void SerializeFloats(std::string_view key, Type&, float* field, int count);
  template <class V> void Show(std::string_view key, OrNone<V>&);
  template <class T> void SerializeVectors(std::string_view key, DataList<T>&);
  void SerializeRecords(std::string_view key, const DataRecordField&);
  DataObjectRef WriteRecord(IDataSerializable*, const IDataSerializableFactory&);
  std::shared_ptr<IDataSerializable> ReadRecord(const DataObjectRef&, const IDataSerializableFactory&);
  void SerializeInside(const DataObjectRef&, IDataSerializable&);

  static DataSerializer& Single();
  static bool insideSerialize, insideDeserialize;
  bool writeMode = false;
  DataObjectRef dataObject;  // the tree at hand
  DataFieldVisitor* visitor = nullptr;
};

// ---- Between a field's own class and records of any class -----------------------------------------

template <class T> std::shared_ptr<IDataSerializable> toDataRecord(const std::shared_ptr<T>& record) { return record; }
template <class T> std::shared_ptr<IDataSerializable> toDataRecord(const T& value) {
  return std::make_shared<DataBox<T>>(value);
}
template <class T> void fromDataRecord(std::shared_ptr<T>& field, const std::shared_ptr<IDataSerializable>& record) {
  auto own = std::dynamic_pointer_cast<T>(record);
  if (record && !own) throw DataError("a record is of another class than its field");
  field = own;
}
template <class T> void fromDataRecord(T& field, const std::shared_ptr<IDataSerializable>& record) {
  auto box = dynamic_cast<DataBox<T>*>(record.get());
  if (!box) throw DataError("a record is of another class than its field");
  field = box->value;
}

template <class F> struct DataRecordAccess {  // one record
  static constexpr DataType type = DataType::Object;
  static std::optional<DataRecordField::Rows> Get(const F& field) {
    auto record = toDataRecord(field);
    if (!record) return {};
    return DataRecordField::Rows{{record}};
  }
  static void Set(F& field, const DataRecordField::Rows& rows) { fromDataRecord(field, rows.at(0).at(0)); }
};
template <class E> struct DataRecordAccess<std::vector<E>> {
  static constexpr DataType type = DataType::ObjectArray;
  static std::optional<DataRecordField::Rows> Get(const std::vector<E>& field) {
    DataRecordField::Row row;
    for (auto& e : field) row.push_back(toDataRecord(e));
    return DataRecordField::Rows{row};
  }
  static void Set(std::vector<E>& field, const DataRecordField::Rows& rows) {
    std::vector<E> made(rows.at(0).size());
    for (size_t i = 0; i < made.size(); ++i) fromDataRecord(made[i], rows[0][i]);
    field = std::move(made);
  }
};
template <class E> struct DataRecordAccess<std::vector<std::vector<E>>> {
  static constexpr DataType type = DataType::ObjectArray2;
  static std::optional<DataRecordField::Rows> Get(const std::vector<std::vector<E>>& field) {
    DataRecordField::Rows rows;
    for (auto& row : field) rows.push_back(DataRecordAccess<std::vector<E>>::Get(row)->at(0));
    return rows;
  }
  static void Set(std::vector<std::vector<E>>& field, const DataRecordField::Rows& rows) {
    std::vector<std::vector<E>> made(rows.size());
    for (size_t i = 0; i < made.size(); ++i) DataRecordAccess<std::vector<E>>::Set(made[i], {rows[i]});
    field = std::move(made);
  }
};
template <class V> struct DataRecordAccess<OrNone<V>> {
  static constexpr DataType type = DataRecordAccess<V>::type;
  static std::optional<DataRecordField::Rows> Get(const OrNone<V>& field) {
    if (!field.IsPresent()) return {};
    return DataRecordAccess<V>::Get(field);
  }
  static void Set(OrNone<V>& field, const DataRecordField::Rows& rows) {
    V made;
    DataRecordAccess<V>::Set(made, rows);
    field = std::move(made);
  }
};
template <class E> struct DataRecordAccess<std::shared_ptr<std::vector<E>>> {  // a list that several records share
  using List = std::vector<E>;
  static constexpr DataType type = DataRecordAccess<List>::type;
  static std::optional<DataRecordField::Rows> Get(const std::shared_ptr<List>& field) {
    if (!field) return {};
    return DataRecordAccess<List>::Get(*field);
  }
  static void Set(std::shared_ptr<List>& field, const DataRecordField::Rows& rows) {
    auto made = std::make_shared<List>();
    DataRecordAccess<List>::Set(*made, rows);
    field = made;
  }
};

template <HoldsDataRecords F>
void DataSerializer::Serialize(std::string_view key, F& field, const IDataSerializableFactory& factory,
                               DataFieldMarker marker) {
  using Access = DataRecordAccess<F>;
  SerializeRecords(key, {Access::type, factory, marker, [&field] { return Access::Get(field); },
                         [&field](const DataRecordField::Rows& rows) { Access::Set(field, rows); }});
}
template <DataEnum E> void DataSerializer::Serialize(std::string_view key, E& field) {
  SerializeEnum(key, *typeOf<E>(), &field);
}
template <AlwaysPresentData V> void DataSerializer::Serialize(std::string_view key, V& field) {
  if (bool isPresent = true; visitor) return visitor->OnValue(key, *typeOf<V>(), &field, &isPresent);
  OrNone<V> value(std::move(field));
  Serialize(key, value);
  field = std::move(value);
}

}  // namespace game
