// The maker's game centre, as the game sees it: parameters, rewards, codes, ranks, mail and pages. Its answers come as
// messages, so the operations marked so bear exactly their names. They hold whatever the service likes to send.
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
  int appId = 0;                             // the game's id in the game centre
  std::string testParamKey, testParamValue;  // on the desktop: a parameter that is put into each packet
  bool isSDKInitialized = false;             // a good packet has come
  std::string chanelId;                      // the channel that the desktop claims to be of

  // ---- Start and parameters ----
  void initSDK();
  void initAPI();
  void getPackageListData();                             // asks for the server's parameters
  void onGotPackageListData(std::string data);           // a message
  static inline Listeners<void()> OnGotPackageListData;  // they have come: ask ServerData
  static const std::vector<float>& getLotteryProbebility();
  int ShowBuyTipUI();  // the gift to offer with a revival, by chance; -1: none
  bool IsShowLottery();

  // ---- Who plays, and where the game was bought ----
  std::string getChannelID(), getUid(), getNickName();
  std::string GetSDKJavaClass();  // for JavaBridge::callStatic; empty without one
  std::shared_ptr<LanguageInf> getLangugae();
  bool IsHaveInternet();
  bool IsCMMM(), IsCM(), IsCU(), IsCX(), isOperators();  // carriers
  bool getIs360Channel(), isBaiduChannel(), IsOppoChannel(), IsHuaweiChannel(), IsVIVOChannel(), is4399(), isPPS(),
      IsAliOS(), IsForceValidateUIChannel();
  bool UseValidateUI(bool isGift = false);  // do purchases say "buy", and ask for confirmation?
  void ValidateVIPStatus();
  void OnGotValidateVIPStatusData(std::string data);  // a message

  // ---- Codes and rewards ----
  void getCDKeyData(const std::string& cdKey, CallBack_Void_S callback);
  void onGotCDKeyData(std::string data);                                   // a message
  void giveUserReward(std::string data);                                   // a message
  void AddItem(std::string data) { giveUserReward(std::move(data)); }      // a message
  void addUserItem(std::string data) { giveUserReward(std::move(data)); }  // a message
  void reduceUserItems(std::string value);                                 // a message
  static void ParseReward(const std::string& data);                        // "type_id_number,…"
  static inline int (*campaignLevels)() = nullptr;  // how many are open; known to the game's progress

  // ---- Offers that the server makes ----
  void discount(std::string data);            // a message
  void discountForLottery(std::string data);  // a message
  void CallDiscount(const std::string& data, CallBack_Void_B callback);
  void FeedBackPayResult(bool result);
  void FeedBackPayResult(std::string result) { FeedBackPayResult(result == "1" || result == "true"); }  // a message
  bool CanDoCharge(int chargeId);
  void IsCanDoCharge(std::string data);  // a message

  // ---- Ranks and names ----
  void addRankData(int score);
  void getGameRank(OnGetServiceData callBack);
  void onGotRankInfo(std::string data);  // a message
  void getBeatRat(int score);
  void onGotBeatRat(std::string data);  // a message
  bool UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_B callback);
  void IsNameOK(std::string res);  // a message

  // ---- The service's own pages ----
  void openKefu();
  void showInitAd();
  void showMailDialogT(std::string linkType);
  bool showActivityPage(bool autoAlertTip);
  void ShowLotteryPage();
  void openOldRank(const std::string& data, const std::string& linkType);
  std::string getParamJson(const std::string& linkType);
  void SetParamJson();
  int getUnReadMailNum();
  void GetNeverReadMailNum();  // a message
  void jumpUserprivacyPage();
  void jumpUserServerPage();
  void JumpIntoGameType(std::string data);  // a message, and what a server's page asks for: opens a panel

  // ---- Sharing and logins ----
  void shareWeiXin(int score, CallBack_Void_B OnShareResult);
  void ShareoWXCallback(std::string data);  // a message
  void ShareToWechat(bool isShareFriend, const std::string& title, const std::string& desc, const std::string& iconUrl,
                     const std::string& shareUrl, CallBack_Void successBack, CallBack_Void failBack);
  bool IsCanShareWX();
  void LeShiLoginStatus(std::string status);  // a message
  void LoginQHSuccess();                      // a message
  void LoginAZSuccess();                      // a message
  void OnChannelLoginResult(bool isLoginSuccess);
  static inline Listeners<void(bool success)> OnChannelLoginListener;

  // ---- The picture of the current activity ----
  void RegisterActLogo(Ref<Image> where, bool autoFit, CallBack_Void_B onLoadResult);
  void activityIconPath(std::string imgPath);  // a message

  void initLogFlag(OnGetServiceData callback);
  int GetSignedDay() { return -1; }
  void myGoods() {}

 private:
  bool isChannel(std::initializer_list<std::string_view> ids, const char* logPrefix = nullptr);
  std::optional<GameChannel> carrier();
  void DealDiscount(const std::string& data, std::shared_ptr<CallBack_Void_B> listener, CallBack_Void then);
  bool isOffline(NOTE_FROM wanted);  // then it says so
  void redeem(const std::string& code);
  Routine redeemAgain();
  Routine loadActLogo(std::string path);
  void showActLogo();
  int reqCode = 0;                            // of the last offer
  std::string rewardItem;                     // what it gives
  std::vector<std::string> codes;             // without an answer, stored; asked for last: at the end
  int redeeming = 0;                          // of them, since the program started
  bool isAskedAgain = false;                  // the last one, without the player's knowing
  std::optional<std::string> lastCodeAnswer;  // since the last code was sent
  double lastCodeAnswerAt = 0;                // real seconds
  Ref<Image> texActLogo;
  bool isAutoFitActLogo = false;
  Ref<Texture> mTexLogoRes;
  CallBack_Void_B OnActLogoLoadResult, mUpdateNicknameCallback, mOnShareResult;
  std::shared_ptr<CallBack_Void_B> mOnCallDiscountCallback;  // empty once it was told
  OnGetServiceData getRankDataCallBack, mGetCDKeyCallback;
  static inline OnMailCountChangeEvent mMailCountEvent;
};

}  // namespace game
