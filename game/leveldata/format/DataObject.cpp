/*
 * Converts between a tree of records and the bytes of a road file, and looks up values in a record
 * by key. Reader goes through the bytes once, recursing for nested records and charging what it
 * creates against a memory budget. Writer passes over the tree twice: first to number the distinct
 * texts, then to write the records, which refer to texts by number. Both classes must agree on the
 * width and order of each item, so a change to the layout has to be made in both.
 */
#include "game/leveldata/format/DataObject.h"

#include <bit>
#include <cstring>
#include <unordered_map>

#include "engine/core/Log.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializerPool.h"

namespace game {

// Read and Write copy numbers byte for byte between memory and file, so another byte order would
// need conversions there.
static_assert(std::endian::native == std::endian::little, "files are little-endian");

void DataObject::AddValue(DataValue value) {
  if (FindValue(value.key)) Log::error("Duplicated key: " + value.key);
  data.push_back(std::move(value));
}
const DataValue* DataObject::FindValue(std::string_view key) const {
  for (auto& v : data)
    if (v.key == key) return &v;
  return nullptr;
}
void DataObject::Clear() {
  type = 0;
  if (data.capacity() > 128) data = {};  // free the memory of unusually large records
  data.clear();
}

int32_t DataObject::GetInt(std::string_view key, int32_t defaultValue) const {
  auto v = FindValue(key);
  return v && v->type == DataType::Int ? v->iValue : defaultValue;
}
float DataObject::GetFloat(std::string_view key, float defaultValue) const {
  auto v = FindValue(key);
  return v && v->type == DataType::Float ? v->fValue : defaultValue;
}
// The cast isn't checked, so callers have to compare `type` first. The result shares ownership
// with the record instead of being a copy, so edits to a list obtained here change the record.
template <class T> static std::shared_ptr<T> as(const DataValue& v) {
  return std::const_pointer_cast<T>(std::static_pointer_cast<const T>(v.oValue));
}
template <class T>
static std::shared_ptr<T> get(const DataObject& o, std::string_view key, DataType type,
                              std::shared_ptr<T> defaultValue) {
  auto v = o.FindValue(key);
  // A value that was stored as null with the right type is returned as null. The default only
  // stands in for a missing key or another type.
  return v && v->type == type ? as<T>(*v) : defaultValue;
}
DataTextRef DataObject::GetString(std::string_view key, DataTextRef d) const {
  return get(*this, key, DataType::String, d);
}
DataObjectRef DataObject::GetDataObject(std::string_view key, DataObjectRef d) const {
  return get(*this, key, DataType::Object, d);
}
DataArrayRef<int32_t> DataObject::GetIntArray(std::string_view key, DataArrayRef<int32_t> d) const {
  return get(*this, key, DataType::IntArray, d);
}
DataArrayRef<float> DataObject::GetFloatArray(std::string_view key, DataArrayRef<float> d) const {
  return get(*this, key, DataType::FloatArray, d);
}
DataArrayRef<std::string> DataObject::GetStringArray(std::string_view key, DataArrayRef<std::string> d) const {
  return get(*this, key, DataType::StringArray, d);
}
DataArrayRef<bool> DataObject::GetBoolArray(std::string_view key, DataArrayRef<bool> d) const {
  return get(*this, key, DataType::BoolArray, d);
}
DataArrayRef<DataObjectRef> DataObject::GetDataObjectArray(std::string_view key, DataArrayRef<DataObjectRef> d) const {
  return get(*this, key, DataType::ObjectArray, d);
}
DataArrayRef<DataObjectRow> DataObject::GetDataObjectArray2(std::string_view key, DataArrayRef<DataObjectRow> d) const {
  return get(*this, key, DataType::ObjectArray2, d);
}

// ---- Reading -------------------------------------------------------------------------------------

namespace {
// Limits on the memory that a file can use. Limiting the file size isn't enough, because ten bytes can create a record
// that needs a thousand bytes, or repeat a long string. Real roads stay far below these limits.
constexpr size_t maxMemory = 32 << 20, recordCost = 1024, maxEntries = 1000;
constexpr int maxDepth = 64;

// Decodes one file and is then used up. The bytes aren't copied, so the caller's buffer must
// outlive the reader. `at` never passes the end, because the remaining length is checked before
// each advance; that keeps `bytes.size() - at` from wrapping around.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : bytes(bytes) {}

  DataObjectRef DecodeFile() {
    // Has to be read first, because the version decides how wide type codes are and whether
    // strings come from a table.
    currentVersion = Read<int32_t>();
    if (currentVersion > DataObject::VERSION) return nullptr;
    hasShortTypeCodes = currentVersion >= DataObject::VERSION_USE_SHORT_DATA_TYPE;
    hasTable = currentVersion >= DataObject::VERSION_USE_STRING_TABLE;
    if (hasTable)
      for (int n = Read<int32_t>(); n > 0; --n) readStringTable.push_back(ReadInlineText());
    return FromBytes();
  }

 private:
  DataObjectRef FromBytes() {
    if (++depth > maxDepth) throw DataError("records are nested too deeply");
    ConsumeMemoryBudget(recordCost);
    auto tree = DataSerializerPool::GetDataObject();
    tree->type = ReadTypeCode();
    for (int code; (code = ReadTypeCode()) != int(DataType::EndOfObject);) {
      // Accepts 0 to 8 and 100 to 102. After another code, such as Null, no key or value is read,
      // and the loop goes on with the next code.
      bool isEntry = (code >= 0 && code <= int(DataType::ObjectArray2)) ||
                     (code >= int(DataType::Int_Zero) && code <= int(DataType::Int_MinusOne));
      if (!isEntry) continue;
      // This also bounds the time, because AddValue searches the earlier keys for each new one.
      if (tree->data.size() == maxEntries) throw DataError("a record has too many keys");
      auto key = ReadStringFromBR();
      ConsumeMemoryBudget(sizeof(DataValue) + key->size());
      tree->AddValue(ReadValue(DataType(code), *key));
    }
    --depth;
    return tree;
  }
  DataValue ReadValue(DataType code, const std::string& key) {
    switch (code) {
      case DataType::Int_Zero: return {key, 0};
      case DataType::Int_One: return {key, 1};
      case DataType::Int_MinusOne: return {key, -1};
      case DataType::Int: return {key, Read<int32_t>()};
      case DataType::Float: return {key, Read<float>()};
      case DataType::String: return {key, code, ReadStringFromBR()};
      case DataType::Object: return {key, code, FromBytes()};
      case DataType::IntArray: return {key, code, ReadNumbers(DataSerializerPool::GetIntArray(ReadCount(4)))};
      case DataType::FloatArray: return {key, code, ReadNumbers(DataSerializerPool::GetFloatArray(ReadCount(4)))};
      case DataType::StringArray: {
        auto texts = DataSerializerPool::GetStringArray(ReadCount(hasTable ? 2 : 1, sizeof(std::string)));
        for (auto& t : *texts) {
          auto text = ReadStringFromBR();
          // Each element is a separate copy, so a long text is charged again whenever a two-byte
          // index repeats it.
          ConsumeMemoryBudget(text->size());
          t = *text;
        }
        return {key, code, texts};
      }
      case DataType::ObjectArray: {
        auto row = ReadRow();
        // A row [a, b, c] under this key becomes [[a, b, c]], so GetDataObjectArray2 works for
        // both forms. If the tree is written again, it is stored as a list of rows.
        if (key != "chunks") return {key, code, row};
        // Files may store the chunks of a single track as one row instead of a list of rows.
        return {key, DataType::ObjectArray2, std::make_shared<std::vector<DataObjectRow>>(1, *row)};
      }
      // Just ObjectArray2 arrives here, since FromBytes skips the codes that have no case. Even an
      // empty row takes four bytes, for its count.
      default: {
        auto rows = std::make_shared<std::vector<DataObjectRow>>(ReadCount(4, sizeof(DataObjectRow)));
        for (auto& row : *rows) row = *ReadRow();
        return {key, code, rows};
      }
    }
  }
  DataArrayRef<DataObjectRef> ReadRow() {
    // An empty record is its type and EndOfObject: two codes of two bytes each, or of four bytes
    // in older files.
    auto row = DataSerializerPool::GetDataObjectArray(ReadCount(hasShortTypeCodes ? 4 : 8, sizeof(DataObjectRef)));
    for (auto& o : *row) o = FromBytes();
    return row;
  }
  template <class T> DataArrayRef<T> ReadNumbers(DataArrayRef<T> into) {
    for (auto& v : *into) v = Read<T>();
    return into;
  }
  // Reads the length of a list. Throws if the rest of the file is too short for the list. `smallest` is the smallest
  // possible size of an element in the file.
  int ReadCount(size_t smallest, size_t inMemory = 4) {
    int count = Read<int32_t>();
    // Negative counts are ruled out before the cast to an unsigned type, and dividing can't
    // overflow as multiplying might. With 10 bytes left and 4 per element, 10 / 4 = 2, so a count
    // of 3 throws.
    if (count < 0 || size_t(count) > (bytes.size() - at) / smallest)
      throw DataError("a list is longer than the rest of the file");
    ConsumeMemoryBudget(count * inMemory);
    return count;
  }
  int ReadTypeCode() { return hasShortTypeCodes ? Read<int16_t>() : Read<int32_t>(); }
  DataTextRef ReadStringFromBR() {
    if (!hasTable) return ReadInlineText();
    int index = Read<int16_t>();
    if (index < 0 || size_t(index) >= readStringTable.size()) throw DataError("invalid index into the string table");
    return readStringTable[index];
  }
  // The length comes in groups of seven bits, lowest group first, and a set top bit means that
  // another byte follows. The bytes 172 and 2 give 44 + (2 << 7) = 300.
  DataTextRef ReadInlineText() {
    uint64_t length = 0;
    for (int shift = 0;; shift += 7) {
      auto b = Read<uint8_t>();
      length |= uint64_t(b & 127) << shift;
      if (b < 128) break;
      // Shift 28 belongs to the fifth byte, which must be the last. Five groups make 35 bits, so
      // `length` needs more than 32.
      if (shift >= 28) throw DataError("invalid length of a string");
    }
    if (length > bytes.size() - at) throw DataError("the file ends in the middle of a string");
    ConsumeMemoryBudget(length + 64);
    auto text = std::make_shared<const std::string>(bytes.substr(at, length));
    at += length;
    return text;
  }
  template <class T> T Read() {
    if (sizeof(T) > bytes.size() - at) throw DataError("unexpected end of file");
    T value;
    std::memcpy(&value, bytes.data() + at, sizeof value);
    at += sizeof value;
    return value;
  }
  void ConsumeMemoryBudget(size_t memory) {
    if (memory > memoryLeft) throw DataError("the file needs too much memory");
    memoryLeft -= memory;
  }

  std::string_view bytes;
  size_t at = 0, memoryLeft = maxMemory;
  int currentVersion = 0, depth = 0;
  bool hasShortTypeCodes = true, hasTable = true;
  std::vector<DataTextRef> readStringTable;
};

// ---- Writing -------------------------------------------------------------------------------------

const DataObject emptyObject;

// Writes one tree and is then used up, as EncodeFile moves the buffer out. The text table holds
// views into the strings of the tree, so the tree must stay alive and unchanged until EncodeFile
// returns.
class Writer {
 public:
  std::string EncodeFile(const DataObject& root) {
    UpdateKeys(root);
    // Keeps the indices within the two signed bytes that WriteTextIndex writes: the highest
    // possible one is 9999.
    if (texts.size() > 10000) {
      Log::error("TOO MANY KEYS!!!! " + std::to_string(texts.size()));
      return {};
    }
    Write<int32_t>(DataObject::VERSION);
    Write<int32_t>(texts.size());
    for (auto text : texts) WriteInlineText(text);
    ToBytes(root);
    return std::move(bytes);
  }

 private:
  // Adds each key before its value and children, which defines the order of the string table.
  void UpdateKeys(const DataObject& o) {
    // Has to reach each text that WriteValue refers to, as WriteTextIndex throws for a text
    // without an index. The key of a null value gets an index too, although its entry is omitted
    // later.
    for (auto& v : o.data) {
      AddKey(v.key);
      if (!v.oValue) continue;
      if (v.type == DataType::String) AddKey(*as<const std::string>(v));
      if (v.type == DataType::StringArray)
        for (auto& text : *as<std::vector<std::string>>(v)) AddKey(text);
      ForEachObject(v, [&](const DataObject& child) { UpdateKeys(child); });
    }
  }
  void AddKey(std::string_view text) {
    // emplace leaves a known text alone: "a", "b", "a" gives the indices 0 and 1, and the second
    // "a" reuses 0.
    if (textIndices.emplace(text, int(texts.size())).second) texts.push_back(text);
  }
  template <class F> static void ForEachObject(const DataValue& v, F f) {
    auto each = [&](const DataObjectRow& row) {
      for (auto& o : row) f(*(o ? o.get() : &emptyObject));
    };
    if (v.type == DataType::Object) f(*as<DataObject>(v));
    if (v.type == DataType::ObjectArray) each(*as<DataObjectRow>(v));
    if (v.type == DataType::ObjectArray2)
      for (auto& row : *as<std::vector<DataObjectRow>>(v)) each(row);
  }

  void ToBytes(const DataObject& o) {
    Write<int16_t>(o.type);
    for (auto& v : o.data) WriteValue(v);
    Write<int16_t>(int(DataType::EndOfObject));
  }
  void WriteValue(const DataValue& v) {
    if (v.type == DataType::Int) {
      static constexpr DataType shortForms[]{DataType::Int_MinusOne, DataType::Int_Zero, DataType::Int_One};
      // Adding 1 turns -1, 0 and 1 into the positions 0, 1 and 2, so the order of `shortForms`
      // matters. The short code saves the four bytes of the value.
      if (v.iValue >= -1 && v.iValue <= 1) return Begin(shortForms[v.iValue + 1], v.key);
      return Begin(v.type, v.key), Write(v.iValue);
    }
    if (v.type == DataType::Float) return Begin(v.type, v.key), Write(v.fValue);
    // Has to come before Begin, because the reader would take the bytes of the next entry for the
    // value of a key that has none. For an omitted entry, the getters return their default after
    // reading. BoolArray is left out here as well.
    if (!v.oValue || v.type > DataType::ObjectArray2) return;
    Begin(v.type, v.key);
    switch (v.type) {
      case DataType::String: return WriteTextIndex(*as<const std::string>(v));
      case DataType::Object: return ToBytes(*as<DataObject>(v));
      case DataType::IntArray: return WriteList(*as<std::vector<int32_t>>(v), [&](int32_t i) { Write(i); });
      case DataType::FloatArray: return WriteList(*as<std::vector<float>>(v), [&](float f) { Write(f); });
      case DataType::StringArray:
        return WriteList(*as<std::vector<std::string>>(v), [&](auto& t) { WriteTextIndex(t); });
      case DataType::ObjectArray: return WriteRow(*as<DataObjectRow>(v));
      default: return WriteList(*as<std::vector<DataObjectRow>>(v), [&](auto& row) { WriteRow(row); });
    }
  }
  // The format doesn't support null elements, so they are stored as empty records.
  void WriteRow(const DataObjectRow& row) {
    WriteList(row, [&](auto& o) { ToBytes(*(o ? o.get() : &emptyObject)); });
  }
  template <class L, class F> void WriteList(const L& list, F write) {
    Write<int32_t>(list.size());
    for (auto& item : list) write(item);
  }
  void Begin(DataType code, std::string_view key) {
    Write<int16_t>(int(code));
    WriteTextIndex(key);
  }
  void WriteTextIndex(std::string_view text) { Write<int16_t>(textIndices.at(text)); }
  void WriteInlineText(std::string_view text) {
    // The counterpart of ReadInlineText. A length of 300 is written as 172, which is its lowest
    // seven bits (44) plus 128, and then 300 >> 7 = 2.
    size_t length = text.size();
    for (; length > 127; length >>= 7) Write<uint8_t>(length | 128);
    Write<uint8_t>(length);
    bytes += text;
  }
  template <class T> void Write(T value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }

  std::string bytes;
  std::vector<std::string_view> texts;
  std::unordered_map<std::string_view, int> textIndices;
};
}  // namespace

DataObjectRef DataObject::FromBytes(std::string_view file) { return Reader(file).DecodeFile(); }
std::string DataObject::ToBytes(const DataObject& root) { return Writer().EncodeFile(root); }

}  // namespace game
