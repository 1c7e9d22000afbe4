// Macros that list the members of a class, so that content files, messages and the console can find them by name:
//
//   struct Coin : Component { COMPONENT(Coin, Component, value, (speed, "tag=text"), onHit, spin) ... };
//   struct Drop { RECORD(Drop, id, (count, "name=amount"), weight) ... };
//   struct Boss : Drop { RECORD_OF(Boss, Drop, health) ... };    a record with a base class
//   ENUM(DropKind, Coin = 1, Gadget, Weapon)
//   ENUM_INSIDE(Mode, A, B)                                      an enumeration within a class
//
// COMPONENT is for classes derived from `Object`, RECORD for all others. In both cases, one .cpp file must also
// contain REGISTER(Coin). The member list is compiled only there.
//
// A list may contain fields, methods and routines, including static ones. If a method is overloaded, its signature must
// be added: (add, engine::overload<void(int, int)>), or engine::overload<int() const> for a const method.
//
// Fields can have tags, such as "name=amount", which are read with `Field::tag`.
//
// The console can also access a record that is a singleton, if it has a static method `Instance()` or `GetInstance()`.
#pragma once

#define COMPONENT(Self, Base, ...)                                    \
 public:                                                              \
  using Super = Base;                                                 \
  engine::Type* classType() const override { return &reflectedType; } \
  RECORD(Self, __VA_ARGS__)
#define RECORD_OF(Self, Base, ...) \
  using Super = Base;              \
  RECORD(Self, __VA_ARGS__)
#define RECORD(Self, ...) \
  REFLECTED(Self)         \
  template <class D> static void reflect([[maybe_unused]] D&& d) { ENGINE_EACH(ENGINE_MEMBER, __VA_ARGS__) }
// Used instead of COMPONENT or RECORD by classes that define their own `reflect` function, for example to list
// properties (see `TypeDescriber::property`).
#define REFLECTED(Self)       \
  using ReflectedSelf = Self; \
  static engine::Type reflectedType;
#define REGISTER(Self)                                         \
  engine::Type Self::reflectedType = engine::describe<Self>(); \
  static engine::Registration ENGINE_CONCAT(engineRegistration, __COUNTER__){&Self::reflectedType};

#define ENUM(Name, ...) ENGINE_ENUM(inline, Name, __VA_ARGS__)
#define ENUM_INSIDE(Name, ...) ENGINE_ENUM(friend, Name, __VA_ARGS__)
#define ENGINE_ENUM(How, Name, ...)                           \
  enum class Name : int { __VA_ARGS__ };                      \
  How void engineEnumNames(Name*, engine::Type* engineType) { \
    engine::EnumRecorder engineRecorder{engineType};          \
    engine::EnumRecorder::current = &engineRecorder;          \
    [[maybe_unused]] engine::EnumItem __VA_ARGS__;            \
    engine::recordEnumNames(*engineType, #__VA_ARGS__);       \
  }

#define ENGINE_MEMBER(x) ENGINE_CONCAT(ENGINE_MEMBER_, ENGINE_IN_PARENS(x))(x)
#define ENGINE_MEMBER_0(x) d(#x, &ReflectedSelf::x);
#define ENGINE_MEMBER_1(x) ENGINE_MEMBER_2 x
#define ENGINE_MEMBER_2(x, ...) d(#x, &ReflectedSelf::x, {__VA_ARGS__});
#define ENGINE_CONCAT(a, b) ENGINE_CONCAT_(a, b)
#define ENGINE_CONCAT_(a, b) a##b
#define ENGINE_IN_PARENS(x) ENGINE_SECOND_(ENGINE_PROBE x, 0, 0)
#define ENGINE_PROBE(...) 0, 1
#define ENGINE_SECOND_(...) ENGINE_SECOND(__VA_ARGS__)
#define ENGINE_SECOND(a, b, ...) b
#define ENGINE_EACH(m, ...) __VA_OPT__(ENGINE_SCAN(ENGINE_E1(m, __VA_ARGS__)))
#define ENGINE_SCAN(...) ENGINE_SCAN2(ENGINE_SCAN2(ENGINE_SCAN2(__VA_ARGS__)))
#define ENGINE_SCAN2(...) ENGINE_SCAN3(ENGINE_SCAN3(ENGINE_SCAN3(__VA_ARGS__)))
#define ENGINE_SCAN3(...) __VA_ARGS__
#define ENGINE_PARENS ()
#define ENGINE_AGAIN() ENGINE_E1
#define ENGINE_E1(m, a, ...) m(a) __VA_OPT__(ENGINE_E2(m, __VA_ARGS__))
#define ENGINE_E2(m, a, ...) m(a) __VA_OPT__(ENGINE_E3(m, __VA_ARGS__))
#define ENGINE_E3(m, a, ...) m(a) __VA_OPT__(ENGINE_E4(m, __VA_ARGS__))
#define ENGINE_E4(m, a, ...) m(a) __VA_OPT__(ENGINE_E5(m, __VA_ARGS__))
#define ENGINE_E5(m, a, ...) m(a) __VA_OPT__(ENGINE_E6(m, __VA_ARGS__))
#define ENGINE_E6(m, a, ...) m(a) __VA_OPT__(ENGINE_E7(m, __VA_ARGS__))
#define ENGINE_E7(m, a, ...) m(a) __VA_OPT__(ENGINE_E8(m, __VA_ARGS__))
#define ENGINE_E8(m, a, ...) m(a) __VA_OPT__(ENGINE_E9(m, __VA_ARGS__))
#define ENGINE_E9(m, a, ...) m(a) __VA_OPT__(ENGINE_E10(m, __VA_ARGS__))
#define ENGINE_E10(m, a, ...) m(a) __VA_OPT__(ENGINE_E11(m, __VA_ARGS__))
#define ENGINE_E11(m, a, ...) m(a) __VA_OPT__(ENGINE_E12(m, __VA_ARGS__))
#define ENGINE_E12(m, a, ...) m(a) __VA_OPT__(ENGINE_AGAIN ENGINE_PARENS(m, __VA_ARGS__))
