#include "app/Place.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Value.h"

using namespace engine;

namespace {

[[noreturn]] void refuse(const std::string& what) { throw std::runtime_error(what); }

Type* findClass(std::string_view name) {
  if (Type* t = Type::find(name)) return t;
  std::vector<std::string_view> names;
  for (auto* t : Type::all()) names.push_back(t->name);
  refuse("there is no class '" + std::string(name) + "'" + didYouMean(name, names));
}

RefBase findFirst(Type* wanted) {
  for (bool inactiveToo : {false, true})
    for (auto& c : world.findAll<Component>(inactiveToo))
      if (c->classType()->isA(wanted)) return c;
  return {};
}

const Field& fieldOf(const Type& t, std::string_view name) {
  if (auto* f = t.field(name)) return *f;
  std::vector<std::string_view> names;
  for (auto& f : t.fields) names.push_back(f.name);
  refuse(std::string(t.name) + " has no field '" + std::string(name) + "'" + didYouMean(name, names));
}

// Calls `use(type, value)` with what the further names lead to.
template <class Use> bool reach(Type& t, void* p, std::span<const std::string> names, Use use) {
  if (names.empty()) return use(t, p);
  if (t.kind == Kind::Pointer)
    return t.count(p) ? reach(*t.item, t.at(p, 0), names, use) : (refuse("there is none"), false);
  if (t.kind == Kind::List) {
    size_t i = 0;
    if (!readText(i, names[0]) || i >= t.count(p)) refuse("the list has no item " + names[0]);
    return changeItem(t, p, i, [&](void* item) { return reach(*t.item, item, names.subspan(1), use); });
  }
  if (t.kind == Kind::Ref) {
    Object* o = objectOf(*static_cast<RefBase*>(p));
    if (!o) refuse("the reference is none");
    o->classType()->link();
    return reach(*o->classType(), o, names, use);
  }
  t.link();
  const Field& f = fieldOf(t, names[0]);
  auto goOn = [&](void* value) { return reach(*f.type, value, names.subspan(1), use); };
  return f.isProperty() && !f.write ? useField(f, p, [&](const void* v) { return goOn(const_cast<void*>(v)); })
                                    : changeField(f, p, goOn);
}

}  // namespace

Place::Place(std::string_view text) {
  std::string_view member = text;
  Ref<SceneObject> object;
  if (size_t colon = text.find(':'); colon != text.npos && text.substr(colon, 2) != "::") {
    auto path = text.substr(0, colon);
    object = world.findAnywhere(path);
    if (!object) refuse("there is no object '" + std::string(path) + "'");
    member.remove_prefix(colon + 1);
  }
  std::vector<std::string> parts;
  for (size_t at = 0; at <= member.size();) {
    size_t dot = std::min(member.find('.', at), member.size());
    parts.emplace_back(member.substr(at, dot - at));
    at = dot + 1;
  }
  if (parts.size() < 2) refuse("'" + std::string(text) + "' names no member: it is written Class.member");
  type_ = findClass(parts[0]);
  name_ = parts[1];
  further_.assign(parts.begin() + 2, parts.end());
  if (!object) {
    if (type_->kind == Kind::Object) object_ = findFirst(type_);
    return;
  }
  if (type_ == typeOf<SceneObject>()) object_ = object;
  for (auto& c : object->getAll<Component>())
    if (!objectOf(object_) && c->classType()->isA(type_)) object_ = c;
  if (!objectOf(object_)) refuse("'" + object->path() + "' has no " + parts[0]);
}

void* Place::owner() const {
  if (Object* o = objectOf(object_)) return o;
  void* service = type_->instance ? type_->instance() : nullptr;
  if (!service) refuse("there is no live " + std::string(type_->name));
  return service;
}

Json Place::get() const {
  const Field& f = fieldOf(*type_, name_);
  Json result;
  auto write = [&](Type& t, void* value) { return result = toJson(t, value), true; };
  useField(f, f.fixed ? nullptr : owner(),
           [&](const void* value) { return reach(*f.type, const_cast<void*>(value), further_, write); });
  return result;
}

void Place::set(const Json& json) const {
  const Field& f = fieldOf(*type_, name_);
  if (f.isProperty() && !f.write) refuse("'" + name_ + "' can only be read");
  std::string problem;
  auto read = [&](Type& t, void* value) { return fromJson(t, value, json, &problem); };
  if (!changeField(f, f.fixed ? nullptr : owner(), [&](void* value) { return reach(*f.type, value, further_, read); }))
    refuse(problem);
  if (auto c = as<Component>(object_)) c->onFieldsChanged();
}

Json Place::call(const Json& given) const {
  const Method* m = type_->method(name_);
  if (!m) {
    std::vector<std::string_view> names;
    for (auto& each : type_->methods) names.push_back(each.name);
    refuse(std::string(type_->name) + " lists no operation '" + name_ + "'" + didYouMean(name_, names));
  }
  size_t count = m->parameters.size();
  if (given.size() != count) refuse("'" + name_ + "' takes " + std::to_string(count) + " arguments");
  std::vector<std::unique_ptr<AnyValue>> values;
  std::vector<Argument> arguments;
  for (size_t i = 0; i < count; ++i) {
    Type& t = *m->parameters[i];
    std::string problem;
    if (!t.construct) refuse("an argument of '" + name_ + "' can't be given here");
    values.push_back(std::make_unique<AnyValue>(t));
    if (!fromJson(t, values.back()->get(), given[i], &problem)) refuse(problem);
    arguments.push_back({&t, values.back()->get()});
  }
  std::unique_ptr<AnyValue> result;
  if (m->result && m->result->construct) result = std::make_unique<AnyValue>(*m->result);
  void* self = m->isStatic ? nullptr : owner();
  std::string why = "it failed again; the log tells how";
  int listener = Log::listen([&](LogLevel, std::string_view line) { why = line; });
  bool isDone = callMethod(self, *type_, *m, arguments, result ? result->get() : nullptr);
  Log::unlisten(listener);
  if (!isDone) refuse("the call failed: " + why);
  return result ? toJson(*m->result, result->get()) : Json();
}
