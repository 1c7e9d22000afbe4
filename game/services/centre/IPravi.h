// The interface to the game centre, the online service behind PravikSDK. Depending on the implementation, a result is
// either sent to PravikSDK as a message or passed to the callback, but never both.
#pragma once
#include "game/common/Common.h"

namespace game::ServerLib_PRAVI {

class IPravi {
 public:
  virtual ~IPravi() = default;
  virtual void doInitPravi(int appId) = 0;
  virtual std::string GetSDKJavaClass() { return ""; }
  virtual void ValidateVIPStatus() {}
  virtual void initLogFlag(CallBack_Void_S) {}
  virtual void getPackageListData() {}
  virtual void openKefu() {}
  virtual std::string getUid() = 0;
  virtual void getGameRank(CallBack_Void_S) {}
  virtual void addRankData(const std::string& /*data*/) {}
  virtual void getBeatRat(int /*score*/, CallBack_Void_S) {}
  virtual std::string getChannelID() = 0;
  virtual std::string getNickName() = 0;
  virtual bool UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_S) = 0;
  virtual void getCDKeyData(const std::string& cdKey, CallBack_Void_S) = 0;
  virtual void shareWeiXin(int /*score*/, CallBack_Void_S) {}
  virtual bool IsCanShareWX() { return false; }
  virtual void IsCanDoCharge(const std::string& /*data*/) {}
  virtual void showInitAd() {}
  virtual void SetParamJson(int /*score*/, int /*todayPay*/, int /*totlaPay*/, int /*maxLv*/,
                            const std::string& /*items*/) {}
  virtual void openOldRank(const std::string& /*data*/, const std::string& /*linkType*/,
                           const std::string& /*paramJson*/) {}
  virtual int getUnReadMailNum() = 0;
  virtual void showMailDialogT() = 0;
  virtual bool showActivityPage() { return false; }
  virtual void ShowLotteryPage() {}
  virtual void ShareToWechat(bool /*isShareFriend*/, const std::string& /*title*/, const std::string& /*desc*/,
                             const std::string& /*iconUrl*/, const std::string& /*shareUrl*/, CallBack_Void /*success*/,
                             CallBack_Void /*fail*/) {}
  virtual void jumpUserServerPage() {}
  virtual void jumpUserprivacyPage() {}
};

}  // namespace game::ServerLib_PRAVI
