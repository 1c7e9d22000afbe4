// Records how much the player has paid and how often each charge ID has been paid for. The records are stored in the
// settings.
#pragma once
#include <vector>

#include "game/services/payment/ChargeTables.h"

namespace game {

struct PayItem {
  RECORD(PayItem, chargeId, priceCount, successCount, failedCount)
  int chargeId = 0;
  float priceCount = 0;
  int successCount = 0, failedCount = 0;
};
struct PayInfo {  // the payment log in an older format, which is imported once
  RECORD(PayInfo, curDateStr, priceCount, curDayItems)
  std::string curDateStr;
  float priceCount = 0;
  std::vector<PayItem> curDayItems;
};

class PayRecords : public ChargeTables {
 public:
  COMPONENT(PayRecords, ChargeTables, GetPaySuccessTimes, getChargeCount, getChargePriceCountForToday,
            getChargeCountForGame, curDateStr, addSusuivalCount, checkIsSusuivalFree)
  void LoadPayLog();
  void checkCurDay();  // resets the daily totals if a new day has begun

  int GetPaySuccessTimes(int chargeId) const;
  void SetPaySuccessTimes(int chargeId) { addSuccessfulPayments(chargeId, 1); }

  // ---- Totals in yuan ----
  float getChargeCount() const { return _totalPay; }  // all-time total
  float totalPay() const { return _totalPay; }
  float getChargePriceCountForToday() const { return _curDayPayTotal; }
  float curDayPayTotal() const { return _curDayPayTotal; }
  float getChargeCountForGame() const { return curGamePayTotal; }  // since startup or midnight, whichever is later
  const std::string& curDateStr() const { return _curDataStr; }
  const PayInfo& getChargeInfo() const { return mPayInfo; }
  void ClearRecord() {}

  // ---- A counter that is reset every day; not used by the game ----
  void addSusuivalCount();
  // Loads the counter and returns true if it is above 14. Call this before `addSusuivalCount`.
  bool checkIsSusuivalFree();

 protected:
  void addSuccessfulPayments(int chargeId, int count);
  void addPaidAmount(float yuan);

 private:
  void storeTotals();
  std::string FILE_NAME = "_PAY_FILE";
  PayInfo mPayInfo;
  float curGamePayTotal = 0, _curDayPayTotal = 0, _totalPay = 0;
  std::string _curDataStr;  // the current day, such as "2026_3_7"
  int susuivalCount = 0;
};

}  // namespace game
