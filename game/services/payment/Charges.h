// Keeps records of the charges (single payments) that have been sent to the payment service, so that answers can be
// matched to charges.
//
// The service answers only "paid" or "not paid", without saying which charge it means. If an answer is lost, the
// service reports the payment as an order the next time the game starts: a charge ID and the number of payments made
// for it.
//
// This is how events change the state of a charge:
//
//              "paid"   "not paid"   player says they didn't pay   order after a restart
//   Waiting    Paid     Refused      Overdue                       Paid
//   Overdue    Paid     Refused                                    Paid
//   Refused    Paid                  Overdue, if ambiguous         Paid
//   Paid                                                           no change: the goods have already been granted
//
// Before a charge is sent, its state is `Asked`. If it is cancelled, it becomes `Refused`. If the player buys the
// monthly gift instead, it becomes `Paid`. The goods are granted when a charge becomes `Paid`, and only then.
//
// Only one charge is sent at a time. The next one is sent when the current one has been answered or has timed out.
// After a timeout, the player may first be asked whether they paid (`findUnresolvedCharge`). If they did, they restart
// the game, and the service reports the payment. If they didn't, the next charge is sent.
//
// An answer belongs to the pending charge. If no charge is pending, the answer belongs to an earlier charge that was
// requested since the game was started:
// - "Paid" belongs to the most recent charge that is unanswered or was refused less than a minute ago.
// - "Not paid" belongs to the most recent overdue charge that the service may still answer. If there is none, it
//   belongs to the most recent unanswered charge.
//
// There are three special cases:
// - If one charge is pending and another one is overdue, "not paid" may be meant for either of them. Both become
//   `Refused`, and the pending one is marked as ambiguous. The player may be asked about it before the next charge is
//   sent.
// - If the same answer arrives twice in quick succession, the second one is ignored as a duplicate.
// - An order (a payment reported after a restart) belongs to the most recent charge with the same charge ID that was
//   requested before the game was last started.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Time.h"
#include "game/services/payment/ChargeTables.h"
#include "game/services/payment/PayCodes.h"

namespace game {

ENUM(ChargeState, Asked, Waiting, Refused, Paid, Overdue)

struct PayCharge {
  // These fields are stored in the settings and survive a restart.
  RECORD(PayCharge, state, starts, number, chargeId, goods, raisedItem, level, offer, notedId, money, inPlaceOf)
  ChargeState state = ChargeState::Asked;
  int starts = 0;     // number of game starts since the charge was requested or, if later, reported as an order
  int number = 1;     // number of payments in this record; can be above 1 if only the charge ID is known
  int chargeId = -1;  // ID sent to the payment service
  // Items to add to the inventory; empty for upgrades and for charges that were requested by their ID.
  std::vector<ChargeItemContent> goods;
  // Upgrades and server offers are granted by the code that requested the charge. They are stored here in case the
  // answer is lost.
  int raisedItem = 0;  // ID of the item to upgrade; 0 if none
  int level = 0;       // level to upgrade the item to
  std::string offer;   // rewards in the server's offer

  int notedId = -1;  // charge ID used in the payment records and passed to the callback
  float money = 0;   // price of the charge `notedId` in yuan
  // For the monthly gift: the charge that it replaces, if any. It is stored so that its goods can be granted as well if
  // the answer is lost.
  std::vector<PayCharge> inPlaceOf;

  // These fields are lost on restart.
  int requestCode = PayCodes::None;
  int count = 0;                     // quantity bought or, for upgrades, the item's new level; passed to the callback
  ChargeTables::ChargeItemPtr item;  // null if the charge was requested by its ID
  CallBack_Void_BII callback;
  std::optional<std::string> largePaymentChannel;  // payment channel; set only for large payments
  double since = Time::realNow;                    // when the charge was last requested, sent or answered
  // True if the "not paid" answer may have been meant for another charge that was overdue.
  bool isAmbiguous = false;

  bool end(bool isPaid);   // sets the state to `Paid` or `Refused`; returns false if nothing changes
  bool isPending() const;  // true if the charge is waiting to be sent or answered and hasn't timed out
  bool isUnanswered() const { return state == ChargeState::Waiting || state == ChargeState::Overdue; }
  bool canChange() const;  // true if the service may still answer or correct its answer
  // Returns true if the charge ID isn't enough to tell what was bought.
  bool hasCustomGoods() const { return raisedItem || !offer.empty(); }
};

class Charges {
 public:
  using Ptr = std::shared_ptr<PayCharge>;

  // ---- Times in seconds, measured with `Time::realNow` ----
  // How long the service takes to record that the game has received an answer. Until then, the service may repeat the
  // answer or, if the program is killed, report the payment at the next start.
  static constexpr double acknowledgementDuration = 0.5;
  static constexpr double timeout = 15;  // after this long without an answer, a charge no longer blocks the next one
  static constexpr double finalTimeout = 60;  // after this long, no answer or correction is expected from the service

  void read();         // loads the charges that were stored before the game was started
  void store() const;  // writes the charges to the settings, which are saved at the end of the frame

  // ---- Sending ----
  // Call `add` and flush the settings before calling the service, so that no charge is lost.
  bool isAnyPending() const;
  bool isServiceIdle() const;  // true if no charge is pending and the last answer has been acknowledged
  void add(const Ptr&);
  void remove(const Ptr&);  // removes a charge that couldn't be sent
  // Returns the earlier charge that the player must be asked about before `next` is sent, or null if there is none. If
  // the player weren't asked, they might pay twice for the same thing, or a late answer might be mistaken for the
  // answer to `next`.
  Ptr findUnresolvedCharge(const PayCharge& next) const;
  int countUnanswered() const;  // includes charges from before the game was last started

  // ---- Results ----
  // Returns the charge that the answer belongs to, or null if the answer must be ignored. The caller must call `end` on
  // the returned charge.
  Ptr matchResponse(bool isPaid);
  // Settles charges after the service has reported `count` orders (payments) for a charge ID, and returns those that
  // have become `Paid`. `count` includes the orders that have already been reported since the game was started.
  std::vector<Ptr> matchOrders(int chargeId, int count);
  void forgetAcknowledged();  // removes paid charges that the service won't report again
  // Call this when the program is paused or resumed. `Time::realNow` stands still during the pause, so the next answer
  // might otherwise be mistaken for a duplicate.
  void forgetLastResponse() { lastResponseTime_ = -1; }

 private:
  template <class F> Ptr first(F matches) const;
  template <class F> Ptr last(F matches) const;
  Ptr findForOrder(int chargeId) const;
  std::vector<Ptr> charges_;                // oldest first
  std::map<int, int> reportedOrderCounts_;  // number of orders reported since the game was started, by charge ID
  bool wasLastResponsePaid_ = false;        // true if the last answer was "paid"
  double lastResponseTime_ = -1;  // when the last answer was received, to detect duplicates; -1 to skip the check
};

}  // namespace game
