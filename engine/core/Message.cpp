#include "engine/core/Message.h"

#include <algorithm>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Value.h"
#include "engine/core/World.h"

namespace engine {

REGISTER(Binding)

namespace {

bool isNumber(const Type& t) { return t.kind <= Kind::Real || t.kind == Kind::Enum; }

struct Converted {  // an argument in the form its parameter wants
  union {
    bool truth;
    int64_t whole;
    double real;
    float shortReal;
  };
  RefBase ref;
  void* place = nullptr;
};

bool convertNumber(const Argument& from, const Type& to, Converted& c) {
  bool fromReal = from.type->kind == Kind::Real;
  int64_t whole = fromReal ? 0 : readWhole(*from.type, from.value);
  double real = !fromReal              ? double(whole)
                : from.type->size == 4 ? double(*static_cast<const float*>(from.value))
                                       : *static_cast<const double*>(from.value);
  if (to.kind == Kind::Real && to.size == 4)
    c.shortReal = float(real);
  else if (to.kind == Kind::Real)
    c.real = real;
  else if (to.kind == Kind::Bool)
    c.truth = real != 0;
  else
    c.whole = fromReal ? (real >= -9.2e18 && real <= 9.2e18 ? int64_t(real) : 0) : whole;
  c.place = &c.whole;
  return true;
}

bool convert(const Argument& from, const Type& to, Converted& c) {
  if (from.type == &to || (from.type && from.type->isA(&to))) {
    c.place = const_cast<void*>(from.value);
    return true;
  }
  if (!from.type) return false;
  if (isNumber(*from.type) && isNumber(to)) return convertNumber(from, to, c);
  if (from.type->kind != Kind::Ref || to.kind != Kind::Ref) return false;
  c.ref = *static_cast<const RefBase*>(from.value);
  c.place = &c.ref;
  Object* o = objectOf(c.ref);
  if (!o || to.refersTo == "Object" || to.refersTo == from.type->refersTo) return true;
  Type* wanted = Type::find(to.refersTo);
  return !wanted || o->classType()->isA(wanted);  // an interface is no registered class
}

std::string describeCall(void* self, const Type& type, const Method& m) {
  std::string s(type.name);
  if (type.isA(typeOf<Component>())) s += " on '" + static_cast<Component*>(self)->object().path() + "'";
  return s + ", " + std::string(m.name);
}

}  // namespace

bool callMethod(void* self, const Type& type, const Method& m, std::span<const Argument> given, void* result) {
  constexpr size_t most = 8;
  Converted converted[most];
  void* places[most];
  size_t wanted = m.parameters.size();
  bool fits = wanted <= most && given.size() >= wanted;
  for (size_t i = 0; fits && i < wanted; ++i) {
    fits = convert(given[i], *m.parameters[i], converted[i]);
    places[i] = converted[i].place;
  }
  if (!fits) {
    std::string got;
    for (auto& a : given) got += (got.empty() ? "" : ", ") + std::string(a.type ? a.type->name : "nothing");
    std::string takes;
    for (auto* p : m.parameters) takes += (takes.empty() ? "" : ", ") + std::string(p->name);
    Log::error(describeCall(self, type, m) + " takes (" + takes + "), got (" + got + ")");
    return false;
  }
  try {
    if (!m.isRoutine) {
      m.invoke(self, m.raw, places, result);
    } else {
      Routine r;
      m.invoke(self, m.raw, places, &r);
      if (!type.isA(typeOf<Component>())) return true;
      auto started = static_cast<Component*>(self)->startRoutine(std::move(r));
      if (result) *static_cast<Ref<RunningRoutine>*>(result) = started;
    }
  } catch (...) {
    Log::exception(describeCall(self, type, m));
    return false;
  }
  return true;
}

static bool callBound(Component& c, const Binding& b) {
  Type& type = *c.classType();
  type.link();
  const Method* m = type.method(b.operation);
  if (!m) return false;
  std::vector<std::unique_ptr<AnyValue>> values;
  std::vector<Argument> arguments;
  for (size_t i = 0; i < m->parameters.size() && i < b.arguments.size(); ++i) {
    Type* t = m->parameters[i];
    if (!t->construct) break;
    values.push_back(std::make_unique<AnyValue>(*t));
    TextReader reader;
    if (!reader.read(*t, values.back()->get(), b.arguments[i])) {
      Log::error(describeCall(&c, type, *m) + ": " + reader.problem);
      return true;
    }
    arguments.push_back({t, values.back()->get()});
  }
  callMethod(&c, type, *m, arguments);
  return true;
}

void Binding::call() const {
  if (!*this) return;
  bool isTaken = false;
  if (auto c = as<Component>(target))
    isTaken = callBound(*c, *this);
  else if (auto o = as<SceneObject>(target))
    for (auto& part : o->getAll<Component>())
      if (part) isTaken |= callBound(*part, *this);
  if (!isTaken)
    Log::error("nothing takes the bound operation '" + operation + "'" + (target ? "" : ": its target is none"));
}

}  // namespace engine
