// Reads values from the data that the platform's services send.
#pragma once
#include <optional>
#include <string>

#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

class SDKUtils {
 public:
  // Returns a member of a JSON object, or the default if the member is missing or can't be converted. Numbers may be
  // given as strings.
  static int GetVal(const Json& map, const std::string& key, int defaultVal);
  static float GetVal(const Json& map, const std::string& key, float defaultVal);
  static std::string GetVal(const Json& map, const std::string& key, const std::string& defaultVal);
  static std::string GetVal(const Json& map, const std::string& key, const char* defaultVal) {
    return GetVal(map, key, std::string(defaultVal));
  }
  // Returns an array if `defaultVal` is an array, otherwise an object. Returns null if the member is null.
  static Json GetVal(const Json& map, const std::string& key, const Json& defaultVal);
  static void Print(const Json& map);
  static void printTestLog(const std::string&) {}

  static std::string toText(const Json&);  // returns arrays and objects as JSON
  static std::optional<int> parseInt(std::string_view text);
  // Parses integers separated by underscores, such as "1_31_5", and returns the first `count` of them. Returns nullopt
  // if there are fewer numbers or if one of them is invalid.
  static std::optional<std::vector<int>> parseInts(std::string_view text, size_t count);
};

}  // namespace game
