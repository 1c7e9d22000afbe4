/*
 * Answers Java calls from C++ functions (peers) and rules, and queues the messages that follow.
 * `callStatic` records the call, asks the peer, then falls back on the rule, whose replies go
 * through `deliver` into `due`. At the beginning of each frame, `deliverDueReplies` sends those
 * whose time has come.
 */
#include "engine/platform/JavaBridge.h"

#include <deque>
#include <map>
#include <mutex>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace engine {

REGISTER(JavaReply)
REGISTER(JavaRule)
REGISTER(JavaCall)
REGISTER(JavaBridge)

namespace {

struct Due {
  double at;
  JavaReply reply;
};
std::vector<JavaRule> rules;
std::map<std::string, JavaBridge::Peer> peers;  // the key is the name of the class
std::deque<JavaCall> latestCalls;
std::mutex mutex;  // protects `due`, because `deliver` can be called from any thread
std::vector<Due> due;

// Replaces $1 to $9. With two arguments, "$2!" becomes the second one and "!", while "$3" and "$0"
// stay as they are. Only one digit is read, so "$12" is the first argument followed by "2".
std::string substituteArguments(const std::string& text, const JavaBridge::Arguments& arguments) {
  std::string s;
  for (size_t i = 0; i < text.size(); ++i) {
    size_t n = text[i] == '$' && i + 1 < text.size() ? size_t(text[i + 1] - '1') : 9;
    if (n < arguments.size() && n < 9)
      s += arguments[n].toText(), ++i;
    else
      s += text[i];
  }
  return s;
}

void deliverDueReplies() {
  std::vector<JavaReply> now;
  {
    // The lock is released before sending, because a receiver may call `deliver`, which locks the
    // same mutex. Messages queued meanwhile wait for the next frame.
    std::lock_guard lock(mutex);
    std::erase_if(due, [&](Due& d) {
      if (d.at > Time::realNow) return false;
      now.push_back(std::move(d.reply));
      return true;
    });
  }
  for (auto& r : now) {
    auto object = world.find(r.object);
    if (object)
      object->send(r.message, r.text);
    else
      Log::warning("message '" + r.message + "' from a Java service: object '" + r.object + "' not found");
  }
}
[[maybe_unused]] const bool isRegistered = (world.addStageCallback(World::Begin, deliverDueReplies), true);

}  // namespace

// One peer or one rule for any of its methods is enough for a class to exist.
bool JavaBridge::hasClass(const std::string& java) {
  return peers.contains(java) || std::any_of(rules.begin(), rules.end(), [&](auto& r) { return r.java == java; });
}

Json JavaBridge::callStatic(const std::string& java, const std::string& method, Arguments arguments) {
  Json all = Json::array();
  for (auto& a : arguments) all.add(a);
  // Recorded before anything can throw, so failed calls are listed too.
  latestCalls.push_back({java, method, all.write()});
  constexpr size_t kept = 500;
  if (latestCalls.size() > kept) latestCalls.pop_front();

  if (!hasClass(java)) throw std::runtime_error("Java class " + java + " not found");
  if (auto peer = peers.find(java); peer != peers.end())
    if (auto value = peer->second(method, arguments)) return *value;
  auto rule = std::find_if(rules.begin(), rules.end(), [&](auto& r) { return r.java == java && r.method == method; });
  if (rule == rules.end()) return Log::info("no rule for Java method " + java + "." + method), Json();
  // A rule with an error sends none of its replies.
  if (!rule->error.empty()) throw std::runtime_error(java + "." + method + ": " + rule->error);
  for (auto& r : rule->replies)
    deliver({substituteArguments(r.object, arguments), substituteArguments(r.message, arguments),
             substituteArguments(r.text, arguments), r.after});
  // Arguments are inserted before parsing, so the result must be valid JSON as a whole.
  return rule->value.empty() ? Json() : Json::parse(substituteArguments(rule->value, arguments));
}
Json JavaBridge::call(const Json& object, const std::string& method, Arguments arguments) {
  return callStatic(object.toText(), method, std::move(arguments));
}
Json JavaBridge::field(const Json& object, const std::string& name) { return callStatic(object.toText(), name); }
Json JavaBridge::activity() { return "android.app.Activity"; }

void JavaBridge::deliver(std::string object, std::string message, std::string text) {
  deliver({std::move(object), std::move(message), std::move(text)});
}
void JavaBridge::deliver(JavaReply reply) {
  std::lock_guard lock(mutex);
  // Without a delay the time is 0, which has always passed by the next check.
  due.push_back({reply.after > 0 ? Time::realNow + reply.after : 0, std::move(reply)});
}

bool JavaBridge::loadRules(std::string_view path) {
  auto text = Resources::text(path);
  std::vector<JavaRule> more;
  if (!text || !readXml(more, *text, path)) return false;
  // Nothing is added unless the whole file was read. If it has two rules for one method, the later
  // one wins.
  for (auto& r : more) addRule(std::move(r));
  return true;
}
void JavaBridge::addRule(JavaRule rule) {
  std::erase_if(rules, [&](auto& r) { return r.java == rule.java && r.method == rule.method; });
  rules.push_back(std::move(rule));
}
void JavaBridge::addPeer(const std::string& java, Peer peer) { peers[java] = std::move(peer); }
// Leaves the recorded calls alone; `forgetCalls` removes those.
void JavaBridge::clearRules() {
  rules.clear();
  peers.clear();
  std::lock_guard lock(mutex);
  due.clear();
}
std::vector<JavaCall> JavaBridge::calls() { return {latestCalls.begin(), latestCalls.end()}; }
void JavaBridge::forgetCalls() { latestCalls.clear(); }

}  // namespace engine
