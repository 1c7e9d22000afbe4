// Pages that the server has opened now and then, one after another: entries "page_count_percentage_type" of its parameter
// "PackagePushManage".
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

struct PushShowPage {
  RECORD(PushShowPage, pageId, showCount, showPercentage, pageType)
  PushShowPage() = default;
  explicit PushShowPage(const std::string& entry);  // never shown if it isn't one
  int pageId = 0;                                   // the page that asks
  int showCount = 0;                                // how often it may still open
  int showPercentage = 0;                           // how likely
  int pageType = 0;                                 // what opens
};

}  // namespace game
