/*
 * Converts typed values to XML and back, led by the fields that each Type lists. Reader and the
 * write functions take names from the same helpers, so both sides agree on what an element or
 * attribute is called. A read goes from parse, which checks the root element, through Reader,
 * which calls itself for nested values. The document helpers at the top also serve the code that
 * reads trees.
 */
#include "engine/data/Xml.h"

#include <pugixml.hpp>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Value.h"
#include "engine/data/Document.h"

namespace engine {

// ---- Documents -----------------------------------------------------------------------------------
bool parseDocument(pugi::xml_document& document, std::string_view text, std::string& problem) {
  // Searches the raw text, so the word is refused even within a comment or a text.
  if (text.find("!DOCTYPE") != text.npos) {
    problem = "a DOCTYPE is not allowed";
    return false;
  }
  // The extra flag keeps white space that is an element's only content, so a text of one blank
  // does not come back empty.
  unsigned how = pugi::parse_default | pugi::parse_ws_pcdata_single;
  auto r = document.load_buffer(text.data(), text.size(), how, pugi::encoding_utf8);
  if (r) return true;
  problem = "line " + std::to_string(lineAt(text, r.offset)) + ": " + r.description();
  return false;
}
std::string textOf(const pugi::xml_node& x) {
  // One text can lie in several nodes, for example around a CDATA section, so they are joined. The
  // text of child elements is not included.
  std::string s;
  for (auto c : x.children())
    if (c.type() == pugi::node_pcdata || c.type() == pugi::node_cdata) s += c.value();
  return s;
}
bool isElement(const pugi::xml_node& x) { return x.type() == pugi::node_element; }
size_t lineAt(std::string_view text, std::ptrdiff_t offset) {
  auto end = text.begin() + std::min(std::max<std::ptrdiff_t>(offset, 0), std::ptrdiff_t(text.size()));
  return 1 + size_t(std::count(text.begin(), end, '\n'));
}

namespace {

// ---- Names ---------------------------------------------------------------------------------------
std::string integerTypeName(const Type& t) {
  static constexpr const char* names[] = {"byte", "short", "int", "long"};
  // Sizes other than 1, 2 and 4 count as long. An unsigned integer of 2 bytes becomes
  // "unsignedShort".
  int width = t.size == 1 ? 0 : t.size == 2 ? 1 : t.size == 4 ? 2 : 3;
  if (t.isSigned) return names[width];
  std::string name = names[width];
  name[0] = char(std::toupper(name[0]));
  return "unsigned" + name;
}
std::string elementName(const Type& t) {  // returns the name of a list item or root element
  switch (t.kind) {
    case Kind::Bool: return "boolean";
    case Kind::Int: return integerTypeName(t);
    case Kind::Real: return t.size == 4 ? "float" : "double";
    case Kind::Text: return "string";
    // A pointer adds no level of its own, so it is named after what it points to.
    case Kind::Pointer: return elementName(*t.item);
    case Kind::List: {
      std::string item = elementName(*t.item);
      // Depends on the order of Kind: those up to Text have names in lower case. A list of 4-byte
      // signed integers becomes "ArrayOfInt", and a list of such lists "ArrayOfArrayOfInt".
      if (t.item->kind <= Kind::Text) item[0] = char(std::toupper(item[0]));
      return "ArrayOf" + item;
    }
    default: {  // the name of a nested class doesn't include the outer class
      auto colon = t.name.rfind(':');
      return std::string(colon == t.name.npos ? t.name : t.name.substr(colon + 1));
    }
  }
}
std::string nameOf(const Field& f) {
  auto* other = f.tag("name");
  return other ? other : std::string(f.name);
}
std::string itemNameOf(const Field& f) {
  auto* other = f.tag("item");
  return other ? other : elementName(*f.type->item);
}
// The items of a flat list stand directly in the owner's element, without an element around them.
bool isFlat(const Field& f) { return f.type->kind == Kind::List && f.tag("flat"); }
bool isStored(const Field& f) {
  if (f.staticAddress || f.tag("unstored") || (f.isProperty() && !f.write)) return false;
  // Looks through lists and pointers to the innermost type, so a list of references is left out
  // just like a single one.
  const Type* t = f.type;
  while (t->item) t = t->item;
  return t->kind != Kind::Ref && t->kind != Kind::Object && t->kind != Kind::Opaque;
}

// ---- Reading -------------------------------------------------------------------------------------
class Reader {
 public:
  std::string problem;
  std::vector<std::string>* unknown = nullptr;  // if set, receives an error message for each unknown name

  bool read(Type& t, void* p, const pugi::xml_node& x) {
    // Nil empties a pointer; a value of another kind stays as it is, and this counts as success.
    if (std::string_view(x.attribute("xsi:nil").value()) == "true") {
      if (t.kind == Kind::Pointer && t.resize) t.resize(p, 0);
      return true;
    }
    switch (t.kind) {
      case Kind::Record:
      case Kind::Object: return readRecord(t, p, x);
      case Kind::List: {
        std::vector<pugi::xml_node> items;
        for (auto c : x.children())
          if (isElement(c)) items.push_back(c);
        return readList(t, p, items);
      }
      case Kind::Pointer:
        if (!t.resize) return fail(x.name(), "a " + std::string(t.item->name) + " cannot be created here");
        // The pointer's item is read from the same element, because write adds no element for the
        // pointer either.
        t.resize(p, 1);
        return read(*t.item, t.at(p, 0), x);
      default: return readText(t, p, x.name(), textOf(x));
    }
  }

 private:
  bool fail(const std::string& name, const std::string& what) {
    problem = name + ": " + what;
    return false;
  }
  bool readText(Type& t, void* p, const char* name, const std::string& text) {
    TextReader reader;
    return reader.read(t, p, text) || fail(name, reader.problem);
  }
  bool readList(Type& t, void* p, const std::vector<pugi::xml_node>& items) {
    t.resize(p, 0);  // so that each item starts with its default values
    t.resize(p, items.size());
    for (size_t i = 0; i < items.size(); ++i)
      if (!changeItem(t, p, i, [&](void* item) { return read(*t.item, item, items[i]); })) return false;
    return true;
  }
  bool readRecord(Type& t, void* p, const pugi::xml_node& x) {
    constexpr int maxDepth = 100;  // limited, because a record may contain records of its own class
    if (depth_ == maxDepth) return fail(x.name(), "nested too deeply");
    ++depth_;
    t.link();
    bool good = true;
    // Stops reading at the first failure, so that `problem` describes that one, but still reaches
    // the line that lowers depth_.
    for (auto& f : t.fields)
      if (good && isStored(f)) good = readField(f, p, x);
    --depth_;
    if (unknown) collectUnknownNames(t, x);
    return good;
  }
  // Unknown names are only reported and do not make the read fail. A flat list is known by the
  // name of its items, since its own name does not appear in the text.
  void collectUnknownNames(const Type& t, const pugi::xml_node& x) {
    std::vector<std::string> names;
    for (auto& f : t.fields)
      if (isStored(f)) names.push_back(isFlat(f) ? itemNameOf(f) : nameOf(f));
    auto look = [&](const char* name) {
      if (std::ranges::find(names, name) == names.end())
        unknown->push_back(std::string(x.name()) + " has no '" + name + "'" +
                           didYouMean(name, {names.begin(), names.end()}));
    };
    for (auto a : x.attributes()) look(a.name());
    for (auto c : x.children())
      if (isElement(c)) look(c.name());
  }
  // A field that is missing from the text is no error and keeps its value. For a flat list, no
  // items means the same as missing, so the old items stay.
  bool readField(const Field& f, void* owner, const pugi::xml_node& x) {
    std::string name = nameOf(f);
    if (f.tag("attribute")) {
      auto a = x.attribute(name.c_str());
      return !a || changeField(f, owner, [&](void* p) { return readText(*f.type, p, a.name(), a.value()); });
    }
    if (isFlat(f)) {
      std::string item = itemNameOf(f);  // must outlive `found`, which points to this string
      auto found = x.children(item.c_str());
      std::vector<pugi::xml_node> items(found.begin(), found.end());
      return items.empty() || changeField(f, owner, [&](void* p) { return readList(*f.type, p, items); });
    }
    auto element = x.child(name.c_str());
    return !element || changeField(f, owner, [&](void* p) { return read(*f.type, p, element); });
  }

  int depth_ = 0;
};

// ---- Writing -------------------------------------------------------------------------------------
std::string xmlText(const Type& t, const void* p) {
  std::string s = toString(t, p);
  if (t.kind != Kind::Real) return s;
  if (s == "inf") return "INF";
  if (s == "-inf") return "-INF";
  return s == "nan" || s == "-nan" ? "NaN" : s;
}
void write(const Type& t, const void* p, pugi::xml_node x);
void writeItems(const Type& t, const void* p, pugi::xml_node x, const std::string& name) {
  for (size_t i = 0, n = t.count(p); i < n; ++i)
    visitItem(t, p, i, [&](const void* item) { write(*t.item, item, x.append_child(name.c_str())); });
}
void write(const Type& t, const void* p, pugi::xml_node x) {
  // The fields are used below, so the type must be linked first; link() is not const, hence the
  // cast.
  const_cast<Type&>(t).link();
  if (t.kind == Kind::List) return writeItems(t, p, x, elementName(*t.item));
  if (t.kind == Kind::Pointer) {
    // An empty pointer in a field is left out by the loop below. As a list item it must keep its
    // position, so it is written as a nil element, which Reader turns back into an empty pointer.
    if (t.count(p)) return write(*t.item, t.at(const_cast<void*>(p), 0), x);
    x.append_attribute("xmlns:xsi") = "http://www.w3.org/2001/XMLSchema-instance";
    x.append_attribute("xsi:nil") = "true";
    return;
  }
  if (t.kind != Kind::Record && t.kind != Kind::Object) {
    // An empty text adds no node, so the element stays empty.
    if (std::string text = xmlText(t, p); !text.empty()) x.text().set(text.c_str());
    return;
  }
  for (auto& f : t.fields) {
    if (!isStored(f)) continue;
    std::string name = nameOf(f);
    visitField(f, p, [&](const void* value) {
      if (f.tag("attribute"))
        x.append_attribute(name.c_str()) = xmlText(*f.type, value).c_str();
      else if (isFlat(f))
        writeItems(*f.type, value, x, itemNameOf(f));
      else if (f.type->kind != Kind::Pointer || f.type->count(value))
        write(*f.type, value, x.append_child(name.c_str()));
    });
  }
}

}  // namespace

static bool parse(Type& t, void* value, std::string_view text, std::string& problem,
                  std::vector<std::string>* unknown) {
  pugi::xml_document document;
  if (!parseDocument(document, text, problem)) return false;
  t.link();
  auto root = document.document_element();
  std::string wanted = elementName(t);
  // "items" is accepted as the root of any type, besides the type's own name.
  if (root.name() != wanted && std::string_view(root.name()) != "items") {
    problem = "the root element is '" + std::string(root.name()) + "', not '" + wanted + "'";
    return false;
  }
  Reader reader;
  reader.unknown = unknown;
  bool good;
  if (t.construct && t.copy) {  // reads into a separate value, so that `value` remains unchanged if there is an error
    AnyValue read(t);
    // The copy starts from the present value, so that fields missing from the text keep theirs. A
    // list needs no such start, because readList empties it first.
    if (t.kind != Kind::List) t.copy(read.get(), value);
    good = reader.read(t, read.get(), root);
    if (good) t.copy(value, read.get());
  } else {
    // Without a way to copy, the value is changed in place, and fields read before an error stay
    // changed.
    good = reader.read(t, value, root);
  }
  problem = reader.problem;
  return good;
}

bool parseXml(Type& t, void* value, std::string_view text, std::string& problem) {
  return parse(t, value, text, problem, nullptr);
}

bool readXml(Type& t, void* value, std::string_view text, std::string_view file) {
  std::string problem;
  if (parseXml(t, value, text, problem)) return true;
  Log::error(std::string(file.empty() ? t.name : file) + ": " + problem);
  return false;
}
bool readXmlStrictly(Type& t, void* value, std::string_view text, std::string_view file) {
  std::string problem;
  std::vector<std::string> problems;
  // Unknown names are logged but leave the result true; only a real error makes it false, and that
  // one is logged last.
  bool good = parse(t, value, text, problem, &problems);
  if (!good) problems.push_back(problem);
  for (auto& p : problems) Log::error(std::string(file) + ": " + p);
  return good;
}

std::string writeXml(const Type& t, const void* value) {
  pugi::xml_document document;
  auto declaration = document.append_child(pugi::node_declaration);
  declaration.append_attribute("version") = "1.0";
  declaration.append_attribute("encoding") = "utf-8";
  // The root gets the name that parse expects for this type, so the text can be read back with the
  // same type.
  write(t, value, document.append_child(elementName(t).c_str()));
  std::ostringstream out;
  document.save(out, "  ", pugi::format_default, pugi::encoding_utf8);
  return out.str();
}

}  // namespace engine
