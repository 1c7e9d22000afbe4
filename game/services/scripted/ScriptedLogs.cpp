// The analytics take whatever a record has; `call JavaBridge.calls []` shows it.
#include "game/services/logs/ILog.h"
#include "game/services/scripted/ScriptedPeer.h"

namespace game {

static const ScriptedPeer peer(ServerLib_LOG::javaClass, [](auto&, auto&) { return Json(); });

}  // namespace game
