// The rows of a table whose texts have to be read before use.
#pragma once
#include <memory>

#include "game/common/config/FileUtil.h"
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

// An updated table with a damaged row is refused as a whole: the `present` rows stay, at the start the built-in ones.
template <class Row, class Owner>
void loadRows(const std::string& table, std::vector<Row>& present, std::type_identity_t<void (Row::*)()> read,
              Owner* owner, void (Owner::*onUpdate)(const std::string&)) {
  std::vector<Row> rows;
  FileUtil::loadConfig(table, rows, owner, onUpdate);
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
              std::type_identity_t<void (Row::*)()> read, Owner* owner, void (Owner::*onUpdate)(const std::string&)) {
  std::vector<Row> rows;
  for (auto& row : present) rows.push_back(*row);
  loadRows(table, rows, read, owner, onUpdate);
  present.clear();
  for (auto& row : rows) present.push_back(std::make_shared<Row>(std::move(row)));
}

}  // namespace game
