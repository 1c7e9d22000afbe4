#include "game/enemies/bosses/brute/BrumaxArena.h"

#include "engine/motion/Animator.h"
#include "game/enemies/bosses/brute/BossBrumaxCtrl.h"
#include "game/road/maps/MapRandom.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(BrumaxArena)

static void arm(PlayerControl& hero, bool isArmed) {
  hero.attackCtrl->isEnableWeapon = isArmed;
  hero.isShootMode = isArmed;
  hero.EnableBulletEmitter(isArmed);
}

void BrumaxArena::onStart() { startRoutine(fight()); }

Routine BrumaxArena::fight() {
  boss_ = world.copy(bossPrefab, object().position(), object().rotation())->get<BossBrumaxCtrl>();
  auto hasAppeared = [this] { return !boss_ || boss_->stats > BossBrumaxStats::初始; };
  co_await until(hasAppeared);
  meet(*PlayerControl::Instance());
  auto hasEntered = [this] { return !boss_ || boss_->stats > BossBrumaxStats::出场; };
  co_await until(hasEntered);
  startRunningBackwards(*PlayerControl::Instance());
  auto isBeaten = [this] { return !boss_; };
  co_await until(isBeaten);
  stopRunningBackwards(*PlayerControl::Instance());
  co_await seconds(double(restTime));
  if (previousMapRandom_) GroundManager::Instance()->mapRandom = previousMapRandom_;
  auto control = GameControl::Instance();
  auto level = LevelModelManager::Instance();
  if (control && control->isLevelMode && level) level->OnLevelEnd(true);
}

void BrumaxArena::meet(PlayerControl& hero) {
  arm(hero, true);
  Master::SetGameMode(GameMode::Defense);
}

void BrumaxArena::startRunningBackwards(PlayerControl& hero) {
  auto road = GroundManager::Instance();
  if (auto fightMapRandom = get<MapRandom>()) {
    previousMapRandom_ = std::exchange(road->mapRandom, fightMapRandom);
    fightMapRandom->ResetMapRandom();
  }
  hero.RunBackAndFreeShoot();
  hero.StartRunBack(true);
}

void BrumaxArena::stopRunningBackwards(PlayerControl& hero) {
  GroundManager::Instance()->ReverseMoveDirection(false);
  hero.StartRunBack(false);
  arm(hero, false);
}

}  // namespace game
