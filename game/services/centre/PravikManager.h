// The root of what the platform's services send to: one object, kept over scene loads, that carries PaymentManager,
// PaymentSDK, LogSender, PravikSDK and this. A device's service answers by messages to it, whose names are those of
// operations. The game centre starts once the payments' records are loaded.
#pragma once
#include "game/common/utility/Listeners.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/logs/LogSender.h"

namespace game {

class PravikManager final : public Component {
 public:
  COMPONENT(PravikManager, Component, pravikSDK, logSender, dialogCount, SDKDialogShow)
  static constexpr const char* objectName = "PravikSDK";  // to which services address their messages
  static inline Ref<PravikManager> instance;
  static Ref<PravikManager> Instance();  // also before it was created; none in a scene without it
  static Ref<PravikSDK> sdk();           // none until the game centre starts
  Ref<PravikSDK> pravikSDK;
  Ref<LogSender> logSender;
  std::shared_ptr<UIInf> mUIInf;  // none until the game centre starts or one registers
  static std::shared_ptr<LanguageInf> mLanguageInf;
  void onCreate() override;

  void RegisterUIInf(std::shared_ptr<UIInf>);
  static void RegisterLanguageInf(std::shared_ptr<LanguageInf>);
  void InitPravikManager(std::shared_ptr<UIInf> unlessRegistered);
  static bool isLandscape();
  // Without an interface the platform's services show nothing.
  static void ShowAlertTip(const std::string& message);

  // ---- Pages that a service shows over the game ----
  static inline int dialogCount = 0;
  static inline Listeners<void(bool shown, int count)> OnSDKDialogShowEvent2;  // told first
  static inline Listeners<void(bool shown)> OnSDKDialogShowEvent;
  void SDKDialogShow(std::string s);  // a message: "1" opened, else closed

 private:
  void start();
};

}  // namespace game
