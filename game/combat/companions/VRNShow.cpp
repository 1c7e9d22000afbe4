#include "game/combat/companions/VRNShow.h"

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Outline.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/level/QualityManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/LaserControl.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(VRNShow)

template <class T> static T at(const std::vector<T>& list, size_t i) { return i < list.size() ? list[i] : T(); }

// ---- Before the offer -------------------------------------------------------------------------------
void VRNShow::onEnable() {
  RunKeeper::hold(&object(), RunKeeper::Play | RunKeeper::PauseButton);
  playerModelCtrlList.clear();
  if (auto rig = CameraFollow::Instance) preCameraAttri = rig->currentParameterSet();
  if (cameraObj) cameraAnimator_ = cameraObj->getInChildren<Animator>(true);
  if (vrnPoses.size() < heroes || vrnShowPoses.size() < heroes - 1)
    Log::warning(object().name + " doesn't have a position for every hero");
  startRoutine(ShowVrnsBeforeCall());
}

void VRNShow::highlight(bool isOn) {
  if (QualityManager::lowGraphicsLevel) return;
  if (auto rig = CameraFollow::Instance) {
    rig->useHighlight = isOn;
    if (rig->highlightEffect) rig->highlightEffect->setEnabled(isOn);
  }
  for (auto& hero : playerModelCtrlList)
    if (auto outline = hero ? hero->get<Outline>() : nullptr) outline->setEnabled(isOn);
}

Ref<PlayerModelController> VRNShow::addHero(int role, Ref<SceneObject> pose, bool mayBePooled) {
  std::string name = "Player_" + std::to_string(role + 1);
  auto pools = SpawnManager::Instance();
  auto figure = mayBePooled && pools ? pools->GetPlayerModelFromPool(name) : nullptr;
  if (!figure) figure = spawn("Players/" + name, Vec3::zero, Quat::identity);
  auto hero = figure ? figure->get<PlayerModelController>() : nullptr;
  if (!hero) return nullptr;
  figure->setActive(true);
  figure->setParent(pose, true);
  figure->setLocalPosition({});
  figure->setLocalRotation({});
  hero->roleIndex = role;
  hero->InitAniControl();
  hero->PlayFlyWait(mayBePooled ? float(role) * 0.1f : 0);
  playerModelCtrlList.push_back(hero);
  return hero;
}

Routine VRNShow::ShowVrnsBeforeCall() {
  if (auto player = PlayerControl::Instance()) player->isInCutScene.hold(&object());
  playerId = GameDataManager::getCurrentRoleIndex();
  highlight(true);
  size_t place = 0;
  for (int role = 0; role < heroes; ++role) {
    if (role == playerId) continue;
    auto pose = at(vrnShowPoses, place++);
    auto hero = pose ? addHero(role, pose, true) : nullptr;
    if (hero && !QualityManager::lowGraphicsLevel) {
      auto outline = hero->object().getOrAdd<Outline>();
      outline->colour = at(outColors, size_t(role));
      outline->refresh();
    }
    co_await nextFrame();
  }
  co_await seconds(double(camerarottime));
  auto answered = whileAlive(this, &VRNShow::DoAfterChoose);
  if (KVUIInterface::instance) KVUIInterface::instance->ShowGameGifts(answered);
}

// ---- After the offer --------------------------------------------------------------------------------
void VRNShow::DoAfterChoose(bool bought) {
  highlight(false);
  if (bought) {
    DoVRNFlyOut();
    startRoutine(ShowVrns());
  } else {
    restoreCamera();
    callLater("DoDontBuy", 1.5);
  }
}

void VRNShow::restoreCamera() {
  if (auto rig = CameraFollow::Instance) rig->restoreParameterSet(preCameraAttri);
}

void VRNShow::DoDontBuy() { finish(); }

void VRNShow::finish() {
  startParticle = false;
  if (auto ships = ShipsControl::instance) ships->object().setActive(true);
  RunKeeper::release(&object());
  destroy(Ref(&object()));
}

void VRNShow::DoVRNFlyOut() {
  for (auto& hero : playerModelCtrlList) {
    if (!hero) continue;
    hero->PlayFlyOut();
    auto pose = hero->object().parent();
    if (auto flight = pose ? pose->get<ClipPlayer>() : nullptr) flight->play();
  }
}

// ---- The gathering ----------------------------------------------------------------------------------
Routine VRNShow::ShowVrns() {
  co_await seconds(1);
  startParticle = false;
  if (cameraObj) cameraObj->setActive(true);
  if (auto ships = ShipsControl::instance) ships->object().setActive(false);  // hides the hero, his pet and his scooter
  restoreCamera();
  addHero(playerId, at(vrnPoses, size_t(playerId)), false);
  moveHeroesToPoses();
  co_await nextFrame();
  for (size_t i = 0; i < playerModelCtrlList.size(); ++i) {
    auto hero = playerModelCtrlList[i];
    if (!hero) continue;
    hero->object().setActive(true);
    hero->PlayShow();
    auto pose = hero->object().parent();
    if (auto entrance = pose ? pose->get<ClipPlayer>() : nullptr) entrance->play();
    co_await seconds(double(at(showIntervals, i)));
  }
  co_await seconds(double(waitTime));
  for (auto& hero : playerModelCtrlList)
    if (hero) hero->PlayEquipSkillAni();
  co_await seconds(double(skillPreTime));
  shootLasers();
  co_await seconds(double(GatherEffectDelayTime));
  ShowGatherEffect();
  if (cameraAnimator_) cameraAnimator_->setTrigger("ShowGatherTrigger");
  co_await seconds(double(GatherEffectTime));
  auto boss = GetBoss();
  shootBeam(boss);
  startParticle = true;
  co_await seconds(double(skillShowTime));
  // Only the floating boss has an `OnForceDead` method.
  if (boss && !boss->object().send("OnForceDead", Need::None)) boss->OnForceKilled();
  finish();
}

void VRNShow::moveHeroesToPoses() {
  std::erase(playerModelCtrlList, nullptr);
  std::sort(playerModelCtrlList.begin(), playerModelCtrlList.end(),
            [](auto& a, auto& b) { return a->roleIndex < b->roleIndex; });
  for (auto& hero : playerModelCtrlList) {
    auto pose = at(vrnPoses, size_t(hero->roleIndex));
    if (!pose) continue;
    hero->object().setParent(pose, true);
    hero->object().setLocalPosition({});
    hero->object().setLocalRotation({});
    hero->object().setActive(false);
  }
}

static void aim(Ref<SceneObject> beam, Vec3 target) {
  beam->lookAt(target);
  if (auto laser = beam->get<LaserControl>()) laser->init(distance(beam->position(), target));
}

void VRNShow::shootLasers() {
  for (auto& hero : playerModelCtrlList) {
    auto prefab = hero ? at(skillLaserPrefabs, size_t(hero->roleIndex)) : nullptr;
    if (!prefab || !LaserGatherPoint) continue;
    auto gun = at(hero->BulletEmitters, 0);
    auto muzzle = gun && gun->launchportTrans ? gun->launchportTrans : Ref<SceneObject>(&hero->object());
    aim(world.copy(prefab, muzzle->position(), Quat()), LaserGatherPoint->position());
  }
}

void VRNShow::ShowGatherEffect() {
  if (!LaserGatherEffect || !LaserGatherPoint) return;
  auto effect = copy(LaserGatherEffect, LaserGatherPoint);
  effect->setLocalPosition({});
  effect->setLocalRotation({});
}

void VRNShow::shootBeam(Ref<MonsterControl> boss) {
  if (!allLaserPrefab || !LaserGatherPoint) return;
  Vec3 from = LaserGatherPoint->position(), target = from + LaserGatherPoint->forward() * 20;
  if (boss) {
    auto heart = boss->monsterCenterTrans ? boss->monsterCenterTrans : boss->monsterTrans;
    target = heart ? heart->position() : boss->object().position();
  }
  aim(world.copy(allLaserPrefab, from, Quat()), target);
}

Ref<MonsterControl> VRNShow::GetBoss() {
  if (!MonsterManager::Instance) return nullptr;
  for (auto& monster : MonsterManager::Instance->monsters)
    if (monster && monster->isBoss) return monster;
  return nullptr;
}

void VRNShow::onLateFrame() {
  if (!startParticle) return;
  for (auto& hero : playerModelCtrlList)
    if (hero) hero->UpdateEquipSkillParicle();
  auto player = PlayerControl::Instance();
  if (player && player->playerModelCtrl) player->playerModelCtrl->UpdateEquipSkillParicle();
}

}  // namespace game
