#include "game/screens/offers/GiftManager.h"

#include "engine/core/Text.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/StartUp.h"

namespace game {

REGISTER(GiftAttr)
REGISTER(GiftManager)

static StartUp start(StartStep::GiftManager, [] {
  if (GiftManager::instance) GiftManager::instance->Initialize();
});

void GiftAttr::init() {
  for (auto* content : {&GiftFirstBuy, &GiftContent})
    ConfigAnalyse::ChangeStringToItems(*content);  // throws an exception if the string is invalid
  if (!GiftContent.empty()) m_GiftContents = splitText(GiftContent, ',');
}
std::shared_ptr<Item> GiftAttr::Iitem() const { return ItemManager::instance->GetItem(itemID); }
bool GiftAttr::isGet() const { return Iitem()->Count() > 0; }

void GiftManager::LoadConfig() {
  std::vector<GiftAttr> rows;
  FileUtil::loadConfig(table, rows, this, &GiftManager::OnLoadConfig);
  rows = readRows(table, std::move(rows), &GiftAttr::init);
  if (rows.empty()) return VelkarLog::Error("wrong", "no valid rows in table", table);
  for (auto& row : rows) m_DicGiftAttr[row.itemID] = row;
}
void GiftManager::OnLoadConfig(const std::string& name) {
  if (name == table) LoadConfig();
}
const GiftAttr* GiftManager::GetGiftAttrBuyItemID(int itemId) const {
  auto found = m_DicGiftAttr.find(itemId);
  if (found != m_DicGiftAttr.end()) return &found->second;
  VelkarLog::Error("wrong", "item not found in table", table, itemId);
  return nullptr;
}

}  // namespace game
