#include "game/run/player/Footsteps.h"

#include "engine/physics/CapsuleMover.h"
#include "engine/sound/AudioSource.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(Footsteps)

static bool isCarried(const PlayerControl& hero) {
  const Character& now = *hero.character;
  bool isDriving = hero.playerModelCtrl && hero.playerModelCtrl->isDriver;
  return isDriving || hero.isOnPlatform() || now.isRide || now.isAutoMove || now.isDriverTiger || now.isClimp;
}

void Footsteps::onStart() {
  constexpr int kinds = 4;
  for (int i = 0; i < kinds; ++i) clips_.push_back(MusicManager::getAudioClip("脚步音效组", i));
}

void Footsteps::onFrame() {
  auto hero = PlayerControl::Instance();
  if (!hero || !hero->character) return;
  Vec3 place = hero->object().position(), moved = place - std::exchange(lastPosition_, place);
  if (Master::GameState != GameState::Running && Master::GameState != GameState::LevelComplete) return;

  // Times in the air of up to this many seconds are ignored, because the road is uneven.
  constexpr float maxIgnoredAirTime = 0.1f;
  constexpr float leap = 0.25f;  // seconds; minimum time in the air for a landing sound
  const Character& now = *hero->character;
  bool isLeaping = now.isJump || now.isFly || now.isBounce;
  bool isOnGround = hero->IsSplineRun() || now.characterController->isGrounded();
  if (isLeaping || !isOnGround) {
    airTime_ += Time::delta;
  } else if (std::exchange(airTime_, 0.f) >= leap) {
    distanceSinceStep_ = 0;
    MusicManager::PlayOneShotGame("落地音效", false, 0);
  }
  if (isLeaping || airTime_ > maxIgnoredAirTime || now.isRoll || now.isRollLoop || isCarried(*hero)) return;

  constexpr float stepsPerSecond = 4;  // when the hero runs at `startSpeed`
  const float stride = hero->startSpeed / stepsPerSecond;
  // The distance is limited, because the hero may have been teleported.
  distanceSinceStep_ += std::min(Vec3{moved.x, 0, moved.z}.length(), stride);
  if (distanceSinceStep_ < stride) return;
  distanceSinceStep_ -= stride;
  step();
}

void Footsteps::step() {
  auto& clip = clips_[size_t(steps++) % clips_.size()];
  if (auto music = MusicManager::instance; music && music->IsMusicOn()) music->audioGame->playOneShot(clip);
}

}  // namespace game
