// The macro RECORD_KEYS, which defines the function `Serialize` of a level record. Include this file only in the .cpp
// files of records.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializer.h"

// Lists the keys of a record in the order in which they are stored. Each entry has one of these forms:
// - field
// - (field, "key") if the key differs from the name of the field
// - (field, hidden) for a list that `ReflectionUtils::GetArrayFields` returns, although the level editor doesn't show
//   it
// - (field, asNumber) for an enumeration that is stored as a number, not as the name of its member
#define RECORD_KEYS(Self, ...) \
  void Self::Serialize(DataSerializer& serializer) { ENGINE_EACH(RECORD_KEY, __VA_ARGS__) }
#define RECORD_KEY(x) ENGINE_CONCAT(RECORD_KEY_, ENGINE_IN_PARENS(x))(x)
#define RECORD_KEY_0(x) serializeField(serializer, #x, x);
#define RECORD_KEY_1(x) RECORD_KEY_2 x
#define RECORD_KEY_2(x, how) serializeField(serializer, #x, x, how);

namespace game {

inline constexpr DataFieldOptions hidden{true, false};
inline constexpr struct AsNumber {
} asNumber;

template <HoldsDataRecords F>
void serializeField(DataSerializer& s, std::string_view key, F& field, DataFieldOptions options) {
  s.Serialize(key, field, DefaultDataSerializableFactory<typename DataRecordOf<F>::Type>::Instance(), options);
}
template <class F> void serializeField(DataSerializer& s, std::string_view name, F& field) {
  if constexpr (HoldsDataRecords<F>)
    serializeField(s, name, field, DataFieldOptions{false});
  else
    s.Serialize(name, field);
}
template <class F> void serializeField(DataSerializer& s, std::string_view, F& field, const char* key) {
  serializeField(s, key, field);
}

template <class E> void serializeField(DataSerializer& s, std::string_view key, E& field, AsNumber) {
  int number = int(field);
  s.Serialize(key, number);
  field = E(number);
}

template <class T> DataRecords<T> deepCopy(const DataRecords<T>& records) {
  DataRecords<T> made = emptyValue;
  for (auto& record : records) {
    made.push_back(record ? std::make_shared<T>() : nullptr);
    if (record) made.back()->SetData(*record);
  }
  return made;
}

}  // namespace game
