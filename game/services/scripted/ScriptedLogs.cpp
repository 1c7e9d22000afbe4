// The analytics take whatever a record has; `call JavaBridge.calls []` shows it.
#include "game/services/scripted/ScriptedPeer.h"

namespace game {

static ScriptedPeer peer("com.pravk.gamecenter.sdk.offline.api.LogAPI", [](auto&, auto&) { return Json(); });

}  // namespace game
