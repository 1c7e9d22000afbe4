#include "game/spare/screens/BuyItemPanel.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(BuyItemPanel)

void BuyItemPanel::Show(int itemId) {
  auto screen = showScreen<BuyItemPanel>(PanelNames::BuyItemPanel, 0);
  if (!screen) return;
  screen->itemid = itemId;
  screen->RefreshPage();
}
void BuyItemPanel::RefreshPage() {
  VelkarLog::Log("itemid is" + std::to_string(itemid));
  bool hasItem = itemid >= 1;
  setVisible(topObj, !hasItem);
  setVisible(buyObj, hasItem);
  if (buyModel) destroy(buyModel);
  if (hasItem) RefreshBuyPage();
}
void BuyItemPanel::RefreshBuyPage() {
  auto& bridge = *KVUIInterface::instance;
  auto item = ItemManager::instance->GetItem(itemid);
  priceItem->Refresh([item = itemid] { return KVUIInterface::instance->GetBuyItemPrice(item); }, itemid, "");
  desText->text = item->description;
  VelkarLog::Log("ItemTag is " + item->tag);
  auto place = item->tag == "role"    ? rolePos
               : item->tag == "equip" ? weaponPos
               : item->tag == "armor" ? armorPos
                                      : nullptr;
  auto model = place ? bridge.GetItemPrefab(itemid) : nullptr;
  if (!model) return;
  buyModel = UI_TransformExtension::AddChild(place, model);
  UI_TransformExtension::SetRecursivelyLayer(buyModel, Layer::UI);
}
void BuyItemPanel::OnBuyClick() {
  playClickSound();
  int price = KVUIInterface::instance->GetBuyItemPrice(itemid);
  PayTools::BuyItem(itemid, price, 1, PayPos::AD, [item = itemid](bool isPaid) {
    if (isPaid && instance && instance->itemid == item) hidePanel(PanelNames::BuyItemPanel);
  });
}
void BuyItemPanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::BuyItemPanel);
}

}  // namespace game
