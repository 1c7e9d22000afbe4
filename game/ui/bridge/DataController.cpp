#include "game/ui/bridge/DataController.h"

#include <algorithm>

#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/pets/PetManager.h"
#include "game/screens/shop/StoreUI.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/ServerPages.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/widgets/PlayerAssetUI.h"

namespace game {

REGISTER(DataController)
REGISTER(TestIOS)

static StartUp multiTouch(StartStep::MultiTouch, [] { Input::isMultiTouch = false; });
static StartUp gameData(StartStep::GameDataManager, GameDataManager::Initialize);
static StartUp remote(StartStep::IptvManager, [] {  // only the TV-box edition needs the IptvManager
  if (!DataController::IsIPTV && IptvManager::Instance) destroy(refTo(&IptvManager::Instance->object()));
});

void DataController::onCreate() {
  instance = this;
  object().keepOnLoad();
  IsIPTV = Program::platform == Platform::TvBox;
  IsIos = Program::platform == Platform::IPhone || (TestIOS::instance && TestIOS::instance->isTestIOS);
  if (PlayerUtils::GetInt("current_version", 0) != CurVerCode) PlayerUtils::Save("current_version", CurVerCode);
}
void DataController::onStart() {
  auto build = SDKManager::Instance();
  if (Program::platform == Platform::Desktop && build && build->scriptDefineSymbol == "ios") IsIos = true;
  StartUp::run();
  Is_ShowCommentView = true;
}
// Warns the player when settings can't be written to disk. They aren't lost until the game is closed. The warning is
// shown once each time the problem occurs, but not while the game is loading, because the player couldn't read it.
static void warnAboutFullStorage() {
  static bool hasWarned = false;
  auto& screens = UIManager::instance;
  bool canShowWarning = screens && screens->GetTopPanel();
  if (std::exchange(hasWarned, Settings::hasFlushFailed() && (hasWarned || canShowWarning)) || !hasWarned) return;
  screens->showAlertTip("存储空间不足或被锁定，\n新进度暂时无法保存");
}
void DataController::onFrame() {
  warnAboutFullStorage();
  if (!Input::wasReleased(Key::M) || Keyboard::isTyping()) return;
  if (auto screens = KVUIInterface::instance) screens->IsMute = !screens->IsMute;
}
void TestIOS::onCreate() {
  instance = this;
  if (isTestIOS) DataController::IsIos = true;
}

static int owned(int itemId) { return ItemManager::instance ? ItemManager::instance->GetItem(itemId)->Count() : 0; }
bool DataController::IsPromotion() { return IsIos && owned(int(ItemID::GameLevel)) > 0; }

// ---- Purchases -----------------------------------------------------------------------------------------
static Ref<PravikSDK> centre() { return PravikManager::instance ? PravikManager::instance->pravikSDK : nullptr; }

static bool isTestingLayouts() {
  return Program::platform == Platform::Desktop && DataController::instance && DataController::instance->Is_TestGift;
}
bool DataController::UseValidateUI(bool isGift) {
  if (isTestingLayouts()) return instance->Is_Standard;
  return !centre() || centre()->UseValidateUI(isGift);
}
bool DataController::IsOperator() { return centre() && centre()->isOperators(); }
bool DataController::IsTelecom() {
  auto payments = PaymentManager::instance;
  return (payments && payments->paymentSdk && payments->paymentSdk->isCTCard()) || (centre() && centre()->IsCX());
}
bool DataController::IsSmallBtnUI() {
  return isTestingLayouts() ? instance->Is_Standard : ServerData::GetIntParam("SmallBtUI", 0) == 0;
}
std::string DataController::GetButtonWord(bool isGift) {
  return LanguageManager::GetString(UseValidateUI(isGift) ? "购 买" : "获 取");
}
std::string DataController::AddButtonWord(bool isGift) {
  return UseValidateUI(isGift) ? LanguageManager::GetString("购买") : std::string();
}
std::string DataController::GetChineseByNumber(int num) {
  static const char* const digits[] = {"", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
  return num >= 1 && num <= 9 ? digits[num] : "";
}
std::string DataController::GetChinesePrice(float price) {
  if (!(price > 0)) return "0";
  if (price == 0.01f) return "1分钱";
  if (price == 0.1f) return "1毛钱";
  static const char* const units[] = {"", "十", "百", "千", "万"};
  constexpr float spelledPriceLimit = 100'000;
  if (price >= spelledPriceLimit) return std::to_string(int64_t(price)) + "元";
  std::string text;
  int rest = int(price);
  for (auto unit : units) {
    if (rest % 10) text = GetChineseByNumber(rest % 10) + unit + text;
    rest /= 10;
  }
  if (text.starts_with("一十")) text.erase(0, std::string("一").size());
  return text + "元";
}

// ---- Gifts ---------------------------------------------------------------------------------------------
bool DataController::IsShowPushInResult() { return ServerData::GetIntParam("IsPushInResult", 0) == 1; }
bool DataController::IsShowGameGifts() { return !IsOperator() && ServerData::GetIntParam("isShowGameGifts", 0) == 1; }
bool DataController::IsShowSuperPrivilegeGift() {
  auto payments = PaymentManager::instance;
  return payments && payments->paymentSdk->IsCMUser() && centre() && !centre()->IsCU() && !centre()->IsCX();
}
bool DataController::IsSuperPrivilegeBought() {
  return PaymentManager::instance && PaymentManager::instance->GetPaySuccessTimes(SuperPrivilegeGiftId) > 0;
}
bool DataController::IsBoughtZhuanshuGift() { return owned(31) && owned(304) && owned(854); }

// ---- Heroes that are unlocked by videos ----------------------------------------------------------------
static int part(const std::string& hero, size_t i) {
  auto parts = splitText(hero, '_');
  int number = -1;
  return i < parts.size() && readText(number, parts[i]) ? number : -1;
}
static bool isLocked(const std::string& hero) { return owned(part(hero, 0)) <= 0; }
int DataController::GetIOSVideoCurrentRoleID() const {
  auto hero = std::ranges::find_if(iosLightVRN, isLocked);
  return hero == iosLightVRN.end() ? -1 : part(*hero, 0);
}
int DataController::GetIOSVideoCurrentRoleCount() const {
  auto hero = std::ranges::find_if(iosLightVRN, isLocked);
  return hero == iosLightVRN.end() ? -1 : part(*hero, 2);
}
int DataController::IOSNexunlockRole() const {
  for (size_t i = 1; i < iosLightVRN.size(); ++i)
    if (!isLocked(iosLightVRN[i])) return part(iosLightVRN[i], 0);
  return -1;
}

// ---- Items that the player wanted to upgrade -----------------------------------------------------------
void DataController::SaveUpgradeItemId(DealReason reason, int itemId) {
  if (IsIos) return;
  const char* key = reason == DealReason::OnKeyEvolution ? "OnKeyEvolution"
                    : reason == DealReason::QuickUpgrade ? "QUICKUPGRADE_ROLES"
                                                         : nullptr;
  if (!key) return;
  std::string item = std::to_string(itemId), saved = PlayerUtils::GetString(key, ""), others;
  if (saved.empty()) return PlayerUtils::Save(key, item);
  for (auto& id : splitText(saved, ','))
    if (id != item) others += (others.empty() ? "" : ",") + id;
  PlayerUtils::Save(key, others + "," + item);
}
std::vector<int> DataController::GetUpgradeItemId(const std::string& key, int count) {
  std::string saved = PlayerUtils::GetString(key, "");
  std::vector<int> latest;
  if (saved.empty()) return VelkarLog::Error("为空则表示出错，无存储的数据"), latest;
  auto ids = splitText(saved, ',');
  for (auto id = ids.rbegin(); id != ids.rend() && int(latest.size()) < count; ++id) {
    int item = 0;
    if (readText(item, *id) && ItemManager::instance->GetItem(item)->Level() < KVUIInterface::GetRoleMaxLevel())
      latest.push_back(item);
  }
  return latest;
}

void DataController::SaveGameData(int roleId) {
  auto hero = ItemManager::instance->GetItem(roleId);
  auto pets = PetManager::SharedPetManager();
  GameDataManager::setVal(G_DataType::Role_Id, hero->itemId);
  GameDataManager::setVal(G_DataType::Pet_ID, pets ? pets->m_OnBoatPetId : -1);
  GameDataManager::setVal(G_DataType::Health_Max, hero->Level());
  GameDataManager::setVal(G_DataType::Health, hero->Level());
  if (auto screens = KVUIInterface::instance) screens->SelectRole(hero->itemId);
}

// ---- Login and services --------------------------------------------------------------------------------
void DataController::OnLogin(bool isSuccess) {
  s_Is_LoginSuccess = isSuccess;
  if (isSuccess && UIManager::instance)
    UIManager::instance->CallPanelFunction(PanelNames::MainPanel(), "CheckLoginBtn");
}
struct ServiceScreens final : UIInf {
  void ShowAlertTip(const std::string& message) override {
    if (UIManager::instance) UIManager::instance->showAlertTip(message);
  }
  void ShowPanel(const std::string& panelName, int depth) override {
    auto page = ServerPage::find(panelName);
    if (!page) return VelkarLog::Error("a server's page tried to open " + panelName + ", which isn't allowed");
    page->show(depth);
  }
  Ref<SceneObject> getPanel(const std::string& panelName) override {
    auto page = ServerPage::find(panelName);
    return page && UIManager::instance ? UIManager::instance->GetPanel(page->panelName) : nullptr;
  }
  void showNotePanel(NOTE_FROM, NOTE_REASON, const std::string&) override {}
  void whenMenuIsLoaded(CallBack_Void show) override { ServerPage::whenMenuReady(show); }
};
static StartUp screens(StartStep::UIInf, [] {
  PlayerAssetUI::openStore = StoreUI::Show;
  if (PravikManager::instance) PravikManager::instance->RegisterUIInf(std::make_shared<ServiceScreens>());
});
static StartUp loginListener(StartStep::OnChannelLoginListener,
                             [] { PravikSDK::OnChannelLoginListener.subscribe(DataController::OnLogin); });

}  // namespace game
