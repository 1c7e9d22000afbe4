// Calls the device's game centre, a Java class with static methods. Until `doInitPravi` has been called, most functions
// do nothing and return empty values.
#pragma once
#include "engine/platform/JavaBridge.h"
#include "game/services/centre/IPravi.h"

namespace game::ServerLib_PRAVI {

struct Constants {
  static constexpr const char* PKG_PATH = "com.pravk.";  // package prefix of the publisher's services; not used
};

class Pravi_CN final : public IPravi {
 public:
  static constexpr const char* javaClass = "com.pravk.gamecenter.sdk.offline.api.SdkAPI";
  static constexpr const char* shareJavaClass = "com.pravk.wxsdk.api.WXApi";

  void doInitPravi(int appId) override;
  std::string GetSDKJavaClass() override { return mJavaClass; }
  void ValidateVIPStatus() override;
  void getPackageListData() override { call("getPacksListT", {"onGotPackageListData"}); }
  void openKefu() override { call("showKefu"); }
  std::string getUid() override { return call("getUid").toText(); }
  void getGameRank(CallBack_Void_S) override { call("getAddRankT", {"0", "onGotRankInfo"}); }
  void addRankData(const std::string& data) override { call("addRankDataT", {data, ""}); }
  void getBeatRat(int score, CallBack_Void_S) override { call("getRateT", {std::to_string(score), "onGotBeatRat"}); }
  std::string getChannelID() override { return call("getChannelId").toText(); }
  std::string getNickName() override { return call("getNickNameT").toText(); }
  bool UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_S) override;
  void getCDKeyData(const std::string& cdKey, CallBack_Void_S) override {
    call("getCDKeyT", {cdKey, "onGotCDKeyData"});
  }
  void shareWeiXin(int score, CallBack_Void_S) override;
  bool IsCanShareWX() override;
  void IsCanDoCharge(const std::string& data) override;
  void showInitAd() override { call("getAdPage"); }
  void SetParamJson(int score, int todayPay, int totlaPay, int maxLv, const std::string& items) override;
  void openOldRank(const std::string& data, const std::string& linkType, const std::string& paramJson) override;
  int getUnReadMailNum() override { return call("getNeverReadMailNum").toInt(); }
  void showMailDialogT() override;
  bool showActivityPage() override { return call("getActivityPage").toBool(); }
  void ShowLotteryPage() override;
  void jumpUserServerPage() override { call("jumpUserServerPage"); }
  void jumpUserprivacyPage() override { call("jumpUserprivacyPage"); }

 private:
  Json call(const std::string& method, JavaBridge::Arguments = {}) const;
  std::string mJavaClass;
};

}  // namespace game::ServerLib_PRAVI

namespace game {

// Opens the privacy policy and the terms of service. This works before the game centre has been started, because the
// player has to agree to them first.
struct UserJumpAPI {
  RECORD(UserJumpAPI, jumpUserprivacyPage, jumpUserServerPage)
  static void jumpUserprivacyPage();
  static void jumpUserServerPage();
};

}  // namespace game
