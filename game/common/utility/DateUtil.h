// Dates and times in the device's time zone. They can be converted to and from seconds since 1970 and strings such as
// "05/03/2024 17:30:00" (day, month, year).
#pragma once
#include <chrono>
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

using DateTime = std::chrono::sys_seconds;  // local time, although the type is meant for UTC

class DateUtil {
 public:
  RECORD(DateUtil, standsAt)
  // For tests: if this isn't 0, Now() returns this time (seconds since 1970) instead of the device's time.
  static inline int64_t standsAt = 0;
  static constexpr DateTime refDate{};  // 1970-01-01 00:00
  // The functions below return this for strings and numbers that aren't valid dates.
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
  // Ticks are units of 100 ns, counted from the start of year 1. Some settings store times in this format.
  static int64_t ToTicks(DateTime date) { return (date - earliest).count() * ticksPerSecond; }
  // Returns `otherwise` if the string isn't a valid number of ticks.
  static DateTime FromTicks(const std::string& text, DateTime otherwise = earliest);
  static std::string DayKey(DateTime = Now());  // year, month and day, such as "2026_3_7"
  static int DayOfMonth();
  static DateTime Today() { return std::chrono::floor<std::chrono::days>(Now()); }
  // Whether `date` is today. Use this to check whether a daily counter has to be reset, instead of checking whether its
  // date is in the past: if the device's clock was wrong, the date may be in the future.
  static bool IsToday(DateTime date) { return std::chrono::floor<std::chrono::days>(date) == Today(); }
  // Returns the next date after `from` that falls on this day of the week, 1 to 7 days later.
  static DateTime GetNextDateOfDayOfWeek(DateTime from, std::chrono::weekday);

 private:
  static constexpr int64_t ticksPerSecond = 10'000'000;
};

}  // namespace game
