/*
 * Loads the table `model_level_config` on first use, and reads it again into the same object when
 * `OnCfgUpdateResult` gets its name.
 */
#include "game/progression/levels/SpecialLevelConfig.h"

#include "game/common/config/FileUtil.h"

namespace game {

REGISTER(SpecialLevelConfig)
REGISTER(ModelLevelConfig)

ModelLevelConfig& ModelLevelConfig::getInstance() {
  static ModelLevelConfig config = [] {
    ModelLevelConfig read;
    load(read);
    return read;
  }();
  return config;
}
void ModelLevelConfig::load(ModelLevelConfig& config) { FileUtil::loadConfig(FILE_NAME, config, &OnCfgUpdateResult); }
void ModelLevelConfig::OnCfgUpdateResult(const std::string& name) {
  // If this is the first use, `getInstance` loads the table and `load` repeats it.
  if (name == FILE_NAME) load(getInstance());
}

}  // namespace game
