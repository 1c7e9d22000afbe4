// What becomes of an advert on the screen: today's counters, and what the analytics hear.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

struct EventData;

struct VideoEvents {
  static void onShow(int position, const EventData&);
  static void onPlayResult(bool wasSeen, int position, const EventData&);
  // Counts the films seen on the day of a start; each mark they reach is reported once an installation.
  static void checkIsVideoLiker(const std::string& network, AdType pool);
};

}  // namespace game
