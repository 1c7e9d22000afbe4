#include "game/services/payment/PayRecords.h"

#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/common/config/FileUtil.h"
#include "game/common/log/Log.h"
#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/DateUtil.h"
#include "game/common/utility/NewDay.h"

namespace game {

REGISTER(PayItem)
REGISTER(PayInfo)
REGISTER(PayRecords)

static constexpr const char *totalKey = "___totalPay", *dayTotalKey = "___curDayPayTotal", *dateKey = "___curDateStr",
                            *isMigratedKey = "hasChangeToNewVer", *counterKey = "susuivalCount";

void PayRecords::LoadPayLog() {
  _totalPay = PlayerUtils::GetFloat(totalKey, 0);
  _curDayPayTotal = PlayerUtils::GetFloat(dayTotalKey, 0);
  _curDataStr = PlayerUtils::GetString(dateKey, "");
  curGamePayTotal = 0;
  if (PlayerUtils::GetInt(isMigratedKey, 0) != 1) {
    FILE_NAME = MD5Code::Encode("_PAY_FILE");
    if (FileUtil::HasCfg(FILE_NAME)) {
      FileUtil::loadConfig(FILE_NAME, mPayInfo);
      _totalPay = mPayInfo.priceCount;
      _curDayPayTotal = 0;
      for (auto& item : mPayInfo.curDayItems) _curDayPayTotal += item.priceCount;
      _curDataStr = mPayInfo.curDateStr;
    }
    PlayerUtils::Save(isMigratedKey, 1);
  }
  onNewDay(this, &PayRecords::checkCurDay);
}

void PayRecords::checkCurDay() {
  std::string date = DateUtil::DayKey();
  if (!_curDataStr.empty() && _curDataStr != date) curGamePayTotal = _curDayPayTotal = 0, susuivalCount = 0;
  _curDataStr = date;
  storeTotals();
}
void PayRecords::storeTotals() {
  PlayerUtils::Save(totalKey, _totalPay);
  PlayerUtils::Save(dayTotalKey, _curDayPayTotal);
  PlayerUtils::Save(dateKey, _curDataStr);
}
void PayRecords::addPaidAmount(float yuan) {
  _totalPay += yuan;
  _curDayPayTotal += yuan;
  curGamePayTotal += yuan;
  storeTotals();
}

static std::string successCountKey(int chargeId) { return "pay_success_times_" + std::to_string(chargeId); }
int PayRecords::GetPaySuccessTimes(int chargeId) const { return PlayerUtils::GetInt(successCountKey(chargeId), 0); }
void PayRecords::addSuccessfulPayments(int chargeId, int count) {
  PlayerUtils::Save(successCountKey(chargeId), GetPaySuccessTimes(chargeId) + count);
}

// ---- The daily counter ---------------------------------------------------------------------------------
void PayRecords::addSusuivalCount() {
  std::string day = std::to_string(DateUtil::DayOfMonth());
  Settings::setText(counterKey, MD5Code::Encode(day + "_" + std::to_string(++susuivalCount)));
}
bool PayRecords::checkIsSusuivalFree() {
  auto stored = splitText(MD5Code::Decode(Settings::getText(counterKey, MD5Code::Encode("-1_0"))), '_');
  int day = -1;
  if (stored.size() != 2 || !readText(day, stored[0]) || !readText(susuivalCount, stored[1])) day = -1;
  if (day != DateUtil::DayOfMonth()) susuivalCount = 0;
  Log::d(std::to_string(day) + "," + std::to_string(susuivalCount));
  constexpr int free = 14;
  return susuivalCount > free;
}

}  // namespace game
