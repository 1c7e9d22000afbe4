#pragma once
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Label;
}

namespace game {

class PlayerAssetUI final : public InventoryView {  // the player's coins and diamonds
 public:
  COMPONENT(PlayerAssetUI, InventoryView, textCoin, textDiamond, Refresh, OnClickAdd)
  Ref<Label> textCoin, textDiamond;
  void onEnable() override;

  void Refresh();
  void OnClickAdd();

 private:
  void onOwnedChange(int itemId) override;
};

}  // namespace game
