/*
 * Reads the table of levels on demand and interprets its text fields. `getModelLevelMessage` finds
 * the row for `curLevelID`, and the row's methods turn its text into numbers and derive the goal.
 */
#include "game/progression/ModelLevelManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(ModelLevelMessage)
REGISTER(ModelLevelManager)

static std::vector<int> readNumbers(std::string text) {  // parted by ',' or '#'
  // "10#20#30" becomes "10,20,30", so one reader handles both separators.
  std::replace(text.begin(), text.end(), '#', ',');
  std::vector<int> numbers;
  readText(numbers, text);
  return numbers;
}

std::vector<int> ModelLevelMessage::getStarCondition() const { return readNumbers(Star_Condition_Str); }
std::vector<int> ModelLevelMessage::GetTargetIdArry() const { return readNumbers(levelTargetID); }
int ModelLevelMessage::getFinishGameNumber() const {
  auto stars = getStarCondition();
  // "10#20#30" gives 30, the last star; type 3 or a row without stars gives `minNumber`.
  return UILevelType == 3 || stars.empty() ? minNumber : stars.back();
}

Ref<ModelLevelManager> ModelLevelManager::instance() { return sceneInstance<ModelLevelManager>(); }

std::shared_ptr<ModelLevelMessage> ModelLevelManager::getModelLevelMessage() {
  // Rows are loaded on the first call and kept. If none were loaded, the next call tries again.
  if (levelMessages.empty()) {
    std::vector<ModelLevelMessage> rows;
    FileUtil::loadConfig(FILE_NAME, rows);
    // If two rows share a `levelID`, the later one wins.
    for (auto& row : rows) levelMessages[row.levelID] = std::make_shared<ModelLevelMessage>(row);
  }
  auto found = levelMessages.find(curLevelID);
  return found == levelMessages.end() ? nullptr : found->second;
}

void ModelLevelManager::GameFinish(float value) {
  // `value` is only logged; the panel is shown whether the run was won or lost.
  VelkarLog::Log("GameFinish", value);
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::GameResultPanel());
}

}  // namespace game
