#include "game/run/level/QualityManager.h"

#include "engine/core/Program.h"
#include "engine/platform/Device.h"
#include "game/common/log/VelkarLog.h"
#include "game/services/centre/SDKManager.h"

namespace game {

REGISTER(QualityManager)

void QualityManager::onStart() {
  object().keepOnLoad();
  Device::sleepTimeout = Device::never;
  Device::frameRate = frameRate;
  VelkarLog::Log("QualityLevel:", Device::quality, "systemMemorySize:", Device::memory);
  if (isDebug) {
    isLow = true;
    return;
  }
  VelkarLog::Log("graphicsMemorySize:", Device::graphicsMemory);
  if (Program::platform == Platform::Desktop) {
    isLow = false;
    Device::quality = 3;
  }
  if (Device::graphicsMemory < 512) lowGraphicsLevel = true;
  bool isLowEndDevice = SDKManager::instance && SDKManager::instance->lowDevice;
  VelkarLog::Log("QualityLevel:", Device::quality, "isLow:", isLow, "lowDevice:", isLowEndDevice);
}

}  // namespace game
