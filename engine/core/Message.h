// Operations called by name: messages, delayed calls, events bound in content, the console.
#pragma once
#include <span>
#include <string>

#include "engine/core/Object.h"

namespace engine {

class Component;

enum class Need { Receiver, None };  // is it an error when nobody takes the message?

struct Argument {  // a value and its type, for the length of one call
  Type* type = nullptr;
  const void* value = nullptr;
};
class Carried {  // holds what an argument refers to while it travels
 public:
  template <class A> explicit Carried(const A& a) {
    if constexpr (std::is_same_v<A, Argument>)
      argument = a;
    else if constexpr (std::is_convertible_v<const A&, std::string_view> && !std::is_same_v<A, std::string>) {
      text_ = a;
      argument = {typeOf<std::string>(), &text_};
    } else if constexpr (std::is_pointer_v<A>) {
      ref_ = Ref<std::remove_pointer_t<A>>(a);
      argument = {typeOf<Ref<std::remove_cv_t<std::remove_pointer_t<A>>>>(), &ref_};
    } else
      argument = {typeOf<A>(), &a};
  }
  Carried(const Carried&) = delete;
  Argument argument;

 private:
  std::string text_;
  RefBase ref_;
};

// Calls it, numbers converting between whole and float and a reference to a class that it is. False, with a log
// line, if the arguments don't fit or the call ends in an exception. `result`, if given, is a constructed value of
// the method's result type; of a routine, a Ref<RunningRoutine>.
bool callMethod(void* self, const Type& type, const Method&, std::span<const Argument>, void* result = nullptr);

// An operation bound by name, in content or in code: what a button, a clip or a tween calls.
struct Binding {
  RECORD(Binding, target, operation, arguments)
  Ref<Object> target;  // a component, or a scene object: then all its components that take it
  std::string operation;
  std::vector<std::string> arguments;  // up to three, in text; read as the operation's parameters

  void call() const;  // without effect while unbound
  explicit operator bool() const { return !operation.empty(); }
};

}  // namespace engine
