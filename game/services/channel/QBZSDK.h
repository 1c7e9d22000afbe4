// The SDK of the game's distribution channel. It has modules for adverts, accounts, payment, analytics and logs. On
// Android devices, it is started together with the game centre. On other platforms, it isn't started.
//
// Each place in the game that shows an advert has a position number. Negative numbers are for rewarded videos, the
// others for interstitials:
//
//   QBZSDK::ShowAdAndVideo(-3, [](bool shown, PushType, AdPlayResultCode, int) { … });
//
// If a payment succeeded but the game never received the answer, the SDK reports the payment as an order. Orders are
// kept until there is a listener that grants the goods. Each order is passed to the listener once:
//
//   QBZSDK::SetOnQBZMissOrder(this, [this](auto& data) { SettleOrders(data); });   // in onCreate
#pragma once
#include <map>
#include <memory>

#include "game/common/Common.h"
#include "game/services/channel/SDKCallback.h"

namespace game {

class SDKCallbackInf;

ENUM(PushType, AD = 0, Video = 1, QBZWall = 3)
ENUM(AdPlayResultCode, 成功, VIP跳过, CD, 上限, 其他广告播放中, 无数据, 跳过, 未知)
using AdResultCallback = std::function<void(bool success, PushType, AdPlayResultCode, int value)>;

// A promotion for another game.
struct GameShowData {
  RECORD(GameShowData, id, title, icon, description, downloadUrl, img, banner, isHorizontal, logoFilePath, packageName)
  int id = 0;
  std::string title, icon, description, downloadUrl, img, banner;
  bool isHorizontal = false;
  std::string logoFilePath, packageName;
  std::function<void(int place)> clickEvt;
};
using GamePromotionCallback = std::function<void(const std::vector<GameShowData>&)>;

// ---- The modules ----
struct Payment {
  void Init();
};
struct Analystics {
  void Init();
};
struct __LogSender {
  void Init();
};
struct User {
  void Init();
  int getNeverReadMailNum();
  std::string getCountryCode();
  Ref<SDKCallbackInf> getInf() const { return callback; }
  Ref<SDKCallbackInf> callback;  // receives messages from the account module
};
struct Push {  // the advert module
  void Init();
  void ShowAdAndVideo(int position, const AdResultCallback& resultCB);
  bool checkCanDisplayVideoEnter(int position);
  void GetGamePromotionData(bool isOnlyForOne, int position, const GamePromotionCallback& callback);
  void SendGamePromotionLog(int /*position*/, int /*adId*/) {}
};

class QBZSDK {
 public:
  RECORD(QBZSDK, test, checkChargeCountryBySDK, isAlreadyRefuseStoragePermission, missOrdersBeforeEventReg,
         serverControlData, hasAdType, checkCanDisplayVideoEnter, getCountryCode, getServerDynamicData)
  // Only the first call has an effect. `callback` receives events such as a change in the unread mail count. By
  // default, these events are only logged.
  static void Init(std::shared_ptr<SDKCallback> callback = nullptr);

  static void ShowAdAndVideo(int position, const AdResultCallback& resultCB);
  static bool hasAdType(PushType) { return true; }
  static bool checkCanDisplayVideoEnter(int position);  // whether a video may be offered at `position`
  // Not implemented. The callback receives an empty list.
  static void GetGamePromotionData(bool isOnlyForOne, int position, const GamePromotionCallback& callback);
  static void SendGamePromotionLog(int position, int adId);
  static std::string getCountryCode();  // returns a code such as "CN", or an empty string if unknown

  // ---- Listeners ----
  // Each event has only one listener. `SetOnQBZMissOrder` and `SetOnRefuseStoragePermission` also report events that
  // happened before the listener was set.
  static void SetOnGotPackageListData(CallBack_Void_S listener) { _onGotPackageListDataEvent = std::move(listener); }
  // The listener is only called while `owner` exists.
  static void SetOnQBZMissOrder(Ref<Object> owner, CallBack_Void_S listener);
  static void SetOnRefuseStoragePermission(CallBack_Void listener);

  // ---- Messages from the SDK ----
  static void GotPackListData(const std::string& data);
  static void MissOrder(const std::string& data);
  static void RefuseStoragePermission();
  static std::string getServerDynamicData(const std::string& key);  // empty if the server hasn't set it

  static inline bool test = false;  // if true, no module is started, and adverts count as watched
  static inline bool checkChargeCountryBySDK = false;
  static inline std::vector<std::string> missOrdersBeforeEventReg;
  static inline bool isAlreadyRefuseStoragePermission = false;
  static inline std::shared_ptr<SDKCallback> mInf;
  static inline std::string serverControlData;  // the latest parameters received from the server, as JSON
  static inline std::map<std::string, std::string> serverDynamicData;
  static inline std::unique_ptr<Push> push = std::make_unique<Push>();
  static inline std::unique_ptr<Payment> payment = std::make_unique<Payment>();
  static inline std::unique_ptr<Analystics> analys = std::make_unique<Analystics>();
  static inline std::unique_ptr<User> user = std::make_unique<User>();
  static inline std::unique_ptr<__LogSender> log = std::make_unique<__LogSender>();

 private:
  static void tryInit();
  static void deliverOrders();
  static inline CallBack_Void_S _onGotPackageListDataEvent, _onQBZMissOrderEvent;
  static inline Ref<Object> orderListenerOwner;
  static inline CallBack_Void _onRefuseStoragePermissionEvent;
};

}  // namespace game
