#include "game/screens/shop/GiftsPushManager.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/common/gamedata/ItemID.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/MonthGiftScreens.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/SuitGift.h"
#include "game/services/centre/ServerData.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(GiftsPushManager)
REGISTER(GetFuLiBtn)

static StartUp pool(StartStep::GiftsPushManager, [] {
  if (GiftsPushManager::instance) GiftsPushManager::instance->InitGiftsPool();
});

static std::string nameOf(PushGiftType type) { return toString(type); }
static void logUnknownType(PushGiftType type) { VelkarLog::Error("没有发现该礼包类型 " + nameOf(type)); }

// ---- What the player already has -----------------------------------------------------------------
static std::string boughtKey(PushGiftType type) { return "giftIsbuyed" + std::to_string(int(type)); }
bool GiftsPushManager::giftIsbuyed(PushGiftType type) { return Settings::getInt(boughtKey(type)) == 1; }
void GiftsPushManager::SetGiftBuyed(PushGiftType type) { Settings::setInt(boughtKey(type), 1); }
bool GiftsPushManager::CheckGiftIsBuy(PushGiftType type) const {
  switch (type) {
    case PushGiftType::RoleGift: return RoleManager::instance().IsAllRoleUnlock();
    case PushGiftType::NewbieGift: return DataController::IsIos || !KVUIInterface::UINewPlayerGifFirst;
    case PushGiftType::ExclusiveGift: return DataController::IsBoughtZhuanshuGift();
    case PushGiftType::RobotGift: return isOwned(int(ItemID::RideShard));
    case PushGiftType::PetGift: return PetManager::SharedPetManager()->IsAllPetGot();
    case PushGiftType::超惠礼包:
      return !DataController::IsShowSuperPrivilegeGift() || DataController::IsSuperPrivilegeBought();
    case PushGiftType::联通包月礼包: return DataController::IsIos || !GiftCMPayMonthlyUI::IsCanShow();
    case PushGiftType::FreeDiamondGift: return !DataController::IsIos;
    default: return logUnknownType(type), true;
  }
}

void GiftsPushManager::InitGiftsPool() {
  m_CanBuyGiftsPool.clear();
  for (int type : m_GiftsPool)
    if (!CheckGiftIsBuy(PushGiftType(type))) m_CanBuyGiftsPool.push_back(PushGiftType(type));
}
PushGiftType GiftsPushManager::GetRandomPushGift(PushGiftType type) const {
  std::vector<PushGiftType> others;
  for (auto other : m_CanBuyGiftsPool)
    if (other != type && !CheckGiftIsBuy(other)) others.push_back(other);
  return others.empty() ? PushGiftType::None : others[size_t(Random::range(0, int(others.size())))];
}

// ---- When a page is shown ------------------------------------------------------------------------
std::vector<GiftsPushManager::Entry> GiftsPushManager::entriesForPage(int pageId) const {
  std::vector<Entry> all;
  for (auto& text : splitText(m_ServerString, ',')) {
    auto fields = splitText(text, '_');
    bool isGood = true;
    auto number = [&](size_t i) {
      int value = 0;
      isGood = isGood && i < fields.size() && readText(value, fields[i]);
      return value;
    };
    if (number(1) == pageId) all.push_back({PushGiftType(number(0)), number(2), number(3)});
    if (!isGood) return VelkarLog::Error("invalid entry in ShowGiftsbox:", text), std::vector<Entry>();
  }
  return all;
}
void GiftsPushManager::CheckIsShowGift(int pageId) {
  m_PageId = pageId;
  m_ServerString = Is_Test ? m_test : ServerData::GetStringParam("ShowGiftsbox", "");
  if (m_ServerString.empty()) return;
  stopRoutine("showGifts");  // it may still be opening the packs of the previous page
  m_ShowGiftList.clear();
  for (auto& entry : entriesForPage(pageId))
    if (!choose(entry)) return m_ShowGiftList.clear();
  if (!m_ShowGiftList.empty()) startRoutine(showGifts());
}
bool GiftsPushManager::choose(const Entry& entry) {
  auto type = CheckGiftIsBuy(entry.type) ? GetRandomPushGift(entry.type) : entry.type;
  if (type == PushGiftType::None) return false;
  int& times = m_ShowGiftTimes[nameOf(entry.type) + "_" + std::to_string(m_PageId)];
  if (times >= entry.maxShowCount || Random::range(0, 100) > entry.chance) return true;
  m_ShowGiftList.push_back(type);
  ++times;
  return true;
}
Routine GiftsPushManager::showGifts() {
  auto newbie = std::ranges::find(m_ShowGiftList, PushGiftType::NewbieGift);
  if (newbie != m_ShowGiftList.end())
    std::rotate(newbie, newbie + 1, m_ShowGiftList.end());  // opened last, so that it is on top
  for (size_t i = 0; i < m_ShowGiftList.size(); ++i) {
    co_await nextFrame();
    ShowGift(m_ShowGiftList[i]);
  }
}

void GiftsPushManager::ShowGift(PushGiftType type) {
  int depth = priorityAbove(1500);
  bool isBought = giftIsbuyed(type);
  switch (type) {
    case PushGiftType::RoleGift: return isBought ? void() : jueselibao::Show(depth);
    case PushGiftType::NewbieGift: return isBought ? void() : LittleGiftPanel::Show(depth);
    case PushGiftType::ExclusiveGift: return zhuanshulibao::Show(depth);
    case PushGiftType::RobotGift: return isBought ? void() : RobotGiftPanel::Show(nullptr, depth);
    case PushGiftType::PetGift: return isBought ? void() : chongwulibao::Show(depth);
    case PushGiftType::超惠礼包: return SuperPrivilegeGift::Show(depth);
    case PushGiftType::联通包月礼包: return void(showPanel(PanelNames::GiftCUPayMonthlyUI(), priorityAbove(1000)));
    case PushGiftType::FreeDiamondGift: return FreeDiamondGiftPanel::Show(depth);
    default: return logUnknownType(type);
  }
}

}  // namespace game
