/*
 * Measures the device's memory and opens web pages through SDL.
 */
#include "engine/platform/Device.h"

#include <SDL.h>
#include <unistd.h>

#include "engine/core/Log.h"

namespace engine {

REGISTER(Device)

int Device::memory = int(double(sysconf(_SC_PHYS_PAGES)) * double(sysconf(_SC_PAGESIZE)) / (1 << 20));

bool Device::openPage(const std::string& address) {
  if (!address.starts_with("https://") && !address.starts_with("http://"))
    return Log::warning("not a web address: " + address), false;
  lastPage = address;
  return !SDL_WasInit(SDL_INIT_VIDEO) || SDL_OpenURL(address.c_str()) == 0;
}

}  // namespace engine
