// Routines: coroutines that a component owns and that go on over later frames.
//
//   Routine open(int steps) { for (int i = 0; i < steps; ++i) { turn(); co_await nextFrame(); } co_await seconds(2); }
//
// Within a `co_await` expression name every temporary that owns something in the line before: g++ 12 destroys
// it twice otherwise.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>

#include "engine/core/Object.h"

namespace engine {

class Component;
class RunningRoutine;

struct Wait {
  enum Kind : uint8_t { Frame, FixedStep, EndOfFrame, Scaled, Real, Until } kind = Frame;
  double time = 0;
  std::function<bool()> until = {};
};
inline Wait nextFrame() { return {}; }
inline Wait fixedStep() { return {Wait::FixedStep}; }
inline Wait endOfFrame() { return {Wait::EndOfFrame}; }
inline Wait seconds(double s) { return {Wait::Scaled, s}; }
inline Wait realSeconds(double s) { return {Wait::Real, s}; }
template <class F> Wait until(F&& f) {
  static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_copyable_v<F>,
                "name this function first: auto ready = [...]{...}; co_await until(ready);");
  return {Wait::Until, 0, f};
}

class [[nodiscard("startRoutine(...) it or co_await it")]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;
  Routine() = default;
  Routine(Routine && r) noexcept : handle(std::exchange(r.handle, {})) {}
  Routine& operator=(Routine&& r) noexcept {
    std::swap(handle, r.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }
  Handle handle;
};

struct Routine::promise_type {
  RunningRoutine* running = nullptr;
  Handle caller;
  std::exception_ptr error;
  const char* name = "";

  Routine get_return_object(const char* function = __builtin_FUNCTION()) {  // the name for stopRoutine("name")
    name = function;
    Routine r;
    r.handle = Handle::from_promise(*this);
    return r;
  }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }
  static void* operator new(size_t n) { return takeBlock(n); }
  static void operator delete(void* p, size_t n) { giveBlock(p, n); }

  struct Pause {
    bool await_ready() noexcept { return false; }
    void await_suspend(Handle) noexcept {}
    void await_resume() noexcept {}
  };
  struct Nested {
    Routine child;
    bool await_ready() noexcept { return !child.handle; }
    void await_suspend(Handle) noexcept;
    void await_resume() {
      if (child.handle && child.handle.promise().error) std::rethrow_exception(child.handle.promise().error);
    }
  };
  Pause await_transform(Wait);
  Nested await_transform(Routine r) { return {std::move(r)}; }
  Pause await_transform(Ref<RunningRoutine> r) {
    return await_transform(engine::until([r] { return !r; }));
  }
  // An asynchronous operation: a shared pointer or a handle to something with `isDone()`.
  template <class Op>
  requires requires(Op& o) {
    { o->isDone() } -> std::convertible_to<bool>;
  }
  Pause await_transform(Op operation) {
    auto done = [operation] { return operation->isDone(); };
    return await_transform(engine::until(done));
  }
};

class RunningRoutine final : public Object {  // none once the routine has ended or was stopped
 public:
  COMPONENT(RunningRoutine, Object)

 private:
  friend class Component;
  friend class World;
  friend struct Routine::promise_type;
  Routine root_;
  Routine::Handle leaf_;  // the innermost routine being waited for
  Component* owner_ = nullptr;
  RunningRoutine* next_ = nullptr;  // of the same owner
  Wait wait_;
  int since_ = 0;
  bool isBusy_ = false, isStopped_ = false;
};

}  // namespace engine
