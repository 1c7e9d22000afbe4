// Records as readable XML.
//
// A field that differs from the record's default is an attribute, or a child element where it holds records.
// A list's element holds one element an item, of any name; rows hold a list each. Rotations may be written as
// three angles in degrees. `kind` tells the members of a family apart.
#pragma once
#include <string>

#include "game/leveldata/format/DataSerializable.h"

namespace game {

std::string writeRecordText(IDataSerializable& record, const IDataSerializableFactory&, const char* rootName);
// Throws DataError with the line, element and name that is wrong.
std::shared_ptr<IDataSerializable> readRecordText(std::string_view text, const IDataSerializableFactory&);

}  // namespace game
