#include "game/services/payment/Charges.h"

#include <algorithm>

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
  if (state == Paid || (state == Refused && !isPaid)) return false;
  state = isPaid ? Paid : Refused;
  since = Time::realNow;
  return true;
}
bool PayCharge::isAwaited() const {
  return (state == Asked || state == Waiting) && !starts && Time::realNow < since + Charges::patience;
}
bool PayCharge::mayChange() const { return !starts && Time::realNow < since + Charges::untilFinal; }

// ---- What outlives the process -------------------------------------------------------------------------
static std::vector<PayCharge> readStored() {
  std::vector<PayCharge> charges;
  Json stored = Json::parse(PlayerUtils::GetString(chargesKey, "[]"));
  for (size_t i = 0; i < stored.size(); ++i) {
    PayCharge charge;
    if (!fromJson(*typeOf<PayCharge>(), &charge, stored[i])) continue;  // earlier versions kept what was done with
    if (charge.state == Asked) charge.state = Waiting;                  // the first ones had no states
    charges.push_back(charge);
  }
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
    if (++charge.starts <= untilAllIsTold || charge.state != Paid) all_.push_back(std::make_shared<PayCharge>(charge));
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
Charges::Ptr Charges::unanswered(const PayCharge& next) const {
  return last([&](auto& c) {
    bool isUnanswered = c.state == Waiting ? !c.isAwaited() : c.state == Refused && c.isDoubted;
    return isUnanswered && !c.starts && (c.mayChange() || c.chargeId == next.chargeId);
  });
}
int Charges::open() const {
  return int(std::count_if(all_.begin(), all_.end(), [](auto& c) { return c->isOpen(); }));
}

// ---- And back ------------------------------------------------------------------------------------------
Charges::Ptr Charges::answered(bool isPaid) {
  double now = Time::realNow;
  if (lastAnswer_ == isPaid && now < lastAnswerAt_ + untilItKnows) return nullptr;
  auto whose = last([](auto& c) { return c.isAwaited(); });
  auto overdue = isPaid ? nullptr : last([](auto& c) { return c.state == Overdue && c.mayChange(); });
  bool isForEither = whose && overdue;
  if (isForEither) overdue->end(false);
  if (!whose) whose = overdue;
  if (!whose)
    whose = last([&](auto& c) {
      bool isChanged = isPaid && c.state == Refused && c.mayChange();
      return isChanged || (c.isOpen() && !c.starts);
    });
  if (!whose) return nullptr;
  whose->isDoubted = isForEither;
  lastAnswer_ = isPaid, lastAnswerAt_ = now;
  return whose;
}

Charges::Ptr Charges::fitting(int chargeId) const {
  Ptr best;
  for (auto& charge : all_)
    if (charge->chargeId == chargeId && charge->starts && (!best || charge->starts <= best->starts)) best = charge;
  return best;
}

std::vector<Charges::Ptr> Charges::ordered(int chargeId, int count) {
  std::vector<Ptr> paid;
  int& told = told_[chargeId];
  int left = count - told;
  for (told = std::max(told, count); left > 0;) {
    Ptr charge = fitting(chargeId);
    if (!charge) {  // it was asked for elsewhere, or long ago
      charge = std::make_shared<PayCharge>();
      charge->chargeId = charge->notedId = chargeId;
      charge->number = left;
      all_.push_back(charge);
    }
    if (charge->end(true)) paid.push_back(charge);
    left -= std::min(left, charge->number);
    charge->starts = 0;  // this one has heard of it
    charge->since = Time::realNow;
  }
  return paid;
}
void Charges::serviceKnows() {
  std::erase_if(all_, [](auto& charge) {
    return charge->state == Paid && !charge->starts && Time::realNow >= charge->since + untilItKnows;
  });
  store();
}

}  // namespace game
