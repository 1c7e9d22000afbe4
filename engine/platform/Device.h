// What the program may know and wish of the device it runs on. The screen's size is Picture::size().
#pragma once
#include <limits>
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace engine {

struct Device {
  RECORD(Device, sleepTimeout, frameRate, quality, memory, graphicsMemory, graphicsName, dpi, isOnline, openPage,
         lastPage)

  // ---- Wishes, which the window follows ----
  static constexpr int never = std::numeric_limits<int>::max();
  static inline int sleepTimeout = 0;  // seconds without a touch; `never`, or else as the device is set
  static inline int frameRate = 60;    // frames a second at most
  static inline int quality = 0;       // the level, from 0, by which scenes choose what they show

  // ---- Facts; the window finds them out ----
  static int memory;  // megabytes
  static inline int graphicsMemory = 1024;
  static inline std::string graphicsName;
  static inline float dpi = 160;
  static inline bool isOnline = true;  // some network is there

  // In the system's browser, if there is a window; http and https only.
  static bool openPage(const std::string& address);
  static inline std::string lastPage;  // the last one opened so
};

}  // namespace engine
