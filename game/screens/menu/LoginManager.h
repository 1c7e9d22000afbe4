// Detects when a new day begins and resets the daily limits, for example on free video adverts.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/settings/StoredValues.h"

namespace game {

class LoginManager final : public Component {
 public:
  COMPONENT(LoginManager, Component, isNewDay, m_LogInDay, Initialize)
  // Returns the manager, creating it if necessary. It is destroyed with its scene, but all important values are in the
  // settings.
  static Ref<LoginManager> instance();
  void Initialize();  // called when the game starts and whenever a new day begins

  bool isNewDay = false;
  int m_LogInDay = 0;  // 0 if `isNewDay` is true, otherwise 1

  // ---- Daily limits ----
  static constexpr StoredCount m_TodayPoundTimes{"TODAY_POUND_TIMES"};
  // The hero screen offers the daily free video advert only if this is above 0, and then decrements it.
  static constexpr StoredCount SHOW_IOS_FREEVIDEO_DAILY{"SHOW_IOS_FREEVIDEO_DAILY_TIME"};

 private:
  void OnNewDay();
  static void FirstStartGame();
};

class UIListenerSDKMessage final : public Component {  // receives the result of logging in to the app store
 public:
  COMPONENT(UIListenerSDKMessage, Component, LoginQHSuccess, LoginQHFail)
  static constexpr StoredFlag isLoginSuccess{"HasLogin"};
  void LoginQHSuccess() { isLoginSuccess = true; }
  void LoginQHFail() { isLoginSuccess = false; }
};

}  // namespace game
