#include "game/ui/bridge/KVUIInterface.h"

#include <algorithm>

#include "engine/interface/Control.h"
#include "game/combat/shots/DamageNumber.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/GameRunUI.h"
#include "game/ui/bridge/TestUIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(KVUIInterface)

KVUIInterface::KVUIInterface() : mInf(std::make_shared<TestUIInterface>()) {}
void KVUIInterface::onCreate() {
  GameDataManager::Initialize();
  instance = this;
}

void KVUIInterface::SetUIInterface(std::shared_ptr<UIInterface> implementation) {
  if (implementation) mInf = std::move(implementation);
}

// ---- The run -------------------------------------------------------------------------------------------
bool KVUIInterface::PauseGame(Ref<Component> screen) {
  if (!mInf->PauseGame()) return false;
  RunKeeper::nameScreen(screen);
  return true;
}
void KVUIInterface::ResumeGame() { mInf->ResumeGame(); }
void KVUIInterface::SaveGameStateAndPause() { mInf->SaveGameStateAndPause(); }
void KVUIInterface::ReverseGameState() { mInf->ReverseGameState(); }
bool KVUIInterface::IsGameRunState() const { return mInf->IsGameRunState(); }

void KVUIInterface::HandleSwipe(int _swiperDir) { mInf->HandleSwipe(_swiperDir); }

// ---- Reports of the run --------------------------------------------------------------------------------
void KVUIInterface::ShowResurrect() {
  VelkarLog::Log("ShowResurrect");
  mInf->PauseGame();
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::GameResurrectPanel());
}

void KVUIInterface::OnPlayerHurt(int health) {
  if (MusicManager::instance) MusicManager::instance->PlayHurt(GameDataManager::getCurrentRoleId());
  if (!UIManager::instance) return;
  if (auto panel = UIManager::instance->GetPanel(PanelNames::GameRun()))
    panel->send("OnPlayerHurt", health, Need::None);
}

void KVUIInterface::OnGameEnd(bool, int) { VelkarLog::Log("OnGameEnd"); }

void KVUIInterface::ShowFragGifPanel() {
  VelkarLog::Log("ShowFragGifPanel  ");
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::FragGifPanel);
}

void KVUIInterface::SetIsShowCross(bool isShow) {
  if (GameRunUI::instance) GameRunUI::instance->cross->object().setActive(isShow);
}
void KVUIInterface::SetCrossPosition(Vec2 pixel, bool, bool isFlash) {
  if (GameRunUI::instance) GameRunUI::instance->SetCrossPosition(pixel, isFlash);
}
void KVUIInterface::ShowBulletDamage(int damage, Vec3 place, bool isCrit, Ref<SceneObject> parent) {
  DamageNumber::show(damage, place, isCrit, parent);
}

void KVUIInterface::SetBossHealth(float current, float full, BossType) {
  if (GameRunUI::instance) GameRunUI::instance->SetBossHealth(current, full);
}
void KVUIInterface::UpdateBossBlood(float current, float full) {
  full > 0 ? SetBossHealth(current, full, BossType::Boss1) : HideBossHealth();
}
void KVUIInterface::HideBossHealth() {
  if (GameRunUI::instance) GameRunUI::instance->BossHealthObj->setActive(false);
}
void KVUIInterface::ShowBossWarning() {
  if (GameRunUI::instance) GameRunUI::instance->ShowBossWarning();
}

int KVUIInterface::GetRoleLevel(int roleId) const {
  if (!ItemManager::instance) return 1;
  return std::max(1, ItemManager::instance->GetItem(roleId < 100 ? roleId + 100 : roleId)->Level());
}
bool KVUIInterface::IsPointOnUI() const { return isUseMissile || Pointers::areOverInterface(); }
bool KVUIInterface::HasGotGameGifts() const { return RoleManager::instance().IsAllRoleUnlock(); }

// ---- Gifts and coins --------------------------------------------------------------------------------
void KVUIInterface::ShowCollectCoinAni(int) {
  if (GameRunUI::instance) GameRunUI::instance->ShowCollectCoinAni();
}
void KVUIInterface::ShowGameGifts(CallBack_Void_B onClosed) { onGiftsClosed_ = std::move(onClosed); }
void KVUIInterface::CloseGameGifts(bool isBought) {
  if (auto tell = std::exchange(onGiftsClosed_, nullptr)) tell(isBought);
}

}  // namespace game
