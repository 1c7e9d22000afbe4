/*
 * Turns the text of table cells into numbers, strings and items, and has small helpers for chance
 * and label width. The parsers of numbers and items share parseList, which splits at a separator
 * and passes each part to a reader; for nested lists, the reader is itself a list parser. The
 * readers throw on bad text, and nothing here catches that.
 */
#include "game/common/config/ConfigAnalyse.h"

#include <stdexcept>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(ConfigAnalyse)

template <class F> static auto parseList(const std::string& text, char at, F read) {
  std::vector<decltype(read(text))> all;
  if (text.empty()) return all;
  for (auto& part : engine::splitText(text, at)) all.push_back(read(part));
  return all;
}
static int readNumber(const std::string& text) {
  int number = 0;
  if (!engine::readText(number, text)) throw std::invalid_argument("'" + text + "' isn't a number");
  return number;
}
static std::shared_ptr<Item> readItem(const std::string& text) {
  auto bar = text.find('_');
  // The first underscore separates the two numbers: "2_1000" gives ID 2 and count 1000.
  if (bar == text.npos) throw std::invalid_argument("'" + text + "' isn't an item ID and a count");
  int id = readNumber(text.substr(0, bar)), count = readNumber(text.substr(bar + 1));
  if (ItemManager::instance) return ItemManager::instance->CloneItem(id, count);
  auto item = std::make_shared<Item>(id);
  item->SetCount(count);
  return item;
}

ItemList ConfigAnalyse::ChangeStringToItems(const std::string& str) { return parseList(str, ',', readItem); }
std::vector<ItemList> ConfigAnalyse::ChangeStringToItemListArray(const std::string& str) {
  return parseList(str, '#', ChangeStringToItems);
}
std::vector<int> ConfigAnalyse::ChangeStringToIntList(const std::string& str, char at) {
  return parseList(str, at, readNumber);
}
void ConfigAnalyse::StrToIntArry(const std::string& data, std::vector<int>& result) {
  if (!data.empty()) result = ChangeStringToIntList(data);
}
void ConfigAnalyse::StrToStringArry(const std::string& data, std::vector<std::string>& result) {
  if (!data.empty()) result = engine::splitText(data, ',');
}

// A draw of 0 lets even i = 0 succeed, while a negative i never does.
bool ConfigAnalyse::Probability(int i) { return i >= engine::Random::range(0, 100); }

bool ConfigAnalyse::isLetter(char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }
int ConfigAnalyse::countStringLength(const std::string& s, int size) {
  // Counting in whole tenths of the font size avoids floating point. "A1" is 7 + 5 = 12 tenths,
  // which gives 24 at size 20.
  int widthInTenths = 0;
  for (char c : s) {
    bool isContinuationByte = (c & 0xC0) == 0x80;  // not the first byte of a UTF-8 character
    if (!isContinuationByte) widthInTenths += isLetter(c) ? 7 : c >= '0' && c <= '9' ? 5 : 10;
  }
  // The product is computed in 64 bits so that a long text can't overflow it before the division.
  return int(int64_t(widthInTenths) * size / 10);
}

}  // namespace game
