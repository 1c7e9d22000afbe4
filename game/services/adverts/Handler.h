// The advert module's work for later. Delays go by the program's clock, on which a pause counts too: films lie over the
// paused game. Each frame runs one action, in the order in which they came due.
#pragma once
#include <deque>
#include <mutex>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class AdTimer {
 public:
  void stop() { action_ = nullptr; }  // too late once it was due

 private:
  friend class Handler;
  double at_ = 0;
  CallBack_Void action_;
};

struct GHandler {
  static std::shared_ptr<AdTimer> WaitForMillSeconds(int64_t milliseconds, CallBack_Void action);
};

class Handler final : public Component {
 public:
  COMPONENT(Handler, Component)
  static Ref<Handler> Instance();                         // made when first asked for
  static void ExecuteOnMainThread(CallBack_Void action);  // from any thread
  std::shared_ptr<AdTimer> wait(double seconds, CallBack_Void action);

  void onFrame() override;
  void onProgramPause(bool paused) override;
  void onProgramQuit() override;

 private:
  void queueDue();
  static inline Ref<Handler> _instance;
  static inline std::mutex mutex_;  // of the queue
  static inline std::deque<CallBack_Void> executeOnMainThreadQueue;
  std::vector<std::shared_ptr<AdTimer>> timers_;  // the next one last
  double now_ = 0, rested_ = 0;
  DateTime pausedAt_{};
};

}  // namespace game
