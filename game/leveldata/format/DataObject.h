// A record as a tree of keys and values, and the binary format in which road files store this tree.
#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// Thrown if stored data turns out to be invalid, or if a record has the wrong class.
struct DataError : std::runtime_error {
  using runtime_error::runtime_error;
};

enum class DataType {  // the numeric values are part of the file format
  Int,
  Float,
  String,
  Object,
  IntArray,
  FloatArray,
  StringArray,
  ObjectArray,
  ObjectArray2,
  BoolArray,       // can't be stored in files
  Int_Zero = 100,  // in files, Int_Zero to Int_MinusOne stand for an Int with the value 0, 1 or -1
  Int_One,
  Int_MinusOne,
  Null = 998,
  EndOfObject = 999,
};

struct DataObject;
// Any of these pointers may be null.
using DataTextRef = std::shared_ptr<const std::string>;
using DataObjectRef = std::shared_ptr<DataObject>;
template <class T> using DataArrayRef = std::shared_ptr<std::vector<T>>;
using DataObjectRow = std::vector<DataObjectRef>;

struct DataValue {
  std::string key;
  DataType type = DataType::Int;
  float fValue = 0;
  int32_t iValue = 0;
  std::shared_ptr<const void> oValue;  // the value, unless the type is Int or Float

  DataValue() = default;
  DataValue(std::string_view key, int32_t value) : key(key), iValue(value) {}
  DataValue(std::string_view key, float value) : key(key), type(DataType::Float), fValue(value) {}
  DataValue(std::string_view key, DataType type, std::shared_ptr<const void> value)
      : key(key), type(type), oValue(std::move(value)) {}
};

struct DataObject {
  static constexpr int VERSION = 4097, VERSION_USE_SHORT_DATA_TYPE = 4097, VERSION_USE_STRING_TABLE = 4097;

  int32_t type = 0;             // tells the record's factory which class to create
  std::vector<DataValue> data;  // in file order; if a key is repeated, its first value is used

  static DataObjectRef FromBytes(std::string_view file);  // returns null if the file's format is too new
  static std::string ToBytes(const DataObject& root);     // returns an empty string if `root` contains too many strings

  void AddValue(DataValue);  // logs an error if the key already exists, but adds the value anyway
  const DataValue* FindValue(std::string_view key) const;
  void Clear();

  // These functions return `defaultValue` if the key is missing or its value has a different type.
  int32_t GetInt(std::string_view key, int32_t defaultValue) const;
  float GetFloat(std::string_view key, float defaultValue) const;
  DataTextRef GetString(std::string_view key, DataTextRef defaultValue) const;
  DataObjectRef GetDataObject(std::string_view key, DataObjectRef defaultValue) const;
  DataArrayRef<int32_t> GetIntArray(std::string_view key, DataArrayRef<int32_t> defaultValue) const;
  DataArrayRef<float> GetFloatArray(std::string_view key, DataArrayRef<float> defaultValue) const;
  DataArrayRef<std::string> GetStringArray(std::string_view key, DataArrayRef<std::string> defaultValue) const;
  DataArrayRef<bool> GetBoolArray(std::string_view key, DataArrayRef<bool> defaultValue) const;
  DataArrayRef<DataObjectRef> GetDataObjectArray(std::string_view key, DataArrayRef<DataObjectRef> defaultValue) const;
  DataArrayRef<DataObjectRow> GetDataObjectArray2(std::string_view key, DataArrayRef<DataObjectRow> defaultValue) const;

  void SetInt(std::string_view key, int32_t v) { AddValue({key, v}); }
  void SetFloat(std::string_view key, float v) { AddValue({key, v}); }
  void SetString(std::string_view key, DataTextRef v) { AddValue({key, DataType::String, v}); }
  void SetDataObject(std::string_view key, DataObjectRef v) { AddValue({key, DataType::Object, v}); }
  void SetIntArray(std::string_view key, DataArrayRef<int32_t> v) { AddValue({key, DataType::IntArray, v}); }
  void SetFloatArray(std::string_view key, DataArrayRef<float> v) { AddValue({key, DataType::FloatArray, v}); }
  void SetStringArray(std::string_view key, DataArrayRef<std::string> v) { AddValue({key, DataType::StringArray, v}); }
  void SetBoolArray(std::string_view key, DataArrayRef<bool> v) { AddValue({key, DataType::BoolArray, v}); }
  void SetDataObjectArray(std::string_view key, DataArrayRef<DataObjectRef> v) {
    AddValue({key, DataType::ObjectArray, v});
  }
  void SetDataObjectArray2(std::string_view key, DataArrayRef<DataObjectRow> v) {
    AddValue({key, DataType::ObjectArray2, v});
  }
};

}  // namespace game
