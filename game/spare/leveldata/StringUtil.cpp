/*
 * Converts between game values and text without keeping any state of its own. Failures come back
 * as values: a missing optional, an empty string, `DateUtil::earliest` or the caller's default.
 * The enum lookups and `Compare` share one rule for ignoring case, which covers the letters A to
 * Z. The number formats take their separators from ConfigParams at each call.
 */
#include "game/spare/leveldata/StringUtil.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "engine/data/Base64.h"
#include "game/spare/leveldata/ConfigParams.h"

namespace game {

static std::string lower(std::string_view s) {
  std::string low(s);
  for (char& c : low)
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  return low;
}
// Gives the shortest text that reads back as the same float, so 0.1f becomes "0.1". It doesn't
// depend on the locale.
static std::string formatFloat(float v) {
  char text[32];
  return {text, std::to_chars(text, text + sizeof text, v).ptr};
}

std::string StringUtil::EncodeTo64(std::string_view bytes) { return toBase64(bytes); }
std::optional<std::string> StringUtil::DecodeFrom64ToByteArray(std::string_view text) { return fromBase64(text); }
// Malformed Base64 gives an empty string, just as empty input does.
std::string StringUtil::DecodeFrom64(std::string_view text) { return ASCIIGetString(fromBase64(text).value_or("")); }
std::string StringUtil::ASCIIGetBytes(std::string_view text) {
  std::string bytes;
  // This relies on UTF-8: bytes from 0x80 to 0xbf continue a character and are dropped, and the
  // lead byte supplies the '?'.
  for (unsigned char c : text)
    if (c < 0x80 || c >= 0xc0) bytes += c < 0x80 ? char(c) : '?';  // one '?' per character, not per byte
  return bytes;
}
std::string StringUtil::ASCIIGetString(std::string_view bytes) {
  std::string text(bytes);
  for (char& c : text)
    if (uint8_t(c) > 127) c = '?';
  return text;
}

// The result doesn't tell which string comes first, so it can't serve as a sort order.
int StringUtil::Compare(std::string_view a, std::string_view b, bool ignoreCase) {
  return ignoreCase ? lower(a) != lower(b) : a != b;
}
std::vector<std::string> StringUtil::FilterStringArray(const std::vector<std::string>& values,
                                                       const std::vector<std::string>& valid) {
  std::vector<std::string> kept;
  for (auto& v : values)
    if (std::find(valid.begin(), valid.end(), v) != valid.end()) kept.push_back(v);
  return kept;
}
void StringUtil::SortStringArray(std::vector<std::string>& texts) {
  // The stable sort keeps texts that differ only in case in their given order.
  std::stable_sort(texts.begin(), texts.end(), [](auto& a, auto& b) { return lower(a) < lower(b); });
}

std::string StringUtil::FromDateToString(DateTime date) {
  // Rounding down to whole days drops the time of day.
  std::chrono::year_month_day d(std::chrono::floor<std::chrono::days>(date));
  return std::to_string(unsigned(d.day())) + "/" + std::to_string(unsigned(d.month())) + "/" +
         std::to_string(int(d.year()));
}
DateTime StringUtil::FromStringToDate(std::string_view text) {
  int parts[3], count = 0;
  // `<=` lets the loop see an empty last part: for "5/3/", `from` reaches 4, the size, and parsing
  // the empty part fails.
  for (size_t from = 0; from <= text.size(); ++count) {
    size_t to = std::min(text.find('/', from), text.size());
    // A fourth part must stop here, before it is written past the end of `parts`.
    if (count == 3) return DateUtil::earliest;
    auto r = std::from_chars(text.data() + from, text.data() + to, parts[count]);
    // The second test rejects a part with characters left over, such as "3x".
    if (r.ec != std::errc() || r.ptr != text.data() + to) return DateUtil::earliest;
    from = to + 1;
  }
  return count == 3 ? DateUtil::At(parts[2], parts[1], parts[0]) : DateUtil::earliest;
}

std::string StringUtil::FormatNumbers(int32_t n) {
  // Negative numbers also return here, without separators, so the remainders below are never
  // negative.
  if (n < 1000) return std::to_string(n);
  auto& separator = ConfigParams::Instance().thousandsSeparator;
  char last[4], middle[4];
  // The padding keeps inner zeros: 1005 splits into "1" and "005".
  std::snprintf(last, sizeof last, "%03d", n % 1000);
  if (n < 1000000) return std::to_string(n / 1000) + separator + last;
  std::snprintf(middle, sizeof middle, "%03d", n / 1000 % 1000);
  return std::to_string(n / 1000000) + separator + middle + separator + last;
}
std::string StringUtil::FormatNumbers(float n) {
  char text[64];
  // The fixed format avoids exponents, which the search for the dot couldn't handle. Even the
  // longest float fits into 64 characters.
  std::string digits(text, std::to_chars(text, text + sizeof text, n, std::chars_format::fixed).ptr);
  auto dot = std::min(digits.find('.'), digits.size());
  // Cuts without rounding, then pads: 3.149 gives "14", 2.5 gives "50" and 7, which has no dot,
  // gives "00".
  auto fraction = dot < digits.size() ? digits.substr(dot + 1, 2) : "";
  fraction.resize(2, '0');
  return digits.substr(0, dot) + ConfigParams::Instance().decimalSeparator + fraction;
}
std::string StringUtil::ToString(Vec3 v) {
  return "(" + formatFloat(v.x) + ", " + formatFloat(v.y) + ", " + formatFloat(v.z) + ")";
}
std::string StringUtil::ToString(Quat q) {
  return "(" + formatFloat(q.x) + ", " + formatFloat(q.y) + ", " + formatFloat(q.z) + ", " + formatFloat(q.w) + ")";
}

// Returns the first match, or null. The pointer leads into `t.names`, so it is valid only as long
// as that list is unchanged.
static const std::pair<std::string_view, int64_t>* findEnumerator(const Type& t, std::string_view name,
                                                                  bool ignoreCase) {
  for (auto& member : t.names)
    if (!StringUtil::Compare(member.first, name, ignoreCase)) return &member;
  return nullptr;
}
bool StringUtil::EnumContainsString(const Type& t, std::string_view value, bool ignoreCase) {
  return findEnumerator(t, value, ignoreCase);
}
int StringUtil::GetEnumValueFromString(const Type& t, std::string_view value, int defaultValue, bool ignoreCase) {
  auto member = findEnumerator(t, value, ignoreCase);
  return member ? int(member->second) : defaultValue;
}

}  // namespace game
