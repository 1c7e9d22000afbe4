// Counts the adverts that were shown successfully, and reports all results to the analytics services.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

struct EventData;

struct VideoEvents {
  static void onShow(int position, const EventData&);
  static void onPlayResult(bool wasSeen, int position, const EventData&);
  // Counts the videos that the player has watched so far. Videos watched after midnight don't count if the game was
  // started before midnight. When the count reaches certain values, such as 7 or 10, this is reported once per
  // installation.
  static void checkIsVideoLiker(const std::string& network, AdType pool);
};

}  // namespace game
