/*
 * Takes a monster from creation through reuse to removal and feeds the behaviour graphs that steer
 * it. `onCreate` saves the template values and switches the graphs off; `Init` resets the monster,
 * writes its values into the graph variables and switches the graphs back on last. After that,
 * `onFrame` pauses them along with the "Monster" clock. The ways out stop the graphs and share
 * `isRemoved_`, so a monster is removed once until the next `Init` clears the flag.
 */
#include "game/enemies/monster/MonsterControl.h"

#include "engine/behaviour/Behaviour.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Clocks.h"
#include "engine/picture/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/pickups/EnemyLostItemGroup.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"
#include "game/enemies/monster/BaseMonsterGenerator.h"
#include "game/enemies/monster/HPBarCtrl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterFieldInfo.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/enemies/monster/MonsterPosFixManager.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/QualityManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(WeakPointConfig)
REGISTER(MonsterControl::AiFsmConfig)
REGISTER(MonsterControl)

// ---- Spawning ---------------------------------------------------------------------------------------
void MonsterControl::onCreate() {
  self = &object();
  curHealth = health;
  // Saved here, before a spawner or layout changes the fields, so that `RestoreTemplateValues` can
  // undo those changes when the monster is reused.
  templateValues_ = MonsterFieldInfo::CreateMonsterFieldInfo(*this);
  templateValues_->idleMoveInfo = nullptr;  // MonsterFieldInfo can't store every kind of path, so paths aren't restored
  if (isBoss && !QualityManager::lowGraphicsLevel) hos.resize(renders.size());
  if (MusicManager::instance) audioSource = MusicManager::instance->audioGame;
  // The timeline is looked up here only if `anim` also had to be found, so a monster whose `anim`
  // is already set keeps its `timeline` as it is, even if null.
  if (!anim && monsterTrans && (anim = monsterTrans->get<ClipPlayer>()) && !(timeline = monsterTrans->get<Timeline>()))
    (timeline = monsterTrans->add<Timeline>())->clock = "Monster";
  if (monsterTrans) oriModelScale = monsterTrans->scale();
  for (auto& graph : object().getAll<Behaviour>()) {  // the graphs stay disabled until `Init` is called
    // The enabled state has to be read before the next line clears it, because `ResetAiFSMsEnable`
    // restores it from here.
    aiFSMs.push_back({graph, graph->isEnabled()});
    graph->setEnabled(false);
  }
  // `Init` hides the model, so a monster that starts itself must show it again afterwards.
  if (!needInitSelf) return;
  Init();
  if (monsterTrans) monsterTrans->setActive(true);
}

void MonsterControl::onEnable() { listenForWakeUp(); }
void MonsterControl::listenForWakeUp() {
  if (isNeedAwake) GameEventDispatcher::addListener(MonsterAwakeEvent::name, {this, &MonsterControl::OnFindPlayer});
}
void MonsterControl::onDisable() {
  // Removed without a look at `isNeedAwake`, which may have changed since the listener was added.
  GameEventDispatcher::removeListener(MonsterAwakeEvent::name, {this, &MonsterControl::OnFindPlayer});
  // A monster can be disabled together with its road piece, without `RecycleAsset` being called.
  if (MonsterManager::Instance) MonsterManager::Instance->RemoveMonster(this);
  removePathCopy();
  bossBar.hide();
}

void MonsterControl::RestoreTemplateValues() {
  // A derived class whose `onCreate` skips the base version has no saved values, and nothing is
  // restored.
  if (templateValues_) templateValues_->SetMonsterFileInfo(*this);
}

void MonsterControl::Init(const BaseMonsterGenerator* generator, Ref<SceneObject> target, int /*looptimes*/) {
  if (MonsterManager::Instance) MonsterManager::Instance->RegMonster(this);
  listenForWakeUp();  // the layout may have set `isNeedAwake` after the monster was enabled
  // The graphs stay off from here until `ResetAiFSMsEnable` below. Variables set before this loop
  // would be lost in the reset.
  for (auto& fsm : aiFSMs) {
    if (!fsm.aiFSM) continue;
    fsm.aiFSM->setEnabled(false);  // resets the behaviour graph's variables, except those with `keeps` set
    fsm.aiFSM->paused = false;     // the monster may have been removed while its graphs were paused
  }
  isShowWeakPoint = false;
  skillHurtProtectedTime = 0;
  // Allows the monster to be removed again. The graphs have just been unpaused, so `hadPaused`
  // must be false too: if the clock is stopped now, `updateGraphPause` then sees a change and
  // pauses them.
  isRemoved_ = hadPaused = false;
  enemyTrackInfo = nullptr;
  if (monsterTrans) {
    monsterTrans->setLocalPosition({});
    monsterTrans->setLocalRotation({});
    monsterTrans->setActive(false);
  }
  auto hero = PlayerControl::Instance();
  targetTrans = target || !hero ? target : Ref<SceneObject>(&hero->object());
  // Without a generator, a reused monster keeps the values of its previous generator unless
  // `RestoreTemplateValues` has run. The health must be final before `curHealth`, the graph
  // variables and the bars take it over.
  if (generator) {
    health = generator->health;
    attackforce = generator->attackforce;
    movespeed = generator->speed;
  }
  curHealth = health;
  setGraphVariables();
  assignHoverPosition();
  if (attackTip) attackTip->setActive(false);
  if (idleMoveComponent) {
    idleMoveComponent->NeedReInit();
    idleMoveComponent->Reset(true);
    if (generator) idleMoveComponent->SetMoveSpeed(generator->speed);
  }
  if (anim)
    for (auto& state : anim->states()) state->speed = 1, state->time = 0;
  prepareHealthBar();
  // A graph may act as soon as it is enabled, so its variables, the clips and the health bar have
  // to be ready by now.
  ResetAiFSMsEnable();
  hadRunAfteredInCurFrame = false;
  if (isBoss) bossBar.show(health, bossType);
}

void MonsterControl::SetTarget(Ref<SceneObject> target) {
  auto hero = PlayerControl::Instance();
  targetTrans = target || !hero ? target : Ref<SceneObject>(&hero->object());
  SetFsmSceneObject("目标", targetTrans);
  RemoveMonsterPosFix();  // the monster's attack position was near the old target
  // Sent last, so that a graph reacting to the event already reads the new target.
  SendEventByName("换目标");
}

void MonsterControl::setGraphVariables() {
  SetFsmSceneObject("目标", targetTrans);
  SetFsmFloat("血量", curHealth);
  SetFsmFloat("最大血量", health);
  SetFsmFloat("攻击力", float(attackforce));
  SetFsmBool("看向玩家", isLookPlayer);
  SetFsmFloat("受伤距离", hurtDistance);
  SetFsmFloat("朝向速度", towardSpeed);
  SetFsmBool("检测道路距离", isCheckRoadDis);
  SetFsmFloat("出场距离", showDis);
  SetFsmVector3("下落位置", dropPosition);
  SetFsmFloat("下落速度", dropSpeed);
  SetFsmBool("是否出场", isShowAni);
  SetFsmFloat("僵直时间", freezTime);
  SetFsmBool("要不要被惊醒", isNeedAwake);
  SetFsmFloat("行走惊醒距离", walkAwakeDistance);
  SetFsmFloat("走完路线后等待时间", afterMoveEndWaitTime);
  SetFsmBool("受伤继续移动", HurtStillMove);
  SetFsmFloat("攻击距离", attackDis);
  if (pathCopy_) SetFsmObject("移动路径", pathCopy_);
}

void MonsterControl::assignHoverPosition() {
  auto hero = PlayerControl::Instance();
  // Positions count from 1: with 4 of them, IDs 1 to 4 are valid and 4 reads index 3. Other IDs
  // leave the graph variables unset.
  if (!hero || flyPosId < 1 || flyPosId > int(hero->FlyMonsterStayPoses.size())) return;
  auto place = hero->FlyMonsterStayPoses[size_t(flyPosId) - 1];
  if (!place) return;
  SetFsmSceneObject("飞行停留位置", place);
  auto around = place->get<MonsterIdleMoveComponent>();
  if (!around) return;
  // This path sits on the hover position, not on the monster. Monsters with the same `flyPosId`
  // share it, and a new one restarts it for all of them.
  around->NeedReInit();
  around->Reset(true);
  SetFsmObject("围绕路径", around);
}

void MonsterControl::prepareHealthBar() {
  // True if the bar is part of the monster's template. If not, it is a copy of the common bar and must be attached to
  // the monster.
  bool hasOwnHealthBar = HPBar && !HPBar->master;
  // `hasOwnHealthBar` has to be worked out before this step, because a fresh copy without a master
  // would pass for the monster's own bar and not be attached. A reused monster keeps the copy it
  // already has.
  if (!HPBar) {
    auto made = PlayerAttackCtrl::Instance ? PlayerAttackCtrl::Instance->GetHpBar() : nullptr;
    HPBar = made ? made->get<HPBarCtrl>() : nullptr;
  }
  if (!HPBar) return;
  HPBar->Init();
  HPBar->SetHPLevels(health);
  if (!hasOwnHealthBar) HPBar->SetMaster(this, 1);
  HPBar->SetInitValue(1, 1);
}

// ---- Every frame ------------------------------------------------------------------------------------
static float monsterTimeScale() {
  static Ref<GlobalClock> clock;  // becomes null when its scene is unloaded
  if (!clock) clock = GlobalClock::of("Monster");
  return clock->timeScale();
}

// Makes the hero's next shot wake sleeping monsters. Only the first call in each frame has an effect.
static void requestWakeUpShot() {
  static int lastFrame = -1;
  // `exchange` returns the frame of the previous call. If ten monsters sleep in frame 100, the
  // first sees an older number and goes on, and the other nine see 100 and return.
  if (std::exchange(lastFrame, Time::frames) == Time::frames) return;
  if (auto hero = PlayerControl::instance) hero->ResetFireWave();
}

void MonsterControl::onFrame() {
  if (skillHurtProtectedTime > 0 && Master::IsGameRun()) skillHurtProtectedTime -= Time::delta;
  hadRunAfteredInCurFrame = false;
  if (!aiFSMs.empty()) updateGraphPause();
  if (isNeedAwake && !isAwaked) requestWakeUpShot();
}

void MonsterControl::updateGraphPause() {
  bool isPaused = monsterTimeScale() == 0;
  // Writes `paused` only when the clock stops or starts again, so changes made to a graph's pause
  // in between aren't overwritten each frame.
  if (std::exchange(hadPaused, isPaused) == isPaused) return;
  for (auto& fsm : aiFSMs)
    if (fsm.aiFSM) fsm.aiFSM->paused = isPaused;
}

Ref<SceneObject> shooterOf(Ref<Object> sender) {
  auto part = as<Component>(sender);
  return part ? Ref<SceneObject>(&part->object()) : as<SceneObject>(sender);
}
void MonsterControl::OnFindPlayer(Ref<Object> sender, const GameEvent&) {
  auto shooter = shooterOf(sender);
  if (isAwaked || !monsterTrans || !shooter) return;
  // A shooter exactly at `AwakeDistance` still wakes the monster. One farther away leaves it
  // asleep, and the next event is checked afresh.
  if (distance(shooter->position(), monsterTrans->position()) > AwakeDistance) return;
  isAwaked = true;
  SetFsmBool("被惊醒", true);
  if (idleMoveComponent) idleMoveComponent->enabled = true;
}

// ---- Removal ----------------------------------------------------------------------------------------
void MonsterControl::AddDieCount() {
  if (std::exchange(isBornInWave, false) && MonsterManager::Instance) ++MonsterManager::Instance->monsterRemovedNum;
}

void MonsterControl::stopGraphs() {
  for (auto& fsm : aiFSMs) {
    if (!fsm.aiFSM) continue;
    // Makes a reused monster's graphs begin from their start when `ResetAiFSMsEnable` enables
    // them, not where the last life ended.
    fsm.aiFSM->restartsOnEnable = true;
    fsm.aiFSM->stop();
    fsm.aiFSM->setEnabled(false);
  }
}
void MonsterControl::reportDeath() {
  GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(Ref<MonsterControl>(this)));
  if (auto level = LevelModelManager::Instance()) level->lastDieMonsterPos = model().position();
}

void MonsterControl::RecycleAsset() {
  // The flag is set before the death is reported, so a listener that removes the monster again has
  // no effect.
  if (std::exchange(isRemoved_, true)) return;
  stopGraphs();
  HideWeakPoints();
  if (targetTrans && !targetTrans->isSelfActive()) targetTrans->setActive(true);
  if (isBoss) {
    GameDataManager::addVal(G_DataType::Kill_NPC_Batter, 1);
    bossBar.hide();
  }
  // Reported before `leave`, while the monster is still in place and its position can be stored as
  // the last death.
  reportDeath();
  leave();
}
// Sends no `MonsterDieEvent` and adds no boss kill. The wave still counts the monster as gone,
// because `leave` calls `AddDieCount`.
void MonsterControl::GiveUp() {
  if (std::exchange(isRemoved_, true)) return;
  stopGraphs();
  leave();
}
void MonsterControl::leave() {
  AddDieCount();
  if (!MonsterManager::Instance) return object().setActive(false);
  MonsterManager::Instance->RemoveMonster(this);
  MonsterManager::Instance->RemoveMonsterOutGround(&object(), 0);
}
void MonsterControl::RacycleAssetOutWave() {
  stopGraphs();
  // The order of the two tests matters: a monster that can explode returns before `isRemoved_` is
  // set, so `RecycleAsset` can still remove it later.
  if (bombRange > 0 || std::exchange(isRemoved_, true)) return;
  reportDeath();
  AddDieCount();
  if (MonsterManager::Instance) MonsterManager::Instance->RemoveMonsterOutGround(&object(), 0);
}

void MonsterControl::DoDropLogic() {
  auto drops = EnemyLostItemManager::instance;
  if (dropType == DropType::无 || dropItemId < 1 || dropItemNum < 1 || !drops) return;
  if (dropItemNum > int(drops->lostItemGroups.size())) return;
  auto figure = drops->lostItemGroups[size_t(dropItemNum) - 1];
  auto rig = CameraFollow::Instance;
  if (!figure) return;
  Vec3 place = dropItemPos ? dropItemPos->position() : model().position();
  // The pattern is turned with the camera, or left unrotated if there is none.
  figure->CreateItems(place, rig ? rig->object().rotation() : Quat(), dropType, dropItemId);
}

void MonsterControl::GameFinish(float delay, bool DontShowFinishCG) {
  RunKeeper::setCanPause(false);
  // The delayed call is made by name without arguments, so the choice waits in the member. If this
  // runs twice, both calls use the latest value.
  this->DontShowFinishCG = DontShowFinishCG;
  callLater("DoGameFinish", delay);
}
void MonsterControl::DoGameFinish() {
  if (auto level = LevelModelManager::Instance()) level->OnLevelEnd(DontShowFinishCG);
}

// ---- Behaviour graphs -------------------------------------------------------------------------------
void MonsterControl::SendEventByName(const std::string& eventname) {
  // Loops over a copy, since an event can run code that changes `aiFSMs` and would break a loop
  // over the list itself.
  for (auto& fsm : std::vector(aiFSMs))
    if (fsm.aiFSM) fsm.aiFSM->send(eventname);
}
template <class T> void MonsterControl::setVariable(HashedName name, const T& value) {
  for (auto& fsm : aiFSMs)
    if (fsm.aiFSM) fsm.aiFSM->setValue(name, value);
}
void MonsterControl::SetFsmSceneObject(HashedName name, Ref<SceneObject> value) { setVariable(name, value); }
void MonsterControl::SetFsmObject(HashedName name, Ref<Object> value) { setVariable(name, value); }
void MonsterControl::SetFsmFloat(HashedName name, float value) { setVariable(name, value); }
void MonsterControl::SetFsmBool(HashedName name, bool value) { setVariable(name, value); }
void MonsterControl::SetFsmVector3(HashedName name, Vec3 value) { setVariable(name, value); }
void MonsterControl::ResetAiFSMsEnable() {
  for (auto& fsm : aiFSMs)
    if (fsm.aiFSM) fsm.aiFSM->setEnabled(fsm.oriEnable);
}

void MonsterControl::AddMonsterPosFix() {
  OnSetFixTargetPos(model().position());  // used until the first position has been assigned
  if (!MonsterPosFixManager::instance) return;
  // The callback is tied to the monster's lifetime, so the manager can't reach a destroyed monster
  // through it.
  MonsterPosFixManager::instance->AddMonsterPosFixInfo(this, whileAlive(this, &MonsterControl::OnSetFixTargetPos));
}
void MonsterControl::RemoveMonsterPosFix() {
  if (MonsterPosFixManager::instance) MonsterPosFixManager::instance->RemoveMonsterPosFixInfo(this);
}
void MonsterControl::OnSetFixTargetPos(Vec3 tpos) { SetFsmVector3("修正目标位置", tpos); }

void MonsterControl::ThrowLittlrMonster() {
  VelkarLog::Log("扔小怪");
  if (!throwStonePrefab || !throwMonsterPos) return;
  auto thrown = world.copy(throwStonePrefab, throwMonsterPos->position(), throwMonsterPos->rotation());
  if (auto stone = thrown->get<BossBrumaxStoneCtrl>()) stone->Init({}, [] { VelkarLog::Log("OnStoneDestroy"); });
}
void MonsterControl::ShowTargetCross() {
  if (targetCross) targetCross->setActive(true);
}

// ---- Animation clips --------------------------------------------------------------------------------
void MonsterControl::ResetAnimationSpeed(float speed) {
  if (!anim) return;
  for (auto& state : anim->states()) state->speed = speed;
}
// If several clips play at once, as in a blend, the first in the player's order is taken.
static Ref<ClipState> playingState(Ref<ClipPlayer> animation) {
  if (!animation) return nullptr;
  for (auto& state : animation->states())
    if (state->isPlaying()) return state;
  return nullptr;
}
std::string MonsterControl::GetCurrentPlayingAnimationClip(Ref<ClipPlayer> animation) {
  auto state = playingState(animation);
  return state ? state->name : "";
}
void MonsterControl::UpdateAnimationSpeed(float speedRate) {
  if (!anim) anim = object().getInChildren<ClipPlayer>();
  // Changes just the clip that is playing now; one that starts later keeps its own speed, unlike
  // after `ResetAnimationSpeed`.
  if (auto state = playingState(anim)) state->speed = speedRate;
}

}  // namespace game
