#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(SDKType, None = 0, Qihoo = 1, Baidu = 2, QQ = 3, PPS = 4, AnZhi = 5, Momo = 6, LeTV = 7, Lenvov = 8, MI = 9)

// The functions of an app store's own SDK. Most of them do nothing.
struct SDKInstance {
  static void pay(int /*cash*/, int /*number*/, const std::string& /*props*/, int /*source*/) {}
  static void buy(const std::string& /*name*/, int /*number*/, const std::string& /*coinType*/, int /*coin*/) {}
  static void Login() {}
  static void SwitchAccount() {}
  static void OnGamePause() {}
  static bool ShowRank(const std::string& defaultPanelName);
  static void SubmitScore(int score);
  static void ExitGame();
  static bool ShowInitBanner(bool /*show*/) { return false; }
  static bool ShowAD() { return false; }
  static bool ShowBannerAd(bool /*isShow*/) { return false; }
  static bool ShowInterstitialAd(bool /*isShow*/) { return false; }
  static void ShowVideo(const CallBack_Void_B&) {}
};

// Holds the settings of this build, such as the app store. The component is on an object named "SDKManager".
class SDKManager final : public Component {
 public:
  COMPONENT(SDKManager, Component, type, scriptDefineSymbol, lowDevice, Initialize)
  static inline Ref<SDKManager> instance;
  static Ref<SDKManager> Instance();  // can be called before `onCreate`
  SDKInstance sdkInstance;
  SDKType type = SDKType::None;
  // Selects variants of the price tables (see `tableVariant`). "ios" also makes the desktop behave like an iPhone.
  std::string scriptDefineSymbol;
  bool lowDevice = false;
  void onCreate() override;
  void Initialize();
  void Empty() {}

 private:
  void initializeInstance();
};

}  // namespace game
