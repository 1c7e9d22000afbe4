#include "game/services/scripted/ScriptedPayment.h"

#include "engine/core/Program.h"
#include "engine/data/Files.h"
#include "game/services/channel/SDKLinkUI.h"
#include "game/services/payment/IPay.h"
#include "game/services/payment/JavaInterface.h"

namespace game {

REGISTER(ScriptedPayment)

namespace {

using Counts = std::map<std::string, int>;  // number of payments by charge ID
// Payments that are reported to the game at time `at`, either in an answer or in a list of orders.
struct Delivery {
  double at;
  Counts orders;
  bool isReceived = false;
};
// A payment request. The player pays at time `at`.
struct Request {
  double at;
  std::string id;
};
std::vector<Delivery> deliveries;
std::vector<Request> requests;

std::string path() { return Files::dataFolder + "/device/payment.json"; }
Counts stored(const char* list) {
  Json all = Json::parse(Files::read(path()).value_or("{}"))[list];
  Counts counts;
  for (auto& id : all.keys()) counts[id] = all[id].toInt();
  return counts;
}
Json countsToJson(const Counts& counts) {
  Json all = Json::object();
  for (auto& [id, count] : counts)
    if (count) all.set(id, count);
  return all;
}
void store(const Counts& sold, const Counts& unanswered) {
  Files::write(path(),
               Json::object().set("sold", countsToJson(sold)).set("unanswered", countsToJson(unanswered)).write());
}

void pay(const std::string& id) {
  auto& answers = ScriptedPayment::answers;
  if (answers.text.empty() || answers.text == "1") {
    Counts sold = stored("sold"), unanswered = stored("unanswered");
    ++sold[id], ++unanswered[id];
    store(sold, unanswered);
    if (answers.times > 0) deliveries.push_back({Time::realNow + answers.after, {{id, 1}}});
  }
  answers.send({JavaInterface::objectName, "handleResult", "1"});
}
void acknowledgeDeliveries() {
  for (auto& entry : deliveries) {
    if (!entry.isReceived) continue;
    Counts unanswered = stored("unanswered");
    for (auto& [id, count] : entry.orders) unanswered[id] -= count;
    store(stored("sold"), unanswered);
  }
  std::erase_if(deliveries, [](auto& entry) { return entry.isReceived; });
  for (auto& entry : deliveries) entry.isReceived = entry.at <= Time::realNow;  // the game receives it in this frame
}
void update() {
  acknowledgeDeliveries();
  std::vector<std::string> now;
  std::erase_if(requests, [&](auto& entry) { return entry.at <= Time::realNow && (now.push_back(entry.id), true); });
  for (auto& id : now) pay(id);
}
[[maybe_unused]] const bool isRegistered = (world.addStageCallback(World::Animate, update), true);

void sendOrders() {
  Counts orders = stored("unanswered");
  if (orders.empty()) return;
  constexpr double orderDelay = 1;
  JavaBridge::deliver({SDKLinkUI::objectName, "QBZMissionOrders", countsToJson(orders).write(), orderDelay});
  deliveries.push_back({Time::realNow + orderDelay, orders});
}

std::optional<Json> answer(const std::string& method, const JavaBridge::Arguments& arguments) {
  ScriptedPayment::answers.check();
  if (method == "onCreate") return sendOrders(), Json();
  if (method == "doCharge") {
    requests.push_back({Time::realNow + ScriptedPayment::answers.after, arguments.at(0).toText()});
    return Json();
  }
  if (method == "exitGame") return Program::quit(), Json();
  if (method == "getPcardType") return Json(ScriptedPayment::cardSymbol);
  return {};
}
const ScriptedPeer peer(PAY_CN::javaClass, answer);

}  // namespace

std::map<std::string, int> ScriptedPayment::sold() { return stored("sold"); }
void ScriptedPayment::restart() { deliveries.clear(), requests.clear(); }

}  // namespace game
