// The factories that scene texts may name. What is not in this list cannot be made from a text.
#pragma once
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct DataFactories {
  static const IDataSerializableFactory* Find(std::string_view name);  // null for an unknown one
  static std::string NameOf(const IDataSerializableFactory&);          // empty for an unlisted one
};

}  // namespace game
