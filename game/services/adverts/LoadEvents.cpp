/*
 * Turns the JSON messages of the advert service into EventData and hands them to the listeners of
 * the matching event, adding the position for shows, closes and results. It also keeps one scene
 * object through which the payment service starts a video.
 */
#include "game/services/adverts/LoadEvents.h"

#include "game/services/adverts/InternalHelper.h"
#include "game/services/adverts/LAdsAPI.h"
#include "game/services/adverts/LogHelper.h"

namespace game {

REGISTER(LoadEvents)
REGISTER(ADChargeCallback)

EventData EventData::parse(const std::string& text) {
  Json all = Json::parse(text), revert = all["revert"];
  EventData e;
  // Without a "revert" object, the channel and unit stay empty and both types stay AdType::AD, so
  // the event is attributed to that pool.
  if (revert.isObject()) {
    e.channel = revert["channel"].toText();
    e.unit = revert["unit"].toText();
    e.type = AdType(revert["unitType"].toInt(-1));
    e.poolType = AdType(revert["pool"].toInt(-1));
  }
  e.code = all["code"].toInt();
  e.message = all["msg"].toText();
  return e;
}

void LoadEvents::notify(Listeners<void(int, const EventData&)>& event, const std::string& text) {
  auto e = EventData::parse(text);
  event.notify(__InternalHelper::getPos(e.channel, e.unit), e);
}
void LoadEvents::notifyResult(bool wasSeen, const std::string& text) {
  auto e = EventData::parse(text);
  PlayResultEvent.notify(wasSeen, __InternalHelper::getPos(e.channel, e.unit), e);
}

Ref<ADChargeCallback> ADChargeCallback::newInstance() {
  if (ins) return ins;
  auto object = SceneObject::create("AdChargeObj");
  object->keepOnLoad();
  return ins = object->add<ADChargeCallback>();
}
void ADChargeCallback::showAd(std::string) {
  LogHelper::logI("request showAd");
  LAdsAPI::ShowChargeVideo();
}

}  // namespace game
