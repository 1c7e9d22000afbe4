// Simulates the payment service if the program is started with `--platform android` or `tvbox`. The player pays a
// moment after the request, and the answer arrives a moment later. Payments whose answers haven't arrived are stored in
// the service's own file, and reported as orders the next time it is started.
#pragma once
#include <map>

#include "game/services/scripted/ScriptedPeer.h"

namespace game {

struct ScriptedPayment {
  RECORD(ScriptedPayment, answers, cardSymbol)
  // If `answers.text` is "2", payments fail. If it is "4", they are cancelled. If `answers.times` is 0, payments
  // succeed, but the game gets no answer.
  static inline ScriptedAnswers answers;
  static inline std::string cardSymbol;      // carrier of the SIM card, such as "CU"
  static std::map<std::string, int> sold();  // number of payments so far, by charge ID
  static void restart();                     // simulates the service being killed together with the game
};

}  // namespace game
