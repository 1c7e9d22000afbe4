// Makes the records of one family: its kinds are told apart by a code in the file.
#pragma once
#include "game/leveldata/format/DataSerializable.h"

namespace game {

// `Family` has a `type` and is itself what any unknown code gives. Each family lists its kinds in one .cpp.
template <class Family> class KindFactory final : public IDataSerializableFactory {
 public:
  struct Kind {
    int code;
    const char* label;  // what the level editor calls it
    std::shared_ptr<Family> (*make)();
  };
  template <class K> static std::shared_ptr<Family> make() { return std::make_shared<K>(); }

  static const KindFactory& Instance() {
    static const KindFactory factory;
    return factory;
  }
  static std::shared_ptr<Family> GetGenerator(int code) {
    for (auto& k : kinds())
      if (k.code == code) return k.make();
    return std::make_shared<Family>();
  }

  int GetSerializableType(const IDataSerializable& record) const override {
    return int(dynamic_cast<const Family&>(record).type);  // a record of another family: std::bad_cast
  }
  std::shared_ptr<IDataSerializable> GetInstance(int code) const override { return GetGenerator(code); }
  std::vector<std::pair<int, std::string>> GetTypes() const override {
    std::vector<std::pair<int, std::string>> types;
    for (auto& k : kinds()) types.emplace_back(k.code, k.label);
    return types;
  }

 private:
  static const std::vector<Kind>& kinds();
};

}  // namespace game
