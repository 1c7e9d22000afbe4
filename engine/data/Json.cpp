#include "engine/data/Json.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/Text.h"
#include "engine/core/Value.h"
#include "engine/core/World.h"

namespace engine {

// A value shares its tree with its copies and members. A shared tree is copied before it is changed.
struct Json::Value {
  std::shared_ptr<nlohmann::ordered_json> tree;
};
using Tree = nlohmann::ordered_json;

template <class V> static std::shared_ptr<Tree> makeTree(V&& v) { return std::make_shared<Tree>(std::forward<V>(v)); }
static const Tree& treeOf(const std::shared_ptr<Tree>* tree) {
  static const Tree none;
  return tree && *tree ? **tree : none;
}
#define TREE treeOf(value_ ? &value_->tree : nullptr)

Json::Json() : value_(new Value) {}
Json::Json(bool v) : value_(new Value{makeTree(v)}) {}
Json::Json(int v) : value_(new Value{makeTree(v)}) {}
Json::Json(int64_t v) : value_(new Value{makeTree(v)}) {}
Json::Json(double v) : value_(new Value{makeTree(v)}) {}
Json::Json(const char* v) : value_(new Value{makeTree(v ? v : "")}) {}
Json::Json(std::string v) : value_(new Value{makeTree(std::move(v))}) {}
Json::Json(const Json& o) : value_(o.value_ ? new Value(*o.value_) : new Value) {}
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(Json o) {
  value_ = std::move(o.value_);
  return *this;
}
Json::~Json() = default;
Json Json::object() {
  Json j;
  j.value_->tree = makeTree(Tree::object());
  return j;
}
Json Json::array() {
  Json j;
  j.value_->tree = makeTree(Tree::array());
  return j;
}

// ---- Text ----------------------------------------------------------------------------------------
static bool isTooDeep(std::string_view text) {  // the depth is limited, because trees are processed recursively
  constexpr int maxDepth = 256;
  int depth = 0;
  bool isInString = false;
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    if (isInString) {
      if (c == '\\')
        ++i;
      else if (c == '"')
        isInString = false;
    } else if (c == '"')
      isInString = true;
    else if (c == '[' || c == '{') {
      if (++depth > maxDepth) return true;
    } else if (c == ']' || c == '}')
      --depth;
  }
  return false;
}
Json Json::parse(std::string_view text, bool* good) {
  Json j;
  Tree tree = isTooDeep(text) ? Tree(Tree::value_t::discarded) : Tree::parse(text, nullptr, false);
  if (good) *good = !tree.is_discarded();
  if (!tree.is_discarded()) j.value_->tree = makeTree(std::move(tree));
  return j;
}
std::string Json::write(int indent) const { return TREE.dump(indent, ' ', false, Tree::error_handler_t::replace); }

// ---- Plain values --------------------------------------------------------------------------------
bool Json::isNull() const { return TREE.is_null(); }
bool Json::isBool() const { return TREE.is_boolean(); }
bool Json::isNumber() const { return TREE.is_number(); }
bool Json::isText() const { return TREE.is_string(); }
bool Json::isArray() const { return TREE.is_array(); }
bool Json::isObject() const { return TREE.is_object(); }

bool Json::toBool(bool fallback) const { return isBool() ? TREE.get<bool>() : fallback; }
int Json::toInt(int fallback) const {
  int64_t v = toInt64(fallback);
  return v == int(v) ? int(v) : fallback;
}
int64_t Json::toInt64(int64_t fallback) const {
  const Tree& t = TREE;
  if (t.is_number_unsigned()) return t.get<uint64_t>() <= uint64_t(INT64_MAX) ? t.get<int64_t>() : fallback;
  if (t.is_number_integer()) return t.get<int64_t>();
  double v = toDouble(NAN);
  if (t.is_string()) {
    auto& s = t.get_ref<const std::string&>();
    int64_t exact;
    auto r = std::from_chars(s.data(), s.data() + s.size(), exact);
    if (r.ec == std::errc() && r.ptr == s.data() + s.size()) return exact;
  }
  return std::abs(v) < 9.2e18 ? int64_t(v) : fallback;
}
double Json::toDouble(double fallback) const {
  const Tree& t = TREE;
  if (t.is_number()) return t.get<double>();
  if (!t.is_string()) return fallback;
  double v;
  return readText(v, t.get_ref<const std::string&>()) ? v : fallback;
}
std::string Json::toText(std::string fallback) const {
  const Tree& t = TREE;
  if (t.is_string()) return t.get<std::string>();
  return t.is_number() || t.is_boolean() ? t.dump() : fallback;
}

// ---- Members and items ---------------------------------------------------------------------------
size_t Json::size() const { return isArray() || isObject() ? TREE.size() : 0; }
bool Json::has(std::string_view key) const { return isObject() && TREE.contains(key); }
Json Json::operator[](std::string_view key) const {
  Json part;
  if (!isObject()) return part;
  auto i = value_->tree->find(key);
  if (i != value_->tree->end()) part.value_->tree = {value_->tree, &*i};
  return part;
}
Json Json::operator[](size_t i) const {
  Json part;
  if (isArray() && i < TREE.size()) part.value_->tree = {value_->tree, &(*value_->tree)[i]};
  return part;
}
std::vector<std::string> Json::keys() const {
  std::vector<std::string> all;
  if (isObject())
    for (auto& [key, value] : TREE.items()) all.push_back(key);
  return all;
}
Json& Json::set(std::string_view key, Json value) {
  Tree added = treeOf(&value.value_->tree);
  if (!value_) value_.reset(new Value);
  if (!isObject())
    value_->tree = makeTree(Tree::object());
  else if (value_->tree.use_count() > 1)
    value_->tree = makeTree(*value_->tree);
  (*value_->tree)[std::string(key)] = std::move(added);
  return *this;
}
Json& Json::add(Json value) {
  Tree added = treeOf(&value.value_->tree);
  if (!value_) value_.reset(new Value);
  if (!isArray())
    value_->tree = makeTree(Tree::array());
  else if (value_->tree.use_count() > 1)
    value_->tree = makeTree(*value_->tree);
  value_->tree->push_back(std::move(added));
  return *this;
}

// ---- Values of any type --------------------------------------------------------------------------
static bool isWrittenAsArray(const Type& t) {  // returns whether the type is written as an array of numbers
  return &t == typeOf<Vec2>() || &t == typeOf<Vec3>() || &t == typeOf<Vec4>() || &t == typeOf<Quat>() ||
         &t == typeOf<Colour>() || &t == typeOf<Colour8>();
}
static Json referenceToJson(RefBase r) {
  if (auto o = as<SceneObject>(r)) return o->path();
  if (auto c = as<Component>(r)) return c->object().path();
  if (auto a = as<Asset>(r)) return a->name;
  return {};
}

Json toJson(const Type& t, const void* p) {
  const_cast<Type&>(t).link();
  switch (t.kind) {
    case Kind::Bool: return *static_cast<const bool*>(p);
    case Kind::Int: return readInteger(t, p);
    case Kind::Real:  // a float is converted to text first, so that 0.1f becomes 0.1 and not 0.10000000149011612
      if (t.size == 8) return *static_cast<const double*>(p);
      return std::isfinite(*static_cast<const float*>(p)) ? Json::parse(toString(t, p)) : Json();
    case Kind::Text: return *static_cast<const std::string*>(p);
    case Kind::Enum:
      return t.enumeratorName(readInteger(t, p)).empty() ? Json(readInteger(t, p)) : Json(toString(t, p));
    case Kind::Ref: return referenceToJson(*static_cast<const RefBase*>(p));
    case Kind::Pointer: return t.count(p) ? toJson(*t.item, t.at(const_cast<void*>(p), 0)) : Json();
    case Kind::List: {
      Json list = Json::array();
      for (size_t i = 0, n = t.count(p); i < n; ++i)
        list.add(visitItem(t, p, i, [&](const void* item) { return toJson(*t.item, item); }));
      return list;
    }
    case Kind::Record:
    case Kind::Object: {
      Json record = isWrittenAsArray(t) ? Json::array() : Json::object();
      for (auto& f : t.fields) {
        Json value = visitField(f, p, [&](const void* v) { return toJson(*f.type, v); });
        if (isWrittenAsArray(t))
          record.add(value);
        else
          record.set(f.name, value);
      }
      return record;
    }
    default: return {};
  }
}

static bool referenceFromText(const Type& t, RefBase& place, std::string_view path) {
  Type* wanted = Type::find(t.targetTypeName);
  Object* found = nullptr;
  if (path.empty()) return place = {}, true;
  if (wanted && wanted->load) {
    found = objectOf(wanted->load(path));
  } else if (auto o = world.findIncludingInactive(path)) {
    if (t.targetTypeName == "Object" || wanted == typeOf<SceneObject>())
      found = o.get();
    else
      for (auto& c : o->getAll<Component>())
        if (!found && wanted && c->classType()->isA(wanted)) found = c.get();
  }
  if (!found || (wanted && t.targetTypeName != "Object" && !found->classType()->isA(wanted))) return false;
  place = refTo(found);
  return true;
}

namespace {
struct JsonReader {
  std::string problem;

  bool fail(std::string what) {
    problem = std::move(what);
    return false;
  }
  bool read(Type& t, void* p, const Json& j) {
    t.link();
    if (t.kind == Kind::Text) {
      if (!j.isText() && !j.isNumber() && !j.isBool()) return fail("expected a string, got " + j.write());
      *static_cast<std::string*>(p) = j.toText();
      return true;
    }
    if (j.isNull() && t.kind == Kind::Ref) return *static_cast<RefBase*>(p) = {}, true;
    if (j.isNull() && t.kind == Kind::Pointer && t.resize) return t.resize(p, 0), true;
    if (j.isArray() && t.kind == Kind::List) return readList(t, p, j);
    if (j.isArray() && t.kind == Kind::Record) return readRecordFromArray(t, p, j);
    if (j.isObject() && (t.kind == Kind::Record || t.kind == Kind::Object)) return readRecord(t, p, j);
    if (t.kind == Kind::Pointer && t.resize && !j.isText()) return t.resize(p, 1), read(*t.item, t.at(p, 0), j);
    if (j.isNull() || j.isArray() || j.isObject())
      return fail("cannot convert " + j.write() + " to " + std::string(t.name));
    TextReader reader;
    reader.reference = [&](const Type& type, RefBase& place, std::string_view path) {
      if (referenceFromText(type, place, path)) return true;
      reader.problem = std::string(type.targetTypeName) + " '" + std::string(path) + "' not found";
      return false;
    };
    return reader.read(t, p, j.toText()) || fail(reader.problem);
  }
  bool readList(Type& t, void* p, const Json& j) {
    t.resize(p, j.size());
    for (size_t i = 0; i < j.size(); ++i)
      if (!changeItem(t, p, i, [&](void* item) { return read(*t.item, item, j[i]); })) return false;
    return true;
  }
  bool readRecordFromArray(Type& t, void* p, const Json& j) {  // `j` contains the field values in order
    if (j.size() > t.fields.size()) return fail("too many values for " + std::string(t.name));
    for (size_t i = 0; i < j.size(); ++i)
      if (!readField(t.fields[i], p, j[i])) return false;
    return true;
  }
  bool readRecord(Type& t, void* p, const Json& j) {
    for (auto& key : j.keys()) {
      auto* f = t.field(key);
      if (!f) return fail(std::string(t.name) + " has no field '" + key + "'");
      if (!readField(*f, p, j[key])) return false;
    }
    return true;
  }
  bool readField(const Field& f, void* owner, const Json& j) {
    if (f.isProperty() && !f.write) return fail(std::string(f.name) + " is read-only");
    return changeField(f, owner, [&](void* value) { return read(*f.type, value, j); });
  }
};
}  // namespace

bool fromJson(Type& t, void* p, const Json& j, std::string* problem) {
  JsonReader reader;
  if (reader.read(t, p, j)) return true;
  if (problem) *problem = reader.problem;
  return false;
}

}  // namespace engine
