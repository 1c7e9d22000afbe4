// Paths of tables and other files that can be updated from the configuration server.
#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(ConfigType, NONE, XML, PREFAB, TEXT, IMAGE)

class PathConfig {
 public:
  static const std::string& PATH_DIR_LOCAL();   // read-only files of the release
  static const std::string& PATH_DIR_EXTERN();  // writable; updated files are stored here
  static std::string PATH_DIR_TEMP();           // downloaded files that aren't in use yet

  static std::string getFilePath(ConfigType type, const std::string& fileName, bool external);
  static std::string getTmpFilePath(ConfigType type, const std::string& fileName);
  static std::string getDirPath(ConfigType type);
  static std::string getTmpDirPath(ConfigType type);
};

}  // namespace game
