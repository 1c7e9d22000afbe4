#include "engine/platform/Timer.h"

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"

namespace engine {

using Clock = std::chrono::steady_clock;

class TimerThread {
 public:
  static TimerThread& instance() {
    static TimerThread thread;
    return thread;
  }
  void add(double seconds, std::shared_ptr<Timer> t) {
    constexpr double longest = 1e9;
    auto wait = std::chrono::duration<double>(std::clamp(seconds, 0., longest));
    std::lock_guard lock(mutex_);
    timers_.emplace(Clock::now() + std::chrono::duration_cast<Clock::duration>(wait), std::move(t));
    changed_.notify_one();
  }

 private:
  TimerThread() {
    Log::last(0);  // made first, the log outlives this thread
    thread_ = std::thread([this] { run(); });
  }
  ~TimerThread() {
    {
      std::lock_guard lock(mutex_);
      isEnding_ = true;
    }
    changed_.notify_one();
    thread_.join();
  }
  void run() {
    std::unique_lock lock(mutex_);
    while (!isEnding_) {
      if (timers_.empty()) {
        changed_.wait(lock);
      } else if (auto first = timers_.begin(); first->first > Clock::now()) {
        auto due = first->first;  // the entry may be gone by the time the wait ends
        changed_.wait_until(lock, due);
      } else {
        auto t = std::move(first->second);
        timers_.erase(first);
        lock.unlock();
        fire(*t);
        t.reset();
        lock.lock();
      }
    }
  }
  static void fire(Timer& t) {
    if (t.isStopped_.exchange(true)) return;
    try {
      if (t.call_) t.call_();
    } catch (...) { Log::exception("a timer"); }
    t.call_ = nullptr;
  }

  std::multimap<Clock::time_point, std::shared_ptr<Timer>> timers_;  // those due at once keep their order
  std::mutex mutex_;
  std::condition_variable changed_;
  bool isEnding_ = false;
  std::thread thread_;
};

std::shared_ptr<Timer> Timer::after(double seconds, std::function<void()> call) {
  auto t = std::make_shared<Timer>();
  t->call_ = std::move(call);
  TimerThread::instance().add(seconds, t);
  return t;
}

}  // namespace engine
