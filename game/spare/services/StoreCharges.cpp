/*
 * Finds the products that can be bought in the store chosen by `mChargeType`. A lookup asks that
 * store's component in the scene first; for Google Play and MI it falls back to the built-in list
 * of `R3DPayConfig`. Oppo takes a separate path because its products are split by country. The
 * fallback reads the static `payIndexMaps`, which `doInit` builds from `QVPayItems`, so changes to
 * the list don't reach it until `doInit` runs again. Other functions check the lists for mistakes,
 * convert them to and from JSON, and pass a store's responses on to callbacks.
 */
#include "game/spare/services/StoreCharges.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "game/common/log/Log.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/services/channel/QBZSDK.h"

namespace game {

REGISTER(QV_ChargeItem)
REGISTER(QVChargeConfigGroup)
REGISTER(QV_ChargeConfigBase)
REGISTER(QV_HUAWEIChargeConfig)
REGISTER(QV_MIChargeConfig)
REGISTER(QV_SAMSUNGChargeConfig)
REGISTER(QV_VIVOChargeConfig)
REGISTER(QV_OppoChargeConfig)
REGISTER(R3DPayConfig::PayItem)
REGISTER(R3DPayConfig)
REGISTER(R3DPayCallback)

static void logError(const std::string& what) { engine::Log::error(what); }

// ---- The list of a store -------------------------------------------------------------------------------
std::optional<QV_ChargeItem> QVChargeConfigGroup::find(int index) const {
  // If an index occurs twice, the first item wins. The result is a copy, so changing it doesn't
  // affect the list.
  auto found = std::find_if(items.begin(), items.end(), [&](auto& item) { return item.chargeIndex == index; });
  return found == items.end() ? std::nullopt : std::optional(*found);
}
std::vector<std::string> QV_ChargeConfigBase::names(bool isMonth) const {
  std::vector<std::string> all;
  for (auto& item : mGoup.items)
    if (item.isMonth == isMonth) all.push_back(item.chargeName);
  return all;
}
std::vector<int> QV_ChargeConfigBase::getAllChargeIds() const {
  std::vector<int> ids;
  for (auto& item : mGoup.items) ids.push_back(item.chargeIndex);
  return ids;
}

// ---- Lists for countries -------------------------------------------------------------------------------
void QV_OppoChargeConfig::onCreate() {
  object().keepOnLoad();
  if (Program::platform == Platform::Desktop) validCharges();
}
// Sets only the labels and codes and leaves the items alone. The codes must be upper case, because
// `isValidCountry` converts its input to upper case before comparing.
void QV_OppoChargeConfig::resetNames() {
  auto name = [](QVChargeConfigGroup& group, const char* desc, const char* code) {
    group.desc = desc, group.code = code;
  };
  name(mGoupIN, "印度", "IN");
  name(mGoupID, "印度尼西亚", "ID");
  name(mGoupTW, "台湾", "TW");
  name(mGoupVN, "越南", "VN");
  name(mGoupTH, "泰国", "TH");
  name(mGoupPH, "菲律宾", "PH");
  name(mGoupMY, "马来西亚", "MY");
}
// The order matters to `validCharges`, which compares neighbours. The pointers refer to members of
// this component, so they must not outlive it.
std::vector<const QVChargeConfigGroup*> QV_OppoChargeConfig::groups() const {
  return {&mGoupIN, &mGoupID, &mGoupTW, &mGoupVN, &mGoupTH, &mGoupPH, &mGoupMY};
}

std::optional<QV_ChargeItem> QV_OppoChargeConfig::findByChargeIndex(const std::string& code, int index) {
  auto config = sceneInstance<QV_OppoChargeConfig>();
  if (!config) return {};
  // The code must match exactly. A country that has a list never falls back to Taiwan: if its list
  // lacks the index, the result is empty.
  for (auto* group : config->groups())
    if (group->code == code) return group->find(index);
  return config->mGoupTW.find(index);
}
bool QV_OppoChargeConfig::isValidCountry(std::string code) const {
  // `code` is a copy, so the caller's text stays unchanged. For example, "tw" becomes "TW".
  for (char& c : code)
    if (c >= 'a' && c <= 'z') c = char(c - 'a' + 'A');
  auto all = groups();
  return std::any_of(all.begin(), all.end(), [&](auto* group) { return group->code == code; });
}

// Logs mistakes but drops nothing: the result holds the ID of every item in list order, including
// wrong and repeated ones.
static std::vector<int> checkedIds(const QVChargeConfigGroup& group) {
  if (group.items.empty()) logError(group.desc + " 还没有配置计费点信息");
  std::vector<int> ids;
  for (auto& item : group.items) {
    // `ids` grows by one per item, so its size plus 1 is the item's position counted from 1.
    std::string place = group.desc + " 第 " + std::to_string(ids.size() + 1);
    if (item.chargeIndex <= 0) logError(place + " 个计费配置的计费点ID不正确");
    if (std::find(ids.begin(), ids.end(), item.chargeIndex) != ids.end())
      logError(place + " 个计费配置的计费点ID和之前的存在重复");
    ids.push_back(item.chargeIndex);
    // The amount must be a positive multiple of 100: 600 passes, while 650 leaves a remainder of
    // 50 and is logged.
    if (item.chargeAmount <= 0)
      logError(place + " 个计费配置的计费价格不正确");
    else if (std::fmod(item.chargeAmount, 100.f) != 0)
      logError(place + " 个计费配置的计费价格不正确, 必须是100的正数倍");
    if (item.chargeName.empty()) logError(place + " 个计费配置的计费点名称为空字符串, 该字符串支付界面会进行展示");
    if (item.chargeDesc.empty()) logError(place + " 个计费配置的计费点描述不正确, 该字符串支付界面会进行展示");
  }
  return ids;
}
// Takes `ids` by value because it crosses off each wanted ID; what is left at the end is surplus.
// With `ids` {1, 2, 4} and `wanted` {1, 2, 3}, it logs 3 as missing and 4 as surplus.
static void compare(const std::string& desc, std::vector<int> ids, const std::vector<int>& wanted,
                    const std::string& afterMissing, const std::string& colon) {
  for (int id : wanted)
    if (!std::erase(ids, id)) logError(desc + " 缺少计费点ID" + colon + std::to_string(id) + afterMissing);
  for (int id : ids) logError(desc + " 多出计费点ID> " + std::to_string(id) + " 的配置");
}
void QV_OppoChargeConfig::validCharges() const {
  std::vector<int> before;
  for (auto* group : groups()) {
    auto ids = checkedIds(*group);
    if (!ids.empty() && !before.empty()) compare(group->desc, ids, before, " 的配置", "> ");
    // Each list is compared only with the one directly before it. An empty list also replaces
    // `before`, so the list after it isn't compared either.
    before = ids;
  }
}
void QV_OppoChargeConfig::validToQV() const {
  auto own = R3DPayConfig::getInstance();
  if (!own) return logError("请保持和R3DPayConfig在同一个场景中");
  if (own->QVPayItems.empty()) return logError("R3DPayConfig上没有检测到计费配置");
  // The wanted IDs come straight from `QVPayItems`, so this check doesn't depend on `doInit`.
  for (auto* group : groups())
    if (auto ids = checkedIds(*group); !ids.empty()) compare(group->desc, ids, own->__getAllChargeIds(), "", "： ");
}

Json QV_OppoChargeConfig::readDatas(const QVChargeConfigGroup& group) {
  Json items = Json::array();
  for (auto& item : group.items)
    items.add(Json::object()
                  .set("chargeIndex", item.chargeIndex)
                  .set("chargeAmount", double(item.chargeAmount))
                  .set("chargeName", item.chargeName)
                  .set("chargeDesc", item.chargeDesc));
  return Json::object().set("desc", group.desc).set("items", items);
}
void QV_OppoChargeConfig::saveToLocal() const {
  Json all = Json::array();
  for (auto* group : groups()) all.add(readDatas(*group));
  Files::write(Files::dataFolder + "/oppo_charge.json", all.write());
}

// ---- The build's own list ------------------------------------------------------------------------------
void R3DPayConfig::onCreate() {
  object().keepOnLoad();
  // With an empty list the static map is left as it is, so entries from an earlier instance
  // remain.
  if (!QVPayItems.empty()) doInit();
}
Ref<R3DPayConfig> R3DPayConfig::getInstance() { return sceneInstance<R3DPayConfig>(); }
void R3DPayConfig::doInit() {
  payIndexMaps.clear();
  for (auto& item : QVPayItems) {
    Log::d("++" + std::to_string(item.chargeId) + " , " + item.qvName + ", " + item.iosName + " , " +
           toString(item.qvPrice));
    // An item needs a `qvName` or an `iosName` to be indexed; a `miName` alone isn't enough. If an
    // ID is repeated, the last item wins, unlike in `QVChargeConfigGroup::find`.
    if (!item.qvName.empty() || !item.iosName.empty()) payIndexMaps[item.chargeId] = item;
  }
}

// Starts from the `qvName` and `qvPrice` of the item and replaces both for MI or iPhone. MI is
// tested first, so it takes precedence over the platform.
static std::optional<QV_ChargeItem> findBuiltInItem(int chargeIndex, bool isMi) {
  auto found = R3DPayConfig::payIndexMaps.find(chargeIndex);
  if (found == R3DPayConfig::payIndexMaps.end()) return {};
  auto& item = found->second;
  // The values follow the field order of `QV_ChargeItem`. `mType` is left at its default here and
  // set by `GetPayItem`.
  QV_ChargeItem product{item.chargeId, item.qvPrice, item.qvName, item.displayName, item.isMonthly};
  if (isMi)
    product.chargeName = item.miName, product.chargeAmount = item.miPrice;
  else if (Program::platform == Platform::IPhone)
    product.chargeName = item.iosName, product.chargeAmount = item.iosPrice;
  return product;
}

static Ref<QV_ChargeConfigBase> findStoreConfig(EnumChargeType type) {
  switch (type) {
    case EnumChargeType::MI: return sceneInstance<QV_MIChargeConfig>();
    case EnumChargeType::HUAWEI: return sceneInstance<QV_HUAWEIChargeConfig>();
    case EnumChargeType::SAMSUNG: return sceneInstance<QV_SAMSUNGChargeConfig>();
    case EnumChargeType::VIVO: return sceneInstance<QV_VIVOChargeConfig>();
    // Google Play has no component of its own, and Oppo's doesn't derive from
    // `QV_ChargeConfigBase`, so both end up here.
    default: return {};
  }
}
std::optional<QV_ChargeItem> R3DPayConfig::GetPayItem(int chargeIndex) {
  auto config = getInstance();
  if (!config) return {};
  auto type = config->mChargeType;
  std::optional<QV_ChargeItem> product;
  if (auto store = findStoreConfig(type)) product = store->findByChargeIndex(chargeIndex);
  // `product` is still empty at this point for Oppo, because `findStoreConfig` returns nothing for
  // it.
  if (type == EnumChargeType::OPPO)
    product = QV_OppoChargeConfig::findByChargeIndex(QBZSDK::getCountryCode(), chargeIndex);
  bool isMi = type == EnumChargeType::MI;
  // Only MI and Google Play fall back to the built-in list. For example, an index missing from
  // Huawei's list gives an empty result even if `payIndexMaps` contains it.
  if (!product && (isMi || type == EnumChargeType::GooglePlay)) product = findBuiltInItem(chargeIndex, isMi);
  // Overwrites the type stored in the list's item, so callers get the store that is actually in
  // use.
  if (product) product->mType = type;
  return product;
}

std::vector<std::string> R3DPayConfig::names(bool isMonth) const {
  std::vector<std::string> all;
  // The built-in names are used for these two stores only; `getAllCharges` relies on this to get
  // an empty list for the others.
  if (mChargeType != EnumChargeType::GooglePlay && mChargeType != EnumChargeType::MI) return all;
  for (auto& item : QVPayItems)
    if (item.isMonthly == isMonth) all.push_back(mChargeType == EnumChargeType::MI ? item.miName : item.qvName);
  return all;
}
std::vector<int> R3DPayConfig::__getAllChargeIds() const {
  std::vector<int> ids;
  for (auto& item : QVPayItems) ids.push_back(item.chargeId);
  return ids;
}

// For the Oppo and Vivo stores, `getAllChargeIds` and `getAllCharges` return empty lists.
static bool hasNoChargeList(EnumChargeType type) {
  return type == EnumChargeType::OPPO || type == EnumChargeType::VIVO;
}
static bool hasBuiltInChargeList(EnumChargeType type) {
  return type == EnumChargeType::GooglePlay || type == EnumChargeType::MI;
}
std::vector<int> R3DPayConfig::getAllChargeIds() {
  auto config = getInstance();
  // This comes before the search for a component, so Vivo gets an empty list even if its component
  // is in the scene. `GetPayItem` has no such exception.
  if (!config || hasNoChargeList(config->mChargeType)) return {};
  // A store's component replaces the built-in list completely; the two are never merged.
  if (auto store = findStoreConfig(config->mChargeType)) return store->getAllChargeIds();
  return hasBuiltInChargeList(config->mChargeType) ? config->__getAllChargeIds() : std::vector<int>();
}
std::vector<std::string> R3DPayConfig::getAllCharges(bool isMonth) {
  auto config = getInstance();
  if (!config || hasNoChargeList(config->mChargeType)) return {};
  if (auto store = findStoreConfig(config->mChargeType))
    return isMonth ? store->getAllMonthCharges() : store->getAllNormalCharges();
  return config->names(isMonth);
}

// Each tag has its own file, and saving and loading must agree on this name.
std::string R3DPayConfig::path() const { return Files::dataFolder + "/r3dpayconfig_" + tag + ".json"; }
void R3DPayConfig::writeToLocal() const {
  if (tag.empty()) return logError("请先设置TAG");
  Log::d(path());
  // The keys must match those in `loadFromConfig`, which also expects `isMonthly` as the number 1
  // for true.
  Json items = Json::array();
  for (auto& item : QVPayItems)
    items.add(Json::object()
                  .set("chargeId", item.chargeId)
                  .set("isMonthly", int(item.isMonthly))
                  .set("displayName", item.displayName)
                  .set("qvName", item.qvName)
                  .set("qvPrice", double(item.qvPrice))
                  .set("miName", item.miName)
                  .set("miPrice", double(item.miPrice))
                  .set("iosName", item.iosName)
                  .set("iosPrice", double(item.iosPrice)));
  Files::write(path(), Json::object().set("payType", toString(mChargeType)).set("items", items).write());
}
void R3DPayConfig::loadFromConfig() {
  if (tag.empty()) return logError("请先设置TAG");
  Log::d(path());
  Json all = Json::parse(Files::read(path()).value_or(""));
  // Checked before anything is changed, so a failed load keeps the current list and store type.
  if (!all.isObject()) return logError("加载失败[" + tag + "]");
  readText(mChargeType, all["payType"].toText());
  QVPayItems.clear();
  Json items = all["items"];
  for (size_t i = 0; i < items.size(); ++i) {
    Json item = items[i];
    auto text = [&](const char* key) { return item[key].toText(); };
    auto price = [&](const char* key) { return float(item[key].toDouble()); };
    // The values are assigned by position and must follow the field order of `PayItem`.
    // `payIndexMaps` isn't rebuilt here.
    QVPayItems.push_back({item["chargeId"].toInt(), item["isMonthly"].toInt() == 1, text("displayName"), text("qvName"),
                          price("qvPrice"), text("miName"), price("miPrice"), text("iosName"), price("iosPrice")});
  }
}

// ---- Responses from a store ----------------------------------------------------------------------------
void R3DPayCallback::OnSuccess(std::string goodsId) {
  Log::d("Pay OnSuccess");
  if (OnSuccessEvt) OnSuccessEvt(goodsId);
}
void R3DPayCallback::OnFail(std::string data) {
  Log::d("Pay OnFail : " + data);
  // The failure data is JSON text with the keys "goodsId" and "msg", whereas `OnSuccess` receives
  // the plain ID.
  Json answer = Json::parse(data);
  if (OnFailEvt) OnFailEvt(answer["goodsId"].toText(), answer["msg"].toText());
}

}  // namespace game
