// Dialogs that ask the player to confirm before money is spent. The callback receives true only if the player presses
// the confirm button, and false if they close the dialog any other way. If a dialog is opened again while it is open,
// the new question replaces the old one, whose callback is never called.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class AskingDialog : public IptvPanel {
 public:
  COMPONENT(AskingDialog, IptvPanel, textTitle, textDescribe, is_Buy, OnClickBuyBtn, OnClickCancelBtn, OnClose)
  Ref<Label> textTitle, textDescribe;
  bool is_Buy = false;
  void OnClickBuyBtn();
  void OnClickCancelBtn();
  void OnClose();

 protected:
  void ask(const std::string& title, const std::string& text, CallBack_Void_B onAnswer);
  std::string panelName;

 private:
  CallBack_Void_B m_CallBack;
};

// Asks some players to confirm a payment (see `PaymentSDK::IsSpecialUser`). Not used by the game.
class DialogUISpecial final : public AskingDialog {
 public:
  COMPONENT(DialogUISpecial, AskingDialog)
  static inline Ref<DialogUISpecial> instance;
  DialogUISpecial();
  void onCreate() override { instance = this; }
  static void Show(const std::string& title, const std::string& text, CallBack_Void_B onAnswer);
};

class DialogUI_MonthGift final : public AskingDialog {  // offers the monthly gift instead of another purchase
 public:
  COMPONENT(DialogUI_MonthGift, AskingDialog, textInfoButton, OnClickInfoButton)
  static inline Ref<DialogUI_MonthGift> instance;
  DialogUI_MonthGift();
  Ref<Label> textInfoButton;
  void onCreate() override { instance = this; }
  static void Show(const std::string& title, const std::string& text, CallBack_Void_B onAnswer);
  void OnClickInfoButton();
};

class PayConfirmDialog final : public IptvPanel {  // asks the player to confirm a payment; not used by the game
 public:
  COMPONENT(PayConfirmDialog, IptvPanel, spLogo, labMessage, itemId, nums, OnConfirm, OnClose, Refresh)
  static inline Ref<PayConfirmDialog> instance;
  Ref<Image> spLogo;
  Ref<Label> labMessage;
  int itemId = 0, nums = 0;
  CallBack_Void_B callback;
  void onCreate() override { instance = this; }
  static void Show(int itemId, const std::string& message, int nums, CallBack_Void_B onAnswer);
  void ShowPage(int itemId, const std::string& message, int nums, CallBack_Void_B onAnswer);
  void Refresh();  // shows which currency the player lacks
  void OnConfirm();
  void OnClose() { close(false); }

 private:
  void close(bool isConfirmed);
};

}  // namespace game
