// Reads and writes records. Use it only on the main thread, and finish one read or write before you start the next.
#pragma once
#include <functional>
#include <optional>
#include <string_view>

#include "game/common/Common.h"
#include "game/leveldata/format/DataObject.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

template <class F> struct DataRecordOf {  // the class of the records in a field
  using Type = F;
};
template <class T> struct DataRecordOf<std::shared_ptr<T>> : DataRecordOf<T> {};
template <class T> struct DataRecordOf<std::vector<T>> : DataRecordOf<T> {};
template <class V> struct DataRecordOf<OptionalField<V>> : DataRecordOf<V> {};
template <class F>
concept HoldsDataRecords = requires(typename DataRecordOf<F>::Type& record, DataSerializer& s) { record.Serialize(s); };
template <class F>
concept AlwaysPresentData = (isList<F> && !HoldsDataRecords<F>) || std::is_same_v<F, std::string>;
template <class F>
concept DataEnum = std::is_enum_v<F> && sizeof(F) == sizeof(int);  // must be declared with ENUM

// How the level editor treats a field that contains records. It ignores lists unless `isListed` is set, and shows their
// records as objects only if `isVisible` is set as well. An empty list is shown only if `isEditable` is set. A single
// record is shown as an object of its own unless `isInline` is set.
struct DataFieldOptions {
  bool isListed = true;
  bool isVisible = true, isEditable = true, isInline = true;
};

// Gives access to a field that contains records of any class: a single record, a list or rows of records. Records held
// by value are copied. Those held by pointer are shared.
struct DataRecordField {
  using Row = std::vector<std::shared_ptr<IDataSerializable>>;
  using Rows = std::vector<Row>;
  DataType type;  // Object, ObjectArray or ObjectArray2
  const IDataSerializableFactory& factory;
  DataFieldOptions options;
  std::function<std::optional<Rows>()> get;  // returns nullopt if the field is absent
  std::function<void(const Rows&)> set;      // throws a DataError if a record has the wrong class
};

// Returns the field's name, which is the key without trailing spaces.
std::string_view dataFieldName(std::string_view key);

// Receives the fields of a record, in the order in which they are stored.
struct DataFieldVisitor {
  virtual ~DataFieldVisitor() = default;
  // `isPresent` is null unless the field is a string or list. Visitors may change both the field and `isPresent`.
  virtual void OnValue(std::string_view key, Type&, void* field, bool* isPresent) = 0;
  virtual void OnRecords(std::string_view key, const DataRecordField&) = 0;
};

class DataSerializer {
 public:
  // Reads a record from the contents of a file. Returns null if the file's format is too new or if the factory doesn't
  // know the record's type. May throw a DataError if the file is damaged.
  static std::shared_ptr<IDataSerializable> Deserialize(std::string_view bytes, const IDataSerializableFactory&);
  // Does nothing if the file's format is too new.
  static void Deserialize(IDataSerializable& record, std::string_view bytes);
  static std::string Serialize(IDataSerializable& record, const IDataSerializableFactory&);
  static std::string Serialize(IDataSerializable& record);
  static void Visit(IDataSerializable& record, DataFieldVisitor&);

  bool WriteMode() const { return writeMode; }
  bool ReadMode() const { return !writeMode; }

  // These functions read or write a field. If the key is missing or its value has a different type, the field keeps its
  // value. The exceptions are lists of float and bool, which become absent.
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
  void Serialize(std::string_view key, SceneObject&);  // position, scale and rotation relative to the parent
  template <DataEnum E> void Serialize(std::string_view key, E&);
  template <AlwaysPresentData V> void Serialize(std::string_view key, V&);
  // For fields that contain records: std::shared_ptr<X>, X by value, a list of either, or a list of such lists.
  template <HoldsDataRecords F>
  void Serialize(
      std::string_view key, F& field,
      const IDataSerializableFactory& = DefaultDataSerializableFactory<typename DataRecordOf<F>::Type>::Instance(),
      DataFieldOptions = {});

 private:
  struct Session;  // the state of a single read or write
  void SerializeEnum(std::string_view key, Type&, void* field);
  void SerializeFloats(std::string_view key, Type&, float* field, int count);
  template <class V> void VisitValue(std::string_view key, OptionalField<V>&);
  template <class T> void SerializeVectors(std::string_view key, DataList<T>&);
  void SerializeRecords(std::string_view key, const DataRecordField&);
  DataObjectRef WriteRecord(IDataSerializable*, const IDataSerializableFactory&);
  std::shared_ptr<IDataSerializable> ReadRecord(const DataObjectRef&, const IDataSerializableFactory&);
  void SerializeFields(const DataObjectRef&, IDataSerializable&);

  static DataSerializer& Single();
  static bool insideSerialize, insideDeserialize;
  bool writeMode = false;
  DataObjectRef dataObject;  // the record that is being read or written
  DataFieldVisitor* visitor = nullptr;
};

// ---- Conversions between fields and records of any class ------------------------------------------

template <class T> std::shared_ptr<IDataSerializable> toDataRecord(const std::shared_ptr<T>& record) { return record; }
template <class T> std::shared_ptr<IDataSerializable> toDataRecord(const T& value) {
  return std::make_shared<DataBox<T>>(value);
}
template <class T> void fromDataRecord(std::shared_ptr<T>& field, const std::shared_ptr<IDataSerializable>& record) {
  auto own = std::dynamic_pointer_cast<T>(record);
  if (record && !own) throw DataError("the class of a record doesn't match its field");
  field = own;
}
template <class T> void fromDataRecord(T& field, const std::shared_ptr<IDataSerializable>& record) {
  auto box = dynamic_cast<DataBox<T>*>(record.get());
  if (!box) throw DataError("the class of a record doesn't match its field");
  field = box->value;
}

template <class F> struct DataRecordAccess {  // a single record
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
template <class V> struct DataRecordAccess<OptionalField<V>> {
  static constexpr DataType type = DataRecordAccess<V>::type;
  static std::optional<DataRecordField::Rows> Get(const OptionalField<V>& field) {
    if (!field.IsPresent()) return {};
    return DataRecordAccess<V>::Get(field);
  }
  static void Set(OptionalField<V>& field, const DataRecordField::Rows& rows) {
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
                               DataFieldOptions options) {
  using Access = DataRecordAccess<F>;
  SerializeRecords(key, {Access::type, factory, options, [&field] { return Access::Get(field); },
                         [&field](const DataRecordField::Rows& rows) { Access::Set(field, rows); }});
}
template <DataEnum E> void DataSerializer::Serialize(std::string_view key, E& field) {
  SerializeEnum(key, *typeOf<E>(), &field);
}
template <AlwaysPresentData V> void DataSerializer::Serialize(std::string_view key, V& field) {
  if (bool isPresent = true; visitor) return visitor->OnValue(key, *typeOf<V>(), &field, &isPresent);
  OptionalField<V> value(std::move(field));
  Serialize(key, value);
  field = std::move(value);
}

}  // namespace game
