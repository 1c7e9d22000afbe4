// Calls to the device's Java services, and the messages with which they answer.
//
// Whole numbers travel as Java ints, fractions as floats, texts and truth values as such; an object's handle is a
// text. On the desktop a scripted peer takes the device's place: rules say what a call gives and which messages
// follow it.
#pragma once
#include <functional>
#include <initializer_list>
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
  RECORD(JavaBridge, hasClass, addRule, clearRules, deliver, calls, forgetCalls)
  using Arguments = std::vector<Json>;

  static bool hasClass(const std::string& java);
  // Throws std::runtime_error if there is no such class, or the method fails. An unknown method gives null.
  static Json callStatic(const std::string& java, const std::string& method, Arguments = {});
  static Json call(const Json& object, const std::string& method, Arguments = {});
  static Json activity();  // the running Android activity, as an argument

  // From any thread: the message reaches the object at the start of the next frame.
  static void deliver(std::string object, std::string message, std::string text);

  // ---- The scripted peer ----
  static bool loadRules(std::string_view path);  // content/<path>.xml, an ArrayOfJavaRule
  static void addRule(JavaRule);                 // in place of an earlier one for the same method
  static void clearRules();
  static std::vector<JavaCall> calls();  // the last ones, oldest first
  static void forgetCalls();
};

}  // namespace engine
