// Lists as the tables write them: items "2_1000,1_20" (id and count), several such lists "2_1000#1_20", numbers "3,5,8".
// An empty text is an empty list. A text with an entry that is empty or no number throws, and tells which: whoever loads
// a table decides what becomes of the row.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;  // to show: they store nothing

class ConfigAnalyse {
 public:
  RECORD(ConfigAnalyse, ChangeStringToItems, ChangeStringToIntList, Probability, countStringLength)
  static ItemList ChangeStringToItems(const std::string& str);
  static std::vector<ItemList> ChangeStringToItemListArray(const std::string& str);
  static std::vector<int> ChangeStringToIntList(const std::string& str, char at = ',');
  static void StrToIntArry(const std::string& data, std::vector<int>& result);
  static void StrToStringArry(const std::string& data, std::vector<std::string>& result);

  static bool Probability(int i);  // once in 100 at 0, always from 99 on
  static DateTime GetNowTime() { return DateUtil::Now(); }
  // How wide a text is, for labels: letters and digits are narrower than all else.
  static int countStringLength(const std::string& s, int size);
  static bool isLetter(char c);
  static std::string GetQualityName(int /*level*/) { return {}; }
};

}  // namespace game
