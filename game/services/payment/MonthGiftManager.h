// The month gift: a subscription with the player's carrier that gives something every day. The payment flow may offer
// it in place of a charge. What a day's gift holds is for the shop's screens to say, which register here:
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

ENUM(MonthGiftTypeEnum, 无, 电信, 联通, 移动)  // the carrier
ENUM(MonthGiftStatusType, 未订购, 可领取, 已领取)

struct MonthGiftCallbackParam {  // the offer in place of a charge; one of its callbacks is to be called
  int reqCode = -1, chargeId = 0;
  bool isGiftCharge = false;
  std::string title;
  int monthPriceType = 0;
  MonthGiftTypeEnum giftType{};
  CallBack_Void_B OnPlayerCallback;        // was the month gift taken?
  CallBack_Void doNotShowMonthUICallback;  // the charge goes on
};
struct MonthGiftCallOriChargeParam {  // whoever declined it: does he still want what he asked for?
  int reqCode = -1;
  chargeConfig oriCInfo, monthCInfo;
  MonthGiftTypeEnum giftType{};
  CallBack_Void_B OnPlayerCallback;
};
using MonthGiftResult = std::function<void(bool isSuccess, bool isBought)>;

class MonthGiftManager {
 public:
  RECORD(MonthGiftManager, MonthGiftType, MonthGiftStatus, GetHasMonthGift, GetIsMonthGiftHasBuy, GetMonthGiftGetTimes,
         IsMonthGiftCharge)
  static void Initialize(MonthGiftResult onReward, std::function<void(const MonthGiftCallbackParam&)> onOffer);

  // ---- The subscription ----
  static MonthGiftTypeEnum MonthGiftType();
  static MonthGiftStatusType MonthGiftStatus();
  static bool GetIsMonthGiftHasBuy() { return MonthGiftStatus() != MonthGiftStatusType::未订购; }
  static bool GetHasMonthGift();  // may it be offered?
  static int GetMonthGiftGetTimes();
  static DateTime LastMonthGiftGetTime();  // two days ago if never
  static void SetMonthGiftHasGetTimes(MonthGiftTypeEnum, int count);
  static int MonthGiftPriceUse();
  static int AlreadyBuyMontyGiftPriceType();  // below 0: none bought
  static void SetAlreadyBuyMontyGiftPriceType(int priceIndex);
  static int VIPStatusFromServer();  // 1 bought, 2 ended
  static void SetVIPStatusFromServer(int);

  // ---- Its charges: one for each price ----
  static void SetMonthGiftChargeId(MonthGiftTypeEnum, int chargeId);  // one more
  static void SetMonthGiftChargeId(MonthGiftTypeEnum, std::vector<int> chargeIds);
  static int GetMonthGiftChargeId(MonthGiftTypeEnum, int priceIndex);  // -1: none; below 0 means the price in use
  static bool IsMonthGiftCharge(int chargeId);

  // Buys it, perhaps in place of what was wanted, which it then brings as well; or takes the day's gift.
  static void OnBuyMonthGiftButtonClick(const MonthGiftResult& callback = {}, const PayCharge* wanted = nullptr);
  static void Subscribe(const MonthGiftResult& callback = {});  // it was paid

  // ---- What shows it: buttons only while it can be offered, texts as its state is ----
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
