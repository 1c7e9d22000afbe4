// The advert configuration from the server: advert units, and rules for each place in the game that requests adverts.
#pragma once
#include <map>
#include <memory>

#include "engine/core/Names.h"
#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

// The type of an advert. It also identifies a pool: the list of advert units from which a requested advert is chosen.
// The names occur in saved data, so don't change them.
ENUM(AdType, Null = -1, AD, Video, Banner, ScreenVideo, NativeModel, NatveRendering, OpenScreen, InformationFlow,
     FloatIcon)
std::string getAdName(AdType pool);  // the pool's name in analytics events

// An advert unit: a slot of an advertising network from which adverts can be loaded.
struct AdDetail {
  RECORD(AdDetail, mAdPlat, mAdUnitECPM, mAdUnitLimit, mAdUnitType, mAdAppID, mAdAppKey, mAdUnitID, bottom, bgColor,
         offsetX, offsetY)
  std::string mAdPlat;    // name of the network
  float mAdUnitECPM = 0;  // revenue per thousand impressions; the units with the highest value are used first
  int mAdUnitLimit = 0;   // how many of the unit's adverts the player may watch per day
  AdType mAdUnitType = AdType::Null;
  std::string mAdAppID, mAdAppKey, mAdUnitID;
  // These fields only matter for banners. Each request sets `bottom` and `bgColor`. The offsets are never set.
  bool bottom = false;  // whether the banner is shown at the bottom of the screen
  std::string bgColor, offsetX, offsetY;

  Json toJson(AdType pool) const;  // sent to the advert service, which includes it in each event about the unit
};
using AdRef = std::shared_ptr<AdDetail>;  // copies of an AdList share its advert units
using AdList = std::vector<AdRef>;
using AdPools = std::map<AdType, AdList>;

// The rules for a position, which is a place in the game that requests adverts.
struct AdCoverParam {
  RECORD(AdCoverParam, position, mPushRate, maxPlayTimeOneDay)
  int position = 0;
  int mPushRate = 0;  // chance that a requested interstitial is shown, as a percentage
  // Daily limit for the adverts at this position. Requests are refused once it has been exceeded.
  int maxPlayTimeOneDay = 0;
};

}  // namespace game
