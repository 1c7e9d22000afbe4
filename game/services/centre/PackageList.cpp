// Applies the "package list", a JSON object that contains the server's parameters.
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "game/common/config/ConfigUpdateManager.h"
#include "game/common/config/FileUtil.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

namespace {

// ---- Lists from the server. If one is malformed, the rest of the server's message is ignored. ----
int number(const Json& v) {
  std::string text = SDKUtils::toText(v);
  if (auto n = SDKUtils::parseInt(text)) return *n;
  throw std::runtime_error("'" + text + "' is not a whole number");
}
template <class T, class Read> std::vector<T> parseList(const Json& list, Read read) {
  if (!list.isArray()) throw std::runtime_error("'" + SDKUtils::toText(list) + "' is not a list");
  std::vector<T> all;
  for (size_t i = 0; i < list.size(); ++i) all.push_back(read(list[i]));
  return all;
}
std::vector<int> numbers(const Json& list) { return parseList<int>(list, number); }

std::shared_ptr<Item> parseBoxItem(const Json& entry) {  // parses "id_count"
  auto parts = splitText(SDKUtils::toText(entry), '_');
  if (parts[0].empty()) return nullptr;
  int id = number(parts[0]);
  return ItemManager::instance->CloneItem(id, 0, id && parts.size() > 1 ? number(parts[1]) : 0);
}

void applyTreasureBoxes(const Json& dropList) {
  ServerData::Rows* tables[] = {&ServerData::TresureBoxDropTable1, &ServerData::TresureBoxDropTable2,
                                &ServerData::TresureBoxDropTable3};
  for (int i = 0; i < 3; ++i)
    if (std::string key = "rate" + std::to_string(i + 1); dropList.has(key))
      *tables[i] = parseList<std::vector<int>>(dropList[key], numbers);
  if (dropList.has("level")) ServerData::TresureBoxNumTable = numbers(dropList["level"]);
  if (dropList.has("items"))
    ServerData::TresureBoxItemTable = parseList<std::shared_ptr<Item>>(dropList["items"], parseBoxItem);
}

// ---- Parameters. All are stored in ServerData, and some also take effect immediately. ----
class Parameters {
 public:
  explicit Parameters(const Json& all) : parameters_(all) {}
  void apply() {
    for (auto& key : parameters_.keys())
      if (!key.empty()) ServerData::Dynamicparams[key] = text(key);
    applyTables();
    applySlots();
    applyConfirmationSettings();
    PlayerUtils::Save("device_log", text("deviceLog"));
    PlayerUtils::Save("appLog", whole("appLog").value_or(-1));
    if (parameters_.has("adPages")) ServerData::initAddPages = splitText(text("adPages"), '_');
    for (auto& level : splitText(text("autoShowPayInLevels"), '_'))
      if (auto id = SDKUtils::parseInt(level)) ServerData::autoPayPropLevelIds.push_back(*id);
    downloadTables();
  }

 private:
  std::string text(const std::string& key) const { return SDKUtils::toText(parameters_[key]); }
  std::optional<int> whole(const std::string& key) const { return SDKUtils::parseInt(text(key)); }

  // Returns the name of a table, or an empty string if the table doesn't exist. The name becomes a file name, so it
  // must not contain a path.
  std::string table(const std::string& key) const {
    std::string name = text(key);
    if (name.empty() || (Files::isSafeName(name) && FileUtil::HasCfg(name))) return name;
    Log::e("没找到配置文件--" + name);
    return "";
  }
  void applyTables() const {
    std::string charges = table("itemChargeCfg"), prices = table("payShowCfg");
    if (!charges.empty() && PaymentManager::instance) {
      PaymentManager::instance->chargesForItemFileName = charges;
      PaymentManager::instance->ChargesForItemsConfigLoadResult();
    }
    if (!prices.empty()) {
      PayConfigManager::Pay_Config_File_Name = prices;
      PayConfigManager::Initialize();
    }
    TablesEvent::publish();  // needed even without new tables, because parameters can change prices too
  }
  void applySlots() const {
    if (parameters_.has("skipPropPage"))
      GameDataManager::setVal(G_DataType::SKIP_PROP_PAGE, whole("skipPropPage").value_or(-1));
    if (parameters_.has("closeGiftConfirm"))
      GameDataManager::setVal(G_DataType::CLOSE_GIFT_CONFIRM, whole("closeGiftConfirm").value_or(0) < 1 ? 0 : 1);
    const std::pair<const char*, G_DataType> unchanged[] = {
        {"pushType", G_DataType::PUSH_TYPE},
        {"advanceButtonPosition", G_DataType::AdvanceButtonPosition},
        {"OpenGiftReward", G_DataType::Open_Gift_Reward},
        {"VipBtnShowAsCollection", G_DataType::VIP_Button_Collection},
        {"openActivity", G_DataType::Open_Activity},
        {"channelIcon", G_DataType::Channel_Icon}};
    for (auto& [key, slot] : unchanged)
      if (auto v = whole(key)) GameDataManager::setVal(slot, *v);
  }
  void applyConfirmationSettings() const {
    if (parameters_.has("paymentConfirm")) {
      int v = whole("paymentConfirm").value_or(-1);
      GameDataManager::setVal(G_DataType::Need_Confirm_Payment, v == 0 ? -1 : v);
    }
    for (auto* key : {"showConfigDialog", "isShowCostConfirm"}) {
      if (!parameters_.has(key)) continue;
      GameDataManager::setVal(G_DataType::Need_Confirm_Currency, whole(key).value_or(0) < 1 ? -1 : 1);
      break;
    }
  }
  void downloadTables() const {  // downloads new tables from the configuration server
    int version = whole("configVerV2").value_or(0);
    if (version <= 0) return;
    GameDataManager::setVal(G_DataType::CONFIG_VERSION, version);
    if (ConfigUpdateManager::instance) ConfigUpdateManager::instance->Initialize();
  }
  const Json& parameters_;
};

void applyReviveGift(const Json& charge) {
  if (auto type = SDKUtils::parseInt(SDKUtils::toText(charge[size_t(0)]))) {
    ServerData::showResurrectGiftType = *type;
    if (auto rate = SDKUtils::parseInt(SDKUtils::toText(charge[size_t(1)]))) ServerData::showResurrectGiftRate = *rate;
  }
}
void applyDistances(const Json& packet) {
  const std::pair<const char*, G_DataType> slots[] = {{"cardMinDis", G_DataType::Card_Min_Distance},
                                                      {"cardMaxDis", G_DataType::Card_Max_Distance},
                                                      {"randomCardNum", G_DataType::Random_Card_Num},
                                                      {"petDistance", G_DataType::Get_Pet_Distance}};
  for (auto& [key, slot] : slots)
    if (int v = SDKUtils::parseInt(SDKUtils::toText(packet[key])).value_or(0); v >= 0) GameDataManager::setVal(slot, v);
}

void apply(const Json& packet, const std::string& testKey, const std::string& testValue) {
  if (packet.has("dropList")) applyTreasureBoxes(packet["dropList"]);
  if (packet.has("probability"))
    ServerData::lotteryProperties =
        parseList<float>(packet["probability"], [](const Json& v) { return float(number(v)); });
  Json param = packet["param"].isObject() ? packet["param"] : Json::object();
  if (Program::platform == Platform::Desktop && !testKey.empty()) param.set(testKey, testValue);
  Parameters(param).apply();
  applyReviveGift(packet["charge"]);
  applyDistances(packet);
  ServerData::isShowResurrectCloseBtn =
      SDKUtils::parseInt(SDKUtils::toText(packet["showResurrectCloseBtn"])).value_or(0) > 0;
}

}  // namespace

void PravikSDK::onGotPackageListData(std::string data) {
  engine::Log::info("onGotPackageListData:" + data);
  if (data.empty()) return;
  try {
    Json packet = Json::parse(data);
    SDKUtils::Print(packet);
    if (SDKUtils::GetVal(packet, "status", -1) < 1) return;
    isSDKInitialized = true;
    GameDataManager::setVal(G_DataType::PackageList_Data, data);
    apply(packet, testParamKey, testParamValue);
    OnGotPackageListData.notify();
  } catch (const std::exception& e) { Log::d(std::string("onGotPackageListData---") + e.what()); }
}

const std::vector<float>& PravikSDK::getLotteryProbebility() { return ServerData::lotteryProperties; }
int PravikSDK::ShowBuyTipUI() {
  return Random::range(0, 100) < ServerData::showResurrectGiftRate ? ServerData::showResurrectGiftType : -1;
}
bool PravikSDK::IsShowLottery() { return ServerData::GetBoolParam("ShowCjGifts", false); }

}  // namespace game
