// The game's connection to the game centre, the publisher's online service for parameters, rewards, redemption codes,
// rankings, mail and web pages. Pravi_CN.h calls the real service on Android devices, and Pravi_Editor.h simulates it
// on the desktop.
//
// The service sends its results as messages. Each message calls the function with the same name, so functions that are
// called by the service must not be renamed. Their arguments come from outside the game and may be invalid.
#pragma once
#include <initializer_list>
#include <optional>

#include "game/common/gamedata/GameDataTypes.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/common/utility/Listeners.h"
#include "game/services/centre/UIInf.h"

namespace engine {
class Image;
class Texture;
}  // namespace engine

namespace game {

using OnGetServiceData = CallBack_Void_S;

struct OnMailCountChangeEvent : GameEvent {
  static constexpr const char* EVT_TAG = "OnMailCountChangeEvent";
  OnMailCountChangeEvent() : GameEvent(EVT_TAG) {}
  int curCount = -1;
};

class PravikSDK final : public Component {
 public:
  COMPONENT(PravikSDK, Component, appId, testParamKey, testParamValue, isSDKInitialized, chanelId, reqCode, rewardItem,
            onGotPackageListData, onGotCDKeyData, giveUserReward, AddItem, addUserItem, reduceUserItems, discount,
            discountForLottery, (FeedBackPayResult, overload<void(std::string)>), IsCanDoCharge, onGotRankInfo,
            onGotBeatRat, IsNameOK, OnGotValidateVIPStatusData, GetNeverReadMailNum, ShareoWXCallback, LeShiLoginStatus,
            LoginQHSuccess, LoginAZSuccess, JumpIntoGameType, activityIconPath, getPackageListData, getChannelID,
            getUid, getNickName, CanDoCharge, addRankData, showInitAd, showMailDialogT, showActivityPage,
            ShowLotteryPage, openKefu, getUnReadMailNum, UseValidateUI)
  int appId = 0;                             // ID of the game in the game centre
  std::string testParamKey, testParamValue;  // an extra server parameter; only used on the desktop
  bool isSDKInitialized = false;             // true once the server's parameters have been received
  std::string chanelId;                      // ID of the distribution channel that is simulated on the desktop

  // ---- Start and parameters ----
  void initSDK();
  void initAPI();
  void getPackageListData();                             // requests the server's parameters
  void onGotPackageListData(std::string data);           // called by the service
  static inline Listeners<void()> OnGotPackageListData;  // called when ServerData has new parameters
  static const std::vector<float>& getLotteryProbebility();
  int ShowBuyTipUI();  // randomly returns either the gift to offer with a revival or -1; not used by the game
  bool IsShowLottery();

  // ---- Player and distribution channel ----
  std::string getChannelID(), getUid(), getNickName();
  std::string GetSDKJavaClass();  // the game centre's Java class; empty if there is none
  std::shared_ptr<LanguageInf> getLangugae();
  bool IsHaveInternet();
  bool IsCMMM(), IsCM(), IsCU(), IsCX();  // each returns whether that mobile carrier distributes the game
  bool isOperators();                     // whether any of these carriers distributes the game
  bool getIs360Channel(), isBaiduChannel(), IsOppoChannel(), IsHuaweiChannel(), IsVIVOChannel(), is4399(), isPPS(),
      IsAliOS(), IsForceValidateUIChannel();
  bool UseValidateUI(bool isGift = false);  // whether buttons have to say clearly that the player is buying something
  void ValidateVIPStatus();
  void OnGotValidateVIPStatusData(std::string data);  // called by the service

  // ---- Codes and rewards ----
  void getCDKeyData(const std::string& cdKey, CallBack_Void_S callback);
  void onGotCDKeyData(std::string data);                                   // called by the service
  void giveUserReward(std::string data);                                   // called by the service
  void AddItem(std::string data) { giveUserReward(std::move(data)); }      // called by the service
  void addUserItem(std::string data) { giveUserReward(std::move(data)); }  // called by the service
  void reduceUserItems(std::string value);                                 // called by the service to take items away
  static void ParseReward(const std::string& data);                        // grants the rewards "type_id_count,…"
  // Returns how many campaign levels are unlocked. ModelLevelCompleteManager sets this function.
  static inline int (*countOpenLevels)() = nullptr;

  // ---- Offers from the server ----
  void discount(std::string data);            // called by the service
  void discountForLottery(std::string data);  // called by the service
  void CallDiscount(const std::string& data, CallBack_Void_B callback);
  void FeedBackPayResult(bool result);
  // Called by the service.
  void FeedBackPayResult(std::string result) { FeedBackPayResult(result == "1" || result == "true"); }
  bool CanDoCharge(int chargeId);
  void IsCanDoCharge(std::string data);  // called by the service

  // ---- Ranks and names ----
  void addRankData(int score);
  void getGameRank(OnGetServiceData callBack);
  void onGotRankInfo(std::string data);  // called by the service
  void getBeatRat(int score);
  void onGotBeatRat(std::string data);  // called by the service
  bool UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_B callback);
  void IsNameOK(std::string res);  // called by the service

  // ---- Pages of the service ----
  void openKefu();
  void showInitAd();
  void showMailDialogT(std::string linkType);
  bool showActivityPage(bool autoAlertTip);
  void ShowLotteryPage();
  void openOldRank(const std::string& data, const std::string& linkType);
  std::string getParamJson(const std::string& linkType);
  void SetParamJson();
  int getUnReadMailNum();
  void GetNeverReadMailNum();  // called by the service
  void jumpUserprivacyPage();
  void jumpUserServerPage();
  void JumpIntoGameType(std::string data);  // opens one of the game's panels; also called by the service

  // ---- Sharing and logins ----
  void shareWeiXin(int score, CallBack_Void_B OnShareResult);
  void ShareoWXCallback(std::string data);  // called by the service
  void ShareToWechat(bool isShareFriend, const std::string& title, const std::string& desc, const std::string& iconUrl,
                     const std::string& shareUrl, CallBack_Void successBack, CallBack_Void failBack);
  bool IsCanShareWX();
  void LeShiLoginStatus(std::string status);  // called by the service
  void LoginQHSuccess();                      // called by the service
  void LoginAZSuccess();                      // called by the service
  void OnChannelLoginResult(bool isLoginSuccess);
  static inline Listeners<void(bool success)> OnChannelLoginListener;

  // ---- Banner for the current promotion ----
  void RegisterActLogo(Ref<Image> where, bool autoFit, CallBack_Void_B onLoadResult);
  void activityIconPath(std::string imgPath);  // called by the service when it has saved the picture

  void initLogFlag(OnGetServiceData callback);
  int GetSignedDay() { return -1; }
  void myGoods() {}

 private:
  bool isChannel(std::initializer_list<std::string_view> ids, const char* logPrefix = nullptr);
  std::optional<GameChannel> carrier();
  void DealDiscount(const std::string& data, std::shared_ptr<CallBack_Void_B> listener, CallBack_Void then);
  bool notifyIfOffline(NOTE_FROM wanted);  // if the device is offline, calls `UIInf::showNotePanel` and returns true
  void redeem(const std::string& code);
  Routine warnIfUnanswered(std::string code);
  Routine resendStoredCodes();
  Routine loadActivityLogo(std::string path);
  void showActivityLogo();
  int reqCode = 0;                 // request code of the last offer
  std::string rewardItem;          // rewards promised by the last offer
  std::vector<std::string> codes;  // redemption codes waiting for a response, most recent last; stored in the settings
  int pendingCodeCount = 0;        // number of codes sent since the program started that are waiting for a response
  // Whether `resendStoredCodes` sent the last code; the player isn't told if that code is refused.
  bool isRetry = false;
  std::optional<std::string> lastCodeResponse;  // last answer to a redemption request; reset when a code is sent
  double lastCodeResponseTime = 0;              // when `lastCodeResponse` arrived, in real seconds
  Ref<Image> texActLogo;
  bool isAutoFitActLogo = false;
  Ref<Texture> mTexLogoRes;
  CallBack_Void_B OnActLogoLoadResult, mUpdateNicknameCallback, mOnShareResult;
  std::shared_ptr<CallBack_Void_B> mOnCallDiscountCallback;  // callback of `CallDiscount`; called only once
  OnGetServiceData getRankDataCallBack, mGetCDKeyCallback;
  static inline OnMailCountChangeEvent mMailCountEvent;
};

}  // namespace game
