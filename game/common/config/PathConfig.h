// Where configuration files lie.
#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(ConfigType, NONE, XML, PREFAB, TEXT, IMAGE)

class PathConfig {
 public:
  static const std::string& PATH_DIR_LOCAL();   // read only
  static const std::string& PATH_DIR_EXTERN();  // the writable data folder
  static std::string PATH_DIR_TEMP();

  static std::string getFilePath(ConfigType type, const std::string& fileName, bool external);
  static std::string getTmpFilePath(ConfigType type, const std::string& fileName);
  static std::string getDirPath(ConfigType type);
  static std::string getTmpDirPath(ConfigType type);
};

}  // namespace game
