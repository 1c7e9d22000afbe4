#include "game/screens/shop/SuitGift.h"

#include "game/common/config/ConfigAnalyse.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(SuitGiftsInfo)
REGISTER(zhuanshulibao)

ItemList SuitGiftsInfo::GetGifts() const {
  if (giftsIds.empty()) VelkarLog::Error("礼品ID没有配置");
  return ConfigAnalyse::ChangeStringToItems(giftsIds);
}

static constexpr int suit = 1050;

void zhuanshulibao::Show(int depth) {
  if (auto screen = showScreen<zhuanshulibao>(PanelNames::zhuanshulibao(), depth)) screen->initPage();
}
void zhuanshulibao::initPage() {
  curRoleId = GameDataManager::getCurrentRoleId();
  auto own = std::ranges::find(GiftsInfos, curRoleId, &SuitGiftsInfo::roleId);
  if (own != GiftsInfos.end()) curInfo = &*own;
  if (!curInfo) return;
  gifts = curInfo->GetGifts();
  if (ownsAllPermanently(gifts)) {
    if (!gifts.empty()) refuse("已拥有专属套装");
    return Hide();
  }
  for (auto& model : curInfo->models) setVisible(model, true);
  GiftPrice->Refresh([id = curInfo->priceId] { return id; }, suit, "");
  if (MusicManager::instance) MusicManager::instance->PlayVortWuZhuangSound();
}

void zhuanshulibao::OnBuy() {
  constexpr PayPos pos{64};
  if (!curInfo) return;
  if (ownsAllPermanently(gifts)) return refuse("已拥有专属套装");
  LogSender::Press("专属礼包界面", "购买按钮");
  setVisible(xuanwoEffect, false);
  bool isPurchaseStarted =
      PayTools::BuyItem(suit, curInfo->priceId, 1, pos, [gifts = gifts, screen = Ref(this)](bool isBought) {
        if (isBought) {
          addItems(gifts);
          showTip("获得专属套装");
        }
        if (screen) screen->buyResult(isBought);
      });
  if (!isPurchaseStarted) setVisible(xuanwoEffect, true);
}
void zhuanshulibao::buyResult(bool isBought) {
  setVisible(xuanwoEffect, true);
  if (isBought) Hide();
}

}  // namespace game
