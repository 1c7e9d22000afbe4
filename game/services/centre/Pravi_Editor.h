// Simulates the game centre on the desktop. Some results are fixed. Others are requested from a test server if the
// setting "centre_server" contains its address ("http://…"). If a request fails, its result is an empty string.
#pragma once
#include "engine/net/Http.h"
#include "game/services/centre/IPravi.h"

namespace game::ServerLib_PRAVI {

class Pravi_Editor final : public IPravi {
 public:
  void doInitPravi(int appId) override;
  void getPackageListData() override;
  std::string getUid() override;
  void getGameRank(CallBack_Void_S) override;
  void getBeatRat(int, CallBack_Void_S callback) override { callback("43%_124123"); }
  std::string getChannelID() override;
  std::string getNickName() override { return "nickname-pc"; }
  bool UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_S) override;
  void getCDKeyData(const std::string& cdKey, CallBack_Void_S) override;
  int getUnReadMailNum() override { return 1; }
  void showMailDialogT() override;
  void openOldRank(const std::string&, const std::string&, const std::string&) override;
  // Not used by the game. Downloads the banner for the current promotion, and passes its path to `gotPath`.
  void TestActivityIconPath(CallBack_Void_S gotPath);

 private:
  std::vector<FormField> GetBasicForm();
};

}  // namespace game::ServerLib_PRAVI
