/*
 * Decides on each visit to a page which pushed pages are due. The entries are read from the
 * server's parameter into pushPages when that list is empty, and their remaining counts are kept
 * there.
 */
#include "game/ui/bridge/PushShowPage.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/services/centre/ServerData.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(PushShowPage)

PushShowPage::PushShowPage(const std::string& entry) {
  auto parts = splitText(entry, '_');
  // Parsing into a separate object keeps a bad entry at its defaults. Its showCount of 0 then
  // makes UIOpenPageId skip it.
  PushShowPage read;
  if (parts.size() != 4 || !readText(read.pageId, parts[0]) || !readText(read.showCount, parts[1]) ||
      !readText(read.showPercentage, parts[2]) || !readText(read.pageType, parts[3]))
    VelkarLog::Error("显示页面数据格式错误");
  else
    *this = read;
}

void KVUIInterface::UIOpenPageId(int pageId) {
  if (pushPages.empty())
    if (auto entries = ServerData::GetStringParam("PackagePushManage", ""); !entries.empty())
      for (auto& entry : splitText(entries, ',')) pushPages.emplace_back(entry);
  constexpr int fightPage = 4;
  for (auto& page : pushPages) {
    // With a showPercentage of 30, a roll of 29 passes and a roll of 30 doesn't.
    if (page.pageId != pageId || page.showCount <= 0 || Random::range(0, 100) >= page.showPercentage) continue;
    auto levels = ModelLevelManager::instance();
    // Returns before the decrement, so these early visits use up no count.
    if (pageId == fightPage && levels && levels->lastLevelIndex() < 2) return;
    --page.showCount;  // opening the page `pageType` isn't implemented
  }
}

}  // namespace game
