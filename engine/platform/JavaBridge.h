// Calls simulated Java services of the device and delivers the messages that they send back.
//
// Arguments and return values are JSON values. A Java object is represented by a class name, for example
// "android.app.Activity". Rules define what a method returns and which messages follow. C++ functions (`addPeer`)
// handle everything that is too complex for rules.
#pragma once
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace engine {

// A message that a service sends to a scene object: the object's path, the method to call, and its argument.
struct JavaReply {
  RECORD(JavaReply, object, message, text, after)
  std::string object, message, text;
  double after = 0;  // delay in real seconds
};
// Defines what a simulated Java method does. In `value` and in the strings of the replies, $1, $2 … are replaced by the
// arguments of the call.
struct JavaRule {
  RECORD(JavaRule, java, method, value, error, replies)
  std::string java;    // name of the class
  std::string method;  // name of the method or field
  std::string value;   // return value as JSON, such as 5, true or "text"; an empty string means null
  std::string error;   // if set, the call fails with this message
  std::vector<JavaReply> replies;
};
struct JavaCall {
  RECORD(JavaCall, java, method, arguments)
  std::string java, method;  // names of the class and of the method or field
  std::string arguments;     // as a JSON array
};

class JavaBridge {
 public:
  RECORD(JavaBridge, hasClass, addRule, clearRules, (deliver, overload<void(std::string, std::string, std::string)>),
         calls, forgetCalls)
  using Arguments = std::vector<Json>;

  static bool hasClass(const std::string& java);
  // Throws std::runtime_error if the class doesn't exist or the method fails. Returns null if the method is unknown.
  static Json callStatic(const std::string& java, const std::string& method, Arguments = {});
  static Json call(const Json& object, const std::string& method, Arguments = {});
  static Json field(const Json& object, const std::string& name);  // reads a field by calling a simulated method `name`
  static Json activity();  // the running Android activity, for use as an object or an argument

  // Sends a message to a scene object. It arrives at the start of the next frame. Can be called from any thread.
  static void deliver(std::string object, std::string message, std::string text);
  static void deliver(JavaReply);  // sends the message after the delay `JavaReply::after`

  // ---- Simulated services ----
  static bool loadRules(std::string_view path);  // adds the rules from content/<path>.xml (an ArrayOfJavaRule)
  static void addRule(JavaRule);                 // replaces an earlier rule for the same method
  // Simulates the methods of a class. If the function returns std::nullopt, the rules are used instead.
  using Peer = std::function<std::optional<Json>(const std::string& method, const Arguments&)>;
  static void addPeer(const std::string& java, Peer);
  static void clearRules();              // also removes the peers and all messages that haven't been delivered yet
  static std::vector<JavaCall> calls();  // the most recent Java calls, oldest first
  static void forgetCalls();
};

}  // namespace engine
