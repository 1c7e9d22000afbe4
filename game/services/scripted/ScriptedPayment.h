// The payment service as --platform android plays it. The player pays a moment after the game has asked, and
// the answer comes a moment later. What was paid and not yet answered is in a file of the service's own, and is told as
// orders at its next start.
#pragma once
#include <map>

#include "game/services/scripted/ScriptedPeer.h"

namespace game {

struct ScriptedPayment {
  RECORD(ScriptedPayment, answers, cardSymbol)
  static inline ScriptedAnswers answers;     // text: "2" failed, "4" cancelled; times 0: paid, and no answer comes
  static inline std::string cardSymbol;      // "CU": the phone has a card of Unicom
  static std::map<std::string, int> sold();  // so far, by charge id
  static void restart();                     // the process died with the game, and has begun anew
};

}  // namespace game
