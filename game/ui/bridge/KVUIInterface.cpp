/*
 * Passes calls between the run and its screens: requests that control the run go to `mInf`, while
 * things to show go to the run's screen or to a panel, and many of them are dropped if that screen
 * doesn't exist. Revives, whether free, owned or bought, come together in one result function that
 * revives the hero and informs the requester. Coins are paid against a stored total, so paying
 * again on pause or quit adds only what is still missing. Damage numbers reuse labels from two
 * pools, one for critical hits.
 */
#include "game/ui/bridge/KVUIInterface.h"

#include <algorithm>
#include <cstdio>

#include "engine/data/Templates.h"
#include "engine/interface/Control.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/run/GameResultUI.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/shop/GameGiftsPanel.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/AdditionManager.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/TestUIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/widgets/TextureLabel.h"

namespace game {

REGISTER(KVUIInterface)

KVUIInterface::KVUIInterface() : mInf(std::make_shared<TestUIInterface>()) {}
void KVUIInterface::onCreate() {
  // Done before `instance` is set, so code that finds the instance can rely on this call having
  // been made.
  GameDataManager::Initialize();
  instance = this;
}

void KVUIInterface::SetUIInterface(std::shared_ptr<UIInterface> implementation) {
  // Ignoring null keeps `mInf` usable without checks in the functions below. Until a real
  // implementation arrives, the TestUIInterface from the constructor answers.
  if (implementation) mInf = std::move(implementation);
}

// ---- The run -------------------------------------------------------------------------------------------
static bool setScreenIfPaused(Ref<Component> screen, bool hasPaused) {
  // The screen is recorded only if this call paused the run. Otherwise, closing a second screen
  // could resume a run that the first one still holds.
  if (hasPaused) RunKeeper::setPausingScreen(screen);
  return hasPaused;
}
bool KVUIInterface::PauseGame(Ref<Component> screen) { return setScreenIfPaused(screen, mInf->PauseGame()); }
bool KVUIInterface::InterruptGame(Ref<Component> screen) {
  // The interruption is tried only when the normal pause is refused.
  return setScreenIfPaused(screen, mInf->PauseGame() || RunKeeper::interrupt());
}
void KVUIInterface::ResumeGame() { mInf->ResumeGame(); }
void KVUIInterface::SaveGameStateAndPause() { mInf->SaveGameStateAndPause(); }
void KVUIInterface::ReverseGameState() { mInf->ReverseGameState(); }
bool KVUIInterface::IsGameRunState() const { return mInf->IsGameRunState(); }
bool KVUIInterface::IsDravo() { return Scenes::currentName != "Menu"; }
void KVUIInterface::ShowRunScreen() { GameRunUI::Show(); }

void KVUIInterface::HandleSwipe(int _swiperDir) { mInf->HandleSwipe(_swiperDir); }

// ---- The hero ------------------------------------------------------------------------------------------
void KVUIInterface::ShowResurrect() {
  VelkarLog::Log("ShowResurrect");
  // Not PauseGame: this is also called when an ally is defeated, even if pausing isn't allowed at that moment.
  InterruptGame(nullptr);
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::GameResurrectPanel());
}
void KVUIInterface::PlayerResurrection() {
  if (auto& ui = UIManager::instance) {
    // The player may have opened other panels while the payment or the video was in progress.
    ui->HidePanelsAbove(PanelNames::GameResurrectPanel());
    ui->HidePanel(PanelNames::GameResurrectPanel());
  }
  if (MusicManager::instance) MusicManager::instance->PlayResurrect(GameDataManager::getCurrentRoleId());
  // Outside the null checks, so the hero is revived even without panels or music.
  mInf->Resurrection();
}
bool KVUIInterface::IsResurrectFree() {
  auto levels = ModelLevelManager::instance();
  // Without a level manager, only the revive count decides.
  return IsFirstResurrect == 0 || (levels && levels->curLevelID == 1);
}
void KVUIInterface::PayResurrect() {
  // Drops a callback left over from PayPlayerResurrection, which would otherwise be told about
  // this revive.
  onResurrectResult = nullptr;
  // The order matters: an owned revive isn't used up while a free one is available.
  if (IsResurrectFree() || ItemManager::instance->UseItem(ItemID::Resurrect, 1)) return OnResurrectResult(true);
  constexpr int noRequest = -1;
  if (!DataController::IsIos) return buyRevive(PayCodes::Revive, int(ItemID::Resurrect), 1);
  PayPrice price = PayTools::GetPrice(ItemManager::instance->GetItem(ItemID::Resurrect)->price);
  if (price.payType != PayType::Currency) return;
  // If the player can't pay, the full price is bought, not the difference: with a price of 10 and
  // 4 in stock, 10 are ordered and then used.
  if (ItemManager::instance->UseItem(price.itemId, int(price.payNum))) return OnResurrectResult(true);
  buyRevive(noRequest, price.itemId, int(price.payNum));
}
void KVUIInterface::PayPlayerResurrection(CallBack_Void_B callback) {
  // Stored before the free case below, which already reports through it.
  onResurrectResult = std::move(callback);
  if (IsFirstResurrect == 0) return OnResurrectResult(true);
  // With a count of 1, one revive is bought, or two if IsTelecom is true. With a count of 3, it is
  // two for everyone.
  buyRevive(PayCodes::Revive, int(ItemID::Resurrect), IsFirstResurrect == 1 && !DataController::IsTelecom() ? 1 : 2);
}
static bool isReviveScreenOpen() {
  auto panel = UIManager::instance ? UIManager::instance->GetPanel(PanelNames::GameResurrectPanel()) : nullptr;
  // A panel that exists but is hidden counts as closed.
  return panel && panel->isSelfActive();
}
// Buys a revive, or the diamonds for it, and uses them immediately. If the revive screen is closed before the payment
// is confirmed, the player keeps what they have bought.
void KVUIInterface::buyRevive(int requestCode, int id, int num) {
  // The answer may come after this object is gone, hence the Ref, which is checked before use.
  // `wasOffered` holds the state at the time of the order, so a purchase made without the revive
  // screen isn't mistaken for a late one.
  auto answered = [=, self = Ref(this), wasOffered = isReviveScreenOpen()](bool isPaid) {
    bool isTooLate = isPaid && wasOffered && !isReviveScreenOpen();
    // Returns before UseItem and OnResurrectResult, so nothing is used up and the hero isn't
    // revived in a run that may have moved on.
    if (isTooLate) return Replies::give(Reply::Gained, "恭喜您获得 " + ItemManager::instance->GetItem(id)->name);
    if (isPaid) ItemManager::instance->UseItem(id, num);
    if (self) self->OnResurrectResult(isPaid);
  };
  PayTools::Sell(
      {.itemId = id, .number = num, .price = PayPrice::money(), .onResult = answered, .request = requestCode});
}
void KVUIInterface::OnResurrectResult(bool isPaid) {
  if (isPaid) {
    bool isFirst = IsFirstResurrect == 0;
    // The count normally goes 0, 1, 2. If IsTelecom is true, it goes 0, 2, 3. `isFirst` is read
    // beforehand because this line changes the stored value.
    IsFirstResurrect = isFirst && DataController::IsTelecom() ? 2 : IsFirstResurrect + 1;
    PlayerResurrection();
  }
  // The callback is cleared before it is called, so it runs at most once and may itself request
  // another revive. It also learns of a failed payment, which leaves the count unchanged.
  if (auto tell = std::exchange(onResurrectResult, nullptr)) tell(isPaid);
}
void KVUIInterface::OnPlayerHurt(int health) {
  if (MusicManager::instance) MusicManager::instance->PlayHurt(GameDataManager::getCurrentRoleId());
  if (UIManager::instance) UIManager::instance->CallPanelFunction(PanelNames::GameRun(), "OnPlayerHurt", health);
}
void KVUIInterface::fillHearts() {
  if (GameRunUI::instance) GameRunUI::instance->fillHearts();
}
void KVUIInterface::OnGameEnd(bool isWin, int score) {
  VelkarLog::Log("OnGameEnd");
  // A lost run passes -1 instead of its score.
  GameResultUI::Show(isWin ? score : -1);
}
void KVUIInterface::SendGameOverLog(bool result) {
  SaveGameStateAndPause();
  // Stored with bonuses, and even if there is no log sender.
  GameDataManager::setVal(G_DataType::Score_Game, GetPlayerRunScoreWithAdd());
  auto& platform = PravikManager::instance;
  if (platform && platform->logSender) platform->logSender->sendPlayLog(result);
}

bool KVUIInterface::HasGetLevelFrag() {
  // Each level has its own key, for example "UIHasGetLevelFrag3" for level 3. A missing value
  // counts as not claimed.
  return PlayerUtils::GetInt("UIHasGetLevelFrag" + std::to_string(ModelLevelManager::instance()->curLevelID), 0);
}

// ---- The crosshair -------------------------------------------------------------------------------------
void KVUIInterface::SetIsShowCross(bool isShow) {
  if (GameRunUI::instance) GameRunUI::instance->SetCrossShow(isShow);
}
void KVUIInterface::SetCrossPosition(Vec2 pixel, bool isLoading, bool isFlash) {
  if (GameRunUI::instance) GameRunUI::instance->SetCroseePosition(pixel, isLoading, isFlash);
}
void KVUIInterface::UpdateCross(bool isLoading, bool isFlash) {
  if (!GameRunUI::instance) return VelkarLog::Log("GameRunUI.instance = null ");
  GameRunUI::instance->UpdateCross(isLoading, isFlash);
}

// ---- Bosses and other monsters -------------------------------------------------------------------------
void KVUIInterface::SetBossHealth(float current, float full, BossType type) {
  if (GameRunUI::instance) GameRunUI::instance->UpdateBossHealth(current, full, type);
}
void KVUIInterface::UpdateBossBlood(float current, float full) {
  full > 0 ? SetBossHealth(current, full, BossType::Boss1) : HideBossHealth();
}
void KVUIInterface::HideBossHealth() {
  if (GameRunUI::instance) GameRunUI::instance->HideBossHealth();
}
static Ref<SceneObject> goal() { return GameRunUI::instance ? GameRunUI::instance->TargetProgress : nullptr; }
bool KVUIInterface::HideGoal() {
  // The result tells the caller whether this call hid the goal, and so whether it has to be shown
  // again.
  if (!goal() || !goal()->isSelfActive()) return false;
  goal()->setActive(false);
  return true;
}
void KVUIInterface::ShowGoal() {
  if (goal()) goal()->setActive(true);
}
void KVUIInterface::ShowBossWarning() {
  if (GameRunUI::instance) GameRunUI::instance->ShowBossWarningAni();
}
void KVUIInterface::ShowBossHurtInfo(const BossHurtInfo& hurtInfo) {
  if (GameRunUI::instance) GameRunUI::instance->ShowBossHurtInfo(hurtInfo);
}
void KVUIInterface::OnLvelTargetChange(Vec3 place) {
  if (GameRunUI::instance) GameRunUI::instance->OnSpecialMonsterKill(place);
}
void KVUIInterface::ShowMonsterWorld(Vec3 place, const std::string& text, float seconds, Vec3 scale, int kind) {
  if (GameRunUI::instance) GameRunUI::instance->ShowMonsterWorld(place, text, seconds, scale, kind);
}

// ---- Damage numbers ------------------------------------------------------------------------------------
void KVUIInterface::ShowBulletDamage(float damage, Vec3 place, bool isCrit, Ref<SceneObject> parent) {
  // 0.4 is shown as 1, 7.9 as 7 and 0 as 0. Negative values are rounded towards zero.
  ShowTextureLabel(damage > 0 ? std::max(int(damage), 1) : int(damage), place, isCrit, parent);
}
void KVUIInterface::ShowTextureLabel(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent) {
  auto& labels = isCrit ? critLabel : normalLabels;
  // Must come first, because the search below dereferences each label.
  std::erase_if(labels, [](auto& label) { return !label; });  // forget destroyed labels
  auto free = std::ranges::find_if(labels, [](auto& label) { return label->isHiden; });
  if (free == labels.end()) {
    auto& original = isCrit ? critTextureLabel : textureLabel;
    if (!original) return;
    // The parent applies to new labels only; a reused one keeps the parent it was created with.
    // `insert` returns the position of the new label, so the code below treats both cases alike.
    free = labels.insert(free, copy(original, parent)->get<TextureLabel>());
  }
  SceneObject& shown = (*free)->object();
  shown.setActive(true);
  shown.setPosition(place);
  if (auto camera = Camera::main())
    // The label may be reused, and the camera may have moved since it was last shown.
    shown.lookAt(camera->object().position());
  (*free)->ShowContent(std::to_string(damage));
}
void KVUIInterface::DeleteAllLabel() {
  for (auto* labels : {&normalLabels, &critLabel}) {
    for (auto& label : *labels)
      if (label) destroy(refTo(&label->object()));
    // Hidden labels are destroyed as well, so the pool has to start again from the template.
    labels->clear();
  }
}

// ---- Coins and gifts -----------------------------------------------------------------------------------
static int withBonus(int amount, float share) {
  // Compensates for rounding errors: 10 with a bonus of 70% must be 17, although 0.7f is slightly less than 0.7.
  constexpr double roundingTolerance = 0.001;
  // Fractions are dropped: 10 with a bonus of 25% gives 12.
  return int(amount * (1.0 + double(share)) + roundingTolerance);
}
int KVUIInterface::GetPlayerSingleRoundCurrency() const {
  return GameDataManager::getVali(G_DataType::Coin_Collection);
}
int KVUIInterface::GetPlayerSingleRoundCurrencyWithAdd() const {
  float share = AdditionManager::instance().GetCoinPercentAddition();
  AdditionManager::instance().AddVipCoinAddition(share, true);
  return withBonus(GetPlayerSingleRoundCurrency(), share);
}
int KVUIInterface::GetPlayerSingleRoundCurrencyAdd() const {
  // Taken as a difference, so the collected coins and the bonus add up exactly to the displayed
  // total despite rounding.
  return GetPlayerSingleRoundCurrencyWithAdd() - GetPlayerSingleRoundCurrency();
}
static constexpr auto paid = G_DataType::Game_Result;  // coins that `PayRunCoins` has added; reset when a run starts
void KVUIInterface::PayRunCoins(int total) {
  // If 30 have been paid, a total of 50 adds 20, and a second call with 50 adds nothing. A lower
  // total takes nothing back.
  int missing = total - GameDataManager::getVali(paid);
  if (missing <= 0) return;
  GameDataManager::setVal(paid, total);
  ItemManager::instance->AddItem(ItemID::Coin, missing);
}
void KVUIInterface::AddRunCoins(int count) {
  GameDataManager::addVal(G_DataType::Coin_Collection, count);
  // Raises the paid total by the same amount as the collected coins, so earlier unpaid coins stay
  // due. With 40 collected and none paid, adding 10 pays 10 now, and a later total of 50 pays the
  // other 40.
  PayRunCoins(GameDataManager::getVali(paid) + count);
}
// Gives the player the coins collected in the current run, without bonuses, as if they had quit the run.
void KVUIInterface::saveRunCoins() {
  // Outside a run, the stored counts must not lead to another payment.
  if (GameDataManager::CurrentGaming()) PayRunCoins(GetPlayerSingleRoundCurrency());
}
int KVUIInterface::GetPlayerRunScore() { return int(DynamicData::RunScore()); }
int KVUIInterface::GetPlayerRunScoreWithAdd() {
  auto& additions = AdditionManager::instance();
  float share = additions.GetScorePercentAddition();
  additions.AddVipScoreAddition(share, true);
  return withBonus(GetPlayerRunScore(), share);
}
std::string KVUIInterface::GetPlayerRunTime() {
  int seconds = int(DynamicData::RunTime());
  char text[32];
  // 3725 seconds become "01:02:05".
  std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
  return text;
}
int KVUIInterface::GetPlayerDebris() { return GameDataManager::getVali(G_DataType::Box); }
int KVUIInterface::GetItemTotalCount() {
  auto cards = ItemManager::instance ? ItemManager::instance->getItemsByTag("card") : nullptr;
  // Copies are counted, so three of the same card add 3. Without an item manager, the result is 0.
  int all = 0;
  if (cards)
    for (auto& card : *cards) all += card->Count();
  return all;
}
void KVUIInterface::ShowCollectCoinAni(int) {
  if (GameRunUI::instance) GameRunUI::instance->ShowCollectCoinAni();
}
void KVUIInterface::ShowGameGifts(const CallBack_Void_B& onClosed) {
  if (GameRunUI::instance) UIManager::instance->HidePanel(PanelNames::GameRun());
  GameGiftsPanel::Show(onClosed, 0);
}
void KVUIInterface::ShowFragGifPanel() {
  VelkarLog::Log("ShowFragGifPanel  ");
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::FragGifPanel);
}

// Without an instance, time passes normally, so code that uses this also moves when no screens are
// loaded.
float KVUIInterface::runDelta() { return !instance || instance->IsGameRunState() ? Time::delta : 0; }

// ---- Information for the screens -----------------------------------------------------------------------
int KVUIInterface::GetTopDepth() { return UIManager::instance ? UIManager::instance->GetTopPanelZ() : 0; }
bool KVUIInterface::IsPointOnUI() const { return isUseMissile || Pointers::isOverInterface(); }
bool KVUIInterface::IsShowGameGifts() const { return DataController::IsShowGameGifts(); }
// The pack consists of heroes, so a player who unlocked them all one by one also counts as having
// it.
bool KVUIInterface::HasGotGameGifts() const { return RoleManager::instance().IsAllRoleUnlock(); }

}  // namespace game
