// What a record is, what makes records by their type code, and the texts and lists that a file may lack.
#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace game {

class DataSerializer;

// A record names its stored fields once, in the order of the file; the same call reads and writes them:
//
//   void TrackChunk::Serialize(DataSerializer& s) {
//     s.Serialize("startPosition", startPosition);                        // a record held by value
//     s.Serialize("trackMeshGenerator", trackMeshGenerator, TrackMeshGeneratorFactory::Instance());
//   }
//
// Records are held by std::shared_ptr, lists of them by DataList or std::vector. A value record is a plain
// struct with a `void Serialize(DataSerializer&)` of its own and needs no base class.
struct IDataSerializable {
  virtual ~IDataSerializable() = default;
  virtual void Serialize(DataSerializer&) = 0;
};

struct IDataSerializableFactory {
  virtual ~IDataSerializableFactory() = default;
  virtual int GetSerializableType(const IDataSerializable&) const = 0;
  virtual std::shared_ptr<IDataSerializable> GetInstance(int type) const = 0;  // none for an unknown code
  virtual std::vector<std::pair<int, std::string>> GetTypes() const = 0;       // codes and their labels
};

// A text or list that a file may lack: it then reads as an empty one, and is left out again when written. One
// of length 0 that is there all the same starts as `= emptyValue`.
inline constexpr struct EmptyValue {
} emptyValue;
template <class V> class OrNone;
template <class U, class V>
concept AssignsTo = std::is_assignable_v<V&, U&&> && !std::is_same_v<std::remove_cvref_t<U>, OrNone<V>>;
template <class V> class OrNone : public V {
 public:
  using V::V;
  OrNone() = default;
  OrNone(EmptyValue) : isPresent(true) {}
  OrNone(V value) : V(std::move(value)), isPresent(true) {}
  template <AssignsTo<V> U> OrNone& operator=(U&& value) {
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
using DataText = OrNone<std::string>;
template <class T> using DataList = OrNone<std::vector<T>>;
template <class T> using DataRecords = DataList<std::shared_ptr<T>>;

template <class T> struct DataBox final : IDataSerializable {  // a value record where any record may stand
  T value{};
  DataBox() = default;
  explicit DataBox(const T& value) : value(value) {}
  void Serialize(DataSerializer& s) override { value.Serialize(s); }
};

// The factory of a single record class. A record's constructor sets its defaults.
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
