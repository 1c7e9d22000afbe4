#include "app/Place.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Value.h"

using namespace engine;

namespace {

[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what); }

Type* findClass(std::string_view name) {
  if (Type* t = Type::find(name)) return t;
  std::vector<std::string_view> names;
  for (auto* t : Type::all()) names.push_back(t->name);
  fail("class '" + std::string(name) + "' not found" + didYouMean(name, names));
}

RefBase findFirst(Type* wanted) {
  for (bool includeInactive : {false, true})
    for (auto& c : world.findAll<Component>(includeInactive))
      if (c->classType()->isA(wanted)) return c;
  return {};
}

const Field& findField(const Type& t, std::string_view name) {
  if (auto* f = t.field(name)) return *f;
  std::vector<std::string_view> names;
  for (auto& f : t.fields) names.push_back(f.name);
  fail(std::string(t.name) + " has no field '" + std::string(name) + "'" + didYouMean(name, names));
}

// Returns the target of a pointer or reference. Other values are returned unchanged.
std::pair<Type*, void*> follow(Type& t, void* p) {
  if (t.kind == Kind::Pointer) {
    if (!t.count(p)) fail("the pointer is null");
    return follow(*t.item, t.at(p, 0));
  }
  if (t.kind != Kind::Ref) return {&t, p};
  Object* o = objectOf(*static_cast<RefBase*>(p));
  if (!o) fail("the reference is null");
  o->classType()->link();
  return {o->classType(), o};
}

// Finds the value at the path `names` relative to `p`, and calls `use` with its type and address.
template <class Use> bool reach(Type& t, void* p, std::span<const std::string> names, Use use) {
  if (names.empty()) return use(t, p);
  if (t.kind == Kind::Pointer || t.kind == Kind::Ref) {
    auto [type, value] = follow(t, p);
    return reach(*type, value, names, use);
  }
  if (t.kind == Kind::List) {
    size_t i = 0;
    if (!readText(i, names[0]) || i >= t.count(p)) fail("the list has no item " + names[0]);
    return changeItem(t, p, i, [&](void* item) { return reach(*t.item, item, names.subspan(1), use); });
  }
  t.link();
  const Field& f = findField(t, names[0]);
  auto recurse = [&](void* value) { return reach(*f.type, value, names.subspan(1), use); };
  return f.isProperty() && !f.write ? visitField(f, p, [&](const void* v) { return recurse(const_cast<void*>(v)); })
                                    : changeField(f, p, recurse);
}

const Method& findMethod(const Type& t, std::string_view name) {
  if (auto* m = t.method(name)) return *m;
  std::vector<std::string_view> names;
  for (auto& m : t.methods) names.push_back(m.name);
  fail(std::string(t.name) + " has no method '" + std::string(name) + "'" + didYouMean(name, names));
}

Json callWithJson(Type& type, void* self, const Method& m, const Json& given) {
  size_t count = m.parameters.size();
  if (given.size() != count) fail("'" + std::string(m.name) + "' takes " + std::to_string(count) + " arguments");
  std::vector<std::unique_ptr<AnyValue>> values;
  std::vector<Argument> arguments;
  for (size_t i = 0; i < count; ++i) {
    Type& t = *m.parameters[i];
    std::string problem;
    if (!t.construct) fail("'" + std::string(m.name) + "' can't be called from the console, because of its arguments");
    values.push_back(std::make_unique<AnyValue>(t));
    if (!fromJson(t, values.back()->get(), given[i], &problem)) fail(problem);
    arguments.push_back({&t, values.back()->get()});
  }
  std::unique_ptr<AnyValue> result;
  if (m.result && m.result->construct) result = std::make_unique<AnyValue>(*m.result);
  std::string why = "the reason has already been logged";
  int listener = Log::addListener([&](LogLevel, std::string_view line) { why = line; });
  bool isDone = callMethod(self, type, m, arguments, result ? result->get() : nullptr);
  Log::removeListener(listener);
  if (!isDone) fail("the call failed: " + why);
  return result ? toJson(*m.result, result->get()) : Json();
}

}  // namespace

Ref<SceneObject> findObject(std::string_view path) {
  auto cut = std::min(path.find('/'), path.size());
  for (auto& root : world.roots()) {
    auto found = root->name == path.substr(0, cut) ? root->find(path.substr(cut)) : nullptr;
    if (found && found->isActive()) return found;
  }
  if (auto found = world.findIncludingInactive(path)) return found;
  fail("object '" + std::string(path) + "' not found");
}

Place::Place(std::string_view text) {
  std::string_view member = text;
  Ref<SceneObject> object;
  if (size_t colon = text.find(':'); colon != text.npos && text.substr(colon, 2) != "::") {
    object = findObject(text.substr(0, colon));
    member.remove_prefix(colon + 1);
  }
  std::vector<std::string> parts;
  for (size_t at = 0; at <= member.size();) {
    size_t dot = std::min(member.find('.', at), member.size());
    parts.emplace_back(member.substr(at, dot - at));
    at = dot + 1;
  }
  if (parts.size() < 2) fail("'" + std::string(text) + "' is not in the format Class.member");
  type_ = findClass(parts[0]);
  memberName_ = parts[1];
  nestedNames_.assign(parts.begin() + 2, parts.end());
  if (!object) {
    if (type_->kind == Kind::Object) object_ = findFirst(type_);
    return;
  }
  if (type_ == typeOf<SceneObject>()) object_ = object;
  for (auto& c : object->getAll<Component>())
    if (!objectOf(object_) && c->classType()->isA(type_)) object_ = c;
  if (!objectOf(object_)) fail("'" + object->path() + "' has no " + parts[0]);
}

void* Place::owner() const {
  if (Object* o = objectOf(object_)) return o;
  void* service = type_->instance ? type_->instance() : nullptr;
  if (!service) fail("the scene has no " + std::string(type_->name));
  return service;
}

Json Place::get() const {
  const Field& f = findField(*type_, memberName_);
  Json result;
  // Returns false, because `reach` would otherwise call the setters of the properties on the way to the value.
  auto write = [&](Type& t, void* value) { return result = toJson(t, value), false; };
  visitField(f, f.staticAddress ? nullptr : owner(),
             [&](const void* value) { return reach(*f.type, const_cast<void*>(value), nestedNames_, write); });
  return result;
}

void Place::set(const Json& json) const {
  const Field& f = findField(*type_, memberName_);
  if (f.isProperty() && !f.write) fail("'" + memberName_ + "' can only be read");
  std::string problem;
  auto read = [&](Type& t, void* value) { return fromJson(t, value, json, &problem); };
  if (!changeField(f, f.staticAddress ? nullptr : owner(),
                   [&](void* value) { return reach(*f.type, value, nestedNames_, read); }))
    fail(problem);
  if (auto c = as<Component>(object_)) c->onFieldsChanged();
}

Json Place::call(const Json& given) const {
  if (nestedNames_.empty()) {
    auto& m = findMethod(*type_, memberName_);
    return callWithJson(*type_, m.isStatic ? nullptr : owner(), m, given);
  }
  const Field& f = findField(*type_, memberName_);
  Json result;
  auto callOnTarget = [&](Type& t, void* value) {
    auto [type, self] = follow(t, value);
    type->link();
    return result = callWithJson(*type, self, findMethod(*type, nestedNames_.back()), given), true;
  };
  visitField(f, f.staticAddress ? nullptr : owner(), [&](const void* value) {
    return reach(*f.type, const_cast<void*>(value), std::span(nestedNames_).first(nestedNames_.size() - 1),
                 callOnTarget);
  });
  return result;
}
