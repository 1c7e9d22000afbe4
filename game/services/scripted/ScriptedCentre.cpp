#include <algorithm>

#include "game/services/centre/Pravi_CN.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/scripted/ScriptedPeer.h"

namespace game {

// Simulates the game centre's redemption codes. Each code can be redeemed only once while the program is running.
struct ScriptedCentre {
  RECORD(ScriptedCentre, answers, codes)
  static inline ScriptedAnswers answers;
  static inline std::vector<std::string> codes{"RUN2026", "GIFT500"};
};
REGISTER(ScriptedCentre)

static std::optional<Json> answer(const std::string& method, const JavaBridge::Arguments& arguments) {
  ScriptedCentre::answers.check();
  if (method != "getCDKeyT") return {};
  bool isGood = std::erase(ScriptedCentre::codes, arguments.at(0).toText()) > 0;
  ScriptedCentre::answers.send(
      {PravikManager::objectName, arguments.at(1).toText(), isGood ? R"({"status":1,"data":["1_2_500"]})" : ""});
  return Json();
}
static const ScriptedPeer peer(ServerLib_PRAVI::Pravi_CN::javaClass, answer);

}  // namespace game
