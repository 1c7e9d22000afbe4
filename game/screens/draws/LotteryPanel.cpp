#include "game/screens/draws/LotteryPanel.h"

#include "engine/motion/Tween.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/widgets/ItemPrefab.h"

namespace game {

REGISTER(LotteryPanel)
REGISTER(LotteryResultPanel)

static StartUp start(StartStep::OpenEggManager,
                     [] { OpenEggManager::Instance().Initialize(std::make_shared<OpenEggInfImpl>()); });

// ---- Buying a draw -------------------------------------------------------------------------------
namespace {

struct Offer {
  const char* button;
  int priceId, eggs;
};
// The index is a `LotteryType`.
constexpr Offer offers[] = {{"打开普通探险按钮", 68, 1}, {"打开神秘探险按钮", 69, 2}};

void buy(LotteryType type, const char* page, int itemId) {
  auto& offer = offers[size_t(type)];
  LogSender::Press(page, offer.button);
  playClickSound();
  PayTools::BuyItem(int(ItemID::Egg), offer.priceId, offer.eggs, PayPos::十连抽界面, [type, itemId](bool isBought) {
    if (isBought) LotteryResultPanel::Show(type, OpenEggFrom::NONE, {itemId, -1, 1, false, OpenEggReason::NONE});
  });
}
void showPrices(Ref<PriceItem> normal, Ref<PriceItem> super) {
  if (normal) normal->Refresh([] { return offers[0].priceId; }, 0, "");
  if (super) super->Refresh([] { return offers[1].priceId; }, 0, "");
}

}  // namespace

void LotteryPanel::onStart() { showPrices(normalPrice, superPrice); }
void LotteryPanel::OnNormalLottery() { buy(LotteryType::单抽, "十连抽页面", 0); }
void LotteryPanel::OnSuperLottery() { buy(LotteryType::十连抽, "十连抽页面", 1); }
void LotteryPanel::OnClose() { hidePanel(PanelNames::LotteryPanel); }

// ---- Rewards -------------------------------------------------------------------------------------
void LotteryResultPanel::onStart() { showPrices(normalPrice, superPrice); }
static ItemList draw(LotteryType type, OpenEggFrom from, int itemId) {
  auto& eggs = OpenEggManager::Instance();
  if (type == LotteryType::十连抽) {
    auto pack = eggs.GetOpenEggItem(from, itemId);
    return pack ? pack->items : ItemList{};
  }
  auto item = eggs.GetSingleItem(from);
  return item ? ItemList{item} : ItemList{};
}
void LotteryResultPanel::Show(LotteryType type, OpenEggFrom from, const OpenEggParam& param) {
  auto rewards = draw(type, from, param.itemId);
  if (rewards.empty()) VelkarLog::Error("no rewards found for draw:", type, from, param.itemId);
  addItems(rewards);
  Replies::markAnnounced();  // this screen will show the rewards, so no tip is needed
  whenNoRunIsActive([=] { present(type, from, rewards); });
}
void LotteryResultPanel::present(LotteryType type, OpenEggFrom from, const ItemList& rewards) {
  if (instance && instance->object().isActive()) hidePanel(PanelNames::LotteryResultPanel, true);
  auto screen = showScreen<LotteryResultPanel>(PanelNames::LotteryResultPanel, priorityAbove(0));
  if (!screen) return;
  RunKeeper::hold(screen);  // keeps the run paused until this screen is closed
  screen->lotteryType = type;
  screen->from = from;
  screen->startRoutine(screen->ShowRewardList(rewards));
}
Routine LotteryResultPanel::ShowRewardList(ItemList rewards) {
  bool isTenDraw = lotteryType == LotteryType::十连抽;
  if (auto music = MusicManager::instance) isTenDraw ? music->PlayTenChou() : music->PlayDanChou();
  constexpr size_t places = 10;
  if (rewards.size() > places) rewards.resize(places);
  setBusy(isTenDraw);
  for (int i = 0; i < int(rewards.size()); ++i) {
    showReward(*rewards[size_t(i)], (isTenDraw ? tenPos : danPos) + GetTargetPos(i));
    co_await seconds(double(aniDuration));
  }
  setBusy(false);
}
void LotteryResultPanel::setBusy(bool isBusy) {
  isAni = isBusy;
  for (auto& price : {normalPrice, superPrice}) setGrey(price, isBusy);
}
void LotteryResultPanel::showReward(const Item& item, Vec3 place) {
  auto icon = UI_TransformExtension::AddChild(rewardContainer, lotteryItemPrefab, 0.2f);
  tween::localPosition(icon, place, aniDuration);
  tween::scale(icon, Vec3::one, aniDuration);
  icon->get<ItemPrefab>()->Init(item);
}
Vec3 LotteryResultPanel::GetTargetPos(int index) const {
  if (oneLineCount <= 0) return {rewardXDis * float(index), 0, 0};
  return {rewardXDis * float(index % oneLineCount), -rewardYDis * float(index / oneLineCount), 0};
}

void LotteryResultPanel::buyAnotherDraw(LotteryType type) {
  if (isAni) return refuse("正在探索中，请稍后。");
  buy(type, "十连抽奖品展示页面", type == LotteryType::十连抽 ? 1 : -1);
}
void LotteryResultPanel::OnNormal() { buyAnotherDraw(LotteryType::单抽); }
void LotteryResultPanel::OnSuper() { buyAnotherDraw(LotteryType::十连抽); }
void LotteryResultPanel::OnClose() {
  if (isAni) return refuse("动画完毕后即可关闭", showTipVerbatim);
  hidePanel(PanelNames::LotteryResultPanel, true);
}

// ---- Functions for OpenEggManager ----------------------------------------------------------------
void OpenEggInfImpl::PlayOneShot() { MusicManager::instance->PlayDanChou(); }
void OpenEggInfImpl::PlaySuper() { MusicManager::instance->PlayTenChou(); }
void OpenEggInfImpl::ShowShop() { showPanel(PanelNames::StorePanel(), 2200); }
Ref<SceneObject> OpenEggInfImpl::GetShowModel(OpenEggFrom from, int itemId, Ref<SceneObject> container) {
  Ref<SceneObject> model;
  Vec3 place, angles;
  float scale = 1;
  if (from == OpenEggFrom::炮台) {
    int level = ItemManager::instance->GetItem(itemId)->Level() + 1;
    model = UIArmorManager::instance->GetLevelModel(itemId, level);
    place = {200, -200, 0}, angles = {20, -155, 0}, scale = 35;
  } else if (from == OpenEggFrom::装备) {
    constexpr int lacksModel = 851, standIn = 856;
    model = EquipManagerV2::instance->GetEquipModel(itemId == lacksModel ? standIn : itemId, nullptr);
    scale = 0.5f;
  }
  if (!model) return nullptr;
  model->setLocalScale(Vec3::one * scale);
  model->setParent(container, true);
  model->setLocalEulerAngles(angles);
  model->setLocalPosition(place);
  return model;
}

}  // namespace game
