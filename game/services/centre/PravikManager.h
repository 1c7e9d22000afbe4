// Starts the game centre (see PravikSDK.h) once the payment records have been loaded and the player has accepted the
// privacy notice.
//
// This component is on the object "PravikSDK", together with PaymentManager, PaymentSDK, LogSender and PravikSDK. The
// object is kept when the scene changes. The game centre sends its results to this object as messages. Each message
// calls the function with the same name.
#pragma once
#include "game/common/utility/Listeners.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/logs/LogSender.h"

namespace game {

class PravikManager final : public Component {
 public:
  COMPONENT(PravikManager, Component, pravikSDK, logSender, dialogCount, SDKDialogShow)
  static constexpr const char* objectName = "PravikSDK";  // name of the object that receives the game centre's messages
  static inline Ref<PravikManager> instance;
  static Ref<PravikManager> Instance();  // can be called before `onCreate`; null if the scene has no PravikManager
  static Ref<PravikSDK> sdk();           // null until `InitPravikManager` has been called
  Ref<PravikSDK> pravikSDK;
  Ref<LogSender> logSender;
  std::shared_ptr<UIInf> mUIInf;  // null until `RegisterUIInf` or `InitPravikManager` has been called
  static std::shared_ptr<LanguageInf> mLanguageInf;
  void onCreate() override;

  void RegisterUIInf(std::shared_ptr<UIInf>);
  static void RegisterLanguageInf(std::shared_ptr<LanguageInf>);
  void InitPravikManager(std::shared_ptr<UIInf> defaultInf);
  static bool isLandscape();
  // Does nothing if `mUIInf` is null.
  static void ShowAlertTip(const std::string& message);

  // ---- Pages that a service shows over the game ----
  static inline int dialogCount = 0;
  static inline Listeners<void(bool shown, int count)> OnSDKDialogShowEvent2;  // called before OnSDKDialogShowEvent
  static inline Listeners<void(bool shown)> OnSDKDialogShowEvent;
  // Called by the service, with "1" when a page has been opened and with any other string when it has been closed.
  void SDKDialogShow(std::string s);

 private:
  void start();
};

}  // namespace game
