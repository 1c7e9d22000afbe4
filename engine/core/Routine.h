// Routines are coroutines that can run over several frames. Each one belongs to the component that started it.
//
//   Routine open(int steps) { for (int i = 0; i < steps; ++i) { turn(); co_await nextFrame(); } co_await seconds(2); }
//
//   startRoutine(open(5));
//
// Don't create temporary objects with a destructor, such as lambdas that capture strings, inside a `co_await`
// expression, because g++ 12 may destroy them twice. Store them in a variable first.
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
  double time = 0;  // seconds to wait; once the wait has started, the time when it ends
  std::function<bool()> until = {};
};
inline Wait nextFrame() { return {}; }
inline Wait nextFixedStep() { return {Wait::FixedStep}; }
inline Wait endOfFrame() { return {Wait::EndOfFrame}; }
inline Wait seconds(double s) { return {Wait::Scaled, s}; }
inline Wait realSeconds(double s) { return {Wait::Real, s}; }
template <class F> Wait until(F&& f) {
  static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_copyable_v<F>,
                "store this function in a variable first: auto ready = [...]{...}; co_await until(ready);");
  return {Wait::Until, 0, f};
}

class [[nodiscard("pass it to startRoutine or co_await it")]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;
  Routine() = default;
  Routine(Routine&& r) noexcept : handle(std::exchange(r.handle, {})) {}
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

  // `function` is the name of the coroutine. It is used by `stopRoutine` and in error messages.
  Routine get_return_object(const char* function = __builtin_FUNCTION()) {
    name = function;
    Routine r;
    r.handle = Handle::from_promise(*this);
    return r;
  }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }
  static void* operator new(size_t n) { return allocateBlock(n); }
  static void operator delete(void* p, size_t n) { freeBlock(p, n); }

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
  // Waits for an asynchronous operation, given as a shared pointer or a Ref to an object with `isDone()`.
  template <class Op>
    requires requires(Op& o) {
      { o->isDone() } -> std::convertible_to<bool>;
    }
  Pause await_transform(Op operation) {
    auto done = [operation] { return operation->isDone(); };
    return await_transform(engine::until(done));
  }
};

// A routine that has been started. A Ref to it becomes null when the routine ends or is stopped.
class RunningRoutine final : public Object {
 public:
  COMPONENT(RunningRoutine, Object)

 private:
  friend class Component;
  friend class World;
  friend struct Routine::promise_type;
  Routine root_;
  Routine::Handle leaf_;  // the routine to resume: `root_` or the innermost nested one
  Component* owner_ = nullptr;
  RunningRoutine* next_ = nullptr;  // the next routine of the same owner
  Wait wait_;
  int waitStartFrame_ = 0;  // frame when the wait started
  bool isBusy_ = false, isStopped_ = false;
};

}  // namespace engine
