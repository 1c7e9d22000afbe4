// Finds the factories of records by name, because scene files refer to them by name. A factory that isn't listed in
// DataFactories.cpp can't be used in scene files.
#pragma once
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct DataFactories {
  static const IDataSerializableFactory* Find(std::string_view name);  // returns null if the name is unknown
  static std::string NameOf(const IDataSerializableFactory&);  // returns an empty string if the factory isn't listed
};

}  // namespace game
