// Asks whether to buy a hero, weapon or armour that the player wants to use but doesn't have.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class UnLockItemUI final : public IptvPanel {
 public:
  COMPONENT(UnLockItemUI, IptvPanel, itemID, priceId, priceLabel, roleName, roleAvatar, ShowPage, OnConfirm, OnClose,
            OnButtonClick)
  static inline Ref<UnLockItemUI> instance;
  int itemID = -1, priceId = 1;
  Ref<Label> priceLabel;  // for example "Spend 100 diamonds?"
  Ref<Label> roleName;    // for example "Buy Iron Armour?"
  Ref<Image> roleAvatar;  // picture of the item; may be null
  PayPos paypos{};
  CallBack_Void_B callback;
  void onCreate() override;

  static void Show(int itemId, CallBack_Void_B onResult, PayPos);  // `onResult` receives true if the item was bought
  void ShowPage(int itemId);
  void OnConfirm();
  void BuyResult(bool isBought);
  void OnClose() { end(false); }
  void HidePanel() { end(true); }
  void OnButtonClick() {}

 private:
  void showPrice();
  void onTablesChanged(Ref<Object>, const GameEvent&) { showPrice(); }
  void end(bool isBought);
};

}  // namespace game
