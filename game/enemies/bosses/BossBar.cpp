/*
 * Switches the screen and the music over to a boss fight and back. `isShown_` makes sure that
 * repeated calls of `show` or `hide` switch only once, so the goal and the music aren't touched
 * again. The health goes straight to the interface and isn't stored here.
 */
#include "game/enemies/bosses/BossBar.h"

#include "engine/sound/AudioSource.h"
#include "game/run/level/RunKeeper.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

static void playBossMusic() {
  constexpr float bossMusicVolume = 0.3f;
  auto music = MusicManager::instance;
  if (!music || !music->isMusic || !music->audioGame) return;
  music->PlayBackgroundMusicGame("Boss背景音乐", true, true);
  music->audioGame->volume = bossMusicVolume;
}

void BossBar::show(float health, BossType type) {
  // Runs before the check below, so another call still refreshes the bar. The given health also
  // serves as the maximum, which makes the bar full.
  update(health, health, type);
  if (std::exchange(isShown_, true)) return;
  playBossMusic();
  needResumeTargetProgress = KVUIInterface::HideGoal();
}
void BossBar::update(float health, float full, BossType type) const {
  // The last hit may have made the health negative.
  if (KVUIInterface::instance) KVUIInterface::instance->SetBossHealth(std::max(health, 0.f), full, type);
}
void BossBar::hide() {
  if (!std::exchange(isShown_, false)) return;
  if (KVUIInterface::instance) KVUIInterface::instance->HideBossHealth();
  if (needResumeTargetProgress) KVUIInterface::ShowGoal();
  if (MusicManager::instance && !RunKeeper::hasEnded()) MusicManager::instance->PlayBGM();
}

}  // namespace game
