/*
 * Splits an advert's result text at '_' and passes the parts to `OnResultEvt` as typed values:
 * "1_30" gives PushType 1 and the value 30.
 */
#include "game/spare/services/R3DAdResultCallback.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/common/log/Log.h"

namespace game {

REGISTER(R3DAdResultCallback)

void R3DAdResultCallback::report(const char* message, const std::string& data, bool success, AdPlayResultCode code) {
  Log::e(message + data);
  auto fields = splitText(data, '_');
  // Makes `fields[1]` exist even if the text has no '_'.
  fields.resize(2);
  if (OnResultEvt) OnResultEvt(success, PushType(Json(fields[0]).toInt()), code, float(Json(fields[1]).toDouble()));
}
std::string R3DAdResultCallback::toString() {
  Log::e("toString");
  return "[R3DAdResultCallback]";
}

}  // namespace game
