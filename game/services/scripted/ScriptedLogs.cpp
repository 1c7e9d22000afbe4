// Simulates the log service, which accepts all records. The console command `call JavaBridge.calls []` shows them.
#include "game/services/logs/ILog.h"
#include "game/services/scripted/ScriptedPeer.h"

namespace game {

static const ScriptedPeer peer(ServerLib_LOG::javaClass, [](auto&, auto&) { return Json(); });

}  // namespace game
