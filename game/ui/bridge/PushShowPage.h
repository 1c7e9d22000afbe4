// An entry of the server's parameter "PackagePushManage": a page that is to be opened from time to time when the player
// visits another page. The format is "pageId_showCount_showPercentage_pageType". Opening pages isn't implemented yet;
// only `showCount` is decremented.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

struct PushShowPage {
  RECORD(PushShowPage, pageId, showCount, showPercentage, pageType)
  PushShowPage() = default;
  explicit PushShowPage(const std::string& entry);  // logs an error if the format is wrong
  int pageId = 0;                                   // the page that the player visits
  int showCount = 0;                                // how many more times the page `pageType` may be opened
  int showPercentage = 0;                           // probability in percent that `pageType` is opened on a visit
  int pageType = 0;                                 // the page to open
};

}  // namespace game
