/*
 * Looks into records without knowing their classes, by sending visitors through
 * DataSerializer::Visit. One visitor collects the fields that contain records, from which the
 * lists for the editor are made. The other looks for a single value by name and type and yields a
 * pointer into the record, which is valid only as long as the record lives.
 */
#include "game/leveldata/editor/ReflectionUtils.h"

#include <cxxabi.h>

#include <cstdlib>

namespace game {
namespace {

struct RecordFieldCollector : DataFieldVisitor {  // collects all fields that contain records
  std::vector<std::pair<std::string, DataRecordField>> fields;
  // The visit runs in the constructor, so `fields` is complete as soon as the collector exists.
  explicit RecordFieldCollector(IDataSerializable& record) { DataSerializer::Visit(record, *this); }
  void OnValue(std::string_view, Type&, void*, bool*) override {}
  void OnRecords(std::string_view key, const DataRecordField& field) override {
    fields.emplace_back(dataFieldName(key), field);
  }
};

struct FieldFinder : DataFieldVisitor {
  std::string_view name;
  const Type& type;
  void* found = nullptr;
  FieldFinder(std::string_view name, const Type& type) : name(name), type(type) {}
  void OnValue(std::string_view key, Type& t, void* field, bool*) override {
    // Types are compared by address, so a field of a related or convertible type doesn't match.
    if (&t == &type && dataFieldName(key) == name) found = field;
  }
  void OnRecords(std::string_view, const DataRecordField&) override {}
};

// The recursive call passes false for `withNested`, which ends the search after one level. A list
// "items" in a nested record "config" appears as "Config.Items", with the nested record as its
// `data`.
void addLists(std::vector<DataSerializableArrayInfo>& into, const std::shared_ptr<IDataSerializable>& record,
              const std::string& outer, bool withNested) {
  for (auto& [name, field] : RecordFieldCollector(*record).fields) {
    auto niceName = outer + ReflectionUtils::NiceFieldName(name);
    if (field.type != DataType::Object) {
      if (field.options.isListed) into.push_back({record, name, niceName, field});
    } else if (auto nested = field.get(); nested && withNested) {
      // A nested record is presented as one row with one element, hence the two indices of 0.
      addLists(into, nested->at(0).at(0), niceName + ".", false);
    }
  }
}

}  // namespace

std::vector<DataSerializableArrayInfo> ReflectionUtils::GetArrayFields(
    const std::shared_ptr<IDataSerializable>& record) {
  std::vector<DataSerializableArrayInfo> lists;
  if (record) addLists(lists, record, "", true);
  return lists;
}
std::vector<DataSerializableNonInlineInfo> ReflectionUtils::GetNonInlineFields(
    const std::shared_ptr<IDataSerializable>& record) {
  std::vector<DataSerializableNonInlineInfo> nested;
  if (!record) return nested;
  // Nested records that are absent are skipped, so each entry has something to show.
  for (auto& [name, field] : RecordFieldCollector(*record).fields)
    if (field.type == DataType::Object && !field.options.isInline && field.get())
      nested.push_back({record, NiceFieldName(name), field});
  return nested;
}
void* ReflectionUtils::findField(IDataSerializable* record, std::string_view name, const Type& type) {
  if (!record) return nullptr;
  FieldFinder finder(name, type);
  DataSerializer::Visit(*record, finder);
  return finder.found;
}

// Each capital after the first character gets a space, even within an abbreviation: "useHDRMode"
// becomes "Use H D R Mode".
std::string ReflectionUtils::NiceFieldName(std::string_view name) {
  std::string niceName;
  for (char c : name) {
    bool isCapital = c >= 'A' && c <= 'Z', isSmall = c >= 'a' && c <= 'z';
    if (niceName.empty())
      niceName += isSmall ? char(c - 'a' + 'A') : c;
    else
      niceName += isCapital ? std::string{' ', c} : std::string{c};
  }
  return niceName;
}
std::string ReflectionUtils::ToString(const IDataSerializable& record) {
  // The demangled name is allocated with malloc and `name` only points into it, so the result is
  // copied before the buffer is freed.
  char* whole = abi::__cxa_demangle(typeid(record).name(), nullptr, nullptr, nullptr);
  std::string_view name = whole;
  // If the record is wrapped in a DataBox, use the name of the class inside.
  if (name.ends_with('>')) name = name.substr(name.find('<') + 1, name.size() - name.find('<') - 2);
  // Without a namespace, rfind returns npos, and adding 1 wraps to 0, which keeps the whole name.
  std::string result(name.substr(name.rfind(':') + 1));
  std::free(whole);
  return result;
}

}  // namespace game
