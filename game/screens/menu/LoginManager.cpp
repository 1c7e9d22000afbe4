#include "game/screens/menu/LoginManager.h"

#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/DateUtil.h"
#include "game/common/utility/NewDay.h"
#include "game/common/utility/StartUp.h"

namespace game {

REGISTER(LoginManager)
REGISTER(UIListenerSDKMessage)

static StartUp days(StartStep::LoginManager, [] { onNewDay([] { LoginManager::instance()->Initialize(); }); });

static constexpr const char *lastDayKey = "LOGIN_DAY", *ticketGivenKey = "GIVE_LOTTERYTICKET";

Ref<LoginManager> LoginManager::instance() {
  static Ref<LoginManager> live;
  if (!live) live = SceneObject::create("LoginManager")->add<LoginManager>();
  return live;
}

// Returns the last day the game was running, which is stored in the form "2026_5_31_0". Returns the earliest possible
// date if the stored text is invalid.
static DateTime lastLoginDay() {
  auto parts = splitText(Settings::getText(lastDayKey), '_');
  int year = 0, month = 0, day = 0;
  bool isValidDate =
      parts.size() >= 3 && readText(year, parts[0]) && readText(month, parts[1]) && readText(day, parts[2]);
  return isValidDate ? DateUtil::At(year, month, day) : DateUtil::earliest;
}
static std::string dateText(DateTime date) {
  std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(date));
  return std::to_string(int(day.year())) + "_" + std::to_string(unsigned(day.month())) + "_" +
         std::to_string(unsigned(day.day()));
}

void LoginManager::Initialize() {
  DateTime today = DateUtil::Today();
  isNewDay = lastLoginDay() < today;
  if (isNewDay) OnNewDay();
  m_LogInDay = isNewDay ? 0 : 1;
  Settings::setText(lastDayKey, dateText(today) + "_" + std::to_string(m_LogInDay));
  FirstStartGame();
}
void LoginManager::OnNewDay() {
  for (auto* count : {"TODAY_POUND_TIMES", "IOS_FREEVIDEO_DAILY", "_currentOpenWingsGiftUICount",
                      "_currentResurrectionGiftCount", "_freeDoubleShootGiftCount"})
    PlayerUtils::Save(count, 0);
  constexpr int offers = 3;
  SHOW_IOS_FREEVIDEO_DAILY = offers;
}
void LoginManager::FirstStartGame() {
  if (Settings::getInt(ticketGivenKey)) return;
  constexpr int lotteryTicket = 1801;
  ItemManager::instance->AddItem(lotteryTicket, 1);
  Settings::setInt(ticketGivenKey, 1);
}

}  // namespace game
