/*
 * Offers entry points, run by hand, into game data, items, payments, configuration tables and
 * files, and logs what comes back. These methods take their input from the component's fields;
 * several share filePath, so a file written by one can be read by another. Separately, a coroutine
 * captures the screen, posts it with a message as a form and waits for the answer. The remaining
 * code logs error details and keeps an object alive between scenes.
 */
#include "game/spare/developer/Testing.h"

#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/net/Http.h"
#include "engine/picture/Picture.h"
#include "game/common/config/FileUtil.h"
#include "game/common/config/KVool.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/DateUtil.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/rewards/OpenEggManager.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/RunScreens.h"

namespace game {

REGISTER(Testing)
REGISTER(ErrorTest)
REGISTER(ErrorUnload)

void Testing::SetGameData() { GameDataManager::setVal(G_DataType(value1), value2); }
// value1 is cast to the enum as it stands, so it has to be the number of an existing slot.
void Testing::GetGameData() {
  VelkarLog::Log("value is : " + std::to_string(GameDataManager::getVali(G_DataType(value1), true)));
}
void Testing::ShowItemData() {
  auto item = ItemManager::instance->GetItem(itemId);
  VelkarLog::Log(std::to_string(item->itemId) + "__" + std::to_string(item->Count()) + "__" +
                 std::to_string(item->Level()));
}
void Testing::AddItem() { ItemManager::instance->AddItem(itemId, value2); }
void Testing::TestPickUpPet() { GameEventDispatcher::dispatcherEvent(this, PickUpPetEvent(value2)); }
// Logs today's charge total before and after the call, so comparing the two lines shows whether
// the call changed it at once.
void Testing::Discount() {
  auto logAmountPaidToday = [] {
    VelkarLog::Error("daycharge===" + toString(PaymentManager::instance->getChargePriceCountForToday()));
  };
  logAmountPaidToday();
  PravikManager::instance->pravikSDK->discount(R"({"chargeId":17,"data":"1_2_10000,1_1_500"})");
  logAmountPaidToday();
}

// ---- Sample tables -------------------------------------------------------------------------------------
void Testing::CreateDefaultAcitivityRewardCfg() { OpenEggManager::CreateDefaultCfg(); }
// Writes three default-constructed entries, which is enough to show the layout of the table; the
// two methods below do the same for their own types.
void Testing::CreateDefaultPayConfig() {
  FileUtil::writeConfigToFile("tmp_pay_config", std::vector<PayConfigItem>(3), false);
}
void Testing::CreateDefaultRoleAttrConfig() {
  FileUtil::writeConfigToFile("tmp_role_attrs", std::vector<RoleAttr>(3), false);
}
void Testing::CreateDefaultRoleLevelAttrsConfig() {
  FileUtil::writeConfigToFile("tmp_role_level_attrs", std::vector<RoleLevelAttr>(3), false);
}

// ---- Files ---------------------------------------------------------------------------------------------
void Testing::Write() { Files::write(filePath, "这是一个测试文本"); }
// A missing file is logged as "empty" and doesn't reach the decryption.
void Testing::Read() {
  if (!Files::exists(filePath)) return VelkarLog::Log("empty");
  VelkarLog::Log("result:" + KVool::DecryptFile(filePath));
}
void Testing::Read2() {
  std::vector<RoleAttr> heroes;
  bool isRead = KVool::OpenSerializedInfo(filePath, heroes);
  // The flag is logged beside the size because a count of 0 alone wouldn't tell a failed read from
  // an empty table.
  VelkarLog::Log("result : " + toString(isRead) + "__" + std::to_string(heroes.size()));
  for (auto& hero : heroes) VelkarLog::Log("name : " + hero.attr4);
}
void Testing::Read3() {
  auto bytes = Files::read(filePath);
  if (!bytes) return;
  // Reading the bytes as unsigned keeps values from 128 up positive: E8 in hexadecimal is logged
  // as 232, not -24.
  for (unsigned char b : *bytes) VelkarLog::Log("b == " + std::to_string(b));
}

// ---- Bug reports ---------------------------------------------------------------------------------------
std::string ErrorTest::getcurrentTime() {
  auto now = DateUtil::Now();
  // Rounding down to whole days gives midnight; what is left after subtracting it is the time of
  // day.
  auto midnight = std::chrono::floor<std::chrono::days>(now);
  std::chrono::year_month_day day(midnight);
  std::chrono::hh_mm_ss time(now - midnight);
  // The numbers aren't padded, so five past nine reads 9:5:0.
  return std::to_string(int(day.year())) + "-" + std::to_string(unsigned(day.month())) + "-" +
         std::to_string(unsigned(day.day())) + " " + std::to_string(time.hours().count()) + ":" +
         std::to_string(time.minutes().count()) + ":" + std::to_string(time.seconds().count());
}
// butMsg is taken by value because the coroutine outlives the call that starts it, and a reference
// could dangle after the first wait.
Routine ErrorTest::uploadBug(std::string butMsg) {
  if (HOST.empty()) co_return;
  // The pixels are read once the frame has ended, so the screenshot shows a finished picture.
  co_await endOfFrame();
  int width = int(Picture::size().x), height = int(Picture::size().y);
  // Set before the form is built, since it also names the uploaded image.
  currentTime = getcurrentTime();
  std::vector<FormField> form{
      {"bug", butMsg},
      {"fileField", Picture::png(width, height, Picture::pixels(width, height)), currentTime + ".png", "image/png"}};
  // The answer is checked once per frame, so the game keeps running during the upload.
  auto answer = Http::post(HOST, form);
  while (!answer->isDone()) co_await nextFrame();
  VelkarLog::Log(answer->hasSucceeded() ? " upload bug finish" : " upload bug erro");
}
void ErrorTest::OnLog(const std::string& message, const std::string& stackTrace, const std::string& type) {
  VelkarLog::Log("error unload");
  VelkarLog::Log("message:  " + message);
  VelkarLog::Log("stacktrace:  " + stackTrace);
  VelkarLog::Log("stacktrace:  " + type);
}

void ErrorUnload::onCreate() {
  VelkarLog::Log("ErrorUnload awake");
  object().keepOnLoad();
}

}  // namespace game
