// Runs work on other threads, such as reading and decoding files, so that frames don't have to wait for it. The work
// must not access any scene objects, components or assets.
#pragma once
#include <functional>
#include <future>
#include <memory>

namespace engine {

class Background {
 public:
  // Returns a future for the result of `work`. Work from earlier calls is started first.
  template <class F> static auto start(F work) {
    using Result = decltype(work());
    auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
    add([task] { (*task)(); });
    return task->get_future();
  }
  template <class T> static bool isDone(const std::future<T>& result) {
    return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  }

 private:
  static void add(std::function<void()>);
};

}  // namespace engine
