#include "game/spawn/ground/RainbowManger.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/camera/CameraFadeControl.h"
#include "game/run/movement/Master.h"
#include "game/run/player/Healthy.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(RainbowManger)

void RainbowManger::EnterRainbowRoad() {
  if (isInRainbow) return;
  openSpc = isInRainbow = true;
  startRoutine(ShowWhiteFlash());
}

void RainbowManger::ExitRainbowRoad() {
  if (!isInRainbow) return;
  openSpc = isInRainbow = false;
  if (Healthy::instance) Healthy::instance->SetInvincible(5);
  startRoutine(ShowWhiteFlash());
}

// Waits for this many seconds. Pauses don't count.
static Routine waitExcludingPauses(float seconds) {
  for (; seconds > 0; co_await nextFrame())
    if (Master::IsGameRun()) seconds -= Time::delta;
}
Routine RainbowManger::ShowWhiteFlash() {
  if (KVUIInterface::instance) KVUIInterface::instance->ShowBlankView(3);
  Routine before = waitExcludingPauses(0.6f);
  co_await std::move(before);
  CameraFadeControl::Show(Colour::white, 0.4f, 0.1f, false);
  Routine fade = waitExcludingPauses(0.4f);
  co_await std::move(fade);
  if (auto road = GroundManager::Instance()) road->EnterRainbowRoad(openSpc);
  CameraFadeControl::Show(Colour::white, 0.5f, 0, true);
}

std::optional<MapConfig> RainbowManger::GetGoldLevelMapConfig(int sceneID) const {
  if (sceneID < 1 || sceneID > int(GoldLevels.size())) {
    Log::error("scene " + std::to_string(sceneID) + " has no gold pieces");
    return {};
  }
  auto pieces = splitText(GoldLevels[size_t(sceneID) - 1], ',');
  auto& piece = pieces[size_t(Random::range(0, int(pieces.size())))];
  auto fields = splitText(piece, '_');
  MapConfig gold;
  gold.sceneID = sceneID;
  gold.decorationID = 1;
  if (fields.size() >= 2 && readText(gold.mapID, fields[0]) && readText(gold.obstacleID, fields[1])) return gold;
  Log::error("scene " + std::to_string(sceneID) + ": '" + piece + "' isn't a valid gold piece; expected 'map_layout'");
  return {};
}

}  // namespace game
