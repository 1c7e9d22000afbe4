#include "game/ui/bridge/TvArrows.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "game/common/Common.h"
#include "game/ui/bridge/DataController.h"

namespace game {

static bool isTrueForAnyArrow(bool (*test)(Key)) {
  constexpr Key arrows[] = {Key::Up, Key::Down, Key::Left, Key::Right};
  return DataController::IsIPTV && std::ranges::any_of(arrows, test);
}
bool TvArrows::isAnyDown() { return isTrueForAnyArrow(&Input::isDown); }
bool TvArrows::wasAnyPressed() { return isTrueForAnyArrow(&Input::wasPressed); }

}  // namespace game
