// Knows whether this start of the game is the day's first, and then sets back what a player may do so often a day.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/settings/StoredValues.h"

namespace game {

class LoginManager final : public Component {
 public:
  COMPONENT(LoginManager, Component, isNewDay, m_LogInDay, Initialize)
  static Ref<LoginManager> instance();  // made where there is none: a scene's, while what matters is stored
  void Initialize();                    // once a start

  bool isNewDay = false;
  int m_LogInDay = 0;  // 1: there was a start today already

  // ---- So often a day ----
  static constexpr StoredCount m_TodayPoundTimes{"TODAY_POUND_TIMES"},
      SHOW_IOS_FREEVIDEO_DAILY{"SHOW_IOS_FREEVIDEO_DAILY_TIME"};  // the latter: how often films are still offered

 private:
  void OnNewDay();
  static void FirstStartGame();
};

class UIListenerSDKMessage final : public Component {  // hears of a channel's login
 public:
  COMPONENT(UIListenerSDKMessage, Component, LoginQHSuccess, LoginQHFail)
  static constexpr StoredFlag isLoginSuccess{"HasLogin"};
  void LoginQHSuccess() { isLoginSuccess = true; }
  void LoginQHFail() { isLoginSuccess = false; }
};

}  // namespace game
