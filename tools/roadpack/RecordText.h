// Converts records to readable XML and back.
//
// - Fields are attributes. Fields that contain records or lists of texts are child elements. Fields with their default
//   value are omitted.
// - The element of a list has one child element per item. The names of these elements are ignored. For a list of lists,
//   there is one child element per inner list.
// - Rotations are written as three angles in degrees, or as a quaternion if the angles would lose precision.
// - If a field accepts several classes of records, the attribute `kind` selects the class.
// - An element with like="N" takes everything that it doesn't define itself from the Nth element of the same list.
#pragma once
#include <string>

#include "game/leveldata/format/DataSerializable.h"

namespace game {

std::string writeRecordText(IDataSerializable& record, const IDataSerializableFactory&, const char* rootName);
// Throws DataError with the line, the element and a description of the error.
std::shared_ptr<IDataSerializable> readRecordText(std::string_view text, const IDataSerializableFactory&);

}  // namespace game
