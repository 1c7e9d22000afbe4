#include "game/obstacles/HeroView.h"

#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

std::optional<HeroView> HeroView::now() {
  auto hero = PlayerControl::Instance();
  if (!hero) return std::nullopt;
  auto road = GroundManager::Instance();
  return HeroView{hero->object().position(), hero->object().forward(), road && road->isReverse};
}

}  // namespace game
