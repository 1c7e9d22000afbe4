#include "game/common/utility/DateUtil.h"

#include <cstdio>
#include <ctime>

#include "engine/core/Text.h"

namespace game {

using namespace std::chrono;

REGISTER(DateUtil)

static std::string formatted(const char* format, DateTime date, bool withTime) {
  auto day = floor<days>(date);
  year_month_day d(day);
  hh_mm_ss time(date - day);
  char text[64];
  if (withTime)
    std::snprintf(text, sizeof text, format, unsigned(d.day()), unsigned(d.month()), int(d.year()),
                  int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count()));
  else
    std::snprintf(text, sizeof text, format, unsigned(d.day()), unsigned(d.month()), int(d.year()));
  return text;
}

DateTime DateUtil::Now() {
  if (standsAt) return refDate + seconds(standsAt);
  std::time_t now = std::time(nullptr);
  std::tm t{};
  ::localtime_r(&now, &t);
  return At(t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, std::min(t.tm_sec, 59));
}
std::string DateUtil::DayKey(DateTime date) {
  year_month_day d(floor<days>(date));
  return std::to_string(int(d.year())) + "_" + std::to_string(unsigned(d.month())) + "_" +
         std::to_string(unsigned(d.day()));
}
int DateUtil::DayOfMonth() { return int(unsigned(year_month_day(floor<days>(Now())).day())); }
DateTime DateUtil::At(int y, int m, int d, int hour, int minute, int second) {
  auto day = year(y) / m / d;
  bool isValidTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (y < 1 || y > 9999 || m < 1 || d < 1 || !day.ok() || !isValidTime) return earliest;
  return sys_days(day) + hours(hour) + minutes(minute) + seconds(second);
}
DateTime DateUtil::ConvertToDateTime(const std::string& text) {
  if (text.size() != 10 && text.size() != 19) return earliest;
  auto number = [&](size_t from, size_t length) {
    int n = 0;
    for (char c : text.substr(from, length)) n = c < '0' || c > '9' ? -100000 : n * 10 + c - '0';
    return n;
  };
  if (text.size() == 10) return At(number(6, 4), number(3, 2), number(0, 2));
  return At(number(6, 4), number(3, 2), number(0, 2), number(11, 2), number(14, 2), number(17, 2));
}
std::string DateUtil::ConvertToString(DateTime date) { return formatted("%02u/%02u/%02d", date, false); }
std::string DateUtil::ConvertToStringWithSeconds(DateTime date) {
  return formatted("%02u/%02u/%02d %02d:%02d:%02d", date, true);
}
DateTime DateUtil::FromTicks(const std::string& text, DateTime otherwise) {
  int64_t ticks = 0;
  bool isValidTicks = engine::readText(ticks, text) && ticks >= 0 && ticks <= ToTicks(At(9999, 12, 31, 23, 59, 59));
  return isValidTicks ? earliest + seconds(ticks / ticksPerSecond) : otherwise;
}
DateTime DateUtil::GetNextDateOfDayOfWeek(DateTime from, weekday wanted) {
  auto ahead = wanted - weekday(floor<days>(from));  // 0 to 6 days
  return from + (ahead.count() ? ahead : days(7));
}

}  // namespace game
