// Creates objects of a family of classes, such as the mesh generators for the floor, from the class codes that are
// stored in files.
#pragma once
#include "game/leveldata/format/DataSerializable.h"

namespace game {

// `Family` needs a member `type`. For unknown codes, an object of `Family` itself is created. The derived classes are
// listed in a specialisation of `kinds`.
template <class Family> class KindFactory final : public IDataSerializableFactory {
 public:
  struct Kind {
    int code;
    const char* label;  // name in the XML sources of the roads; not used by the game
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
    return int(dynamic_cast<const Family&>(record).type);  // throws std::bad_cast if the record isn't a `Family`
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
