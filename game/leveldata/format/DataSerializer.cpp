/*
 * Moves records to and from DataObject trees, using the same Serialize function of a record for
 * both directions, or shows the fields to a visitor. Each entry point opens a Session, which sets
 * the mode of the shared serializer. The record then calls an overload for each field, which reads
 * or writes the tree in `dataObject`; for nested records, SerializeFields swaps in the child's
 * tree. Trees come from a pool, so they must be turned into bytes or copied into fields before the
 * outermost session ends.
 */
#include "game/leveldata/format/DataSerializer.h"

#include <cstring>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/leveldata/format/DataSerializerPool.h"

namespace game {

bool DataSerializer::insideSerialize = false, DataSerializer::insideDeserialize = false;

std::string_view dataFieldName(std::string_view key) {
  while (key.ends_with(' ')) key.remove_suffix(1);
  return key;
}

// The mode, the visitor and the current tree live in this one object, so two threads must not read
// or write records at the same time.
DataSerializer& DataSerializer::Single() {
  static DataSerializer dataSerializer;
  return dataSerializer;
}

// The state of a single read or write. The destructor restores the previous state, even after an exception.
//
// Callers shouldn't start a read within a read, or a write within a write. If they do, an error is logged, but it still
// works, because the pooled objects are only returned when the outermost read or write ends.
struct DataSerializer::Session {
  // A visit passes true for `isWriting`, but it sets neither flag, takes no tree from the pool and
  // isn't reported as nested. It can therefore run during a read or write.
  Session(bool isWriting, DataFieldVisitor* visitor = nullptr)
      : before(Single()), wasInsideSerialize(insideSerialize), wasInsideDeserialize(insideDeserialize) {
    bool& inside = isWriting ? insideSerialize : insideDeserialize;
    if (inside && !visitor)
      Log::error(isWriting ? "Nested Serialize() not supported" : "Nested Deserialize() not supported");
    if (!visitor) inside = true;
    Single().writeMode = isWriting;
    Single().visitor = visitor;
    Single().dataObject = visitor ? nullptr : DataSerializerPool::GetDataObject();
  }
  ~Session() {
    Single() = before;
    insideSerialize = wasInsideSerialize;
    insideDeserialize = wasInsideDeserialize;
    // Relies on the flags restored just above. After a read inside a write, `insideSerialize` is
    // true again, so the trees of the unfinished write aren't returned.
    if (!insideSerialize && !insideDeserialize) DataSerializerPool::ReturnAllAllocatedObjects();
  }
  Session(const Session&) = delete;

  DataSerializer before;
  bool wasInsideSerialize, wasInsideDeserialize;
};

std::shared_ptr<IDataSerializable> DataSerializer::Deserialize(std::string_view bytes,
                                                               const IDataSerializableFactory& factory) {
  Session session(false);
  auto root = DataObject::FromBytes(bytes);
  return root ? Single().ReadRecord(root, factory) : nullptr;
}
// Fills an existing record, so the type stored in the root isn't looked at. If the file's format
// is too new, the record stays as it was. If a field throws a DataError, the fields read before it
// keep their new values.
void DataSerializer::Deserialize(IDataSerializable& record, std::string_view bytes) {
  Session session(false);
  if (auto root = DataObject::FromBytes(bytes)) Single().SerializeFields(root, record);
}
std::string DataSerializer::Serialize(IDataSerializable& record, const IDataSerializableFactory& factory) {
  Session session(true);
  return DataObject::ToBytes(*Single().WriteRecord(&record, factory));
}
std::string DataSerializer::Serialize(IDataSerializable& record) {
  Session session(true);
  record.Serialize(Single());
  return DataObject::ToBytes(*Single().dataObject);
}
// There is no tree during a visit, so each overload has to check `visitor` before it touches
// `dataObject`.
void DataSerializer::Visit(IDataSerializable& record, DataFieldVisitor& visitor) {
  Session session(true, &visitor);
  record.Serialize(Single());
}

// ---- Plain fields --------------------------------------------------------------------------------

template <class V> void DataSerializer::VisitValue(std::string_view key, OptionalField<V>& field) {
  // A list filled with push_back isn't marked as present yet, so the flag is brought up to date
  // first. The visitor gets a pointer to the flag, because changes through the plain V pointer
  // bypass the assignment operator that would set it.
  field.isPresent = field.IsPresent();
  visitor->OnValue(key, *typeOf<V>(), static_cast<V*>(&field), &field.isPresent);
}
void DataSerializer::Serialize(std::string_view key, bool& field) {
  if (visitor) return visitor->OnValue(key, *typeOf<bool>(), &field, nullptr);
  // Stored as the Int 0 or 1, since there is no type for a single bool. When reading, the field
  // itself serves as the default, so a missing key keeps its current value.
  if (writeMode)
    dataObject->SetInt(key, field);
  else
    field = dataObject->GetInt(key, field) != 0;
}
void DataSerializer::Serialize(std::string_view key, int32_t& field) {
  if (visitor) return visitor->OnValue(key, *typeOf<int32_t>(), &field, nullptr);
  if (writeMode)
    dataObject->SetInt(key, field);
  else
    field = dataObject->GetInt(key, field);
}
void DataSerializer::Serialize(std::string_view key, float& field) {
  if (visitor) return visitor->OnValue(key, *typeOf<float>(), &field, nullptr);
  if (writeMode)
    dataObject->SetFloat(key, field);
  else
    field = dataObject->GetFloat(key, field);
}
void DataSerializer::Serialize(std::string_view key, DataText& field) {
  if (visitor) return VisitValue(key, field);
  // Null makes the writer omit the entry. An empty text that is marked as present is written, and
  // the assignment below marks it as present again after reading.
  if (writeMode) return dataObject->SetString(key, field.IsPresent() ? std::make_shared<std::string>(field) : nullptr);
  if (auto text = dataObject->GetString(key, nullptr)) field = *text;
}
// Files hold the name of the enumerator. Its number can therefore change, but renaming it makes
// older files fail with a DataError.
void DataSerializer::SerializeEnum(std::string_view key, Type& type, void* field) {
  if (visitor) return visitor->OnValue(key, type, field, nullptr);
  int32_t value;
  // Copies bytes because the real type of the field is unknown here. It must be an enum of four
  // bytes.
  std::memcpy(&value, field, sizeof value);
  if (writeMode) {
    auto name = type.enumeratorName(value);
    return dataObject->SetString(key, name.empty() ? nullptr : std::make_shared<std::string>(name));
  }
  auto text = dataObject->GetString(key, nullptr);
  if (!text) return;
  int64_t member;
  if (!type.member(*text, member)) throw DataError(std::string(type.name) + " has no member " + *text);
  value = int32_t(member);
  std::memcpy(field, &value, sizeof value);
}

void DataSerializer::SerializeFloats(std::string_view key, Type& type, float* field, int count) {
  if (visitor) return visitor->OnValue(key, type, field, nullptr);
  if (writeMode) {
    auto stored = DataSerializerPool::GetFloatArray(count);
    std::copy(field, field + count, stored->begin());
    return dataObject->SetFloatArray(key, stored);
  }
  auto stored = dataObject->GetFloatArray(key, nullptr);
  // A list of another length is ignored, which also keeps the copy from running past the end of
  // the field.
  if (stored && int(stored->size()) == count) std::copy(stored->begin(), stored->end(), field);
}
// These overloads pass the address of the first component, so the others must follow it directly
// in memory.
void DataSerializer::Serialize(std::string_view key, Vec2& v) { SerializeFloats(key, *typeOf<Vec2>(), &v.x, 2); }
void DataSerializer::Serialize(std::string_view key, Vec3& v) { SerializeFloats(key, *typeOf<Vec3>(), &v.x, 3); }
void DataSerializer::Serialize(std::string_view key, Vec4& v) { SerializeFloats(key, *typeOf<Vec4>(), &v.x, 4); }
void DataSerializer::Serialize(std::string_view key, Quat& q) { SerializeFloats(key, *typeOf<Quat>(), &q.x, 4); }
void DataSerializer::Serialize(std::string_view key, Colour& c) { SerializeFloats(key, *typeOf<Colour>(), &c.r, 4); }

void DataSerializer::Serialize(std::string_view key, Colour8& c) {
  if (visitor) return visitor->OnValue(key, *typeOf<Colour8>(), &c, nullptr);
  if (writeMode) {
    auto stored = DataSerializerPool::GetIntArray(4);
    *stored = {c.r, c.g, c.b, c.a};
    return dataObject->SetIntArray(key, stored);
  }
  auto stored = dataObject->GetIntArray(key, nullptr);
  if (!stored || stored->size() != 4) return;
  auto& s = *stored;
  c = {uint8_t(s[0]), uint8_t(s[1]), uint8_t(s[2]), uint8_t(s[3])};
}

void DataSerializer::Serialize(std::string_view key, SceneObject& o) {
  if (visitor) return;
  Vec3 p = o.localPosition(), s = o.localScale();
  Quat q = o.localRotation();
  if (writeMode)
    return dataObject->SetFloatArray(key, std::make_shared<std::vector<float>>(std::initializer_list<float>{
                                              // Position is at 0 to 2, scale at 3 to 5 and
                                              // rotation at 6 to 9. The reading code below relies
                                              // on this order and on the total of ten.
                                              p.x, p.y, p.z, s.x, s.y, s.z, q.x, q.y, q.z, q.w}));
  auto stored = dataObject->GetFloatArray(key, nullptr);
  if (!stored || stored->size() != 10) return;
  auto& v = *stored;
  o.setLocalPosition({v[0], v[1], v[2]});
  o.setLocalScale({v[3], v[4], v[5]});
  o.setLocalRotation({v[6], v[7], v[8], v[9]});
}

// ---- Lists ---------------------------------------------------------------------------------------

template <class T> static DataArrayRef<T> stored(const DataList<T>& list) {
  // Null stands for an absent list, which the writer omits. A list that is present but empty
  // becomes an empty array, which is written with a count of 0.
  return list.IsPresent() ? std::make_shared<std::vector<T>>(list) : nullptr;
}

// The lists are copied, because the pooled arrays are overwritten by the next read.
void DataSerializer::Serialize(std::string_view key, DataList<float>& list) {
  if (visitor) return VisitValue(key, list);
  if (writeMode) return dataObject->SetFloatArray(key, stored(list));
  // A missing key empties the list and removes its mark, whereas lists of ints, strings and
  // vectors keep their contents.
  if (auto array = dataObject->GetFloatArray(key, nullptr))
    list = *array;
  else
    list.Remove();
}
void DataSerializer::Serialize(std::string_view key, DataList<int32_t>& list) {
  if (visitor) return VisitValue(key, list);
  if (writeMode) return dataObject->SetIntArray(key, stored(list));
  if (auto array = dataObject->GetIntArray(key, nullptr)) list = *array;
}
void DataSerializer::Serialize(std::string_view key, DataList<std::string>& list) {
  if (visitor) return VisitValue(key, list);
  if (writeMode) return dataObject->SetStringArray(key, stored(list));
  if (auto array = dataObject->GetStringArray(key, nullptr)) list = *array;
}
void DataSerializer::Serialize(std::string_view key, DataList<bool>& list) {
  if (visitor) return VisitValue(key, list);
  if (writeMode) return dataObject->SetBoolArray(key, stored(list));
  if (auto array = dataObject->GetBoolArray(key, nullptr))
    list = *array;
  else
    list.Remove();
}

template <class T> void DataSerializer::SerializeVectors(std::string_view key, DataList<T>& list) {
  if (visitor) return VisitValue(key, list);
  // 3 for Vec3 and 4 for Quat. T must consist of floats alone, because elements are copied as raw
  // memory.
  constexpr size_t each = sizeof(T) / sizeof(float);
  if (writeMode) {
    if (!list.IsPresent()) return dataObject->SetFloatArray(key, nullptr);
    auto flat = std::make_shared<std::vector<float>>(list.size() * each);
    if (!list.empty()) std::memcpy(flat->data(), static_cast<void*>(list.data()), list.size() * sizeof(T));
    return dataObject->SetFloatArray(key, flat);
  }
  auto flat = dataObject->GetFloatArray(key, nullptr);
  if (!flat) return;
  // The division drops an incomplete element: for Vec3, 7 floats give 7 / 3 = 2 vectors, and the
  // last float is ignored.
  std::vector<T> made(flat->size() / each);
  if (!made.empty()) std::memcpy(static_cast<void*>(made.data()), flat->data(), made.size() * sizeof(T));
  list = std::move(made);
}
void DataSerializer::Serialize(std::string_view key, DataList<Vec3>& list) { SerializeVectors(key, list); }
void DataSerializer::Serialize(std::string_view key, DataList<Quat>& list) { SerializeVectors(key, list); }

// ---- Records -------------------------------------------------------------------------------------

void DataSerializer::SerializeFields(const DataObjectRef& tree, IDataSerializable& record) {
  // The parent's tree has to come back afterwards, or the parent's later fields would use the
  // child's tree. If Serialize throws, the line that restores it is skipped, but the destructor of
  // the session then resets the whole serializer.
  auto parent = std::exchange(dataObject, tree);
  record.Serialize(*this);
  dataObject = parent;
}
DataObjectRef DataSerializer::WriteRecord(IDataSerializable* record, const IDataSerializableFactory& factory) {
  auto tree = DataSerializerPool::GetDataObject();
  if (!record) return tree;  // a null element of a list is stored as an empty record
  tree->type = factory.GetSerializableType(*record);
  SerializeFields(tree, *record);
  return tree;
}
std::shared_ptr<IDataSerializable> DataSerializer::ReadRecord(const DataObjectRef& tree,
                                                              const IDataSerializableFactory& factory) {
  auto record = factory.GetInstance(tree->type);
  if (record)
    SerializeFields(tree, *record);
  else
    Log::error("Unable to build IDataSerializableObject of type " + std::to_string(tree->type));
  // For an unknown type this is null. In a list, the null keeps its place, so the elements after
  // it don't move.
  return record;
}

// Handles a single record, a list and a list of lists in one shape, as rows of records: a single
// record is [[r]] and a list is [[a, b]]. `field` translates between this shape and the real
// field.
void DataSerializer::SerializeRecords(std::string_view key, const DataRecordField& field) {
  if (visitor) return visitor->OnRecords(key, field);
  if (writeMode) {
    auto records = field.get();
    if (!records) return;
    auto rows = std::make_shared<std::vector<DataObjectRow>>();
    for (auto& row : *records) {
      rows->emplace_back();
      // WriteRecord switches `dataObject` to the child and back, so the calls below add to the
      // parent's tree.
      for (auto& record : row) rows->back().push_back(WriteRecord(record.get(), field.factory));
    }
    // A single record needs a row with an element, and a list needs one row, even if that row is
    // empty. Otherwise at() throws.
    if (field.type == DataType::Object)
      dataObject->SetDataObject(key, rows->at(0).at(0));
    else if (field.type == DataType::ObjectArray)
      dataObject->SetDataObjectArray(key, std::make_shared<DataObjectRow>(rows->at(0)));
    else
      dataObject->SetDataObjectArray2(key, rows);
    return;
  }

  std::vector<DataObjectRow> trees;
  if (field.type == DataType::Object) {
    if (auto tree = dataObject->GetDataObject(key, nullptr))
      trees = {{tree}};
    else
      return;
  } else if (field.type == DataType::ObjectArray) {
    if (auto row = dataObject->GetDataObjectArray(key, nullptr))
      trees = {*row};
    else
      return;
  } else {
    if (auto rows = dataObject->GetDataObjectArray2(key, nullptr))
      trees = *rows;
    else
      return;
  }
  DataRecordField::Rows records;
  for (auto& row : trees) {
    records.emplace_back();
    for (auto& tree : row) records.back().push_back(ReadRecord(tree, field.factory));
  }
  // Comes last, so an exception from a nested record, or a missing key above, leaves this field as
  // it was.
  field.set(records);
}

}  // namespace game
