// Run-time type information: the fields, methods and base classes of the program's own classes.
//
// A class lists its members once, usually with the macros in Names.h. This list is used for templates, scenes, tables,
// messages and the console, and for copying objects.
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

class Component;
class Object;
class Routine;
struct Type;
struct CallList;
template <class T> class Ref;
struct RefBase {
  uint32_t index = 0, life = 0;
};

enum class Kind : uint8_t { Bool, Int, Real, Text, Enum, List, Record, Pointer, Ref, Object, Opaque };

constexpr uint32_t hashName(std::string_view s) {
  uint32_t h = 2166136261u;
  for (char c : s) h = (h ^ uint8_t(c)) * 16777619u;
  return h;
}

struct Field {
  std::string_view name;
  uint32_t offset = 0;
  Type* type = nullptr;
  std::vector<std::string_view> tags;  // "key" or "key=value"
  void* staticAddress = nullptr;       // address of a static member; null for other fields
  // The getter and setter of a property; null for other fields. `write` is also null if the property is read-only.
  void (*read)(const void* owner, void* value) = nullptr;
  void (*write)(void* owner, const void* value) = nullptr;

  bool isProperty() const { return read; }
  void* in(void* owner) const { return staticAddress ? staticAddress : static_cast<char*>(owner) + offset; }
  const void* in(const void* owner) const { return in(const_cast<void*>(owner)); }
  // Returns the value of a tag: "" if the tag has no value, null if the field doesn't have this tag.
  const char* tag(std::string_view key) const;
};

struct Any {};  // placeholder for the class in the type of a method pointer
struct Method {
  using Raw = void (Any::*)();
  std::string_view name;
  uint32_t hash = 0;
  std::vector<Type*> parameters;
  Type* result = nullptr;  // null for void and for routines
  bool isRoutine = false, isStatic = false;
  Raw raw = nullptr;
  void (*invoke)(void* self, Raw, void* const* arguments, void* result) = nullptr;
};

struct Type {
  std::string_view name;
  Kind kind = Kind::Opaque;
  bool isSigned = true;
  bool isTriviallyCopyable = false;
  bool hasRefs = false;   // whether the type is or contains a Ref; valid after `link`
  bool isLinked = false;  // whether `link` has been called
  uint32_t size = 0;
  Type* base = nullptr;
  Type* item = nullptr;             // for lists: type of the items; for pointers: type of the target
  std::string_view targetTypeName;  // for Ref<T>: the name of T

  // ---- Functions that are null if the type doesn't support them ----
  Object* (*create)() = nullptr;                     // creates an object of this class
  RefBase (*load)(std::string_view path) = nullptr;  // loads an asset of this class
  void* (*instance)() = nullptr;                     // returns the only instance of a singleton
  void (*construct)(void*) = nullptr;
  void (*destruct)(void*) = nullptr;
  void (*copy)(void*, const void*) = nullptr;
  // For lists and pointers. A pointer has one item, or none if it is null.
  size_t (*count)(const void*) = nullptr;
  void* (*at)(void*, size_t) = nullptr;
  void (*resize)(void*, size_t) = nullptr;

  // ---- Members ----
  std::vector<Field> fields;                                // after `link`, inherited fields come first
  std::vector<Method> methods;                              // after `link`, inherited methods come last
  std::vector<std::pair<std::string_view, int64_t>> names;  // names and values of an enumeration
  struct Copy {
    uint32_t at, size;                 // offset and number of bytes; `size` is 0 if `copy` is set
    void (*copy)(void*, const void*);  // null if the bytes can simply be copied
  };
  std::vector<Copy> copies;          // how to copy the fields; adjacent plain fields are copied together
  std::vector<uint32_t> properties;  // indices in `fields` of the properties that are copied with a component

  // ---- For components ----
  int order = 0;  // for each per-frame method, components with a lower order are called first
  // Whether the class or a base class overrides `onFrame`, `onLateFrame`, `onFixedStep` and `onImmediateDraw`.
  std::array<bool, 4> overrides{};
  std::array<CallList*, 4> callLists{};  // lists of components to call, one for each of these methods; null until used

  void link();  // adds the inherited members and prepares for copying; must be called before the members are used
  bool isA(const Type* t) const {
    for (auto* s = this; s; s = s->base)
      if (s == t) return true;
    return false;
  }
  const Field* field(std::string_view) const;
  const Method* method(std::string_view name) const { return method(name, hashName(name)); }
  const Method* method(std::string_view name, uint32_t hash) const;
  // Returns the method with this name that takes the most arguments without exceeding the given number. Returns null
  // if there is none.
  const Method* method(std::string_view name, uint32_t hash, size_t arguments) const;

  // ---- For enumerations ----
  std::string_view enumeratorName(int64_t value) const;  // returns "" if no member has this value
  bool member(std::string_view name, int64_t& value) const;

  // ---- All classes with a REGISTER line ----
  static Type* find(std::string_view name);  // returns null if there is no such class
  static const std::vector<Type*>& all();    // sorted by name
};
// Returns a hint to append to an error message, such as " (did you mean 'Coin'?)", or "" if no name is similar.
std::string didYouMean(std::string_view wrong, const std::vector<std::string_view>& names);

// ---- Getting the type information of any T -------------------------------------------------------
// Returns the name of a class without its namespaces, such as "Coin" or "Curve::Key". Also works for incomplete
// classes.
template <class T> constexpr std::string_view nameOf() {
  std::string_view s = __PRETTY_FUNCTION__;
  auto from = s.find("T = ") + 4, to = s.find_first_of(";]", from);
  s = s.substr(from, to - from);
  for (auto c = s.find("::"); c != s.npos && (s[0] == '{' || s[0] == '(' || (s[0] >= 'a' && s[0] <= 'z'));
       c = s.find("::"))
    s.remove_prefix(c + 2);  // removes a namespace, which starts with a lower-case letter or, if unnamed, a bracket
  return s;
}

struct EnumRecorder {
  Type* type;
  int64_t next = 0;
  static inline EnumRecorder* current;
};
struct EnumItem {  // `EnumItem a = 1, b, c = a + 4;` records the values of an enumeration in order
  int64_t value;
  EnumItem() : value(EnumRecorder::current->next) { recordValue(); }
  template <class T> EnumItem(T x) : value(static_cast<int64_t>(x)) { recordValue(); }
  operator int64_t() const { return value; }
  void recordValue() {
    EnumRecorder::current->next = value + 1;
    EnumRecorder::current->type->names.push_back({{}, value});
  }
};
void recordEnumNames(Type&, std::string_view list);

template <class T>
concept Reflected = requires {
  &T::reflectedType;
  typename T::ReflectedSelf;
};
template <class T>
concept NamedEnum = requires { engineEnumNames((T*)nullptr, (Type*)nullptr); };
template <class T> struct TypeInfo {
  static Type type;
};
// The returned pointer can be stored during static initialisation, even if the `Type` it points to hasn't been
// initialised yet.
template <class T> Type* typeOf() {
  using U = std::remove_cv_t<T>;
  if constexpr (Reflected<U>) {
    static_assert(std::is_same_v<typename U::ReflectedSelf, U>, "this class lacks its own COMPONENT or RECORD line");
    return &U::reflectedType;
  } else {
    return &TypeInfo<U>::type;
  }
}

template <class T> inline constexpr bool isList = false;
template <class T> inline constexpr bool isList<std::vector<T>> = true;
template <class T> inline constexpr bool isRef = false;
template <class T> inline constexpr bool isRef<Ref<T>> = true;
template <class T> inline constexpr bool isSharedPointer = false;
template <class T> inline constexpr bool isSharedPointer<std::shared_ptr<T>> = true;

// These functions aren't templates, to reduce the code generated for each listed member.
void addField(Type&, const char* name, std::ptrdiff_t offset, Type*, std::initializer_list<const char*> tags);
void addStaticField(Type&, const char* name, void* place, Type*, std::initializer_list<const char*> tags);
void addMethod(Type&, const char* name, std::initializer_list<Type*> parameters, Type* result, bool isRoutine,
               const void* raw, size_t rawSize, decltype(Method::invoke));

template <class R, class... A> struct Invoker {  // generated once for each signature, not for each class
  static void member(void* self, Method::Raw raw, void* const* arguments, void* result) {
    R (Any::*f)(A...);
    std::memcpy(&f, &raw, sizeof f);
    run([&](auto&... a) -> R { return (static_cast<Any*>(self)->*f)(static_cast<A>(a)...); }, arguments, result,
        std::index_sequence_for<A...>());
  }
  static void free(void*, Method::Raw raw, void* const* arguments, void* result) {
    R (*f)(A...);
    std::memcpy(&f, &raw, sizeof f);
    run([&](auto&... a) -> R { return f(static_cast<A>(a)...); }, arguments, result, std::index_sequence_for<A...>());
  }

 private:
  template <class F, size_t... I>
  static void run(F f, [[maybe_unused]] void* const* arguments, [[maybe_unused]] void* result,
                  std::index_sequence<I...>) {
    if constexpr (std::is_void_v<R>)
      f(*static_cast<std::remove_cvref_t<A>*>(arguments[I])...);
    else if (result)
      *static_cast<std::remove_cvref_t<R>*>(result) = f(*static_cast<std::remove_cvref_t<A>*>(arguments[I])...);
    else
      static_cast<void>(f(*static_cast<std::remove_cvref_t<A>*>(arguments[I])...));
  }
};

template <class F> struct Overload {};
template <class F> inline constexpr Overload<F> overload;  // selects an overload in a member list

template <class Self> struct TypeDescriber {  // adds the listed members of `Self` to `type`
  Type& type;

  template <class M> void operator()(const char* name, M Self::* p, std::initializer_list<const char*> tags = {}) {
    if constexpr (std::is_function_v<M>) {
      method(name, p);
    } else {
      static_assert(!std::is_pointer_v<M>, "a listed field cannot be a raw pointer: use Ref<T>");
      std::ptrdiff_t offset;
      std::memcpy(&offset, &p, sizeof offset);  // in the Itanium C++ ABI, the pointer contains the member's offset
      addField(type, name, offset, typeOf<M>(), tags);
    }
  }
  template <class M> void operator()(const char* name, M* p, std::initializer_list<const char*> tags = {}) {
    if constexpr (std::is_function_v<M>)
      staticMethod(name, p);
    else
      addStaticField(type, name, const_cast<std::remove_cv_t<M>*>(p), typeOf<M>(), tags);
  }
  template <class F> void operator()(const char* name, F Self::* p, std::initializer_list<Overload<F>>) {
    method(name, p);
  }
  template <class F> void operator()(const char* name, F* p, std::initializer_list<Overload<F>>) {
    staticMethod(name, p);
  }
  // Adds a property, which looks like a field but uses a getter and a setter. If `Set` is null, it is read-only.
  template <auto Get, auto Set> void property(const char* name) {
    using V = std::remove_cvref_t<decltype((std::declval<Self&>().*Get)())>;
    addField(type, name, 0, typeOf<V>(), {});
    type.fields.back().read = [](const void* o, void* v) {
      *static_cast<V*>(v) = (static_cast<const Self*>(o)->*Get)();
    };
    if constexpr (!std::is_same_v<decltype(Set), std::nullptr_t>)
      type.fields.back().write = [](void* o, const void* v) {
        (static_cast<Self*>(o)->*Set)(*static_cast<const V*>(v));
      };
  }

 private:
  template <class R, class... A> void method(const char* name, R (Self::*p)(A...)) {
    add<R, A...>(name, &p, sizeof p, &Invoker<R, A...>::member);
  }
  template <class R, class... A> void method(const char* name, R (Self::*p)(A...) const) {
    add<R, A...>(name, &p, sizeof p, &Invoker<R, A...>::member);
  }
  template <class R, class... A> void staticMethod(const char* name, R (*p)(A...)) {
    add<R, A...>(name, &p, sizeof p, &Invoker<R, A...>::free);
    type.methods.back().isStatic = true;
  }
  template <class R, class... A>
  void add(const char* name, const void* raw, size_t size, decltype(Method::invoke) invoke) {
    constexpr bool isRoutine = std::is_same_v<R, Routine>;
    static_assert(!isRoutine || (!std::is_reference_v<A> && ...), "a routine must take its arguments by value");
    Type* result = nullptr;
    if constexpr (!std::is_void_v<R> && !isRoutine) result = typeOf<std::remove_cvref_t<R>>();
    addMethod(type, name, {typeOf<std::remove_cvref_t<A>>()...}, result, isRoutine, raw, size, invoke);
  }
};

// Ends the program at start-up unless the base class is at offset 0, as inherited fields and casts require.
void checkFirstBase(std::string_view name, std::ptrdiff_t offset);
template <class T, class B> void checkBase() {
  alignas(T) static char place[sizeof(T)];
  checkFirstBase(nameOf<T>(), reinterpret_cast<char*>(static_cast<B*>(reinterpret_cast<T*>(place))) - place);
}
Type describeRef(std::string_view to);  // isn't a template, because all Ref<T> have the same layout

template <class T> void describeValue(Type& t) {
  t.size = sizeof(T);
  if constexpr (std::is_default_constructible_v<T>) t.construct = [](void* p) { new (p) T(); };
  t.destruct = [](void* p) { static_cast<T*>(p)->~T(); };
  if constexpr (std::is_copy_assignable_v<T>)
    t.copy = [](void* a, const void* b) { *static_cast<T*>(a) = *static_cast<const T*>(b); };
}
template <class T> void describeSingleton([[maybe_unused]] Type& t) {
  if constexpr (requires {
                  { T::Instance() } -> std::convertible_to<T&>;
                })
    t.instance = []() -> void* { return &static_cast<T&>(T::Instance()); };
  else if constexpr (requires {
                       { T::GetInstance() } -> std::convertible_to<T&>;
                     })
    t.instance = []() -> void* { return &static_cast<T&>(T::GetInstance()); };
}
// Returns which per-frame methods are overridden by T or one of its base classes. If `onFrame`, for example,
// isn't overridden, the type of `&T::onFrame` is still `void (Component::*)()`.
template <class T> constexpr std::array<bool, 4> overriddenMethods() {
  using Own = void (Component::*)();
  constexpr bool isFrameInherited = requires(Own f) { f = &T::onFrame; };
  constexpr bool isLateFrameInherited = requires(Own f) { f = &T::onLateFrame; };
  constexpr bool isFixedStepInherited = requires(Own f) { f = &T::onFixedStep; };
  constexpr bool isImmediateDrawInherited = requires(Own f) { f = &T::onImmediateDraw; };
  return {!isFrameInherited, !isLateFrameInherited, !isFixedStepInherited, !isImmediateDrawInherited};
}
template <class T> Type describe() {
  if constexpr (isRef<T>) return describeRef(nameOf<typename T::Target>());
  Type t;
  t.name = nameOf<T>();
  t.isTriviallyCopyable = std::is_trivially_copyable_v<T>;
  if constexpr (Reflected<T> && std::is_base_of_v<Object, T>) {
    t.kind = Kind::Object;
    t.size = sizeof(T);
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
      t.create = []() -> Object* { return new T; };
    if constexpr (requires { T::load(std::string_view()); })
      t.load = [](std::string_view path) -> RefBase { return T::load(path); };
    if constexpr (!std::is_same_v<typename T::Super, Object>) t.base = typeOf<typename T::Super>();
    t.order = T::order;
    if constexpr (std::is_base_of_v<Component, T>) t.overrides = overriddenMethods<T>();
    checkBase<T, Object>();
    T::reflect(TypeDescriber<T>{t});
  } else if constexpr (Reflected<T>) {
    t.kind = Kind::Record;
    if constexpr (!std::is_abstract_v<T>) describeValue<T>(t);
    describeSingleton<T>(t);
    if constexpr (requires { typename T::Super; }) {
      t.base = typeOf<typename T::Super>();
      checkBase<T, typename T::Super>();
    }
    T::reflect(TypeDescriber<T>{t});
  } else if constexpr (isSharedPointer<T>) {
    // An optional record. Copying the pointer also copies the record, or shares it if it may be of a derived class.
    using V = typename T::element_type;
    t.kind = Kind::Pointer;
    describeValue<T>(t);
    t.item = typeOf<V>();
    t.count = [](const void* p) { return size_t(*static_cast<const T*>(p) != nullptr); };
    t.at = [](void* p, size_t) -> void* { return static_cast<T*>(p)->get(); };
    if constexpr (std::is_default_constructible_v<V> && !std::is_abstract_v<V>)
      t.resize = [](void* p, size_t n) { *static_cast<T*>(p) = n ? std::make_shared<V>() : nullptr; };
    if constexpr (std::is_copy_constructible_v<V> && (!std::is_polymorphic_v<V> || std::is_final_v<V>))
      t.copy = [](void* a, const void* b) {
        auto& from = *static_cast<const T*>(b);
        *static_cast<T*>(a) = from ? std::make_shared<V>(*from) : nullptr;
      };
  } else {
    describeValue<T>(t);
    if constexpr (std::is_same_v<T, bool>)
      t.kind = Kind::Bool;
    else if constexpr (std::is_integral_v<T>)
      t.kind = Kind::Int, t.isSigned = std::is_signed_v<T>;
    else if constexpr (std::is_floating_point_v<T>)
      t.kind = Kind::Real;
    else if constexpr (std::is_same_v<T, std::string>)
      t.kind = Kind::Text, t.name = "text";
    else if constexpr (NamedEnum<T>)
      t.kind = Kind::Enum, engineEnumNames(static_cast<T*>(nullptr), &t);
    else if constexpr (std::is_enum_v<T>)
      t.kind = Kind::Int;
    else if constexpr (isList<T>) {
      t.kind = Kind::List;
      t.item = typeOf<typename T::value_type>();
      t.count = [](const void* p) { return static_cast<const T*>(p)->size(); };
      if constexpr (!std::is_same_v<T, std::vector<bool>>)
        t.at = [](void* p, size_t i) -> void* { return &(*static_cast<T*>(p))[i]; };
      t.resize = [](void* p, size_t n) { static_cast<T*>(p)->resize(n); };
    }
  }
  return t;
}
template <class T> Type TypeInfo<T>::type = describe<T>();

#define ENGINE_COMMON_TYPES(X) \
  X(bool);                     \
  X(int);                      \
  X(float);                    \
  X(double);                   \
  X(uint32_t);                 \
  X(int64_t);                  \
  X(std::string);              \
  X(std::vector<int>);         \
  X(std::vector<float>);       \
  X(std::vector<std::string>);
#define ENGINE_EXTERN_TYPE(...) extern template struct TypeInfo<__VA_ARGS__>
ENGINE_COMMON_TYPES(ENGINE_EXTERN_TYPE)  // compiled once, in Type.cpp

struct Registration {  // links all registered types into a list before main() starts
  Type* type;
  Registration* next;
  static inline constinit Registration* first = nullptr;
  explicit Registration(Type* t) : type(t), next(first) { first = this; }
};

}  // namespace engine

#include "engine/core/Names.h"
