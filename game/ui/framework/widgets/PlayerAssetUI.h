#pragma once
#include <functional>

#include "game/ui/framework/InventoryView.h"

namespace engine {
class Label;
}

namespace game {

// Shows how many coins and diamonds the player has.
class PlayerAssetUI final : public InventoryView {
 public:
  COMPONENT(PlayerAssetUI, InventoryView, textCoin, textDiamond, Refresh, OnClickAdd)
  Ref<Label> textCoin, textDiamond;
  void onEnable() override;

  void Refresh();
  void OnClickAdd();  // opens the store
  // Set to `StoreUI::Show` when the game starts.
  static inline std::function<void(int depth)> openStore = [](int) {};

 private:
  void onInventoryChange(int itemId) override;
};

}  // namespace game
