// Until the player has agreed to the notice on privacy, no service of the device hears of him, and no advert plays.
// Whatever needs one waits here, and starts in the order in which it came:
//
//   Consent::await(whileAlive(this, &Films::startService));
//
// The first scene brings it. In a scene that is opened without that one nobody is asked, and nothing waits.
#pragma once
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Consent final : public Component {
 public:
  COMPONENT(Consent, Component, isGiven, give)
  static inline Ref<Consent> instance;
  static bool isGiven();
  static void give();
  static void await(CallBack_Void start);         // at once, if he has agreed
  static void doAndRepeat(CallBack_Void update);  // at once, and again when the services can tell more
  void onCreate() override { instance = this; }

 private:
  std::vector<CallBack_Void> waiting_;
};

}  // namespace game
