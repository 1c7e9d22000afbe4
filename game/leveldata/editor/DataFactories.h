// Finds the factories of records by name. The components that represent records in the level editor store these names
// (see DataSerializableProxyBehavior.h).
#pragma once
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct DataFactories {
  static const IDataSerializableFactory* Find(std::string_view name);  // returns null if the name is unknown
  static std::string NameOf(const IDataSerializableFactory&);  // returns an empty string if the factory is unknown
};

}  // namespace game
