// The device's Java services, played by the program itself (`--platform android`). The rules in content/Device say what
// a call gives and which messages follow it: a table for each service. What rules can't say, such as what was sold, a
// peer says in code:
//
//   struct ScriptedPayment {
//     RECORD(ScriptedPayment, answers)
//     static inline ScriptedAnswers answers;              // set ScriptedPayment.answers.after 5
//   };
//   REGISTER(ScriptedPayment)
//   static ScriptedPeer peer("com.shop.Payment", [](auto& method, auto& arguments) -> std::optional<Json> {
//     if (method != "doCharge") return {};                // the rules answer
//     ScriptedPayment::answers.send({"PaySDK", "handleResult", "1"});
//     return Json();
//   });
//
// A stray answer, or one of a rule's service, is `call JavaBridge.deliver ["PaySDK", "handleResult", "1"]`.
#pragma once
#include "engine/platform/JavaBridge.h"
#include "game/common/Common.h"

namespace game {

struct ScriptedAnswers {  // how a peer behaves
  RECORD(ScriptedAnswers, after, times, text, error)
  double after = 0.2;  // real seconds until an answer comes
  int times = 1;       // that it comes; 0: never
  std::string text;    // sent in place of what it would say
  std::string error;   // with which calls fail; the peer asks by `check`
  void send(JavaReply) const;
  void check() const;  // throws if calls shall fail
};

class ScriptedPeer {
 public:
  ScriptedPeer(std::string java, JavaBridge::Peer);  // a static one: it serves from `start` on
  static void start();                               // the program runs on a device with Java
};

}  // namespace game
