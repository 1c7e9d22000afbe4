// The rows of a table whose texts have to be read before use.
#pragma once
#include <algorithm>
#include <limits>
#include <memory>

#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"

namespace game {

// Reads each row; none if one of them is damaged, which is logged.
template <class Row> std::vector<Row> readRows(const std::string& table, std::vector<Row> rows, void (Row::*read)()) {
  try {
    for (auto& row : rows)
      if (read) (row.*read)();
    return rows;
  } catch (const std::exception& x) {
    VelkarLog::Error("the table " + table + " is damaged: " + x.what());
    return {};
  }
}

// Which of the game's own rows stay when an updated table leaves them out: for things, those that the player owns, and
// what comes before them, as things are counted through. The table is read anew when he gets one that it lacks.
enum class Stay { All, Owned };

template <class Row>
void addOwnRows(const std::string& table, std::vector<Row>& rows, std::type_identity_t<int Row::*> id, Stay which) {
  if (!FileUtil::isUpdated(table)) return;
  std::vector<Row> own;
  FileUtil::loadConfig(table, own, CallBack_Void_S(), true);
  auto isOwned = [&](const Row& row) {
    return ItemManager::instance && ItemManager::instance->GetItem(row.*id)->Count() > 0;
  };
  int last = std::numeric_limits<int>::max();
  if (which == Stay::Owned) {
    last = 0;
    for (auto& row : own)
      if (isOwned(row)) last = std::max(last, row.*id);
  }
  for (auto& row : own) {
    if (std::ranges::find(rows, row.*id, id) != rows.end()) continue;
    if (row.*id <= last)
      rows.push_back(std::move(row));
    else
      ItemManager::tableLacking[row.*id] = FileUtil::CheckReplaceFile(table);
  }
}

// An updated table with a damaged row is refused as a whole: the `present` rows stay, at the start the built-in ones.
// With an `id` the game's own ones stay as told.
template <class Row, class Owner>
void loadRows(const std::string& table, std::vector<Row>& present, std::type_identity_t<void (Row::*)()> read,
              Owner* owner, void (Owner::*onUpdate)(const std::string&), std::type_identity_t<int Row::*> id = nullptr,
              Stay which = Stay::All) {
  std::vector<Row> rows;
  FileUtil::loadConfig(table, rows, owner, onUpdate);
  if (id) addOwnRows(table, rows, id, which);
  rows = readRows(table, std::move(rows), read);
  if (rows.empty() && present.empty()) {
    FileUtil::loadConfig(table, rows, CallBack_Void_S(), true);
    rows = readRows(table, std::move(rows), read);
  }
  if (!rows.empty()) present = std::move(rows);
}

// The same for rows that others may hold while an updated table replaces them. `read` may be null.
template <class Row, class Owner>
void loadRows(const std::string& table, std::vector<std::shared_ptr<Row>>& present,
              std::type_identity_t<void (Row::*)()> read, Owner* owner, void (Owner::*onUpdate)(const std::string&),
              std::type_identity_t<int Row::*> id = nullptr, Stay which = Stay::All) {
  std::vector<Row> rows;
  for (auto& row : present) rows.push_back(*row);
  loadRows(table, rows, read, owner, onUpdate, id, which);
  present.clear();
  for (auto& row : rows) present.push_back(std::make_shared<Row>(std::move(row)));
}

}  // namespace game
