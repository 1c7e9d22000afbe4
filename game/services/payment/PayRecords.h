// What the player has paid so far, kept in the settings.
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
struct PayInfo {  // the log of earlier versions, a table: read once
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
  void checkCurDay();  // a new day starts at 0

  int GetPaySuccessTimes(int chargeId) const;
  void SetPaySuccessTimes(int chargeId) { addSuccesses(chargeId, 1); }

  // ---- Yuan ----
  float getChargeCount() const { return _totalPay; }  // ever
  float totalPay() const { return _totalPay; }
  float getChargePriceCountForToday() const { return _curDayPayTotal; }
  float curDayPayTotal() const { return _curDayPayTotal; }
  float getChargeCountForGame() const { return curGamePayTotal; }  // since the start, or since midnight
  const std::string& curDateStr() const { return _curDataStr; }
  const PayInfo& getChargeInfo() const { return mPayInfo; }
  void ClearRecord() {}

  // A counter of each day.
  void addSusuivalCount();
  bool checkIsSusuivalFree();

 protected:
  void addSuccesses(int chargeId, int count);
  void addPaid(float yuan);

 private:
  void keepTotals();
  std::string FILE_NAME = "_PAY_FILE";
  PayInfo mPayInfo;
  float curGamePayTotal = 0, _curDayPayTotal = 0, _totalPay = 0;
  std::string _curDataStr;  // "2026_3_7"
  int susuivalCount = 0;
};

}  // namespace game
