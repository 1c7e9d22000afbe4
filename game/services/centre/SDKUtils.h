// Values out of what the platform's services send: parsed JSON, and lists in texts.
#pragma once
#include <optional>
#include <string>

#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

class SDKUtils {
 public:
  // A member of an object, also of a text that is a number; the default if it is missing or something else.
  static int GetVal(const Json& map, const std::string& key, int defaultVal);
  static float GetVal(const Json& map, const std::string& key, float defaultVal);
  static std::string GetVal(const Json& map, const std::string& key, const std::string& defaultVal);
  static std::string GetVal(const Json& map, const std::string& key, const char* defaultVal) {
    return GetVal(map, key, std::string(defaultVal));
  }
  static Json GetVal(const Json& map, const std::string& key,
                     const Json& defaultVal);  // an object or a list, as that is
  static void Print(const Json& map);
  static void printTestLog(const std::string&) {}

  static std::string text(const Json&);  // of lists and objects: their JSON
  static std::optional<int> whole(std::string_view text);
  // "1_31_5": so many whole numbers; none if there are fewer, or one of them is something else.
  static std::optional<std::vector<int>> fields(std::string_view text, size_t count);
};

}  // namespace game
