// Small panels of the main menu: information, help, customer service, gift codes and the terms.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace game {

class PlainPanel final : public IptvPanel {  // a panel with fixed content that can only be closed
 public:
  COMPONENT(PlainPanel, IptvPanel, OnClose)
  void OnClose();
};

class AboutUI final : public IptvPanel {
 public:
  COMPONENT(AboutUI, IptvPanel, other, OnClose)
  Ref<Label> other;  // shows the text from the payment service; keeps its own text if the service has none
  void onEnable() override;
  void OnClose();
};

class HelpPanel final : public IptvPanel {
 public:
  COMPONENT(HelpPanel, IptvPanel, help, OnClose)
  Ref<Label> help;  // like `AboutUI::other`, but always shows its own text on TVs
  void onEnable() override;
  void OnClose();
};

class KefuUI final : public IptvPanel {  // lets the player contact customer service
 public:
  COMPONENT(KefuUI, IptvPanel, site, OnComplain, OnClose)
  static void Show(int depth);
  std::string site;  // customer service website; must end with "/"
  void OnComplain();
  void OnClose();
};

class InputCodePanel final : public IptvPanel {  // lets the player redeem gift codes
 public:
  COMPONENT(InputCodePanel, IptvPanel, inputText, labUID, OnSure, OnClose)
  Ref<InputField> inputText;
  Ref<Label> labUID;
  void onEnable() override;
  void OnSure();
  void OnClose();
};

class CUUserPanel final : public IptvPanel {  // a notice for customers of China Unicom
 public:
  COMPONENT(CUUserPanel, IptvPanel, OnClickConfirm, OnClose)
  static void Show();
  void OnClickConfirm() { OnClose(); }
  void OnClose();
};

class UserPrivacyUI final : public IptvPanel {  // stays open until the player agrees to the terms or quits the game
 public:
  COMPONENT(UserPrivacyUI, IptvPanel, OnclickAgreement, OnclickExit, OnlickUserPrivacy, OnclickUserServer)
  static inline Ref<UserPrivacyUI> instance;
  static void Show();
  void onCreate() override { instance = this; }
  void OnclickAgreement();
  void OnclickExit();
  void OnlickUserPrivacy();
  void OnclickUserServer();
};

}  // namespace game
