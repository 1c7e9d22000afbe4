// Loads tables whose rows have to be prepared before use, for example because their cells contain lists.
//
// An updated table may lack rows that the release contains. The functions can add these rows back, so that the player
// doesn't lose anything.
#pragma once
#include <algorithm>
#include <limits>
#include <memory>

#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"

namespace game {

// Calls the member function `read` for each row, unless `read` is null, and returns the rows. If `read` throws an
// exception for any row, logs the error and returns an empty list.
template <class Row> std::vector<Row> readRows(const std::string& table, std::vector<Row> rows, void (Row::*read)()) {
  try {
    for (auto& row : rows)
      if (read) (row.*read)();
    return rows;
  } catch (const std::exception& x) {
    VelkarLog::Error("table " + table + " is damaged: " + x.what());
    return {};
  }
}

// Selects which of the release's rows are added to an updated table that lacks them.
//
// `Owned` is for tables of items. It adds every missing row up to the highest item ID that the player owns, because
// other code expects the IDs to have no gaps. When the player gets an item whose row is still missing, the table is
// reloaded.
enum class MissingRows { All, Owned };

// If an updated table is in use, adds rows that `rows` lacks but the release's table has. `id` is the field with the
// row's ID.
template <class Row>
void addMissingRows(const std::string& table, std::vector<Row>& rows, std::type_identity_t<int Row::*> id,
                    MissingRows which) {
  if (!FileUtil::hasInstalledUpdate(table)) return;
  std::vector<Row> own;
  FileUtil::loadConfig(table, own, CallBack_Void_S(), true);
  auto isOwned = [&](const Row& row) {
    return ItemManager::instance && ItemManager::instance->GetItem(row.*id)->Count() > 0;
  };
  int last = std::numeric_limits<int>::max();
  if (which == MissingRows::Owned) {
    last = 0;
    for (auto& row : own)
      if (isOwned(row)) last = std::max(last, row.*id);
  }
  for (auto& row : own) {
    if (std::ranges::find(rows, row.*id, id) != rows.end()) continue;
    if (row.*id <= last)
      rows.push_back(std::move(row));
    else
      ItemManager::missingItemTables[row.*id] = FileUtil::CheckReplaceFile(table);
  }
}

// Loads a table into `present` and registers `onUpdate` to reload it. If an updated table contains a damaged row, the
// whole table is rejected: `present` stays as it is or, if it is empty, the release's table is loaded.
//
// `read` prepares a row; it may be null. `id` is the field with the row's ID. If it is given, missing rows are added
// according to `which`.
template <class Row, class Owner>
void loadRows(const std::string& table, std::vector<Row>& present, std::type_identity_t<void (Row::*)()> read,
              Owner* owner, void (Owner::*onUpdate)(const std::string&), std::type_identity_t<int Row::*> id = nullptr,
              MissingRows which = MissingRows::All) {
  std::vector<Row> rows;
  FileUtil::loadConfig(table, rows, owner, onUpdate);
  if (id) addMissingRows(table, rows, id, which);
  rows = readRows(table, std::move(rows), read);
  if (rows.empty() && present.empty()) {
    FileUtil::loadConfig(table, rows, CallBack_Void_S(), true);
    rows = readRows(table, std::move(rows), read);
  }
  if (!rows.empty()) present = std::move(rows);
}

// Overload for tables whose rows are shared. A shared_ptr to an old row stays valid when the table is reloaded.
template <class Row, class Owner>
void loadRows(const std::string& table, std::vector<std::shared_ptr<Row>>& present,
              std::type_identity_t<void (Row::*)()> read, Owner* owner, void (Owner::*onUpdate)(const std::string&),
              std::type_identity_t<int Row::*> id = nullptr, MissingRows which = MissingRows::All) {
  std::vector<Row> rows;
  for (auto& row : present) rows.push_back(*row);
  loadRows(table, rows, read, owner, onUpdate, id, which);
  present.clear();
  for (auto& row : rows) present.push_back(std::make_shared<Row>(std::move(row)));
}

}  // namespace game
