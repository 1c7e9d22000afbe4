#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class PlayFreeVideoButton;
class PriceItem;
class SimpleTweenAni;
struct PayConfigItem;

// The general dialog: a message, a button to confirm it, with a price if it costs something, and one to close it.
//
//   NoticeUI::Show("…", [](bool isConfirmed) { … }, nullptr, false, depth);
//
// There is one: a second question takes the place of the first, which then gets no answer.
class NoticeUI final : public IptvPanel {
 public:
  COMPONENT(NoticeUI, IptvPanel, labMessage, priceItem, btnText, OpenWithAni, DelayTime, OpenAnis, getFreeItemBtn,
            getFreeBtnText, flag, ShowMessage, OnConfirm, OnShowStoreUI, Close, OnClose)
  static inline Ref<NoticeUI> instance;
  Ref<Label> labMessage;
  CallBack_Void_B callback;
  Ref<PriceItem> priceItem;
  Ref<Label> btnText;
  bool OpenWithAni = false;  // OpenAnis play when it opens, and backwards for DelayTime when it closes
  float DelayTime = 0;
  std::vector<Ref<SimpleTweenAni>> OpenAnis;
  Ref<PlayFreeVideoButton> getFreeItemBtn;
  Ref<Label> getFreeBtnText;
  bool flag = false;  // the answer was given
  void onCreate() override { instance = this; }
  void onEnable() override;

  static void Show(const std::string& message, CallBack_Void_B, const PayConfigItem* payItem, bool showCurrency,
                   int depth = 0);
  // With a text for its button. On iOS a film may bring what is missing: item 1 diamonds, 2 coins.
  static void Show(const std::string& message, const std::string& btnLabel, CallBack_Void_B,
                   const PayConfigItem* payItem, bool showCurrency, int depth = 0, int itemId = -1);
  static void ShowMessage(std::string message) { Show(message, {}, nullptr, false); }
  // The same once it is open.
  void ShowPage(const std::string& message, CallBack_Void_B, const PayConfigItem* payItem, bool showCurrency);
  void ShowPage(const std::string& message, const std::string& btnLabel, CallBack_Void_B, const PayConfigItem* payItem,
                bool showCurrency, int itemId);

  void preferClose() { chooseFirst(2); }  // for a remote, whose owner may confirm in passing

  void OnConfirm();
  void OnShowStoreUI();
  void Close();
  void OnClose();  // also the back key

 private:
  static bool open(int depth);
  void fill(const std::string& message, const std::string& btnLabel, CallBack_Void_B, const PayConfigItem*);
  void offerFilm(int itemId);
  void chooseFirst(int button);  // in the order of buttonList
  void play(bool isForward);
  bool isOver() const { return flag || isClosing; }
  void finish(bool isConfirmed);
  void startClosing();
  Routine closeLater();
  bool isClosing = false;
};

}  // namespace game
