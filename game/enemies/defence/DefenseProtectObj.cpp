#include "game/enemies/defence/DefenseProtectObj.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/HPBarCtrl.h"
#include "game/run/movement/Master.h"
#include "game/run/skills/Sweep.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(DefenseProtectObj)

static constexpr float textDuration = 2;             // how long a text is shown, in seconds
static constexpr double effectDuration = 2;          // seconds until an effect is removed
static constexpr float invulnerabilityDuration = 2;  // seconds after the ally has been revived
static constexpr float killRadius = 5;               // monsters within this distance die when the ally is revived
static constexpr float blinkInterval = 0.2f;         // seconds between showing and hiding the blinking ally
static constexpr float pausedSpeed = 0.00001f;       // speed of an animator during a pause
static constexpr int firstHeroId = 100;              // item ID of the first hero

// ---- Setup ------------------------------------------------------------------------------------------
void DefenseProtectObj::onCreate() {
  instance = this;
  curHp = Health;
  if (hintArrowObj) hintArrowObj->setActive(false);
  for (auto& camera : world.findAll<Camera>())
    if (!uiCamera && camera->object().tag == "UICamera") uiCamera = camera;
}

void DefenseProtectObj::Init() {
  if (HPBar) {
    HPBar->Init();
    HPBar->SetHPLevels(float(Health));
    HPBar->SetInitValue(1, 1);
  }
  setHealthBarVisible(true);
  chooseModel();
  Timer = helpTimer = 0;
  isDead = isShowCG = false;
}

// Chooses a random model. The model of the player's own hero is used only if there is no other.
void DefenseProtectObj::chooseModel() {
  std::vector<int> others;
  int own = GameDataManager::getCurrentRoleIndex();
  for (int i = 0; i < int(PlayerObjs.size()); ++i)
    if (PlayerObjs[size_t(i)] && i != own) others.push_back(i);
  if (others.empty()) others.push_back(own);
  curPlayerIndex = others[size_t(Random::range(0, int(others.size())))];
  for (int i = 0; i < int(PlayerObjs.size()); ++i) {
    auto& figure = PlayerObjs[size_t(i)];
    if (!figure) continue;
    if (i != curPlayerIndex) {
      destroyNow(figure);
      continue;
    }
    figure->setActive(true);
    curPlayerAnimator = figure->getInChildren<Animator>();
  }
}

void DefenseProtectObj::onFrame() {
  if (!isShowCG) updateAnimatorSpeed(Master::GameState == GameState::Pause);
  if (!Master::IsGameRun() || isDead) return;
  if (undeadTime > 0) blink();
  updateHelpAnimation();
  helpTimer += Time::delta;
}
void DefenseProtectObj::updateAnimatorSpeed(bool isPaused) {
  for (auto& animator : {muzhuangAnimator, curPlayerAnimator}) {
    if (!animator) continue;
    if (isPaused && animator->speed == 1) animator->speed = pausedSpeed;
    if (!isPaused && animator->speed < 0.1f) animator->speed = 1;
  }
}
void DefenseProtectObj::blink() {
  undeadTime = std::max(0.f, undeadTime - Time::delta);
  auto figure = curPlayerIndex < int(PlayerObjs.size()) ? PlayerObjs[size_t(curPlayerIndex)] : nullptr;
  if (figure) figure->setActive(undeadTime == 0 || pingPong(float(Time::now), blinkInterval) > blinkInterval / 2);
}
void DefenseProtectObj::updateHelpAnimation() {
  Timer += Time::delta;
  if (Timer <= randTime) return;
  Timer = 0;
  int kind = Random::range(1, 3);
  for (auto& animator : {muzhuangAnimator, curPlayerAnimator})
    if (animator) animator->setInt("Help_Ani_Id", kind);
  setTrigger("HelpTrigger");
}

// ---- Hits -------------------------------------------------------------------------------------------
void DefenseProtectObj::OnHurt(int damage) {
  if (undeadTime > 0 || curHp <= 0 || !Master::IsGameRun()) return;
  curHp = std::max(0, curHp - damage);
  if (MusicManager::instance) MusicManager::instance->PlayHurt(curPlayerIndex + firstHeroId);
  if (CanShowHurtText() && !hurtShowText.empty())
    say(hurtShowText[size_t(Random::range(0, int(hurtShowText.size())))], hurtTextSize);
  if (hurtEffect) destroy(world.copy(hurtEffect, object().position(), Quat()), effectDuration);
  if (HPBar) HPBar->SetValue(GetHPPercent());
  if (curHp > 0) return;
  isDead = true;
  setHealthBarVisible(false);
  setTrigger("DeadTrigger");
  OnDie();
}
bool DefenseProtectObj::CanShowHurtText() {
  if (helpTimer <= 0) return false;
  helpTimer = -helpTime;
  return true;
}
void DefenseProtectObj::OnDie() {
  if (KVUIInterface::instance) KVUIInterface::instance->ShowResurrect();
}

void DefenseProtectObj::OnResurrect() {
  isDead = false;
  curHp = Health;
  if (HPBar) HPBar->SetValue(1);
  setTrigger("IdleTrigger");
  undeadTime = invulnerabilityDuration;
  startRoutine(killNearbyMonsters());
}
Routine DefenseProtectObj::killNearbyMonsters() {
  co_await seconds(1);
  Vec3 place = object().position();
  if (resurrectEffect) destroy(world.copy(resurrectEffect, place, Quat()), effectDuration);
  Routine hits = sweep(place, killRadius, 1u << Layer::Monster, "OnHurt", 100000);
  co_await std::move(hits);
}

// ---- Display ----------------------------------------------------------------------------------------
void DefenseProtectObj::setTrigger(const char* name) {
  for (auto& animator : {muzhuangAnimator, curPlayerAnimator})
    if (animator) animator->setTrigger(name);
}
void DefenseProtectObj::setHealthBarVisible(bool isShown) {
  if (HPBar) HPBar->object().setActive(isShown);
}
void DefenseProtectObj::say(const std::string& text, float size) {
  if (helpTextPos && KVUIInterface::instance)
    KVUIInterface::instance->ShowMonsterWorld(helpTextPos->position(), text, textDuration, Vec3::one * size, 0);
}

}  // namespace game
