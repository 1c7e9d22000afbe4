/*
 * Turns the server's advert configuration into pools of advert units and rules for positions, and
 * keeps the daily counts that are compared with the limits. LoadADConfig requests the text,
 * applyConfig picks the response, the cached copy or the default, and ParseADConfig fills
 * PushDataManager, sorts its pools and starts LoaderManager. The counts are stored by DataHelper
 * under keys that contain the day, so they start from 0 each day.
 */
#include "game/services/adverts/AdHelper.h"

#include <stdexcept>

#include "engine/core/Text.h"
#include "game/services/adverts/DataHelper.h"
#include "game/services/adverts/Handler.h"
#include "game/services/adverts/LoaderManager.h"
#include "game/services/adverts/LogHelper.h"
#include "game/services/adverts/Plat.h"

namespace game {

REGISTER(AdHelper)
REGISTER(PushDataManager)
REGISTER(AdDetail)
REGISTER(AdCoverParam)

static std::string trimmed(std::string_view s) {
  constexpr const char* blanks = " \t\r\n";
  auto from = s.find_first_not_of(blanks);
  // For "  ab ", `from` is 2 and the last character to keep is at 3, so 3 - 2 + 1 = 2 characters
  // remain. Text without such a character has to return early, because `substr` throws if it
  // starts at `npos`.
  return from == s.npos ? "" : std::string(s.substr(from, s.find_last_not_of(blanks) - from + 1));
}

// ---- Units ---------------------------------------------------------------------------------------
std::string getAdName(AdType pool) {
  static constexpr const char* names[] = {"ScreenAd",    "Video",        "Banner", "ScreenVideo",
                                          "NativeModel", "NativeRender", "OpenAd"};
  // Null is -1 and turns into a huge index, so one comparison catches it as well as the types
  // after OpenScreen, such as InformationFlow with 7.
  auto i = size_t(pool);
  return i < std::size(names) ? names[i] : "unkown";
}
Json AdDetail::toJson(AdType pool) const {
  return Json::object()
      .set("channel", mAdPlat)
      .set("ecpm", double(mAdUnitECPM))
      .set("limit", mAdUnitLimit)
      .set("unitType", int(mAdUnitType))
      .set("appId", mAdAppID)
      .set("appKey", mAdAppKey)
      .set("unit", mAdUnitID)
      .set("pool", int(pool));
}

// ---- Loading the configuration -------------------------------------------------------------------
void AdHelper::report(const std::string& message) {
  PlatManager::CurrentPlat().SendKVLog("AdConfig", AdType::Null, 0, message, "");
}
void AdHelper::LoadADConfig() {
  constexpr int maxRequests = 3;
  // Ends the retries that applyConfig schedules: after three requests, a further call just reports
  // "empty".
  if (mAdReloadTimes >= maxRequests) return report("empty");
  ++mAdReloadTimes;
  PlatManager::CurrentPlat().GetAdConfig([](const std::string& text) {
    // ParseADConfig catches its own exceptions and reports them as "e2", so "e1" stands for errors
    // in the steps around it.
    try {
      applyConfig(text);
    } catch (const std::exception& e) {
      LogHelper::logAlways(e.what());
      report(std::string("e1:") + e.what());
    }
  });
}
void AdHelper::applyConfig(std::string text) {
  constexpr const char* cache = "ad_config_cache_pre";
  // A response replaces the cached copy before it is parsed. An empty response falls back to that
  // copy and then to the platform's default. If these are empty too, another request follows after
  // 30 seconds.
  if (!text.empty())
    DataHelper::SetString(cache, text);
  else
    text = DataHelper::GetString(cache);
  if (text.empty()) text = PlatManager::CurrentPlat().GetDefaultAdConfig();
  if (text.empty()) {
    GHandler::WaitForMillSeconds(30'000, LoadADConfig);
    return;
  }
  Json config = Json::parse(text);
  // With another status, the pools and rules stay as they are.
  if (config["status"].toInt() == 1) ParseADConfig(config);
}

// ---- Parsing the configuration -------------------------------------------------------------------
static void parsePositionRules(const Json& rules) {
  AdCoverParam p;
  // Rules without a readable position are dropped. Later rules for the same position replace
  // earlier ones.
  if (!readText(p.position, rules["site"].toText())) return;
  p.mPushRate = rules["rate"].toInt();
  p.maxPlayTimeOneDay = rules["limit"].toInt();
  PushDataManager::addConvertItem(p);
}
// Parses the advert unit "network|app ID|app key|unit ID|type|daily limit|revenue". Returns null if it can't be used,
// and throws an exception if its type isn't a number.
static AdRef parseUnit(const std::string& text) {
  // For example, "net | a | k | u1 | 1 | 5 | 2.5" gives a Video unit of the network "net" with a
  // daily limit of 5 and a revenue of 2.5. The blanks are removed first, so that they don't become
  // part of the IDs that are compared later.
  auto fields = splitText(text, '|');
  for (auto& field : fields) field = trimmed(field);
  if (fields.size() < 7 || fields[0].empty()) return LogHelper::logI("invalid advert unit: " + text), nullptr;
  auto unit = std::make_shared<AdDetail>();
  unit->mAdPlat = fields[0], unit->mAdAppID = fields[1], unit->mAdAppKey = fields[2], unit->mAdUnitID = fields[3];
  int kind = 0;
  if (!readText(kind, fields[4])) throw std::runtime_error("'" + fields[4] + "' is not an advert type");
  unit->mAdUnitType = AdType(kind);
  // An unreadable limit becomes 0, and parsePool then leaves the unit out.
  if (!readText(unit->mAdUnitLimit, fields[5])) unit->mAdUnitLimit = 0;
  // NaN can't be ordered, and `sort` needs a consistent comparison, so a revenue that isn't finite
  // counts as 0.
  if (!readText(unit->mAdUnitECPM, fields[6]) || !std::isfinite(unit->mAdUnitECPM)) unit->mAdUnitECPM = 0;
  bool isSupported =
      unit->mAdUnitType != AdType::Null && PlatManager::CurrentPlat().HasAdType(unit->mAdPlat, unit->mAdUnitType);
  if (!isSupported) return LogHelper::logI("advert type not supported by the network: " + text), nullptr;
  return unit;
}
static void parsePool(const Json& pool) {
  int kind = pool["pool_type"].toInt(-1);
  Json texts = pool["ad_detail"];
  if (kind == -1 || !texts.isArray()) return;
  // The settings are stored under the pool's number, such as "retryTimes_1" for Video. These keys
  // contain no day, so they outlast the daily cleanup.
  DataHelper::SetInt("retryTimes_" + std::to_string(kind), pool["retryTimes"].toInt(3));
  DataHelper::SetInt("batchSize_" + std::to_string(kind), pool["batchSize"].toInt(3));
  AdList units;
  // A unit with a limit of 0 would never pass isPushItemHasPlayTimeToday, so it isn't added.
  for (size_t i = 0; i < texts.size(); ++i)
    if (auto unit = parseUnit(texts[i].toText()); unit && unit->mAdUnitLimit > 0) units.push_back(unit);
  PushDataManager::addAdPoolDatas(AdType(kind), units, pool["pos_control"].toText());
}
void AdHelper::ParseADConfig(const Json& config) {
  try {
    Json positions = config["coverParam"], pools = config["data"];
    // The rules are stored even if the configuration turns out to have no pools.
    for (size_t i = 0; i < positions.size(); ++i) parsePositionRules(positions[i]);
    if (!pools.isArray() || pools.size() == 0) return;
    for (size_t i = 0; i < pools.size(); ++i) parsePool(pools[i]);
    // Sorting has to wait for the last pool, because pools of the same type are merged. It comes
    // before startInit so that loading begins with the lists in their final order.
    PushDataManager::sort();
    LoaderManager::startInit();
  } catch (const std::exception& e) {
    LogHelper::logAlways(std::string("解析广告配置报错: ") + e.what());
    report(std::string("e2:") + e.what());
  }
}

// ---- Counting today's adverts --------------------------------------------------------------------
static std::string positionKey(int position) {
  // The day in the key gives each day a new counter, and lets DataHelper recognise the old one,
  // such as "position_-2_2024-05-03", and delete it.
  return "position_" + std::to_string(position) + "_" + DataHelper::GetDayKey();
}
// A missing counter reads as 0, so the first advert of the day stores 1.
static void countUp(const std::string& key) { DataHelper::SetInt(key, DataHelper::GetInt(key) + 1); }

std::string AdHelper::GetUniqueKey(const AdDetail& unit) {
  return DataHelper::GetDayKey() + "_pushitem_" + toString(unit.mAdUnitType) + "_" + unit.mAdAppID + "_" +
         unit.mAdUnitID;
}
int AdHelper::GetPushItemAlreadyPlayTimesToday(const AdDetail& unit) { return DataHelper::GetInt(GetUniqueKey(unit)); }
void AdHelper::AddPushItemAlreadyPlayTimesToday(const AdDetail& unit) { countUp(GetUniqueKey(unit)); }
bool AdHelper::isPushItemHasPlayTimeToday(const AdDetail& unit) {
  // With a limit of 5, the unit may be shown while its count is 0 to 4.
  return GetPushItemAlreadyPlayTimesToday(unit) < unit.mAdUnitLimit;
}
int AdHelper::GetAdPlayedTimesToDayAtPosition(int position) { return DataHelper::GetInt(positionKey(position)); }
void AdHelper::AddAdPlayedTimesToDayAtPosition(int position) { countUp(positionKey(position)); }

// ---- The pools -----------------------------------------------------------------------------------
void PushDataManager::addAdPoolDatas(AdType pool, const AdList& units, const std::string& positions) {
  // This creates the entry even if `units` is empty, so HasData is true once a pool has been
  // added. The units are appended to those of an earlier pool of the same type, but the positions
  // are replaced.
  auto& all = mAdMap[pool];
  all.insert(all.end(), units.begin(), units.end());
  mPosControl[pool] = positions;
}
void PushDataManager::sort() {
  for (auto& [pool, units] : mAdMap) {
    // The sort is stable, so units with equal revenue keep the order of the configuration:
    // revenues of 1, 3 and 1 become 3, followed by the two 1s as they were listed.
    std::stable_sort(units.begin(), units.end(), [](auto& a, auto& b) { return a->mAdUnitECPM > b->mAdUnitECPM; });
    std::string order = getAdName(pool) + ":";
    for (auto& unit : units) order += " " + unit->mAdUnitID;
    LogHelper::logI(order);
  }
}
const AdCoverParam* PushDataManager::findConvertParam(int position) {
  auto found = mConvertParams.find(position);
  return found == mConvertParams.end() ? nullptr : &found->second;
}
std::string PushDataManager::getPosStr(AdType pool) {
  auto found = mPosControl.find(pool);
  return found == mPosControl.end() ? "" : trimmed(found->second);
}
// Returns the pool's own object rather than a copy, so a change to it is seen through each list
// that shares the unit.
AdRef PushDataManager::findAdDetail(AdType pool, const std::string& network, const std::string& unitId) {
  auto found = mAdMap.find(pool);
  if (found == mAdMap.end()) return nullptr;
  for (auto& unit : found->second)
    if (unit->mAdPlat == network && unit->mAdUnitID == unitId) return unit;
  return nullptr;
}
int PushDataManager::findAdDetailIndex(AdType pool, const AdRef& unit) {
  auto found = mAdMap.find(pool);
  if (found == mAdMap.end()) return -1;
  // Compares pointers, not contents. This also works for units from copyAds, because its lists
  // share the same objects.
  auto at = std::find(found->second.begin(), found->second.end(), unit);
  return at == found->second.end() ? -1 : int(at - found->second.begin());
}
bool PushDataManager::checkCanPlayToday(int position, AdType pool) {
  auto found = mAdMap.find(pool);
  if (found == mAdMap.end()) return false;
  // Interstitials need rules for the position and a count below its limit. For the other types, it
  // is enough that one unit of the pool is below its own limit.
  if (pool == AdType::AD) {
    auto* rules = findConvertParam(position);
    if (!rules || AdHelper::GetAdPlayedTimesToDayAtPosition(position) >= rules->maxPlayTimeOneDay) return false;
  }
  return std::any_of(found->second.begin(), found->second.end(),
                     [](auto& unit) { return AdHelper::isPushItemHasPlayTimeToday(*unit); });
}

}  // namespace game
