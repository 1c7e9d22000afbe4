#include "game/common/config/PathConfig.h"

#include "engine/data/Files.h"

namespace game {

static std::string folderForType(ConfigType type) {
  switch (type) {
    case ConfigType::XML: return "/XML/";
    case ConfigType::PREFAB: return "/PREFAB/";
    case ConfigType::TEXT: return "/TEXT/";
    case ConfigType::IMAGE: return "/IMG/";
    default: return "/";
  }
}
static std::string relativePath(ConfigType type, const std::string& name) {
  const char* ending = type == ConfigType::XML      ? ".xml"
                       : type == ConfigType::PREFAB ? ".vkb"
                       : type == ConfigType::IMAGE  ? ".png"
                                                    : "";
  return folderForType(type) + name + ending;
}

const std::string& PathConfig::PATH_DIR_LOCAL() { return engine::Files::contentFolder; }
const std::string& PathConfig::PATH_DIR_EXTERN() { return engine::Files::dataFolder; }
std::string PathConfig::PATH_DIR_TEMP() { return PATH_DIR_EXTERN() + "/temp/"; }

std::string PathConfig::getFilePath(ConfigType type, const std::string& fileName, bool external) {
  return (external ? PATH_DIR_EXTERN() : PATH_DIR_LOCAL()) + relativePath(type, fileName);
}
std::string PathConfig::getTmpFilePath(ConfigType type, const std::string& fileName) {
  return PATH_DIR_TEMP() + relativePath(type, fileName);
}
std::string PathConfig::getDirPath(ConfigType type) { return PATH_DIR_EXTERN() + folderForType(type); }
std::string PathConfig::getTmpDirPath(ConfigType type) { return PATH_DIR_TEMP() + folderForType(type); }

}  // namespace game
