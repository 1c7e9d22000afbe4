#include "engine/data/Background.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

class ThreadPool {
 public:
  ThreadPool() {
    // Starts only a few threads, because each may need memory for a large image, and the main thread needs a core.
    unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 4u) - 1;
    for (unsigned i = 0; i < count; ++i) threads_.emplace_back([this] { work(); });
  }
  ~ThreadPool() {
    {
      std::lock_guard lock(mutex_);
      isStopping_ = true;
    }
    condition_.notify_all();
    for (auto& t : threads_) t.join();
  }
  void add(std::function<void()> task) {
    {
      std::lock_guard lock(mutex_);
      tasks_.push_back(std::move(task));
    }
    condition_.notify_one();
  }

 private:
  void work() {
    for (;;) {
      std::unique_lock lock(mutex_);
      condition_.wait(lock, [this] { return isStopping_ || !tasks_.empty(); });
      if (isStopping_) return;
      auto task = std::move(tasks_.front());
      tasks_.pop_front();
      lock.unlock();
      task();
    }
  }
  std::mutex mutex_;
  std::condition_variable condition_;
  std::deque<std::function<void()>> tasks_;
  std::vector<std::thread> threads_;
  bool isStopping_ = false;
};

}  // namespace

void Background::add(std::function<void()> task) {
  static ThreadPool pool;
  pool.add(std::move(task));
}

}  // namespace engine
