/*
 * Turns the short texts of a level's plan into numbers. The text constructor of MapContent parses
 * a single entry, while MapLib parses a comma-separated list into three parallel vectors. Its
 * getters parse the list on first use and keep the result, but GetMapContentArray parses it on
 * every call.
 */
#include "game/road/maps/MapContent.h"

#include <charconv>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace game {

REGISTER(MapContent)
REGISTER(MapContentArr)
REGISTER(MapLib)
REGISTER(MapConfig)
REGISTER(LoadMapInfo)

int parseInteger(std::string_view text) {
  while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
  while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
  // std::from_chars accepts a minus sign but no plus sign. Comparing `end` with the end of the
  // text rejects trailing characters, so "12a" throws, as do an empty text and a number too large
  // for an int.
  int value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size())
    throw std::invalid_argument("'" + std::string(text) + "' is not a whole number");
  return value;
}

MapContent::MapContent(MapType type, int mapID, int obstacleID, float speed, int decorationID, int pathID)
    : type(type), mapID(mapID), obstacleID(obstacleID), decorationID(decorationID), pathID(pathID), speed(speed) {}

// A missing field makes `at` throw std::out_of_range. If the first field is unknown, the entry
// keeps its default values.
MapContent::MapContent(std::string_view text) {
  auto parts = splitText(text, ':');
  auto readSpeed = [&](size_t i) {
    if (!readText(speed, parts.at(i))) throw std::invalid_argument(std::string(text));
  };
  if (parts[0] == "A") {
    auto ids = splitText(parts.at(1), '_');
    mapID = parseInteger(ids.at(0));
    obstacleID = parseInteger(ids.at(1));
    readSpeed(2);
  } else if (parts[0] == "R" || parts[0] == "Z") {
    type = parts[0] == "R" ? MapType::随机 : MapType::打组;
    mapID = parseInteger(parts.at(1));
    readSpeed(2);
  } else if (parts[0] == "Boss") {
    type = MapType::特殊;
    readSpeed(1);
  }
}

// ---- Libraries --------------------------------------------------------------------------------------
std::vector<std::string> MapLib::Items() const { return splitText(maps, ','); }

void MapLib::ParseData() {
  auto items = Items();
  // The vectors get their full size first, so they stay equally long if an item is invalid.
  // Parsing stops at that item: "3_1,x,3_2" gives the map IDs 3, 0 and 0.
  mapIDs.assign(items.size(), 0);
  obstacleIDs.assign(items.size(), 0);
  decorationIDs.assign(items.size(), 0);
  try {
    for (size_t i = 0; i < items.size(); ++i) {
      auto parts = splitText(items[i], '_');
      mapIDs[i] = parseInteger(parts[0]);
      obstacleIDs[i] = parseInteger(parts.at(1));
      if (parts.size() > 2) decorationIDs[i] = parseInteger(parts[2]);
    }
  } catch (const std::exception& e) { engine::Log::error("map library '" + maps + "': " + e.what()); }
}

// `index` is counted from 0. If `maps` changes after the first call, the old IDs remain until
// ParseData runs again.
int MapLib::GetMapID(int index) {
  if (mapIDs.empty()) ParseData();
  return mapIDs.at(size_t(index));
}
int MapLib::GetObstacleID(int index) {
  if (obstacleIDs.empty()) ParseData();
  return obstacleIDs.at(size_t(index));
}
int MapLib::GetDecorationID(int index) {
  if (decorationIDs.empty()) ParseData();
  return decorationIDs.at(size_t(index));
}
int MapLib::Count() {
  if (obstacleIDs.empty()) ParseData();
  return int(obstacleIDs.size());
}

std::vector<MapContent> MapLib::GetMapContentArray(float speed) {
  ParseData();
  std::vector<MapContent> contents;
  for (size_t i = 0; i < mapIDs.size(); ++i)
    contents.emplace_back(MapType::指定, mapIDs[i], obstacleIDs[i], speed, decorationIDs[i], 1);
  return contents;
}

}  // namespace game
