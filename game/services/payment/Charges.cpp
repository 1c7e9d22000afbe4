#include "game/services/payment/Charges.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "engine/data/Json.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(PayCharge)

using enum ChargeState;

static constexpr const char* chargesKey = "___sentCharges";
// Written by earlier versions: {"charge ID": count}.
static constexpr const char* legacyAnsweredChargesKey = "___answeredCharges";

bool PayCharge::end(bool isPaid) {
  if (state == Paid || (state == Refused && !isPaid)) return false;
  state = isPaid ? Paid : Refused;
  since = Time::realNow;
  return true;
}
bool PayCharge::isPending() const {
  return (state == Asked || state == Waiting) && !starts && Time::realNow < since + Charges::timeout;
}
bool PayCharge::canChange() const { return !starts && Time::realNow < since + Charges::finalTimeout; }

// ---- Loading and storing -------------------------------------------------------------------------------
static std::vector<PayCharge> readStoredCharges() {
  std::vector<PayCharge> charges;
  Json stored = Json::parse(PlayerUtils::GetString(chargesKey, "[]"));
  for (size_t i = 0; i < stored.size(); ++i) {
    PayCharge charge;
    if (!fromJson(*typeOf<PayCharge>(), &charge, stored[i])) continue;
    // Stored charges have already been sent, so `Asked` is only the default for a missing state.
    if (charge.state == Asked) charge.state = Waiting;
    charges.push_back(charge);
  }
  Json answered = Json::parse(PlayerUtils::GetString(legacyAnsweredChargesKey, "{}"));
  for (auto& key : answered.keys()) {
    PayCharge charge;
    charge.state = Paid;
    charge.number = answered[key].toInt();
    if (readText(charge.chargeId, key)) charges.push_back(charge);
  }
  if (answered.size()) PlayerUtils::Save(legacyAnsweredChargesKey, "{}");
  return charges;
}
void Charges::read() {
  auto stored = readStoredCharges();
  for (auto& charge : stored) {
    // Keep paid charges until the game has been started several times, so that the goods aren't granted twice if the
    // service also reports the payment as an order. The program may be killed more than once before the order arrives.
    constexpr int startsToKeepPaid = 20;
    if (++charge.starts <= startsToKeepPaid || charge.state != Paid)
      charges_.push_back(std::make_shared<PayCharge>(charge));
  }
  if (!stored.empty()) store();
}
void Charges::store() const {
  std::vector<PayCharge> charges;
  for (auto& charge : charges_) charges.push_back(*charge);
  PlayerUtils::Save(chargesKey, toJson(*typeOf<std::vector<PayCharge>>(), &charges).write());
}

// ---- Sending -------------------------------------------------------------------------------------------
template <class F> Charges::Ptr Charges::first(F matches) const {
  auto found = std::find_if(charges_.begin(), charges_.end(), [&](auto& charge) { return matches(*charge); });
  return found == charges_.end() ? nullptr : *found;
}
template <class F> Charges::Ptr Charges::last(F matches) const {
  auto found = std::find_if(charges_.rbegin(), charges_.rend(), [&](auto& charge) { return matches(*charge); });
  return found == charges_.rend() ? nullptr : *found;
}
bool Charges::isAnyPending() const {
  return first([](auto& c) { return c.isPending(); }) != nullptr;
}
bool Charges::isServiceIdle() const {
  return Time::realNow >= lastResponseTime_ + acknowledgementDuration && !isAnyPending();
}
void Charges::add(const Ptr& charge) {
  constexpr size_t maxCharges = 50;
  if (charges_.size() >= maxCharges) {
    // Make room: remove the oldest refused charge or, if there is none, the oldest charge.
    auto refused = first([](auto& c) { return c.state == Refused; });
    charges_.erase(refused ? std::find(charges_.begin(), charges_.end(), refused) : charges_.begin());
  }
  forgetAcknowledged();
  charge->state = Waiting;
  charge->since = Time::realNow;
  charges_.push_back(charge);
  store();
}
void Charges::remove(const Ptr& charge) {
  std::erase(charges_, charge);
  store();
}
Charges::Ptr Charges::findUnresolvedCharge(const PayCharge& next) const {
  return last([&](auto& c) {
    bool isUnresolved = c.state == Waiting ? !c.isPending() : c.state == Refused && c.isAmbiguous;
    return isUnresolved && !c.starts && (c.canChange() || c.chargeId == next.chargeId);
  });
}
int Charges::countUnanswered() const {
  return int(std::count_if(charges_.begin(), charges_.end(), [](auto& c) { return c->isUnanswered(); }));
}

// ---- Results -------------------------------------------------------------------------------------------
Charges::Ptr Charges::matchResponse(bool isPaid) {
  double now = Time::realNow;
  if (wasLastResponsePaid_ == isPaid && now < lastResponseTime_ + acknowledgementDuration) return nullptr;
  auto charge = last([](auto& c) { return c.isPending(); });
  auto overdue = isPaid ? nullptr : last([](auto& c) { return c.state == Overdue && c.canChange(); });
  bool isAmbiguous = charge && overdue;
  if (isAmbiguous) overdue->end(false);
  if (!charge) charge = overdue;
  if (!charge)
    charge = last([&](auto& c) {
      bool hasChanged = isPaid && c.state == Refused && c.canChange();
      return hasChanged || (c.isUnanswered() && !c.starts);
    });
  if (!charge) return nullptr;
  charge->isAmbiguous = isAmbiguous;
  wasLastResponsePaid_ = isPaid, lastResponseTime_ = now;
  return charge;
}

Charges::Ptr Charges::findForOrder(int chargeId) const {
  Ptr best;
  for (auto& charge : charges_)
    if (charge->chargeId == chargeId && charge->starts && (!best || charge->starts <= best->starts)) best = charge;
  return best;
}

std::vector<Charges::Ptr> Charges::matchOrders(int chargeId, int count) {
  std::vector<Ptr> paid;
  int& reported = reportedOrderCounts_[chargeId];
  int left = count - reported;
  for (reported = std::max(reported, count); left > 0;) {
    Ptr charge = findForOrder(chargeId);
    if (!charge) {  // requested on another device, or its record has been removed
      charge = std::make_shared<PayCharge>();
      charge->chargeId = charge->notedId = chargeId;
      charge->number = left;
      charges_.push_back(charge);
    }
    if (charge->end(true)) paid.push_back(charge);
    left -= std::min(left, charge->number);
    charge->starts = 0;  // so that the next reported payment isn't matched to this charge again
    charge->since = Time::realNow;
  }
  return paid;
}
void Charges::forgetAcknowledged() {
  std::erase_if(charges_, [](auto& charge) {
    return charge->state == Paid && !charge->starts && Time::realNow >= charge->since + acknowledgementDuration;
  });
  store();
}

}  // namespace game
