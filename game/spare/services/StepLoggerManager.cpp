/*
 * Keeps a flag for each step in the settings; a step counts as sent once `SaveStepSaved` has
 * stored 1 under its key.
 */
#include "game/spare/services/StepLoggerManager.h"

#include "engine/data/Settings.h"
#include "game/common/log/Log.h"

namespace game {

REGISTER(StepLoggerManager)

void StepLoggerManager::SendStep(int) { Log::e("StepLoggerManager的调用游戏可以取消了，2017年7月18日10:35:11"); }
bool StepLoggerManager::IsStepSend(int step) { return Settings::getInt(key(step)) == 1; }
void StepLoggerManager::SaveStepSaved(int step) { Settings::setInt(key(step), 1); }
// The version directly follows the step, so step 3 with version 0 gives "Step_Logger_30".
std::string StepLoggerManager::key(int step) const {
  return "Step_Logger_" + std::to_string(step) + std::to_string(version);
}

}  // namespace game
