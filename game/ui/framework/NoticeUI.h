#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class PriceItem;
class SimpleTweenAni;
class VideoReward;

// A general dialog with a message, a confirm button and a close button. If confirming costs something, the price is
// shown.
//
//   NoticeUI::Show("…", [](bool isConfirmed) { … }, nullptr, false, depth);
//
// Only one dialog can be open. If another one is shown, it replaces the first, whose callback is then never called.
class NoticeUI final : public IptvPanel {
 public:
  COMPONENT(NoticeUI, IptvPanel, labMessage, priceItem, btnText, OpenWithAni, DelayTime, OpenAnis, getFreeItemBtn,
            getFreeBtnText, flag, ShowMessage, OnConfirm, OnShowStoreUI, Close, OnClose)
  static inline Ref<NoticeUI> instance;
  // A function that returns the price ID (see PriceItem::Refresh). Pass nullptr if there is no price.
  using PriceIdFunction = std::function<int()>;
  Ref<Label> labMessage;
  CallBack_Void_B callback;
  Ref<PriceItem> priceItem;
  Ref<Label> btnText;
  bool OpenWithAni = false;  // whether to play OpenAnis when the dialog opens, and in reverse when the player closes it
  float DelayTime = 0;       // seconds to play OpenAnis in reverse before the dialog disappears
  std::vector<Ref<SimpleTweenAni>> OpenAnis;
  Ref<VideoReward> getFreeItemBtn;
  Ref<Label> getFreeBtnText;
  bool flag = false;  // whether the player has answered
  void onCreate() override { instance = this; }
  void onEnable() override;

  // `showCurrency` is ignored by all functions.
  static void Show(const std::string& message, CallBack_Void_B, PriceIdFunction, bool showCurrency, int depth = 0);
  // Shows the dialog with a custom caption on the confirm button. On iOS, the dialog also offers free diamonds (itemId
  // 1) or coins (2) for watching a video advert.
  static void Show(const std::string& message, const std::string& btnLabel, CallBack_Void_B, PriceIdFunction,
                   bool showCurrency, int depth = 0, int itemId = -1);
  static void ShowMessage(std::string message) { Show(message, {}, nullptr, false); }
  // These functions replace the content of the dialog while it is open.
  void ShowPage(const std::string& message, CallBack_Void_B, PriceIdFunction, bool showCurrency);
  void ShowPage(const std::string& message, const std::string& btnLabel, CallBack_Void_B, PriceIdFunction,
                bool showCurrency, int itemId);

  // Makes "close" the default button for a TV's remote control, so that players don't confirm by accident.
  void selectCloseButton() { selectButton(2); }

  void OnConfirm();
  void OnShowStoreUI();
  void Close();
  void OnClose();  // called when the back key is pressed

 private:
  static bool open(int depth);
  void fill(const std::string& message, const std::string& btnLabel, CallBack_Void_B, PriceIdFunction);
  void offerVideo(int itemId);
  void selectButton(int button);  // selects a button by its index in buttonList
  void play(bool isForward);
  bool isFinished() const { return flag || isClosing; }
  void finish(bool isConfirmed);
  void startClosing();
  Routine closeLater();
  bool isClosing = false;
};

}  // namespace game
