#include "game/services/scripted/ScriptedPayment.h"

#include "engine/core/Program.h"
#include "engine/data/Files.h"
#include "game/services/channel/SDKLinkUI.h"
#include "game/services/payment/IPay.h"
#include "game/services/payment/JavaInterface.h"

namespace game {

REGISTER(ScriptedPayment)

namespace {

using Counts = std::map<std::string, int>;  // by charge id
struct Told {                               // what the game hears at that time
  double at;
  Counts orders;
  bool isHeard = false;
};
struct Asked {  // who pays at that time
  double at;
  std::string id;
};
std::vector<Told> told;
std::vector<Asked> asked;

std::string path() { return Files::dataFolder + "/device/payment.json"; }
Counts stored(const char* list) {
  Json all = Json::parse(Files::read(path()).value_or("{}"))[list];
  Counts counts;
  for (auto& id : all.keys()) counts[id] = all[id].whole();
  return counts;
}
Json written(const Counts& counts) {
  Json all = Json::object();
  for (auto& [id, count] : counts)
    if (count) all.set(id, count);
  return all;
}
void store(const Counts& sold, const Counts& unanswered) {
  Files::write(path(), Json::object().set("sold", written(sold)).set("unanswered", written(unanswered)).write());
}

void pay(const std::string& id) {
  auto& answers = ScriptedPayment::answers;
  if (answers.text.empty() || answers.text == "1") {
    Counts sold = stored("sold"), unanswered = stored("unanswered");
    ++sold[id], ++unanswered[id];
    store(sold, unanswered);
    if (answers.times > 0) told.push_back({Time::realNow + answers.after, {{id, 1}}});
  }
  answers.send({JavaInterface::objectName, "handleResult", "1"});
}
void forgetHeard() {
  for (auto& one : told) {
    if (!one.isHeard) continue;
    Counts unanswered = stored("unanswered");
    for (auto& [id, count] : one.orders) unanswered[id] -= count;
    store(stored("sold"), unanswered);
  }
  std::erase_if(told, [](auto& one) { return one.isHeard; });
  for (auto& one : told) one.isHeard = one.at <= Time::realNow;  // in this frame
}
void goOn() {
  forgetHeard();
  std::vector<std::string> now;
  std::erase_if(asked, [&](auto& one) { return one.at <= Time::realNow && (now.push_back(one.id), true); });
  for (auto& id : now) pay(id);
}
[[maybe_unused]] const bool isAttached = (world.at(World::Animate, goOn), true);

void tellOrders() {
  Counts orders = stored("unanswered");
  if (orders.empty()) return;
  constexpr double startTakes = 1;
  JavaBridge::deliver({SDKLinkUI::objectName, "QBZMissionOrders", written(orders).write(), startTakes});
  told.push_back({Time::realNow + startTakes, orders});
}

std::optional<Json> answer(const std::string& method, const JavaBridge::Arguments& arguments) {
  ScriptedPayment::answers.check();
  if (method == "onCreate") return tellOrders(), Json();
  if (method == "doCharge") {
    asked.push_back({Time::realNow + ScriptedPayment::answers.after, arguments.at(0).text()});
    return Json();
  }
  if (method == "exitGame") return Program::quit(), Json();
  if (method == "getPcardType") return Json(ScriptedPayment::cardSymbol);
  return {};
}
const ScriptedPeer peer(PAY_CN::javaClass, answer);

}  // namespace

std::map<std::string, int> ScriptedPayment::sold() { return stored("sold"); }
void ScriptedPayment::restart() { told.clear(), asked.clear(); }

}  // namespace game
