#include <algorithm>

#include "game/services/scripted/ScriptedPeer.h"

namespace game {

// Simulates the advert service. content/Device/Adverts lists the adverts, and this code loads and plays them.
struct ScriptedAdverts {
  RECORD(ScriptedAdverts, loads, films, fails)
  static inline ScriptedAnswers loads{.after = 0.5};
  static inline ScriptedAnswers films{.after = 5};  // `after` is the length of an advert in seconds
  // IDs of the adverts that can't be loaded, such as "film-a". If the list contains "films", no advert can be played.
  static inline std::vector<std::string> fails;
  static inline std::string receiver;
};
REGISTER(ScriptedAdverts)

static bool shouldFail(const std::string& what) {
  auto& fails = ScriptedAdverts::fails;
  return std::find(fails.begin(), fails.end(), what) != fails.end();
}
static JavaReply event(const char* message, const Json& unit, int code = 0) {
  Json text = Json::object().set("revert", unit["revert"]).set("code", code).set("msg", code ? "no fill" : "");
  return {ScriptedAdverts::receiver, message, text.write()};
}
static void load(const Json& units) {
  ScriptedAdverts::loads.check();
  for (size_t i = 0; i < units.size(); ++i) {
    bool isFound = !shouldFail(units[i]["unit"].toText());
    ScriptedAdverts::loads.send(event(isFound ? "onLoadSuccess" : "onLoadFail", units[i], isFound ? 0 : 3));
  }
}
static void show(const Json& unit) {
  ScriptedAdverts::films.check();
  JavaBridge::deliver(event("onStartShow", unit));
  bool isSeen = !shouldFail("films");
  ScriptedAdverts::films.send(event(isSeen ? "onPlaySuccess" : "onPlayFail", unit, isSeen ? 0 : 1));
  ScriptedAdverts::films.send(event("onClose", unit));
}
static std::optional<Json> answer(const std::string& method, const JavaBridge::Arguments& arguments) {
  if (method == "setEventObjName") return ScriptedAdverts::receiver = arguments.at(0).toText(), Json();
  if (method == "LoadAd") return load(Json::parse(arguments.at(1).toText())), Json();
  if (method == "ShowAd") return show(Json::parse(arguments.at(1).toText())), Json();
  return {};
}
static const ScriptedPeer peer("com.games.qv.sdks.AdAPIV2", answer);

}  // namespace game
