// String functions for Base64, comparison, number formatting, dates and enum names.
#pragma once
#include <optional>

#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class StringUtil {
 public:
  static std::string EncodeTo64(std::string_view bytes);
  static std::optional<std::string> DecodeFrom64ToByteArray(std::string_view);  // nullopt if the text is malformed
  static std::string EncodeTextTo64(std::string_view text) { return EncodeTo64(ASCIIGetBytes(text)); }
  static std::string DecodeFrom64(std::string_view text);   // bytes outside ASCII become '?'
  static std::string ASCIIGetBytes(std::string_view text);  // characters outside ASCII become '?'
  static std::string ASCIIGetString(std::string_view bytes);

  // Returns 0 if the strings are equal, otherwise 1.
  static int Compare(std::string_view str1, std::string_view str2, bool ignoreCase = true);
  static std::vector<std::string> FilterStringArray(const std::vector<std::string>& values,
                                                    const std::vector<std::string>& validValues);
  static void SortStringArray(std::vector<std::string>&);  // ignores case

  static std::string GetTimeNow() { return FromDateToString(DateUtil::Now()); }
  static std::string FromDateToString(DateTime);  // "5/3/2024": day, month, year
  static DateTime FromStringToDate(std::string_view text);

  static std::string FormatNumbers(int32_t);  // "1,234,567"; at most two separators: "1234,567,890"
  static std::string FormatNumbers(float);    // truncated to two decimal places
  static std::string ToString(Vec3);
  static std::string ToString(Quat);

  static bool EnumContainsString(const Type& enumeration, std::string_view value, bool ignoreCase);
  template <class E> static bool EnumEquals(E member, std::string_view value, bool ignoreCase) {
    return Compare(typeOf<E>()->enumeratorName(int64_t(member)), value, ignoreCase) == 0;
  }
  static int GetEnumValueFromString(const Type& enumeration, std::string_view value, int defaultValue, bool ignoreCase);
};

}  // namespace game
