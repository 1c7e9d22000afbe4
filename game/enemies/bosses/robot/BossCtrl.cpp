#include "game/enemies/bosses/robot/BossCtrl.h"

#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "game/combat/pickups/PickupSpawn.h"
#include "game/enemies/bosses/Thrown.h"
#include "game/enemies/bosses/robot/BossManager.h"
#include "game/enemies/bosses/robot/RobotBossCtrl.h"
#include "game/obstacles/HeroView.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/BossReports.h"

namespace game {

REGISTER(BossCtrl)

static int randomLane() { return Random::range(0, 3) - 1; }

// ---- Fight ------------------------------------------------------------------------------------------
void BossCtrl::onEnable() {
  state = BossState::InActive;
  isDefeated_ = false;
  coinList.clear();
  upTime = skillTime = 0;
  skillCD = Phase1MaxCD;
  if (auto hero = PlayerControl::Instance()) roadWidth = hero->roadWidth;
  if (anim) anim->play("move");
}

// Lets the road continue even if the boss hasn't been defeated. Otherwise, the same road piece would be repeated
// forever.
void BossCtrl::onDisable() {
  returnCoinsToPool();
  destroyAll(bombList);
  bossBar.hide();
  auto manager = BossManager::instance;
  if (isDefeated_ || !manager || manager->activeBoss != &object()) return;
  manager->activeBoss = nullptr;
  if (auto road = GroundManager::Instance()) road->groundType = GroundType::Normal;
}

void BossCtrl::Active() {
  state = BossState::Active;
  bossBar.show(float(Phase2health), BossType::Boss1);
}
void BossCtrl::ShowHealth(int robot) const { bossBar.update(float(robot), float(Phase2health), BossType::Boss1); }

void BossCtrl::onFrame() {
  auto hero = PlayerControl::Instance();
  if (!Master::IsGameRun() || !hero) return;
  speed = hero->GetCurrentSpeed();
  destroyPassed(bombList);
  act();
}

void BossCtrl::act() {
  switch (state) {
    case BossState::InActive: {
      auto hero = HeroView::now();
      if (hero && hero->distanceSquared(object().position()) < ActiveDistance * ActiveDistance) Active();
      return;
    }
    case BossState::Active:
      upTime += Time::delta;
      skillTime += Time::delta;
      if (skillTime >= skillCD) throwRow();
      if (upTime > Phase1Duration) open();
      return keepAhead(Phase1Disance);
    case BossState::Transform:
      upTime += Time::delta;
      if (upTime > Phase1Duration + TransformDuration) showRobot();
      return keepAhead(Phase2Disance);
    case BossState::Exit:  // keeps its distance, so that the hero doesn't run through the wreck
    case BossState::Phase2: return keepAhead(Phase2Disance);
    case BossState::Die: return leave();
    default: return;
  }
}

void BossCtrl::keepAhead(float distance) {
  constexpr float frame = 1 / 60.f;  // a constant, so that the correction doesn't depend on the frame rate
  if (auto hero = HeroView::now()) speed += (distance - hero->ahead(object().position())) * frame * adjustSpeed;
  object().translate(object().forward() * (speed * Time::delta), true);
}

void BossCtrl::open() {
  state = BossState::Transform;
  if (!anim) return;
  if (auto clip = anim->state("transform")) TransformDuration = clip->length();
  anim->play("transform");
}
void BossCtrl::showRobot() {
  state = BossState::Phase2;
  for (auto& part : {deck, robot})
    if (part) part->setActive(true);
  if (auto control = robot ? robot->get<RobotBossCtrl>() : nullptr) control->Init(this);
  if (anim) anim->play("move");
}

void BossCtrl::leave() {
  state = BossState::Exit;
  isDefeated_ = true;
  startRoutine(remove());
  if (reward) world.copy(reward, object().position(), object().rotation());
  if (auto hero = PlayerControl::Instance()) hero->EnableInput = true;
  if (BossManager::instance) BossManager::instance->EndBossRoad();
}
Routine BossCtrl::remove() {
  constexpr int blastCount = 10;
  for (int i = 0; i < blastCount; ++i) {
    blast(&object());
    co_await seconds(3. / blastCount);
  }
  for (int i = 0; i < 3; ++i) blast(nullptr);  // hides the moment when the boss disappears
  destroy(Ref(&object()));
}
void BossCtrl::blast(Ref<SceneObject> parent) {
  constexpr float size = 3.5f;
  Vec3 place = object().position() + Vec3::up * size + Random::pointInSphere() * size;
  if (wreckEffect) destroy(world.copy(wreckEffect, place, Quat(), parent), 1);
}

// ---- Throwing. Each throw fills all three lanes. ----------------------------------------------------
void BossCtrl::throwRow() {
  constexpr float easyDuration = 7;
  skillTime = 0;
  skillCD = clamp(skillCD - RecoverSpeed, Phase1MinCD, Phase1MaxCD);
  upTime <= easyDuration ? throwEasyPattern() : throwPattern();
  flipPattern();
}

void BossCtrl::throwEasyPattern() {
  auto hero = PlayerControl::Instance();
  int bombLane = hero && hero->character ? -hero->character->trackId : 0;
  placeBomb(bombLane, 0);
  int coin = randomLane();
  while (coin == bombLane) coin = randomLane();
  placeCoin(coin);
  placeCoin(-bombLane - coin);  // the remaining lane, because the three lane numbers add up to 0
}

void BossCtrl::throwPattern() {
  auto ones = std::count(roadObs.begin(), roadObs.end(), 1);
  if (ones >= 2) {
    placeBomb(0);
    if (Random::range(0, 2) == 0) {
      placeCoin(-1);
      return placeCoin(1);
    }
    int coin = Random::range(0, 2) == 0 ? -1 : 1;
    placeCoin(coin);
    placeBomb(-coin);
  } else if (ones == 1) {
    placeCoin(0);
    placeBomb(-1);
    placeBomb(1);
  }
}
void BossCtrl::flipPattern() {
  for (int& there : roadObs) there = there != 1;
}

Vec3 BossCtrl::lane(int offset) const { return object().position() + object().right() * (float(offset) * roadWidth); }
void BossCtrl::placeBomb(int offset, float height) {
  if (bomb) bombList.push_back(world.copy(bomb, lane(offset) + Vec3::up * height, bomb->rotation()));
}
void BossCtrl::placeCoin(int offset) {
  int id = Random::range(0, 5) ? 1 : Random::range(2, 5);
  auto pools = SpawnManager::Instance();
  auto coin = pools ? pools->GetSpawnObject(SpawnType::收集物, id) : nullptr;
  if (!coin) return;
  coin->setPosition(lane(offset) + Vec3{0, 0.5f, 0});
  coin->setRotation(Quat::fromEuler({90, 0, 0}));
  coin->setActive(true);
  if (auto pickup = coin->get<PickupSpawn>()) pickup->Init();
  coinList.push_back(coin);
}

void BossCtrl::returnCoinsToPool() {
  auto pools = SpawnManager::Instance();
  for (auto& coin : std::exchange(coinList, {}))
    if (coin && !coin->parent() && pools) pools->AddObjectToPool(coin);
}

}  // namespace game
