// The monthly gift is a subscription that the player buys from their mobile carrier. It lets the player claim a gift
// every day. When the player buys something else for real money, the payment flow may offer the monthly gift instead.
// MonthGiftMgr registers the callbacks that grant the daily gifts and show the offer:
//
//   MonthGiftManager::Initialize([](bool isSuccess, bool isBought) { … grant … }, [](auto& offer) { … show … });
//   MonthGiftManager::SetMonthGiftChargeId(MonthGiftTypeEnum::联通, 23);
#pragma once
#include <map>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/payment/ChargeTables.h"

namespace engine {
class Label;
}

namespace game {

struct PayCharge;

ENUM(MonthGiftTypeEnum, 无, 电信, 联通, 移动)      // none, China Telecom, China Unicom, China Mobile
ENUM(MonthGiftStatusType, 未订购, 可领取, 已领取)  // not bought, today's gift available, today's gift claimed

// An offer to buy the monthly gift instead of what the player asked for. The screen that receives it must call one of
// the callbacks.
struct MonthGiftCallbackParam {
  int reqCode = -1, chargeId = 0;
  bool isGiftCharge = false;
  std::string title;
  int monthPriceType = 0;
  MonthGiftTypeEnum giftType{};
  CallBack_Void_B OnPlayerCallback;  // call this with true if the player wants the monthly gift, otherwise with false
  CallBack_Void doNotShowMonthUICallback;  // call this if the offer isn't shown, to send the original charge
};
// Data for the dialog that asks a player who didn't buy the monthly gift whether they still want the original charge.
struct MonthGiftCallOriChargeParam {
  int reqCode = -1;
  chargeConfig oriCInfo, monthCInfo;
  MonthGiftTypeEnum giftType{};
  CallBack_Void_B OnPlayerCallback;
};
// Receives the result of buying the monthly gift or claiming a daily gift:
// - (true, true): the player has bought the monthly gift
// - (true, false): the player has claimed today's gift
// - (false, true): the monthly gift couldn't be bought
// - (false, false): the player may have paid, or already knows why the request failed, so don't report a failure
using MonthGiftResult = std::function<void(bool isSuccess, bool isBought)>;

class MonthGiftManager {
 public:
  RECORD(MonthGiftManager, MonthGiftType, MonthGiftStatus, GetHasMonthGift, GetIsMonthGiftHasBuy, GetMonthGiftGetTimes,
         IsMonthGiftCharge)
  static void Initialize(MonthGiftResult onReward, std::function<void(const MonthGiftCallbackParam&)> onOffer);

  // ---- The player's monthly gift ----
  static MonthGiftTypeEnum MonthGiftType();
  static MonthGiftStatusType MonthGiftStatus();
  static bool GetIsMonthGiftHasBuy() { return MonthGiftStatus() != MonthGiftStatusType::未订购; }
  static bool GetHasMonthGift();           // true if the player has the monthly gift or can buy it
  static int GetMonthGiftGetTimes();       // number of daily gifts claimed; may be -1 if the player has no monthly gift
  static DateTime LastMonthGiftGetTime();  // when a gift was last claimed; if never, returns two days ago
  static void SetMonthGiftHasGetTimes(MonthGiftTypeEnum, int count);
  // Returns the price index of the player's monthly gift or, if they don't have it, of the current offer. The price
  // index selects one of the carrier's charge IDs.
  static int MonthGiftPriceUse();
  // Returns the price index of the monthly gift that the player last bought. Negative if they have never bought it, or
  // if the server has reported that it has ended.
  static int AlreadyBuyMontyGiftPriceType();
  static void SetAlreadyBuyMontyGiftPriceType(int priceIndex);
  static int VIPStatusFromServer();  // 1: the player has the monthly gift, 2: it has ended, -1: unknown
  static void SetVIPStatusFromServer(int);

  // ---- The charge IDs of each carrier's monthly gift, one for each price index ----
  static void SetMonthGiftChargeId(MonthGiftTypeEnum, int chargeId);                // adds a charge ID
  static void SetMonthGiftChargeId(MonthGiftTypeEnum, std::vector<int> chargeIds);  // replaces all charge IDs
  // If `priceIndex` is negative, `MonthGiftPriceUse()` is used. If it is too high, the last charge ID is returned.
  // Returns -1 if the carrier has no charge IDs.
  static int GetMonthGiftChargeId(MonthGiftTypeEnum, int priceIndex);
  static bool IsMonthGiftCharge(int chargeId);

  // Claims today's gift, or buys the monthly gift if the player doesn't have it. `wanted` is the charge that the
  // monthly gift replaces, if any (see `PaymentManager::StartPaymentInPlaceOf`).
  static void OnBuyMonthGiftButtonClick(const MonthGiftResult& callback = {}, const PayCharge* wanted = nullptr);
  // Activates the monthly gift. Call this after it has been paid for.
  static void Subscribe(const MonthGiftResult& callback = {});

  // ---- Widgets ----
  // Labels show the status of the monthly gift. Buttons are hidden if `GetHasMonthGift()` is false, but this is checked
  // only when a button is added.
  static void AddMonthGiftUIButton(Ref<SceneObject>);
  static void RemoveMonthGiftUIButton(Ref<SceneObject>);
  static void AddMonthGiftUIText(Ref<Label>);
  static void RemoveMonthGiftUIText(Ref<Label>);

  // ---- For the payment flow ----
  static void CallGameMonthUI(const MonthGiftCallbackParam&);
  static void Register_CancelMontyCharge_ConfirmOriCharge_Callback(
      std::function<void(const MonthGiftCallOriChargeParam&)>);
  static void CallBuyOriChargeConfirm(int reqCode, MonthGiftTypeEnum, const chargeConfig& wanted,
                                      const chargeConfig& month, const CallBack_Void_B&);

  static inline std::map<MonthGiftTypeEnum, std::vector<int>> chargeIdMaps;
  static inline MonthGiftResult OnMonthGiftRewardCallback;
  static inline std::function<void(const MonthGiftCallbackParam&)> OnMonthGiftUIShowCallback;
  static inline std::function<void(const MonthGiftCallOriChargeParam&)> mCallOriChargeCallback;
};

}  // namespace game
