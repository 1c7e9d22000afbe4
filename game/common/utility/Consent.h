// Delays everything that needs the player's consent until they have accepted the privacy notice. Until then, the game
// must not show adverts or use any device service that receives data about them:
//
//   Consent::whenGiven(whileAlive(this, &Adverts::start));
//
// Consent is created by the first scene of the game. If another scene is opened directly, for example in a test,
// consent counts as given.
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
  // Calls `start` when the player has agreed, or immediately if they already have. Callbacks are called in the order
  // they were added.
  static void whenGiven(CallBack_Void start);
  // Calls `update` immediately and, if the player hasn't agreed yet, once more when they have. Use this for code that
  // works without consent, but can do more with it.
  static void nowAndWhenGiven(CallBack_Void update);
  void onCreate() override { instance = this; }

 private:
  std::vector<CallBack_Void> waiting_;
};

}  // namespace game
