#include "game/screens/shop/StoreUI.h"

#include "engine/core/Program.h"
#include "engine/interface/Image.h"
#include "engine/interface/ScrollView.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/ItemID.h"
#include "game/screens/common/Screens.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(StoreUI)

static constexpr int diamondAdvertPosition = -2;

void StoreUI::onCreate() {
  instance = this;
  TablesEvent::listen(this, &StoreUI::onTablesChanged);
  auto last = std::exchange(storeItems, object().getAllInChildren<StoreItem>(true));
  for (auto& entry : last) {
    std::erase(storeItems, entry);
    storeItems.push_back(entry);
  }
}

// ---- Opening -------------------------------------------------------------------------------------
void StoreUI::Show(int depth) {
  // The store must be in front of the screen where the player ran out of coins or diamonds.
  constexpr int minDepth = 1200, defaultDepth = 1800;
  if (instance && instance->object().isActive()) instance->initPage();
  showPanel(PanelNames::StorePanel(), depth < minDepth ? defaultDepth : depth);
}
void StoreUI::GainFocus() {
  if (OpenWithAni && !OpenAni->isForward) initPage();  // the store was opened again while it was closing
}
void StoreUI::initPage() {
  stopRoutine("hideAfterAnimation");  // in case the store is about to close
  turnTo(cur_PageIndex);              // the store may have been closed while a page was turning
  if (OpenWithAni) OpenAni->PlayForward();
}
void StoreUI::onEnable() {
  IptvPanel::onEnable();
  bool hasMultiplePages = showEntries() > m_PageCount;
  if (objLeftBtn && objRightBtn) {
    setVisible(objLeftBtn, hasMultiplePages);
    setVisible(objRightBtn, hasMultiplePages);
  }
  if (!DataController::IsIos) setVisible(getFreeDiamondBtn, false);
  initPage();
  startRoutine(updateFreeEntry());
}
int StoreUI::showEntries() {
  int count = 0;
  for (auto& entry : storeItems) {
    entry->Init();
    count += entry->showIfAvailable();
  }
  return count;
}
Routine StoreUI::updateFreeEntry() {
  co_await realSeconds(0.5);
  if (storeItems.empty()) co_return;
  if (Program::platform == Platform::Android)
    setVisible(storeItems.back(), QBZSDKAssist::isAdsOpen(diamondAdvertPosition));
  if (Program::platform == Platform::IPhone) setVisible(storeItems.back(), false);
}

// ---- Pages ---------------------------------------------------------------------------------------
void StoreUI::OnClickNextPageBtn() {
  playClickSound();
  turnTo(cur_PageIndex + 1);
}
void StoreUI::OnClickPrePageBtn() {
  playClickSound();
  turnTo(cur_PageIndex - 1);
}
float StoreUI::pageWidth() const {
  constexpr float gap = 40;
  return std::max((m_WidthAdd + gap) * float(m_ColumnNum), 1.f);
}
void StoreUI::turnTo(int page) {
  if (page < 0 || page >= m_PageAllCount) return;
  cur_PageIndex = page;
  m_EndItemFatherPos = -pageWidth() * float(page);
  if (auto view = IOSTransItemFather->object().getInParents<ScrollView>()) view->scrollTo({m_EndItemFatherPos, 0});
  RefreshNodels();
}
void StoreUI::MoveGrid() {
  float beyond = middlePosX - contentPos->localPosition().x;
  cur_PageIndex = std::clamp(int(std::ceil(beyond / pageWidth())), 0, m_PageAllCount - 1);
  RefreshNodels();
}
void StoreUI::RefreshNodels() {
  for (int i = 0; i < int(nodes.size()); ++i)
    nodes[size_t(i)]->sprite = i == cur_PageIndex ? "xuanren_yuanquan2" : "xuanren_yuanquan1";
  setGrey(objLeftBtn, cur_PageIndex == 0);
  setGrey(objRightBtn, cur_PageIndex == m_PageAllCount - 1);
}

// ---- Closing -------------------------------------------------------------------------------------
void StoreUI::OnClose() {
  AccidentalTaps::noteChange();  // nobody wants to buy anything while the store is closing
  tempTime = OpenWithAni ? AniTime : 0;
  if (OpenWithAni) OpenAni->PlayReverse();
  auto mech = UIManager::instance->GetPanel(PanelNames::RobotGiftPanel());
  if (auto box = previewBox(); box && mech && mech->isActive()) box->ShowRobotGiftCamera();
  startRoutine(hideAfterAnimation());
}
Routine StoreUI::hideAfterAnimation() {
  co_await realSeconds(tempTime);
  hideScreen(this);
}

void StoreUI::OnclickFreeDiamond() {
  if (Program::platform != Platform::Android) return;
  QBZSDKAssist::AndroidPlayVideo(diamondAdvertPosition, int(ItemID::Diamond), 10);
}

}  // namespace game
