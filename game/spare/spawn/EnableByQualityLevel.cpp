/*
 * Looks up the device's quality level in `enableLevels` when enabled; a level without an entry
 * hides the object.
 */
#include "game/spare/spawn/EnableByQualityLevel.h"

#include "engine/platform/Device.h"

namespace game {

REGISTER(EnableByQualityLevel)

void EnableByQualityLevel::onEnable() {
  auto level = size_t(Device::quality);
  object().setActive(level < enableLevels.size() && enableLevels[level]);
}

}  // namespace game
