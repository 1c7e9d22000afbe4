// Properties and settings of the device on which the program runs. For the size of the window, see `Picture::size`.
#pragma once
#include <limits>
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace engine {

struct Device {
  RECORD(Device, sleepTimeout, frameRate, quality, memory, graphicsMemory, graphicsName, dpi, isOnline, openPage,
         lastPage)

  // ---- Settings ----
  static constexpr int never = std::numeric_limits<int>::max();
  static inline int sleepTimeout = 0;  // `never` keeps the screen on; otherwise, the device's own setting applies
  static inline int frameRate = 60;    // approximate maximum number of frames per second
  static inline int quality = 0;       // graphics level, counted from 0; has no effect on the engine itself

  // ---- Properties ----
  static int memory;                        // megabytes
  static inline int graphicsMemory = 1024;  // megabytes
  static inline std::string graphicsName;
  static inline float dpi = 160;
  static inline bool isOnline = true;  // whether the device is connected to a network

  // Opens a web page in the system's browser. Returns false if this fails or if the address isn't http or https. If
  // there is no window, only `lastPage` is set.
  static bool openPage(const std::string& address);
  static inline std::string lastPage;  // the last web address that was passed to `openPage`
};

}  // namespace engine
