// Dates as the clock on the wall shows them, as seconds since 1970 and as texts that begin with the day.
#pragma once
#include <chrono>
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

using DateTime = std::chrono::sys_seconds;  // of no time zone in particular

class DateUtil {
 public:
  RECORD(DateUtil, standsAt)
  static inline int64_t standsAt = 0;   // seconds since 1970 that Now() gives, to try out other days; 0: the device's
  static constexpr DateTime refDate{};  // 1970-01-01 00:00
  // What texts and numbers give that are no date.
  static constexpr DateTime earliest = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
  static DateTime Now();
  static DateTime At(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static DateTime ConvertToDateTime(int32_t seconds) { return refDate + std::chrono::seconds(seconds); }
  static DateTime ConvertToDateTime(const std::string& text);  // "05/03/2024" or "05/03/2024 17:30:00"
  static int32_t ConvertToInt32(DateTime date) { return int32_t((date - refDate).count()); }
  static int32_t ConvertToInt32(const std::string& text) { return ConvertToInt32(ConvertToDateTime(text)); }
  static std::string ConvertToString(DateTime);
  static std::string ConvertToString(int32_t seconds) { return ConvertToString(ConvertToDateTime(seconds)); }
  static std::string ConvertToStringWithSeconds(DateTime);
  static std::string ConvertToStringWithSeconds(int32_t seconds) {
    return ConvertToStringWithSeconds(ConvertToDateTime(seconds));
  }
  // In steps of 100 ns since the year 1, as texts of the settings have them.
  static int64_t ToTicks(DateTime date) { return (date - earliest).count() * ticksASecond; }
  static DateTime FromTicks(const std::string& text, DateTime otherwise = earliest);  // for what is no date
  static std::string DayKey(DateTime = Now());  // "2026_3_7", for settings that hold for a day
  static int DayOfMonth();
  static DateTime Today() { return std::chrono::floor<std::chrono::days>(Now()); }
  // Whether what is counted by the day still counts. A clock that was wrong may have left a day to come.
  static bool IsToday(DateTime date) { return std::chrono::floor<std::chrono::days>(date) == Today(); }
  static DateTime GetNextDateOfDayOfWeek(DateTime from, std::chrono::weekday);  // one to seven days later

 private:
  static constexpr int64_t ticksASecond = 10'000'000;
};

}  // namespace game
