// Reads and writes records and lists of records as XML.
//
// The root element is named after the class of the record. For a list, its name is "ArrayOf" followed by the class of
// the items, such as <ArrayOfDrop>. When reading, a root element <items> is also accepted.
//
// Most fields are written as child elements. References and read-only properties aren't stored. A list contains one
// element for each item, which is named after the item's type, such as "Drop", "int", "float", "string" or "boolean".
// When reading a list, these names don't matter.
//
// The following tags in a member list (see Names.h) change this:
// - "attribute": the field is written as an attribute.
// - "name=xyz": the element or attribute has this name.
// - "unstored": the field is neither written nor read.
// - "flat": the items of a list are written directly into the element of the record, without an element for the list.
// - "item=xyz": the items of a "flat" list have this name.
//
// When reading, unknown elements are ignored, and fields without an element keep their values.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Type.h"

namespace engine {

// These three functions return false if the text can't be parsed, has a DOCTYPE or the wrong root element, or contains
// an invalid value. `value` is then left unchanged if its type can be copied. `file` is only used for error messages.
bool readXml(Type&, void* value, std::string_view text, std::string_view file = {});  // logs an error
bool parseXml(Type&, void* value, std::string_view text, std::string& problem);       // returns the error in `problem`
// For files that are written by hand. Also logs an error for each element or attribute that doesn't match a field.
bool readXmlStrictly(Type&, void* value, std::string_view text, std::string_view file);
std::string writeXml(const Type&, const void* value);  // indented, with an XML declaration

template <class T> bool readXml(T& value, std::string_view text, std::string_view file = {}) {
  return readXml(*typeOf<T>(), &value, text, file);
}
template <class T> bool readXmlStrictly(T& value, std::string_view text, std::string_view file) {
  return readXmlStrictly(*typeOf<T>(), &value, text, file);
}
template <class T> std::string writeXml(const T& value) { return writeXml(*typeOf<T>(), &value); }

}  // namespace engine
