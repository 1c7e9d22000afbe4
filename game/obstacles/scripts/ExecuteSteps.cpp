// Executes the steps of a level script.
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "engine/motion/Clocks.h"
#include "game/camera/CameraEffects.h"
#include "game/camera/CameraFadeControl.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/weapons/ChangeShootAttri.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/enemies/waves/SimpleCreateMonster.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/scripts/OtherAniEvent.h"
#include "game/obstacles/triggers/RoadChooser.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/SkillManager.h"
#include "game/services/logs/LogSender.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/Obstacles.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/RunScreens.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

static void sendAnimatorEvent(Ref<Object> sender, AnimatorEventType type, int param = 0, float secondParam = 0) {
  GameEventDispatcher::dispatcherEvent(sender, AnimatorEvent(type, param, secondParam));
}
static void setRunningBackwards(PlayerControl& hero, bool isReverse) {
  if (auto road = GroundManager::Instance()) road->ReverseMoveDirection(isReverse);
  hero.StartRunBack(isReverse);
}
static void changePath(int id) {
  auto road = GroundManager::Instance();
  if (!road || !road->curGround) return;
  road->curGround->SetTrackNode(id);
  road->curGround->ResetStartNodeId();
}
static void teach(const ExecuteConfigInfoData& step) {
  auto tutorial = TutorialManager::Instance();
  if (!tutorial) return;
  if (step.gesture != Gesture::ShowTip && step.gesture != Gesture::None) tutorial->ShowTutorial(step.gesture, nullptr);
  tutorial->ShowTutorialTip(LanguageManager::GetString(step.tutorialTextString), step.tutorialShowTime);
}
static void sendLog(const ExecuteConfigInfoData& step) {
  if (auto level = LevelModelManager::Instance())
    LogSender::Press("第" + std::to_string(level->levelID) + "关:" + step.aniname, step.cameraName);
}
static void sendEventToMonsters(int id, const std::string& event) {
  if (!MonsterManager::Instance) return;
  auto all = MonsterManager::Instance->monsters;  // a copy, because the event may remove a monster
  for (auto& monster : all)
    if (monster && monster->monsterID == id) monster->SendEventByName(event);
}

void ObstacleTrigger::Execute(const ExecuteConfigInfoData& step) {
  VelkarLog::Log("执行:" + toString(step.executeType));
  auto found = PlayerControl::Instance();
  auto rig = CameraFollow::Instance;
  if (!found) return;
  auto& hero = *found;
  switch (step.executeType) {
    using enum ObstacleExecuteType;
    // ---- The hero ----
    case 发送人物动画事件:
      sendAnimatorEvent(this, step.aniType, step.aniparam, step.aniSecondParam);
      if (step.aniType != AnimatorEventType::Up轴转向) return;
      playerUpRotAngle += step.aniparam;
      playerRotSpeed = step.aniSecondParam;
      return;
    case 修改人物移动速度: hero.currentSpeed = step.fixPlayerSpeed; return;
    case 人物停止:
      stopHero();
      if (step.durationTime <= 0) return RoleStandStop();
      return timeline->callAfter(step.durationTime, Ref<ObstacleTrigger>(this), &ObstacleTrigger::RoleStandStop);
    case 人物反向: return ChangeToPlayerReverse();
    case 反向跑: VelkarLog::Log("反向跑开始"); return setRunningBackwards(hero, true);
    case 正向跑: return setRunningBackwards(hero, false);
    case 开启人物随引导线旋转: hero.NeedSplineRunRot = true; return;
    case 关闭人物随引导线旋转: hero.NeedSplineRunRot = false; return;
    case 跟随人物移动: object().setParent(hero.trans, true); return object().setLocalPosition({});

    // ---- His weapons ----
    case 射击参数变化:
      if (changeShootAttir) changeShootAttir->StartUpdate();
      return;
    case 显示坦克: wasDriveOnTank = hero.playerModelCtrl->driveOnTank; return hero.playerModelCtrl->ShowTank();
    case 结束后是否用坦克: needUsetankAfterAll = true; return;
    case 结束后是否允许开火: needConfigFireEnable = true; return;
    case 允许开火: return hero.EnableBulletEmitter(true);
    case 停止开火: return hero.EnableBulletEmitter(false);
    case 切换到自由射击: return ChangeToFreeModel();
    case 开始跑酷:
      hero.isShootMode = false;
      if (ShootCanvas::instance) ShootCanvas::instance->HideCross();
      return;
    case 开始射击: hero.isShootMode = true; return;
    case 射击不检测无UV路段: hero.ShootDontCheckNoUV = true; return;
    case 射击检测无UV路段: hero.ShootDontCheckNoUV = false; return;

    // ---- Monsters ----
    case 简单出怪:
      if (simpleCreaterMonster) simpleCreaterMonster->StartUpdate();
      return;
    case 复杂出怪: return startWaves();
    case 结束复杂生怪: return AfterMonsterGenFinish(0);
    case 停下来消灭特定怪物: return stopUntilTargetsKilled(step);
    case 发送怪物状态机事件: return sendEventToMonsters(step.ID, step.aniname);
    case 清除人物身后怪物:
      if (MonsterManager::Instance) MonsterManager::Instance->ClearMonsterBehindRole(step.aniSecondParam);
      return;

    // ---- The road ----
    case 分叉路选择:
      if (roadChooser) roadChooser->StartUpdate();
      return;
    case 显示障碍方案:
      if (auto layouts = object().getInParents<Obstacles>()) layouts->showAdditionalLayout(step.obstacleID);
      return;
    case 修改路径ID: return changePath(step.ID);
    case 发送其他动画事件:
      return GameEventDispatcher::dispatcherEvent(&object(), OtherAniEvent(step.ID, step.aniname, step.aniSecondParam));

    // ---- The camera and slow motion ----
    case 镜头切换: return changeCamera(step.cameraName);
    case 恢复摄像机参数:
      if (rig) rig->RestoreCameraAttri();
      return;
    case 启动摄像机展示: return startCameraFlight(step.pathID);
    case 慢镜头:
      timeScaleTimer = step.timeScaleTime;
      stopRoutine("StartSlowMotion");
      startRoutine(StartSlowMotion(step.timeScale));
      return;
    case 震屏:
      if (!rig) return;
      if (step.shakeIntensity != 0 && step.shakeTime != 0) return rig->ShakeCamera(step.shakeTime, step.shakeIntensity);
      return rig->ShakeCamera();
    case 停止射击镜头拉近效果:
      if (rig) rig->stopCameraFocus = true;
      return;
    case 启用射击镜头拉近效果:
      if (rig) rig->stopCameraFocus = false;
      return;
    case 相机淡入: return fade(step, true);
    case 相机淡出: return fade(step, false);
    case 开启镜头模糊:
      if (auto effects = CameraEffects::Instance)
        effects->OpenCameraBlur(step.aniSecondParam, step.durationTime, step.color, 1);
      return;
    case 关闭镜头模糊:
      if (auto effects = CameraEffects::Instance) effects->CloseCameraBlur();
      return;

    // ---- The level, warnings and tutorials ----
    case 关卡结束:
      if (hero.isShootMode) hero.EnableBulletEmitter(false);
      if (auto level = LevelModelManager::Instance()) level->OnLevelEnd(DontShowFinishCG);
      return;
    case 展示大礼包: return offerGifts();
    case 显示BOSS预警:
      if (KVUIInterface::instance) KVUIInterface::instance->ShowBossWarning();
      return;
    case 跑酷新手引导: return teach(step);
    case 射击新手引导: startRoutine(startShootingTutorial(step.shootTutorialStep)); return;
    case 结束跑酷新手引导:
      if (auto tutorial = TutorialManager::Instance()) tutorial->EndTutorial();
      return;
    case 发送游戏中日志: return sendLog(step);

    case 触发移动:  // these script steps have no effect
    case 人物正向:
    case 生成飞行怪: return;
  }
}

// ---- Stops ------------------------------------------------------------------------------------------
void ObstacleTrigger::stopHero() { mode_.begin(GameMode::Defense); }
void ObstacleTrigger::RoleStandStop() { mode_.end(); }
void ObstacleTrigger::DoPreGameMode() {
  if (!mode_.end()) return;
  GameEventDispatcher::dispatcherEvent(this, ClearBulletEvent());
}

static std::vector<int> parseIds(const std::string& text) {
  std::vector<int> ids;
  for (auto& piece : splitText(text, ',')) {
    int id = 0;
    if (piece.empty()) continue;
    if (readText(id, piece))
      ids.push_back(id);
    else
      Log::warning("the target IDs \"" + text + "\" of a level script aren't a list of numbers");
  }
  return ids;
}
void ObstacleTrigger::stopUntilTargetsKilled(const ExecuteConfigInfoData& step) {
  TargetIds = parseIds(step.TargetIDs);
  TargetNum = step.TargetNum;
  curKillNum = 0;
  if (auto layout = object().getInParents<ObstacleGroup>()) TargetNum = layout->showTargets(TargetIds, TargetNum);
  if (TargetNum == 0 && step.TargetNum > 0) return;  // all targets are already gone
  stopHero();
  PlayerControl::Instance()->ResetFireWave();
  if (wakeMonsterTime > 0)
    timeline->callAfter(wakeMonsterTime, Ref<ObstacleTrigger>(this), &ObstacleTrigger::AwakeMonsters);
  else
    AwakeMonsters();
}
void ObstacleTrigger::AwakeMonsters() { GameEventDispatcher::dispatcherEvent(&object(), MonsterAwakeEvent()); }

void ObstacleTrigger::OnTargetDie(Ref<Object>, const GameEvent& event) {
  if (TargetNum == 0) return;
  auto& died = static_cast<const MonsterDieEvent&>(event);
  if (!died.obstacleComp && !died.monsterCtrl) return;
  int id = died.obstacleComp ? died.obstacleComp->obstacleID : died.monsterCtrl->monsterID;
  for (int target : TargetIds) {
    if (target == id && ++curKillNum == TargetNum) DoPreGameMode();
  }
}

// ---- Free shooting ----------------------------------------------------------------------------------
void ObstacleTrigger::ChangeToFreeModel() {
  sendAnimatorEvent(this, AnimatorEventType::收起支架);
  if (playerUpRotAngle != 0) sendAnimatorEvent(this, AnimatorEventType::Up轴转向, -playerUpRotAngle, playerRotSpeed);
  auto& hero = *PlayerControl::Instance();
  if (needUsetankAfterAll && useTankAfterAll)
    hero.playerModelCtrl->ShowTank();
  else if (needUsetankAfterAll || !wasDriveOnTank)
    hero.playerModelCtrl->HideTank();
  applyFinalFireSetting();
  hero.ResetShootType();
  hero.UseTempBullet(nullptr, nullptr, false);
  hero.ShowShadow();
}
void ObstacleTrigger::ChangeToPlayerReverse() { sendAnimatorEvent(this, AnimatorEventType::人物反向); }

// ---- The camera -------------------------------------------------------------------------------------
void ObstacleTrigger::changeCamera(const std::string& name) {
  if (std::exchange(NextCameraChangeNeedStop, false)) return;
  auto hero = PlayerControl::Instance();
  for (auto& camera : changeCameraAttris)
    if (camera.configName == name) camera.StartUpdate(hero->playerModelCtrl->GetOriHeroScale());
}
void ObstacleTrigger::fade(const ExecuteConfigInfoData& step, bool isFadeIn) {
  CameraFadeControl::Show(step.color, step.durationTime, step.aniSecondParam, isFadeIn);
}

// ---- The gift offer ---------------------------------------------------------------------------------
void ObstacleTrigger::offerGifts() {
  auto hero = PlayerControl::Instance();
  if (!hero->CallAllVrnPrefab) return;
  auto screens = KVUIInterface::instance;
  if (!screens || screens->HasGotGameGifts() || !screens->IsShowGameGifts()) {
    NextCameraChangeNeedStop = true;
    return;
  }
  auto& model = *hero->playerModelCtrl->trans;
  auto show = copy(hero->CallAllVrnPrefab);
  show->setPosition(model.position());
  show->setForward(model.forward());
  RunKeeper::hold(show, RunKeeper::Play | RunKeeper::PauseButton);  // until the cutscene destroys itself
}

// ---- The shooting tutorial --------------------------------------------------------------------------
// Keys of the stored settings that mark a stage as completed, so that it isn't shown again.
static constexpr const char* stageKeys[] = {"TutorialStep_1", "TutorialStep_2", "TutorialStep_3"};

// Returns false while the skill that this tutorial stage teaches is blocked, for example by the pet's skill.
static bool isSkillReady(ShootTutorialStep stage) {
  auto screens = KVUIInterface::instance;
  if (stage == ShootTutorialStep::点击屏幕射击 || !screens) return true;
  auto& run = *screens->mInf;
  return stage == ShootTutorialStep::使用武器技能 ? run.IsCanUseWeaponSkill() : run.IsCanUsePlayerSkill();
}
Routine ObstacleTrigger::startShootingTutorial(ShootTutorialStep stage) {
  while (!isSkillReady(stage)) co_await nextFrame();
  DoShootTutorial(stage);
}
void ObstacleTrigger::DoShootTutorial(ShootTutorialStep stage) {
  static constexpr void (*ends[])() = {ShootTutorial_TouchFire_End, ShootTutorial_Skill_End, ShootTutorial_Weapon_End};
  if (size_t(stage) >= std::size(stageKeys) || Settings::getInt(stageKeys[size_t(stage)])) return;
  if (!KVUIInterface::ShowShootingGuide(stage, ends[size_t(stage)])) return;
  if (stage != ShootTutorialStep::点击屏幕射击) PlayerControl::Instance()->EnableBulletEmitter(false);
  if (auto skills = SkillManager::Instance(); skills && stage == ShootTutorialStep::使用武器技能)
    skills->needShowWeapon = true;
}

static void endTutorialStep(ShootTutorialStep stage) {
  auto hero = PlayerControl::Instance();
  if (stage != ShootTutorialStep::点击屏幕射击 && hero && hero->isShootMode) hero->EnableBulletEmitter(true);
  Settings::setInt(stageKeys[size_t(stage)], 1);
}
void ObstacleTrigger::ShootTutorial_TouchFire_End() { endTutorialStep(ShootTutorialStep::点击屏幕射击); }
void ObstacleTrigger::ShootTutorial_Skill_End() { endTutorialStep(ShootTutorialStep::使用耀晶杖技能); }
void ObstacleTrigger::ShootTutorial_Weapon_End() { endTutorialStep(ShootTutorialStep::使用武器技能); }

}  // namespace game
