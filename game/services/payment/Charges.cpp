#include "game/services/payment/Charges.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "engine/data/Json.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(PayCharge)

using enum ChargeState;

static constexpr const char *chargesKey = "___sentCharges",
                            *answeredKey = "___answeredCharges";  // of earlier versions: {"charge id": how many}

bool PayCharge::end(bool isPaid) {
  if (state == Paid || state == Known || (state == Refused && !isPaid)) return false;
  state = isPaid ? Paid : Refused;
  since = Time::realNow;
  return true;
}
bool PayCharge::isAwaited() const {
  return (state == Asked || state == Waiting) && !starts && Time::realNow < since + Charges::patience;
}
static bool isSameWare(const PayCharge& a, const PayCharge& b) {
  auto ware = [](auto& c) { return std::tie(c.chargeId, c.notedId, c.raisedItem, c.level, c.offer); };
  return ware(a) == ware(b);
}

// ---- What outlives the process -------------------------------------------------------------------------
static std::vector<PayCharge> readStored() {
  std::vector<PayCharge> charges;
  fromJson(*typeOf<std::vector<PayCharge>>(), &charges, Json::parse(PlayerUtils::GetString(chargesKey, "[]")));
  for (auto& charge : charges)
    if (charge.state == Asked) charge.state = Waiting;  // earlier versions had no states
  Json answered = Json::parse(PlayerUtils::GetString(answeredKey, "{}"));
  for (auto& key : answered.keys()) {
    PayCharge charge;
    charge.state = Paid;
    charge.number = answered[key].whole();
    if (readText(charge.chargeId, key)) charges.push_back(charge);
  }
  if (answered.size()) PlayerUtils::Save(answeredKey, "{}");
  return charges;
}
void Charges::read() {
  auto stored = readStored();
  for (auto& charge : stored) {
    constexpr int untilAllIsTold = 20;  // the program may be killed early more than once
    bool isPaid = charge.state == Paid || charge.state == Known;
    if (++charge.starts <= untilAllIsTold || !isPaid) all_.push_back(std::make_shared<PayCharge>(charge));
  }
  if (!stored.empty()) store();
}
void Charges::store() const {
  std::vector<PayCharge> charges;
  for (auto& charge : all_) charges.push_back(*charge);
  PlayerUtils::Save(chargesKey, toJson(*typeOf<std::vector<PayCharge>>(), &charges).write());
}

// ---- To the service ------------------------------------------------------------------------------------
template <class F> Charges::Ptr Charges::first(F isIt) const {
  auto found = std::find_if(all_.begin(), all_.end(), [&](auto& charge) { return isIt(*charge); });
  return found == all_.end() ? nullptr : *found;
}
template <class F> Charges::Ptr Charges::last(F isIt) const {
  auto found = std::find_if(all_.rbegin(), all_.rend(), [&](auto& charge) { return isIt(*charge); });
  return found == all_.rend() ? nullptr : *found;
}
bool Charges::isAnyAwaited() const {
  return first([](auto& c) { return c.isAwaited(); }) != nullptr;
}
bool Charges::isServiceFree() const { return Time::realNow >= lastAnswerAt_ + untilItKnows && !isAnyAwaited(); }
void Charges::add(const Ptr& charge) {
  constexpr size_t most = 50;  // those beyond it were hardly paid, and if they were, the table tells what for
  if (all_.size() >= most) {
    auto refused = first([](auto& c) { return c.state == Refused; });
    all_.erase(refused ? std::find(all_.begin(), all_.end(), refused) : all_.begin());
  }
  giveUp();
  serviceKnows();
  charge->state = Waiting;
  charge->since = Time::realNow;
  all_.push_back(charge);
  store();
}
void Charges::remove(const Ptr& charge) {
  std::erase(all_, charge);
  store();
}
void Charges::giveUp() {
  for (auto& charge : all_)
    if (charge->state == Waiting && !charge->starts && !charge->isAwaited()) charge->state = Overdue;
  store();
}
int Charges::open() const {
  return int(std::count_if(all_.begin(), all_.end(), [](auto& c) { return c->isOpen(); }));
}

// ---- And back ------------------------------------------------------------------------------------------
Charges::Ptr Charges::answered(bool isPaid) {
  double now = Time::realNow;
  if (lastAnswer_ == isPaid && now < lastAnswerAt_ + untilItKnows) return nullptr;
  auto whose = last([](auto& c) { return c.isAwaited(); });
  if (!whose)
    whose = last([&](auto& c) {
      constexpr double untilItIsFinal = 60;
      bool isChanged = isPaid && c.state == Refused && now - c.since <= untilItIsFinal;
      return !c.starts && (c.isOpen() || isChanged);
    });
  if (whose) lastAnswer_ = isPaid, lastAnswerAt_ = now;
  return whose;
}

// The service names no more than an id. Of those that fit as well, the oldest.
Charges::Ptr Charges::fitting(int chargeId) const {
  static constexpr std::array likely{Waiting, Overdue, Paid, Refused, Known};
  auto rank = [](auto& c) { return std::pair(c.starts, std::find(likely.begin(), likely.end(), c.state)); };
  Ptr best;
  for (auto& charge : all_)
    if (charge->chargeId == chargeId && charge->starts && (!best || rank(*charge) < rank(*best))) best = charge;
  return best;
}

// Whose yes was taken for that one's? Rather somebody's who still waits, or asked before.
Charges::Ptr Charges::owedFor(const Ptr& charge) const {
  auto at = std::find(all_.begin(), all_.end(), charge);
  for (auto state : {Waiting, Overdue, Refused}) {
    auto isOwed = [&](auto& c) { return c->state == state && c->starts == charge->starts; };
    auto before = std::find_if(std::reverse_iterator(at), all_.rend(), isOwed);
    if (before != all_.rend()) return *before;
    if (auto next = std::find_if(at, all_.end(), isOwed); next != all_.end()) return *next;
  }
  return nullptr;
}

std::vector<Charges::Ptr> Charges::ordered(int chargeId, int count) {
  std::vector<Ptr> paid;
  auto pay = [&](const Ptr& charge) {
    if (charge->end(true)) paid.push_back(charge);
  };
  int& told = told_[chargeId];
  int left = count - told, starts = 0;
  auto state = Known;
  for (told = std::max(told, count); left > 0;) {
    Ptr charge = fitting(chargeId);
    if (!charge) {  // it was asked for elsewhere, or long ago
      charge = std::make_shared<PayCharge>();
      charge->chargeId = charge->notedId = chargeId;
      charge->number = left;
      all_.push_back(charge);
    }
    starts = charge->starts, state = charge->state;
    if (charge->state == Known) {
      Ptr owed = owedFor(charge);
      if (!owed) {
        std::erase(all_, charge);
        continue;
      }
      pay(owed);
      owed->state = Known;  // an order for it would mean the same again
      charge->state = Paid;
    }
    pay(charge);
    left -= std::min(left, charge->number);
    charge->starts = 0;  // this one has heard of it
    charge->since = Time::realNow;
  }
  // Who asked for several things at one price, and waited in vain for each, may have paid for any of them.
  for (auto& other : all_) {
    auto isIt = [&](auto& charge) { return isSameWare(*charge, *other); };
    bool isCandidate =
        other->isOpen() && other->state == state && other->chargeId == chargeId && starts && other->starts == starts;
    if (isCandidate && !paid.empty() && std::none_of(paid.begin(), paid.end(), isIt)) pay(other);
  }
  return paid;
}

std::set<int> Charges::startsOfOpen() const {
  std::set<int> starts;
  for (auto& charge : all_)
    if (charge->isOpen()) starts.insert(charge->starts);
  return starts;
}
void Charges::serviceKnows() {
  for (auto& charge : all_)
    if (charge->state == Paid && !charge->starts && Time::realNow >= charge->since + untilItKnows)
      charge->state = Known;
  std::erase_if(
      all_, [open = startsOfOpen()](auto& charge) { return charge->state == Known && !open.contains(charge->starts); });
  store();
}

}  // namespace game
