/*
 * Turns records into XML text and back by letting DataSerializer::Visit hand each field to a
 * visitor. For writing, one visit collects the values of a fresh record, and a second adds to the
 * XML element what differs from them. For reading, `like` attributes are first replaced by copies;
 * then a fresh record is created and visited, so a field that the text omits keeps the value it
 * was created with. Both directions use one visitor object per element and recurse into nested
 * records. Omitting defaults works because both sides take their fresh records from the factory.
 */
#include "tools/roadpack/RecordText.h"

#include <algorithm>
#include <cstring>
#include <pugixml.hpp>
#include <sstream>

#include "engine/core/Text.h"
#include "engine/data/Document.h"
#include "game/leveldata/format/DataSerializer.h"

namespace game {
namespace {

using engine::Kind, engine::Quat, engine::Type, engine::Vec3, engine::typeOf;

// Makes a string because pugixml needs names that end with a null character, which a string_view
// doesn't promise.
std::string nameOf(std::string_view key) { return std::string(dataFieldName(key)); }
bool isTextList(const Type& t) { return t.kind == Kind::List && t.item->kind == Kind::Text; }

// ---- Values --------------------------------------------------------------------------------------

// Writes angles, or the quaternion if the angles would lose precision.
std::string writeRotation(Quat q) {
  auto angles = q.toEuler();
  // Keeps three decimals: 12.3456 becomes 12346 / 1000 = 12.346.
  for (float* a : {&angles.x, &angles.y, &angles.z}) *a = std::round(*a * 1000) / 1000;
  // Converts the rounded angles back just as readRotation will. If a single bit differs from `q`,
  // the quaternion is written instead, so rounding can't change a road that is packed again.
  auto back = Quat::fromEuler(angles);
  return std::memcmp(&back, &q, sizeof q) ? engine::toString(q) : engine::toString(angles);
}
std::string writeValue(const Type& t, const void* value) {
  // Types are told apart by the address of their description. Both rotation types must be caught
  // before the general conversion, which knows nothing of the angles.
  if (&t == typeOf<Quat>()) return writeRotation(*static_cast<const Quat*>(value));
  if (&t != typeOf<std::vector<Quat>>()) return engine::toString(t, value);
  std::string s;
  for (auto& q : *static_cast<const std::vector<Quat>*>(value)) s += (s.empty() ? "" : "; ") + writeRotation(q);
  return s;
}
bool readRotation(Quat& q, std::string_view text) {
  // The number of words selects the format: three are angles, four are a quaternion, and any other
  // count is an error.
  std::istringstream words{std::string(text)};
  std::string word;
  int count = 0;
  while (words >> word) ++count;
  if (count != 3) return count == 4 && engine::readText(q, text);
  Vec3 angles;
  if (!engine::readText(angles, text)) return false;
  q = Quat::fromEuler(angles);
  return true;
}
std::string readValue(Type& t, void* value, std::string_view text) {  // returns an error message, or ""
  if (&t == typeOf<Quat>())
    return readRotation(*static_cast<Quat*>(value), text) ? "" : "a rotation must have three angles or four numbers";
  if (&t == typeOf<std::vector<Quat>>()) {
    auto& list = *static_cast<std::vector<Quat>*>(value);
    list.clear();
    // Splits at semicolons. In "0 90 0; 0 0 0" the first piece ends at 6 and the next starts at 7.
    // The last piece ends at the size of the text, so `from` moves past it and the loop stops. An
    // empty text gives an empty list, which is also how writeValue writes one.
    for (size_t from = 0; from < text.size();) {
      size_t to = std::min(text.find(';', from), text.size());
      list.emplace_back();
      if (!readRotation(list.back(), text.substr(from, to - from)))
        return "a rotation must have three angles or four numbers";
      from = to + 1;
    }
    return {};
  }
  engine::TextReader reader;
  return reader.read(t, value, text) ? "" : reader.problem;
}

// ---- Writing -------------------------------------------------------------------------------------

// The values of a newly created record. Fields that still have them are omitted.
struct Defaults : DataFieldVisitor {
  // The comparator std::less<> lets the writer look up a string_view without building a string.
  std::map<std::string, std::string, std::less<>> values;
  void OnValue(std::string_view key, Type& t, void* field, bool* isPresent) override {
    // Absent fields get no entry, so a record in which such a field is present has it written
    // whatever its value.
    if (!isPresent || *isPresent) values[std::string(key)] = writeValue(t, field);
  }
  void OnRecords(std::string_view key, const DataRecordField& field) override {
    // The empty entry is just a mark that a fresh record has this field. Writer::OnRecords asks
    // for its existence, not for its text.
    if (field.get()) values[std::string(key)];
  }
};

class Writer : public DataFieldVisitor {
 public:
  // Fills `defaults` before visiting the record, because OnValue compares against them. Each
  // nested record gets its own Writer, since its defaults depend on its class.
  static void Write(pugi::xml_node element, IDataSerializable& record, const IDataSerializableFactory& factory) {
    Writer writer(element);
    int type = factory.GetSerializableType(record);
    auto types = factory.GetTypes();
    // With a single class there is nothing to choose, and ReadKind then takes that class without
    // looking at the attribute.
    if (types.size() > 1) {
      auto kind = std::find_if(types.begin(), types.end(), [&](auto& t) { return t.first == type; });
      element.append_attribute("kind") = kind == types.end() ? std::to_string(type).c_str() : kind->second.c_str();
    }
    // If the factory creates no instance, `defaults` stays empty and every present value is
    // written.
    if (auto fresh = factory.GetInstance(type)) DataSerializer::Visit(*fresh, writer.defaults);
    DataSerializer::Visit(record, writer);
  }

 private:
  explicit Writer(pugi::xml_node element) : element(element) {}

  void OnValue(std::string_view key, Type& t, void* field, bool* isPresent) override {
    if (isPresent && !*isPresent) return;
    auto value = writeValue(t, field);
    auto usual = defaults.values.find(key);
    if (usual != defaults.values.end() && usual->second == value) return;
    // Lists of texts become elements because a text may itself contain whatever character would
    // separate the items in an attribute.
    if (!isTextList(t)) {
      element.append_attribute(nameOf(key).c_str()) = value.c_str();
      return;
    }
    auto list = element.append_child(nameOf(key).c_str());
    for (auto& text : *static_cast<std::vector<std::string>*>(field)) list.append_child("item").text() = text.c_str();
  }
  void OnRecords(std::string_view key, const DataRecordField& field) override {
    auto rows = field.get();
    if (!rows) return;
    auto child = element.append_child(nameOf(key).c_str());
    // The rows have one shape for all three types: an object is row 0, item 0; an array is row 0;
    // a list of lists uses all rows.
    if (field.type == DataType::Object) {
      Write(child, *rows->at(0).at(0), field.factory);
    } else if (field.type == DataType::ObjectArray) {
      WriteRow(child, rows->at(0), field.factory);
    } else {
      for (auto& row : *rows) WriteRow(child.append_child("row"), row, field.factory);
    }
    // An empty element is dropped only if a fresh record has the field too. Otherwise it must
    // stay, as the sign that the field is present.
    bool isUsual = defaults.values.count(std::string(key)) && !child.first_child() && !child.first_attribute();
    if (isUsual) element.remove_child(child);
  }
  void WriteRow(pugi::xml_node list, const DataRecordField::Row& row, const IDataSerializableFactory& factory) {
    for (auto& record : row) {
      auto item = list.append_child("item");
      if (record) Write(item, *record, factory);
    }
  }

  pugi::xml_node element;
  Defaults defaults;
};

// ---- Reading -------------------------------------------------------------------------------------

// Resolves the attribute `like`: <layout like="1"> copies everything from the first layout of the list, except for
// attributes and elements that it defines itself.
void resolveLikes(pugi::xml_node element) {
  // Goes through the children in document order, so when an element copies from an earlier
  // sibling, that sibling has already received its own copies.
  for (auto child : element.children()) resolveLikes(child);
  auto like = element.attribute("like");
  if (!like) return;
  int number = like.as_int();
  // Must go before the record is read, since CheckName would reject `like` as an unknown name.
  element.remove_attribute(like);
  // Counts elements and skips other nodes such as comments. For like="2", the first element lowers
  // `number` to 1 and the search goes on; the second lowers it to 0 and is the model.
  auto model = element.parent().first_child();
  while (model && (!engine::isElement(model) || --number > 0)) model = model.next_sibling();
  if (!model || model == element)
    throw DataError("<" + std::string(element.name()) + ">: the element given by 'like' doesn't exist");
  for (auto a : model.attributes())
    if (!element.attribute(a.name())) element.append_copy(a);
  // An element that exists here replaces the model's element of that name as a whole; their
  // contents aren't merged.
  for (auto c : model.children())
    if (engine::isElement(c) && !element.child(c.name())) element.append_copy(c);
}

class Reader : public DataFieldVisitor {
 public:
  static std::shared_ptr<IDataSerializable> Read(pugi::xml_node element, const IDataSerializableFactory& factory,
                                                 std::string_view text) {
    Reader reader(element, text);
    // The class must be known before the record can be created, and all fields must be visited
    // before CheckNames, because the visit collects the valid names.
    auto record = factory.GetInstance(reader.ReadKind(factory));
    if (!record) reader.Fail("unknown kind");
    DataSerializer::Visit(*record, reader);
    reader.CheckNames();
    return record;
  }

 private:
  Reader(pugi::xml_node element, std::string_view text) : element(element), text(text) {}

  int ReadKind(const IDataSerializableFactory& factory) {
    auto types = factory.GetTypes();
    if (types.size() == 1) return types[0].first;
    std::string kind = element.attribute("kind").value(), known;
    // Accepts the label or the number of a class. The labels passed on the way are collected for
    // the error message.
    for (auto& [code, label] : types) {
      if (kind == label || kind == std::to_string(code)) return code;
      known += (known.empty() ? "" : ", ") + label;
    }
    Fail("'kind' must be one of: " + known);
  }
  void OnValue(std::string_view key, Type& t, void* field, bool* isPresent) override {
    // Notes the name even if the text omits the field, so that CheckNames knows every field and
    // can suggest it for a misspelled one.
    auto name = Note(key);
    auto list = element.child(name.c_str());
    if (list && !isTextList(t)) Fail("'" + name + "' must be an attribute, not an element");
    if (list) {
      CheckList(list);
      auto& texts = *static_cast<std::vector<std::string>*>(field);
      // The fresh record may already hold texts; the list in the file replaces them instead of
      // adding to them.
      texts.clear();
      for (auto item : list.children())
        if (engine::isElement(item)) texts.push_back(item.text().get());
      *isPresent = true;
      return;
    }
    auto attribute = element.attribute(name.c_str());
    if (!attribute) return;
    if (isTextList(t)) Fail("'" + name + "' must be an element, not an attribute");
    if (auto problem = readValue(t, field, attribute.value()); !problem.empty()) Fail(name + ": " + problem);
    if (isPresent) *isPresent = true;
  }
  void OnRecords(std::string_view key, const DataRecordField& field) override {
    auto name = Note(key);
    if (element.attribute(name.c_str())) Fail("'" + name + "' must be an element, not an attribute");
    auto child = element.child(name.c_str());
    if (!child) return;
    // Builds the shape that Writer::OnRecords takes apart. The field is set once all nested
    // records have been read, so an error in one of them leaves it untouched.
    DataRecordField::Rows rows;
    if (field.type == DataType::Object)
      rows = {{Read(child, field.factory, text)}};
    else if (field.type == DataType::ObjectArray)
      rows = {ReadRow(child, field.factory)};
    else {
      CheckList(child);
      for (auto row : child.children())
        if (engine::isElement(row)) rows.push_back(ReadRow(row, field.factory));
    }
    field.set(rows);
  }
  DataRecordField::Row ReadRow(pugi::xml_node list, const IDataSerializableFactory& factory) {
    CheckList(list);
    DataRecordField::Row row;
    for (auto item : list.children())
      if (engine::isElement(item)) row.push_back(Read(item, factory, text));
    return row;
  }

  // Returns a copy, because a reference into `known` would become invalid when a later field makes
  // the vector grow.
  std::string Note(std::string_view key) {
    known.push_back(nameOf(key));
    return known.back();
  }
  void CheckNames() {
    // Looking up a name finds its first bearer. An attribute or element that isn't the one found
    // is therefore a repetition, whose value the visit has ignored.
    for (auto a : element.attributes()) CheckName(a.name(), a == element.attribute(a.name()));
    for (auto c : element.children())
      if (engine::isElement(c)) CheckName(c.name(), c == element.child(c.name()));
  }
  void CheckName(std::string_view name, bool isFirst) {
    if (!isFirst) Fail("more than one '" + std::string(name) + "'");
    if (name == "kind") return;
    if (std::find(known.begin(), known.end(), name) != known.end()) return;
    Fail("unknown name '" + std::string(name) + "'" + engine::didYouMean(name, {known.begin(), known.end()}));
  }
  // Nothing reads the attributes of a list, so without this check a misplaced one would be lost
  // silently.
  void CheckList(pugi::xml_node list) {
    if (auto a = list.first_attribute()) Fail(list, "lists have no attribute '" + std::string(a.name()) + "'");
  }
  [[noreturn]] void Fail(const std::string& what) { Fail(element, what); }
  // Translates the node's offset into a line number, so `text` must be the same text that the
  // document was parsed from.
  [[noreturn]] void Fail(pugi::xml_node where, const std::string& what) {
    auto line = std::to_string(engine::lineAt(text, where.offset_debug()));
    throw DataError("line " + line + ", <" + where.name() + ">: " + what);
  }

  pugi::xml_node element;
  std::string_view text;
  std::vector<std::string> known;
};

}  // namespace

// The caller chooses the name of the root element; readRecordText accepts any name there.
std::string writeRecordText(IDataSerializable& record, const IDataSerializableFactory& factory, const char* rootName) {
  pugi::xml_document document;
  Writer::Write(document.append_child(rootName), record, factory);
  std::ostringstream out;
  document.save(out, "  ", pugi::format_default | pugi::format_no_declaration, pugi::encoding_utf8);
  return out.str();
}
std::shared_ptr<IDataSerializable> readRecordText(std::string_view text, const IDataSerializableFactory& factory) {
  pugi::xml_document document;
  std::string problem;
  if (!engine::parseDocument(document, text, problem)) throw DataError(problem);
  // Has to happen before reading, because Reader treats copied attributes and elements like those
  // written in place.
  resolveLikes(document.document_element());
  return Reader::Read(document.document_element(), factory, text);
}

}  // namespace game
