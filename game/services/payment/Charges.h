// What was asked of the payment service, and what came of it: one record for each charge, from the request until nothing
// more can come. The service answers with a bare yes or no. What was paid and never answered it tells at its next start,
// as orders: how many of each charge's id. What moves a charge where:
//
//              a yes    a no       the player says he hasn't paid    an order for it, at a later start
//   Asked      Paid     Refused
//   Waiting    Paid     Refused    Overdue                           Paid
//   Overdue    Paid     Refused                                      Paid
//   Refused    Paid                                                  Paid
//   Paid                                                             nothing: the service hadn't known that it was heard
//
// Whoever becomes Paid is granted what he paid for, then and only then.
//
// Whose is a bare answer? The service hears of one charge at a time: of the next one when that is answered, or has waited
// in vain for long. Then the player is asked whether he has paid for it, as only he can know: who has starts the game
// anew, where an order tells; who hasn't goes on. So an answer is for whoever waits now, else for the last one who has
// none, or, if it is a yes, who was refused lately. Only a no may as well be that of one who is Overdue: it ends both, and
// the player is asked once more. The same answer twice in a moment was told again.
// Whose is an order? That of the last one with its id, in the latest start that has any.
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
  // What is listed outlives the process.
  RECORD(PayCharge, state, starts, number, chargeId, goods, raisedItem, level, offer, notedId, money, inPlaceOf)
  ChargeState state = ChargeState::Asked;
  int starts = 0;                        // of the program, since it was asked for
  int number = 1;                        // more only for orders of which nobody knows but the id
  int chargeId = -1;                     // what the service is asked for
  std::vector<ChargeItemContent> goods;  // empty: whoever asked grants them
  int raisedItem = 0, level = 0;         // which he raises to that level
  std::string offer;                     // of the server: the rewards that he gives
  int notedId = -1;                      // the charge as which it counts
  float money = 0;
  std::vector<PayCharge> inPlaceOf;  // what the player wanted, and gets as well

  int requestCode = PayCodes::None, count = 0;
  ChargeTables::ChargeItemPtr item;
  CallBack_Void_BII callback;
  std::optional<std::string> largeChannel;
  double since = Time::realNow;  // when it came to its state
  bool isDoubted = false;        // its no may have been another's

  bool end(bool isPaid);   // false: it had ended so before
  bool isAwaited() const;  // its answer, or its turn, is yet to come
  bool isOpen() const { return state == ChargeState::Waiting || state == ChargeState::Overdue; }
  bool mayChange() const;  // a late answer may still come
  // Not even its id tells what it brings.
  bool isSpecific() const { return raisedItem || !offer.empty(); }
};

class Charges {
 public:
  using Ptr = std::shared_ptr<PayCharge>;
  static constexpr double untilItKnows = 0.5;  // real seconds: in them it may die with its answer, or repeat it
  static constexpr double patience = 15;       // real seconds: whoever has waited longer is taken to wait in vain
  static constexpr double untilFinal = 60;     // real seconds: later no answer comes, nor changes
  void read();                                 // what earlier starts have left
  void store() const;                          // in the settings, with what else the frame sets

  // ---- To the service: who waits is in the settings, which are to be flushed before it hears of him ----
  bool isAnyAwaited() const;
  bool isServiceFree() const;  // nobody is awaited there, and its last answer is known
  void add(const Ptr&);
  void remove(const Ptr&);  // it was never asked
  // Of whom the player has to say first whether he has paid: else he may pay twice for the same thing, or a late answer be
  // taken for the next one's. None: nothing is open.
  Ptr unanswered(const PayCharge& next) const;
  int open() const;  // also from earlier starts

  // ---- And back ----
  Ptr answered(bool isPaid);                          // whom it is for, to be ended; none: it was told again
  std::vector<Ptr> ordered(int chargeId, int count);  // who has become Paid by so many orders, told at this start
  void serviceKnows();                                // of all answers but the very last ones
  void passTime() { lastAnswerAt_ = -1; }             // the program stood, and nobody knows for how long

 private:
  template <class F> Ptr first(F isIt) const;
  template <class F> Ptr last(F isIt) const;
  Ptr fitting(int chargeId) const;
  std::vector<Ptr> all_;     // oldest first
  std::map<int, int> told_;  // orders, at this start
  bool lastAnswer_ = false;
  double lastAnswerAt_ = -1;  // real seconds
};

}  // namespace game
