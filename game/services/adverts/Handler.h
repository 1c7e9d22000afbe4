// Runs the delayed actions of the advert module. Delays keep running while the program is paused, because showing a
// video pauses it. At most one action runs per frame, in order of due time.
#pragma once
#include <deque>
#include <mutex>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class AdTimer {
 public:
  void stop() { action_ = nullptr; }  // has no effect once the delay is over

 private:
  friend class Handler;
  double dueTime_ = 0;  // value of `Handler::now_` at which the action is due
  CallBack_Void action_;
};

struct GHandler {
  static std::shared_ptr<AdTimer> WaitForMillSeconds(int64_t milliseconds, CallBack_Void action);
};

class Handler final : public Component {
 public:
  COMPONENT(Handler, Component)
  static Ref<Handler> Instance();                         // created by the first call
  static void ExecuteOnMainThread(CallBack_Void action);  // can be called from any thread
  std::shared_ptr<AdTimer> wait(double seconds, CallBack_Void action);

  void onFrame() override;
  void onProgramPause(bool paused) override;
  void onProgramQuit() override;

 private:
  void queueDueTimers();
  static inline Ref<Handler> _instance;
  static inline std::mutex mutex_;  // protects the queue
  static inline std::deque<CallBack_Void> executeOnMainThreadQueue;
  std::vector<std::shared_ptr<AdTimer>> timers_;  // sorted by due time; the next one to run is last
  double now_ = 0;                                // seconds since the handler was created, including pauses
  double pauseDuration_ = 0;  // length of the last pause in seconds; 0 once it has been added to `now_`
  DateTime pausedAt_{};
};

}  // namespace game
