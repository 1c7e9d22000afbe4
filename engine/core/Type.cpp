/*
 * Completes and searches the type descriptions that static initialisation builds. A description
 * first holds just the members its own class lists; link later merges in those of the base class
 * and plans how to copy the fields, once per type. That has to wait until the descriptions it
 * points to exist. Lookup by name draws on the registered classes, sorted once, and links the type
 * it returns. For an unknown name, the closest candidate by edit distance supplies a hint.
 */
#include "engine/core/Type.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <unordered_map>

#include "engine/core/Log.h"

namespace engine {

// Type.h declares these instantiations extern, so they need their one definition here.
#define ENGINE_DEFINE_TYPE(...) template struct TypeInfo<__VA_ARGS__>
ENGINE_COMMON_TYPES(ENGINE_DEFINE_TYPE)

const char* Field::tag(std::string_view key) const {
  for (auto t : tags) {
    if (t.substr(0, key.size()) != key) continue;
    if (t.size() == key.size()) return "";
    // A longer tag name isn't a match: the key "min" passes over "minimum=3" because the next
    // character isn't '='.
    if (t[key.size()] == '=') return t.data() + key.size() + 1;
  }
  return nullptr;
}

Type describeRef(std::string_view to) {
  Type t;
  t.name = "reference";
  t.kind = Kind::Ref;
  t.isTriviallyCopyable = t.hasRefs = true;
  t.size = sizeof(RefBase);
  t.targetTypeName = to;
  t.construct = [](void* p) { new (p) RefBase; };
  t.destruct = [](void*) {};
  t.copy = [](void* a, const void* b) { *static_cast<RefBase*>(a) = *static_cast<const RefBase*>(b); };
  return t;
}

void addField(Type& t, const char* name, std::ptrdiff_t offset, Type* type, std::initializer_list<const char*> tags) {
  t.fields.push_back({name, uint32_t(offset), type, {tags.begin(), tags.end()}});
}
void addStaticField(Type& t, const char* name, void* place, Type* type, std::initializer_list<const char*> tags) {
  addField(t, name, 0, type, tags);
  t.fields.back().staticAddress = place;
}
void addMethod(Type& t, const char* name, std::initializer_list<Type*> parameters, Type* result, bool isRoutine,
               const void* raw, size_t rawSize, decltype(Method::invoke) invoke) {
  t.methods.push_back({name, hashName(name), parameters, result, isRoutine, false, {}, invoke});
  // Member function pointers and plain ones can differ in size, so the bytes are copied as they
  // are; Invoker copies them back into a pointer of the true type.
  std::memcpy(&t.methods.back().raw, raw, rawSize);
}
void checkFirstBase(std::string_view name, std::ptrdiff_t offset) {
  if (!offset) return;
  std::fprintf(stderr, "the listed base class of %.*s must be its first base class\n", int(name.size()), name.data());
  std::abort();
}

// `list` is the text of the member list, such as "a = 1, b, c = f(1, 2)". The values have already been recorded.
void recordEnumNames(Type& t, std::string_view list) {
  size_t i = 0;
  for (auto& [name, value] : t.names) {
    while (i < list.size() && list[i] == ' ') ++i;
    size_t end = std::min(list.find_first_of(" =,", i), list.size());
    name = list.substr(i, end - i);
    // In "c = f(1, 2)" `depth` is 1 at the inner comma, so the scan continues past the ')'. The
    // names are views into `list`, which must outlive the type.
    for (int depth = 0; i < list.size() && (depth || list[i] != ','); ++i) depth += (list[i] == '(') - (list[i] == ')');
    ++i;
  }
}

void Type::link() {
  if (isLinked) return;
  // Set before the recursion, so that types which contain each other don't recurse forever.
  isLinked = true;
  size_t inherited = 0;
  if (base) {
    base->link();
    inherited = base->fields.size();
    // These indices stay right because the base class's fields go to the front in the same order.
    properties = base->properties;
    fields.insert(fields.begin(), base->fields.begin(), base->fields.end());
    methods.insert(methods.end(), base->methods.begin(), base->methods.end());
  }
  if (item) {
    hasRefs = true;  // assumed while linking the item, because a type may contain a list of itself
    item->link();
    hasRefs = item->hasRefs;
  }
  for (size_t i = 0; i < fields.size(); ++i) {
    Field& f = fields[i];
    f.type->link();
    bool isOwn = base && i >= inherited;  // false for Component, whose properties Copier::copyTree copies
    if (f.write && f.type->construct && isOwn) properties.push_back(uint32_t(i));
    if (f.staticAddress || f.isProperty()) continue;
    hasRefs |= f.type->hasRefs;
    // Two ints at offsets 8 and 12 become one copy of 8 bytes at 8. A bool at 0 and an int at 4
    // stay separate, because the padding breaks the run.
    bool joins = f.type->isTriviallyCopyable && !copies.empty() && !copies.back().copy &&
                 copies.back().at + copies.back().size == f.offset;
    if (joins)
      copies.back().size += f.type->size;
    else if (f.type->isTriviallyCopyable)
      copies.push_back({f.offset, f.type->size, nullptr});
    else if (f.type->copy)
      copies.push_back({f.offset, 0, f.type->copy});
  }
}

const Field* Type::field(std::string_view wanted) const {
  // Searches from the end, so a field of the class itself hides an inherited one with the same
  // name.
  for (auto f = fields.rbegin(); f != fields.rend(); ++f)
    if (f->name == wanted) return &*f;
  return nullptr;
}
const Method* Type::method(std::string_view wanted, uint32_t hash) const {
  for (auto& m : methods)
    if (m.hash == hash && m.name == wanted) return &m;
  return nullptr;
}
const Method* Type::method(std::string_view wanted, uint32_t hash, size_t arguments) const {
  const Method* best = nullptr;
  // Only a method with more parameters replaces `best`, so on a tie the class's own method wins
  // over an inherited one, which comes later.
  for (auto& m : methods)
    if (m.hash == hash && m.name == wanted && m.parameters.size() <= arguments &&
        (!best || m.parameters.size() > best->parameters.size()))
      best = &m;
  return best;
}
std::string_view Type::enumeratorName(int64_t value) const {
  for (auto& [n, v] : names)
    if (v == value) return n;
  return {};
}
bool Type::member(std::string_view wanted, int64_t& value) const {
  for (auto& [n, v] : names)
    if (n == wanted) return value = v, true;
  return false;
}

const std::vector<Type*>& Type::all() {
  // Built on the first call and not refreshed, so that call must come after static initialisation
  // has registered the classes.
  static const auto types = [] {
    std::vector<Type*> v;
    for (auto* r = Registration::first; r; r = r->next) v.push_back(r->type);
    std::sort(v.begin(), v.end(), [](Type* a, Type* b) { return a->name < b->name; });
    for (size_t i = 1; i < v.size(); ++i)
      if (v[i]->name == v[i - 1]->name && v[i] != v[i - 1])
        Log::error("two classes are named " + std::string(v[i]->name));
    return v;
  }();
  return types;
}
Type* Type::find(std::string_view name) {
  static const auto byName = [] {
    std::unordered_map<std::string_view, Type*> m;
    for (auto* t : all()) m.emplace(t->name, t);
    return m;
  }();
  auto i = byName.find(name);
  if (i == byName.end()) return nullptr;
  i->second->link();
  return i->second;
}

// Returns one value per UTF-8 character, made up of the character's bytes. This is enough for comparisons.
static std::u32string charactersOf(std::string_view s) {
  std::u32string all;
  for (char c : s) {
    // Bytes of the form 10xxxxxx continue a character; other bytes start one. The bytes C3 A9
    // become the single value 0xC3A9.
    if ((c & 0xC0) != 0x80) all += U'\0';
    if (!all.empty()) all.back() = all.back() << 8 | uint8_t(c);
  }
  return all;
}
// For "Cion" the limit is min(max(2, 1) + 1, 4) = 3, so "Coin" at distance 2 is suggested. An
// empty name has the limit 0 and gets no hint.
std::string didYouMean(std::string_view wrongName, const std::vector<std::string_view>& names) {
  std::string_view best;
  std::u32string wrong = charactersOf(wrongName);
  // Names at this edit distance or above aren't similar enough. At least one character must match.
  size_t least = std::min(std::max<size_t>(2, wrong.size() / 3) + 1, wrong.size());
  std::vector<size_t> row(wrong.size() + 1);
  for (auto name : names) {  // computes the edit distance, one row of the table at a time
    for (size_t j = 0; j < row.size(); ++j) row[j] = j;
    for (char32_t c : charactersOf(name)) {
      size_t corner = row[0]++;
      for (size_t j = 1; j < row.size(); ++j) {
        size_t above = row[j];
        // `corner` is the diagonal neighbour from the previous row. The three terms stand for
        // dropping `c`, inserting a character, and keeping or replacing one.
        row[j] = std::min({above + 1, row[j - 1] + 1, corner + (c != wrong[j - 1])});
        corner = above;
      }
    }
    if (row.back() < least) least = row.back(), best = name;
  }
  return best.empty() || best == wrongName ? "" : " (did you mean '" + std::string(best) + "'?)";
}

}  // namespace engine
