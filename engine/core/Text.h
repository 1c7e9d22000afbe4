// Values in text, as templates, tables and bindings write them: numbers and words; the fields of a record in
// their order, parted by blanks; items of a list by blanks, or by ';' where an item is a text or a record. A
// curve may be its keys alone. A binding is "PATH:operation arguments" or "PATH:Class.operation arguments": an
// empty path means the object itself, an argument with blanks stands in 'single quotes'.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Type.h"

namespace engine {

struct Binding;

struct TextReader {
  // What a text means as a reference; without it none can be read. The place stays where it is until reading has ended.
  std::function<bool(const Type&, RefBase& place, std::string_view text)> reference;
  std::string problem;  // after a failed read

  bool read(Type&, void* value, std::string_view text);

 private:
  bool fail(std::string what);
  bool readRecord(Type&, void* value, std::string_view text);
  bool readBinding(Binding&, std::string_view text);
  bool readList(Type&, void* value, std::string_view text);
};
std::string writeText(const Type&, const void* value);

template <class T> bool readText(T& value, std::string_view text) {
  return TextReader().read(*typeOf<T>(), &value, text);
}
template <class T> std::string writeText(const T& value) { return writeText(*typeOf<T>(), &value); }

std::vector<std::string> splitText(std::string_view, char at);  // "a,,b" gives three

// Whole numbers of any size, as a listed field holds them.
int64_t readWhole(const Type&, const void* value);
bool writeWhole(const Type&, void* value, int64_t whole);  // false if it doesn't fit

}  // namespace engine
