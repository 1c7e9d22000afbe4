// The basic types for data that is stored in road files: records, the factories that create them, and strings and lists
// that may be absent from a file.
#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace game {

class DataSerializer;

// The base class of records. `Serialize` lists the stored fields in file order. The same function is used for reading
// and writing:
//
//   void TrackChunk::Serialize(DataSerializer& s) {
//     s.Serialize("startPosition", startPosition);                        // a record held by value
//     s.Serialize("trackMeshGenerator", trackMeshGenerator, TrackMeshGeneratorFactory::Instance());
//   }
//
// Records are held by std::shared_ptr, and lists of them by DataList or std::vector. A record that is held by value
// doesn't need this base class: it can be a plain struct that has a function `void Serialize(DataSerializer&)`.
struct IDataSerializable {
  virtual ~IDataSerializable() = default;
  virtual void Serialize(DataSerializer&) = 0;
};

struct IDataSerializableFactory {
  virtual ~IDataSerializableFactory() = default;
  virtual int GetSerializableType(const IDataSerializable&) const = 0;
  virtual std::shared_ptr<IDataSerializable> GetInstance(int type) const = 0;  // may return null if the type is unknown
  virtual std::vector<std::pair<int, std::string>> GetTypes() const = 0;       // numbers and labels of the types
};

// A string or list that may be absent from a file. An empty one is only written if it was read from a file or has been
// set explicitly, for example with `= emptyValue`.
inline constexpr struct EmptyValue {
} emptyValue;
template <class V> class OptionalField;
template <class U, class V>
concept AssignableTo = std::is_assignable_v<V&, U&&> && !std::is_same_v<std::remove_cvref_t<U>, OptionalField<V>>;
template <class V> class OptionalField : public V {
 public:
  using V::V;
  OptionalField() = default;
  OptionalField(EmptyValue) : isPresent(true) {}
  OptionalField(V value) : V(std::move(value)), isPresent(true) {}
  template <AssignableTo<V> U> OptionalField& operator=(U&& value) {
    V::operator=(std::forward<U>(value));
    isPresent = true;
    return *this;
  }
  bool IsPresent() const { return isPresent || !this->empty(); }
  void Remove() {
    this->clear();
    isPresent = false;
  }

 private:
  friend class DataSerializer;
  bool isPresent = false;
};
using DataText = OptionalField<std::string>;
template <class T> using DataList = OptionalField<std::vector<T>>;
template <class T> using DataRecords = DataList<std::shared_ptr<T>>;

// Wraps a record that has no base class, so that it can be used like any other record.
template <class T> struct DataBox final : IDataSerializable {
  T value{};
  DataBox() = default;
  explicit DataBox(const T& value) : value(value) {}
  void Serialize(DataSerializer& s) override { value.Serialize(s); }
};

// A factory for a single class of records.
template <class T> class DefaultDataSerializableFactory : public IDataSerializableFactory {
 public:
  static const DefaultDataSerializableFactory& Instance() {
    static const DefaultDataSerializableFactory factory;
    return factory;
  }
  int GetSerializableType(const IDataSerializable&) const override { return 0; }
  std::shared_ptr<IDataSerializable> GetInstance(int) const override {
    if constexpr (std::is_base_of_v<IDataSerializable, T>)
      return std::make_shared<T>();
    else
      return std::make_shared<DataBox<T>>();
  }
  std::vector<std::pair<int, std::string>> GetTypes() const override { return {{0, "默认"}}; }
};

}  // namespace game
