// Parses the lists in the cells of tables:
//
//   "2_1000,1_20"   items: 1000 of item 2 and 20 of item 1
//   "2_1000#1_20"   two lists of items
//   "3,5,8"         numbers
//
// An empty string is parsed as an empty list. If an item or number in a list can't be parsed, the functions throw an
// exception that contains the invalid text. When `loadRows` loads a table, such an exception rejects the whole table.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;  // the items are copies, not part of the inventory

class ConfigAnalyse {
 public:
  RECORD(ConfigAnalyse, ChangeStringToItems, ChangeStringToIntList, Probability, countStringLength)
  static ItemList ChangeStringToItems(const std::string& str);
  static std::vector<ItemList> ChangeStringToItemListArray(const std::string& str);
  static std::vector<int> ChangeStringToIntList(const std::string& str, char at = ',');
  // These two functions leave `result` unchanged if `data` is empty.
  static void StrToIntArry(const std::string& data, std::vector<int>& result);
  static void StrToStringArry(const std::string& data, std::vector<std::string>& result);

  static bool Probability(int i);  // returns true with a probability of i + 1 percent
  static DateTime GetNowTime() { return DateUtil::Now(); }
  // Estimates the width of `s` in a label with font size `size`. ASCII letters and digits count as narrower than other
  // characters.
  static int countStringLength(const std::string& s, int size);
  static bool isLetter(char c);
  static std::string GetQualityName(int /*level*/) { return {}; }
};

}  // namespace game
