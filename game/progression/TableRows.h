// The rows of a table whose texts have to be read before use.
#pragma once
#include "game/common/config/FileUtil.h"
#include "game/common/log/VelkarLog.h"

namespace game {

// Reads each row; none if one of them is damaged, which is logged.
template <class Row> std::vector<Row> readRows(const std::string& table, std::vector<Row> rows, void (Row::*read)()) {
  try {
    for (auto& row : rows) (row.*read)();
    return rows;
  } catch (const std::exception& x) {
    VelkarLog::Error("the table " + table + " is damaged: " + x.what());
    return {};
  }
}

// An updated table with a damaged row is refused as a whole: the `present` rows stay, at the start the built-in ones.
template <class Row, class Owner>
void loadRows(const std::string& table, std::vector<Row>& present, void (Row::*read)(), Owner* owner,
              void (Owner::*onUpdate)(const std::string&)) {
  std::vector<Row> rows;
  FileUtil::loadConfig(table, rows, owner, onUpdate);
  rows = readRows(table, std::move(rows), read);
  if (rows.empty() && present.empty()) {
    FileUtil::loadConfig(table, rows, CallBack_Void_S(), true);
    rows = readRows(table, std::move(rows), read);
  }
  if (!rows.empty()) present = std::move(rows);
}

}  // namespace game
