#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

class PriceItem;

class BuyItemPanel final : public Component {  // sells a hero, weapon or suit of armour; not used by the game
 public:
  COMPONENT(BuyItemPanel, Component, itemid, (priceItem, "needed"), (desText, "needed"), topObj, buyObj, rolePos,
            weaponPos, armorPos, OnBuyClick, OnClose, Show)
  static inline Ref<BuyItemPanel> instance;
  static void Show(int itemId);  // pass 0 to show that there is nothing left to buy
  void onCreate() override { instance = this; }

  int itemid = 0;
  Ref<PriceItem> priceItem;
  Ref<Label> desText;
  Ref<SceneObject> topObj, buyObj;
  Ref<SceneObject> rolePos, weaponPos, armorPos;
  void OnBuyClick();
  void OnClose();

 private:
  void RefreshPage();
  void RefreshBuyPage();
  Ref<SceneObject> buyModel;
};

}  // namespace game
