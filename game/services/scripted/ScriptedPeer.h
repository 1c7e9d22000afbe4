// Simulates the device's Java services if the program is started with `--platform android` or `tvbox`. The tables in
// content/Device define what the methods of a service return and which messages they send. If a method has to remember
// something, such as the payments so far, implement it in C++ with a ScriptedPeer:
//
//   struct ScriptedPayment {
//     RECORD(ScriptedPayment, answers)
//     static inline ScriptedAnswers answers;              // in the console: set ScriptedPayment.answers.after 5
//   };
//   REGISTER(ScriptedPayment)
//   static ScriptedPeer peer("com.shop.Payment", [](auto& method, auto& arguments) -> std::optional<Json> {
//     if (method != "doCharge") return {};                // uses the table
//     ScriptedPayment::answers.send({"PaySDK", "handleResult", "1"});
//     return Json();
//   });
//
// The console command `call JavaBridge.deliver ["PaySDK", "handleResult", "1"]` sends any other message, such as an
// answer that wasn't requested.
#pragma once
#include "engine/platform/JavaBridge.h"
#include "game/common/Common.h"

namespace game {

// Controls the answers of a simulated service. Console commands and tests can change these settings.
struct ScriptedAnswers {
  RECORD(ScriptedAnswers, after, times, text, error)
  double after = 0.2;  // real seconds until an answer is sent
  int times = 1;       // how many times each answer is sent; 0 for never
  std::string text;    // if not empty, replaces the text of the answers
  std::string error;   // if not empty, calls fail with this error
  void send(JavaReply) const;
  void check() const;  // throws `error` if it isn't empty; call this at the start of a simulated method
};

class ScriptedPeer {
 public:
  // Declare peers as static variables, so that they exist before `start` activates them.
  ScriptedPeer(std::string java, JavaBridge::Peer);
  static void start();  // called if the program simulates a device with Java
};

}  // namespace game
