// The channel's SDK: adverts, account, payment, analytics and log, a module each. The game centre starts it on devices.
//
//   QBZSDK::ShowAdAndVideo(-3, [](bool shown, PushType, AdPlayResultCode, int) { … });   // below 0: a rewarded video
//
// Orders that were paid, and whose answer never reached the game, come as texts. They wait until somebody listens who
// grants them, and each is handed over once:
//
//   QBZSDK::SetOnQBZMissOrder(this, [this](auto& data) { SettleOrders(data); });   // in onCreate: ends with `this`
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

struct GameShowData {  // an entry that promotes another game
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
  Ref<SDKCallbackInf> callback;  // receives the account's messages
};
struct Push {  // adverts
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
  static void Init(std::shared_ptr<SDKCallback> callback = nullptr);  // once; without a callback it only logs

  static void ShowAdAndVideo(int position, const AdResultCallback& resultCB);
  static bool hasAdType(PushType) { return true; }
  static bool checkCanDisplayVideoEnter(int position);  // may an advert be offered there?
  // No module knows of any promotion: the list is empty.
  static void GetGamePromotionData(bool isOnlyForOne, int position, const GamePromotionCallback& callback);
  static void SendGamePromotionLog(int position, int adId);
  static std::string getCountryCode();  // "CN"; empty if the device doesn't tell

  // ---- One listener each. The last two are told at once what came before. ----
  static void SetOnGotPackageListData(CallBack_Void_S listener) { _onGotPackageListDataEvent = std::move(listener); }
  static void SetOnQBZMissOrder(Ref<Object> owner, CallBack_Void_S listener);  // called only while its owner lives
  static void SetOnRefuseStoragePermission(CallBack_Void listener);

  // ---- For the receivers of the SDK's messages ----
  static void GotPackListData(const std::string& data);
  static void MissOrder(const std::string& data);
  static void RefuseStoragePermission();
  static std::string getServerDynamicData(const std::string& key);  // empty if the channel's server didn't set it

  static inline bool test = false;  // no module is started, and adverts count as watched
  static inline bool checkChargeCountryBySDK = false;
  static inline std::vector<std::string> missOrdersBeforeEventReg;
  static inline bool isAlreadyRefuseStoragePermission = false;
  static inline std::shared_ptr<SDKCallback> mInf;
  static inline std::string serverControlData;  // the last one
  static inline std::map<std::string, std::string> serverDynamicData;
  static inline std::unique_ptr<Push> push = std::make_unique<Push>();
  static inline std::unique_ptr<Payment> payment = std::make_unique<Payment>();
  static inline std::unique_ptr<Analystics> analys = std::make_unique<Analystics>();
  static inline std::unique_ptr<User> user = std::make_unique<User>();
  static inline std::unique_ptr<__LogSender> log = std::make_unique<__LogSender>();

 private:
  static void tryInit();
  static void handOverOrders();
  static inline CallBack_Void_S _onGotPackageListDataEvent, _onQBZMissOrderEvent;
  static inline Ref<Object> missOrderOwner;
  static inline CallBack_Void _onRefuseStoragePermissionEvent;
};

}  // namespace game
