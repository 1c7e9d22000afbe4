// What the server's configuration says of adverts.
#pragma once
#include <map>
#include <memory>

#include "engine/core/Names.h"
#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

// The kind of an advert and of the pool it waits in. The members' names are part of stored keys.
ENUM(AdType, Null = -1, AD, Video, Banner, ScreenVideo, NativeModel, NatveRendering, OpenScreen, InformationFlow,
     FloatIcon)
std::string getAdName(AdType pool);  // as the analytics know it

struct AdDetail {  // an advert unit: one place of a network from which films or pictures come
  RECORD(AdDetail, mAdPlat, mAdUnitECPM, mAdUnitLimit, mAdUnitType, mAdAppID, mAdAppKey, mAdUnitID, bottom, bgColor,
         offsetX, offsetY)
  std::string mAdPlat;    // the network
  float mAdUnitECPM = 0;  // what it earns: the best of a pool go first
  int mAdUnitLimit = 0;   // shows a day
  AdType mAdUnitType = AdType::Null;
  std::string mAdAppID, mAdAppKey, mAdUnitID;
  bool bottom = false;  // a banner's place and background, as it was last asked for
  std::string bgColor, offsetX, offsetY;

  Json toJson(AdType pool) const;  // comes back with each event of this unit
};
using AdRef = std::shared_ptr<AdDetail>;  // one object a unit, wherever it is listed
using AdList = std::vector<AdRef>;
using AdPools = std::map<AdType, AdList>;

struct AdCoverParam {  // the rules of a place in the game, its "position"
  RECORD(AdCoverParam, position, mPushRate, maxPlayTimeOneDay)
  int position = 0;
  int mPushRate = 0;  // percent of the requests for an interstitial that show one
  int maxPlayTimeOneDay = 0;
};

}  // namespace game
