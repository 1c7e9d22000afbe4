// Calls to the device's Java services, and the messages with which they answer.
//
// Whole numbers travel as Java ints, fractions as floats, texts and truth values as such; an object's handle is a
// text. On the desktop a scripted peer takes the device's place: rules say what a call gives and which messages
// follow it, and code says what rules can't.
#pragma once
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace engine {

// A message to a named scene object. In every text of a rule $1, $2 … stand for the call's arguments.
struct JavaReply {
  RECORD(JavaReply, object, message, text, after)
  std::string object, message, text;
  double after = 0;  // real seconds of the program's clock
};
struct JavaRule {
  RECORD(JavaRule, java, method, value, error, replies)
  std::string java, method;  // the class's full name, and one of its methods
  std::string value;         // as JSON: 5, true, "text"; nothing gives null
  std::string error;         // if set, the call fails with it
  std::vector<JavaReply> replies;
};
struct JavaCall {
  RECORD(JavaCall, java, method, arguments)
  std::string java, method, arguments;  // a JSON array
};

class JavaBridge {
 public:
  RECORD(JavaBridge, hasClass, addRule, clearRules, (deliver, overload<void(std::string, std::string, std::string)>),
         calls, forgetCalls)
  using Arguments = std::vector<Json>;

  static bool hasClass(const std::string& java);
  // Throws std::runtime_error if there is no such class, or the method fails. An unknown method gives null.
  static Json callStatic(const std::string& java, const std::string& method, Arguments = {});
  static Json call(const Json& object, const std::string& method, Arguments = {});
  static Json field(const Json& object, const std::string& name);  // to a rule, a method of that name
  static Json activity();                                          // the running Android activity, as an argument

  // From any thread: the message reaches the object at the start of the next frame.
  static void deliver(std::string object, std::string message, std::string text);
  static void deliver(JavaReply);  // once its time has come

  // ---- The scripted peer ----
  static bool loadRules(std::string_view path);  // content/<path>.xml, an ArrayOfJavaRule
  static void addRule(JavaRule);                 // in place of an earlier one for the same method
  // Is asked before the rules of that class, and gives none for what it leaves to them.
  using Peer = std::function<std::optional<Json>(const std::string& method, const Arguments&)>;
  static void addPeer(const std::string& java, Peer);
  static void clearRules();              // with the peers, and what they were about to answer
  static std::vector<JavaCall> calls();  // the last ones, oldest first
  static void forgetCalls();
};

}  // namespace engine
