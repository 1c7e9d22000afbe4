/*
 * Timers wait in a sorted list until the handler's own clock reaches their due time. Their actions
 * then join a queue, which other threads can fill too, and each frame runs the action at its
 * front.
 */
#include "game/services/adverts/Handler.h"

#include "game/services/adverts/DataHelper.h"

namespace game {

REGISTER(Handler)

std::shared_ptr<AdTimer> GHandler::WaitForMillSeconds(int64_t milliseconds, CallBack_Void action) {
  return Handler::Instance()->wait(double(milliseconds) / 1000, std::move(action));
}

Ref<Handler> Handler::Instance() {
  if (_instance) return _instance;
  auto object = SceneObject::create("Handler__GSDADLIB");
  object->keepOnLoad();
  return _instance = object->add<Handler>();
}
void Handler::ExecuteOnMainThread(CallBack_Void action) {
  std::lock_guard lock(mutex_);
  executeOnMainThreadQueue.push_back(std::move(action));
}
std::shared_ptr<AdTimer> Handler::wait(double seconds, CallBack_Void action) {
  auto timer = std::make_shared<AdTimer>();
  timer->dueTime_ = now_ + seconds;
  timer->action_ = std::move(action);
  // The list is in descending order, so a new timer goes in front of those due at the same time
  // and runs after them: 5 added to 9, 5, 2 lands right after 9.
  auto isLater = [](auto& other, double at) { return other->dueTime_ > at; };
  timers_.insert(std::lower_bound(timers_.begin(), timers_.end(), timer->dueTime_, isLater), timer);
  return timer;
}

void Handler::onFrame() {
  // Takes the larger value instead of the sum, so that a pause isn't counted twice if the frame's
  // duration includes it.
  now_ += std::max(double(Time::realDelta), std::exchange(pauseDuration_, 0));
  queueDueTimers();
  CallBack_Void action;
  {
    // The lock must be released before the action runs, because the action may queue another one
    // and the mutex isn't recursive.
    std::lock_guard lock(mutex_);
    if (executeOnMainThreadQueue.empty()) return;
    action = std::move(executeOnMainThreadQueue.front());
    executeOnMainThreadQueue.pop_front();
  }
  action();
}
void Handler::queueDueTimers() {
  while (!timers_.empty() && timers_.back()->dueTime_ <= now_) {
    auto timer = std::move(timers_.back());
    timers_.pop_back();
    if (timer->action_) ExecuteOnMainThread(std::move(timer->action_));
  }
}

void Handler::onProgramPause(bool paused) {
  if (paused) {
    pausedAt_ = DateUtil::Now();
    DataHelper::flush();  // the device may kill a paused program without warning
  } else {
    pauseDuration_ = double((DateUtil::Now() - pausedAt_).count());
  }
}
void Handler::onProgramQuit() { DataHelper::flush(); }

}  // namespace game
