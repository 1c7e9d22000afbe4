// Work for other threads while frames go on: files are read and decoded there. It touches no object of the game.
#pragma once
#include <functional>
#include <future>
#include <memory>

namespace engine {

class Background {
 public:
  template <class F> static auto start(F work) {  // begun in the order of the calls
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
