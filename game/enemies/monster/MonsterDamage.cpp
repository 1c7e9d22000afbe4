// Damage to monsters, and the weak points of bosses.
#include "engine/behaviour/Behaviour.h"
#include "engine/core/Random.h"
#include "engine/data/Settings.h"
#include "engine/picture/Outline.h"
#include "game/camera/CameraFollow.h"
#include "game/enemies/monster/AttackPointCtrl.h"
#include "game/enemies/monster/HPBarCtrl.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

static constexpr HashedName healthVariable = "血量", hurtEvent = "受伤", interruptedEvent = "攻击被打断";

// ---- Shots and skills -------------------------------------------------------------------------------
void MonsterControl::OnBulletHurt(float damage) {
  auto hero = PlayerControl::Instance();
  if (isInvincible || aiFSMs.empty()) return;
  if (hero && distance(hero->object().position(), model().position()) >= hurtDistance) return;
  for (auto& fsm : std::vector(aiFSMs)) {
    if (!fsm.aiFSM || !fsm.aiFSM->has(healthVariable)) continue;
    if (!isBoss || bossCanBeHurt) loseHealth(*fsm.aiFSM, damage);
    fsm.aiFSM->send(hurtEvent);
  }
  showHealth();
  showHit();
  if (targetCross) targetCross->setActive(false);
  highlight();
}

void MonsterControl::loseHealth(Behaviour& graph, float amount) {
  curHealth = std::max(0.f, graph.value<float>(healthVariable) - amount);
  graph.setValue(healthVariable, curHealth);
}

void MonsterControl::OnSkillHit() {
  if (skillHurtProtectedTime >= 0.1f) return;
  auto* current = currentWeakPointConfig();
  damageAndInterrupt(current ? std::max(0.f, curHealth - current->HpPercent * health) : 0);
  if (isBoss) showHealth();
  showHit();
  skillHurtProtectedTime = 5;
}
void MonsterControl::damageAndInterrupt(float loss) {
  auto graphs = aiFSMs;
  for (auto& fsm : graphs)
    if (fsm.aiFSM && fsm.aiFSM->has(healthVariable)) loseHealth(*fsm.aiFSM, loss);
  for (auto& fsm : graphs)
    if (fsm.aiFSM) fsm.aiFSM->send(interruptedEvent);
}

void MonsterControl::OnSkillKilled() {
  for (auto& fsm : std::vector(aiFSMs)) {
    if (!fsm.aiFSM || !fsm.aiFSM->isEnabled() || !fsm.aiFSM->has(healthVariable)) continue;
    curHealth = 0;
    showHealth();
    fsm.aiFSM->setValue(healthVariable, 0.f);
    fsm.aiFSM->send(hurtEvent);
    showHit();
    if (targetCross) targetCross->setActive(false);
  }
}

// ---- Health display and hit effects -----------------------------------------------------------------
void MonsterControl::showHealth() {
  if (isBoss && KVUIInterface::instance)
    KVUIInterface::instance->SetBossHealth(curHealth, health, bossType);
  else if (HPBar)
    HPBar->SetValue(health > 0 ? curHealth / health : 0);
}
void MonsterControl::showHit() {
  if (hurtEffect) destroy(world.copy(hurtEffect, model().position(), Quat()), 1);
}
void MonsterControl::ShowHurtSpecialEffect(Vec3 /*showPos*/) {
  if (specialHurtEffect && showSpecialHurtEffectPos)
    destroy(world.copy(specialHurtEffect, showSpecialHurtEffectPos->position(), Quat()), 2);
}

static void useHighlight(bool isUsed) {
  auto rig = CameraFollow::Instance;
  if (!rig || !rig->highlightEffect) return;
  rig->highlightEffect->setEnabled(isUsed);
  rig->useHighlight = isUsed;
}
void MonsterControl::highlight() {
  if (hos.empty()) return;
  cancelCalls("RestoreHO");
  callLater("RestoreHO", 0.2);
  useHighlight(true);
}
void MonsterControl::RestoreHO() { useHighlight(false); }

// ---- Weak points ------------------------------------------------------------------------------------
const WeakPointConfig* MonsterControl::currentWeakPointConfig() {
  // A skill reduces the boss's health to the limit of the current stage, but not exactly, because of rounding errors.
  constexpr float tolerance = 1e-5f;
  hpPercent = health > 0 ? curHealth / health : 0;
  for (auto& config : weakPointCfg)
    if (config.HpPercent + tolerance < hpPercent) return &config;
  return weakPointCfg.empty() ? nullptr : &weakPointCfg.front();
}

void MonsterControl::ShowRandomWeakPoints(int num, float changeColorTime) {
  HideWeakPoints();
  auto* current = currentWeakPointConfig();
  if (!current || !WPPrefab) return;
  auto places = current->weakPoints;
  std::erase_if(places, [](auto& place) { return !place; });
  Random::shuffle(places);
  targetWeakPointNum = std::clamp(num, 0, int(places.size()));
  float share = current->weakPointHpPercent;
  targetHurtHp = health * (current->hurtHpPercent > 0 ? current->hurtHpPercent : share * float(targetWeakPointNum));
  for (int i = 0; i < targetWeakPointNum; ++i) createWeakPoint(places[size_t(i)], health * share, changeColorTime);
  if (weakPointObjs.empty()) return;
  if (!Settings::getInt("TutorialStep_WeakPoint")) callLater("ShowWeakPointTutotial", 0.2);
  isShowWeakPoint = true;
}
void MonsterControl::createWeakPoint(Ref<SceneObject> place, float pointHealth, float changeColorTime) {
  auto made = world.copy(WPPrefab, place->position(), Quat(), place);
  made->setLocalScale(Vec3::one);
  weakPointObjs.push_back(made);
  auto point = made->get<AttackPointCtrl>();
  if (!point) return;
  point->Health = pointHealth;
  point->Init(whileAlive(this, &MonsterControl::OnOneWeakPointDestroy), oriModelScale.x, &model());
  point->changeColorTime = changeColorTime;
}
void MonsterControl::HideWeakPoints() {
  for (auto& point : std::exchange(weakPointObjs, {}))
    if (point) destroy(point);
  isShowWeakPoint = false;
}
void MonsterControl::hurtWeakPoints(float damage) {
  for (auto& point : std::vector(weakPointObjs))
    if (point) point->send("OnBulletHurt", damage, Need::None);
}

void MonsterControl::IptvDestroyAllWeakPoint() { hurtWeakPoints(PlayerAttackCtrl::tvAttackDamage()); }

void MonsterControl::OnOneWeakPointDestroy() {
  if (--targetWeakPointNum != 0) return;
  isShowWeakPoint = false;
  damageAndInterrupt(targetHurtHp);
  showHealth();
  showHit();
}

void MonsterControl::ShowWeakPointTutotial() {
  if (weakPointObjs.empty()) return;
  KVUIInterface::ShowWeakPointGuide(weakPointObjs[0], whileAlive(this, &MonsterControl::WeakPointTutotialEnd));
}
void MonsterControl::WeakPointTutotialEnd() { Settings::setInt("TutorialStep_WeakPoint", 1); }

}  // namespace game
