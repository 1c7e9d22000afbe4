// The small panels around the main menu: texts of the payment service, help by people, codes, and what players agree to.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class InputField;
class Label;
}  // namespace engine

namespace game {

class PlainPanel final : public IptvPanel {  // only to be read, and closed
 public:
  COMPONENT(PlainPanel, IptvPanel, OnClose)
  void OnClose();
};

class AboutUI final : public IptvPanel {
 public:
  COMPONENT(AboutUI, IptvPanel, other, OnClose)
  Ref<Label> other;  // keeps its own text where the service has none
  void onEnable() override;
  void OnClose();
};

class HelpPanel final : public IptvPanel {
 public:
  COMPONENT(HelpPanel, IptvPanel, help, OnClose)
  Ref<Label> help;  // as above
  void onEnable() override;
  void OnClose();
};

class KefuUI final : public IptvPanel {  // help by people
 public:
  COMPONENT(KefuUI, IptvPanel, site, OnComplain, OnClose)
  static void Show(int depth);
  std::string site;  // that takes complaints: "https://…/"
  void OnComplain();
  void OnClose();
};

class InputCodePanel final : public IptvPanel {  // gifts for codes
 public:
  COMPONENT(InputCodePanel, IptvPanel, inputText, labUID, OnSure, OnClose)
  Ref<InputField> inputText;
  Ref<Label> labUID;
  void onEnable() override;
  void OnSure();
  void OnClose();
};

class CUUserPanel final : public IptvPanel {  // a notice to customers of China Unicom
 public:
  COMPONENT(CUUserPanel, IptvPanel, OnClickConfirm, OnClose)
  static void Show();
  void OnClickConfirm() { OnClose(); }
  void OnClose();
};

class UserPrivacyUI final : public IptvPanel {  // stays until the player agrees or leaves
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
