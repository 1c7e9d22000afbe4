// Records and lists of records as XML.
//
// The root element bears the class's name, a list's "ArrayOf" + the item's. A field is a child element of its
// name, or an attribute with the tag "attribute"; "name=xyz" on a member gives another stored name, "unstored"
// leaves it out. A list is an element holding one element an item, named like the item's class or "int",
// "float", "string", "boolean"; with the tag "flat" its items stand in the record itself, with "item=xyz" they
// have that name. Elements that match no field are passed over, missing ones leave the field alone. Lists are
// also read from a root "items", whatever their elements are called.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Type.h"

namespace engine {

// False with a log line for a text that is no XML, has a document type, or holds a value that doesn't fit.
bool readXml(Type&, void* value, std::string_view text, std::string_view file = {});
// The same for callers that report the problem themselves. Either way a text that fails leaves the value alone.
bool parseXml(Type&, void* value, std::string_view text, std::string& problem);
// For what only people write: each name that matches no field is logged, and the rest read.
bool readOwnXml(Type&, void* value, std::string_view text, std::string_view file);
std::string writeXml(const Type&, const void* value);  // indented, with a declaration

template <class T> bool readXml(T& value, std::string_view text, std::string_view file = {}) {
  return readXml(*typeOf<T>(), &value, text, file);
}
template <class T> bool readOwnXml(T& value, std::string_view text, std::string_view file) {
  return readOwnXml(*typeOf<T>(), &value, text, file);
}
template <class T> std::string writeXml(const T& value) { return writeXml(*typeOf<T>(), &value); }

}  // namespace engine
