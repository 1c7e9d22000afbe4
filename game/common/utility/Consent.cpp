#include "game/common/utility/Consent.h"

#include "engine/core/Log.h"
#include "game/common/settings/StoredValues.h"

namespace game {

REGISTER(Consent)

static constexpr StoredFlag hasAgreed{"isAgreePrivacy"};

bool Consent::isGiven() { return !instance || hasAgreed; }
void Consent::give() {
  hasAgreed = true;
  if (!instance) return;
  for (auto& start : std::exchange(instance->waiting_, {})) {
    try {
      start();
    } catch (...) { engine::Log::exception("starting a service after the player's consent"); }
  }
}
void Consent::whenGiven(CallBack_Void start) {
  if (isGiven()) return start();
  instance->waiting_.push_back(std::move(start));
}
void Consent::nowAndWhenGiven(CallBack_Void update) {
  update();
  if (!isGiven()) instance->waiting_.push_back(std::move(update));
}

}  // namespace game
