/*
 * Forwards advert requests to a static Java class on the device and converts its answers. Units
 * travel as JSON built by ToJson. CurrentPlat returns either this bridge or a substitute that does
 * nothing, so callers needn't check where they run.
 */
#include "game/services/adverts/Plat.h"

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/platform/JavaBridge.h"
#include "game/services/channel/ResultReceivers.h"

namespace game {

Json IPlat::ToJson(AdType pool, const AdDetail& unit) {
  Json all = Json::object();
  all.set("channel", unit.mAdPlat).set("type", int(unit.mAdUnitType)).set("appId", unit.mAdAppID);
  all.set("appKey", unit.mAdAppKey).set("unit", unit.mAdUnitID).set("bottom", unit.bottom).set("bgColor", unit.bgColor);
  // The offsets are sent only as a pair; if one is empty, the other is left out too.
  if (!unit.offsetX.empty() && !unit.offsetY.empty()) all.set("offsetX", unit.offsetX).set("offsetY", unit.offsetY);
  // EventData::parse looks for an object with this same key to learn which unit and pool an event
  // belongs to.
  return all.set("revert", unit.toJson(pool));
}

namespace {

class PlatQV final : public IPlat {  // calls the device's Java service
 public:
  bool HasAdType(const std::string& network, AdType kind) override {
    return tryCall("hasAdType", {network, int(kind)}).toBool();
  }
  void ShowAd(int position, AdType pool, const AdDetail& unit) override {
    // Uses `call` rather than `tryCall`, so that an exception reaches the caller. A missing Java
    // class throws nothing: the request is then silently dropped.
    call("ShowAd", {position, ToJson(pool, unit).write()});
  }
  void GetAdConfig(CallBack_Void_S callback) override {
    // Checked before the receiver is created, because without the Java class nothing would ever
    // answer it.
    if (!JavaBridge::hasClass(java)) return;
    auto receiver = ADStringCallback::createCallback("getADConfig", std::move(callback));
    // The Java side is given the name of the receiving object and of the method to call on it with
    // the result.
    tryCall("getAdConfig", {std::string(receiver->objectName()), "OnResult"});
  }
  std::string GetDefaultAdConfig() override { return tryCall("getDefaultAdConfig").toText(); }
  void LoadAd(AdType pool, const AdList& units) override {
    Json all = Json::array();
    for (auto& unit : units) all.add(ToJson(pool, *unit));
    tryCall("LoadAd", {int(pool), all.write()});
  }
  void setEventObjName(const std::string& name) override { tryCall("setEventObjName", {name}); }
  void SendKVLog(const std::string& network, AdType kind, int position, const std::string& message,
                 const std::string& unit) override {
    tryCall("sendKVLog", {network, int(kind), position, message, unit});
  }
  void SendFirebaseLog(const std::string& category, const std::string& action) override {
    tryCall("sendFirebaseLog", {category, action});
  }
  void SendFacebookLog(const std::string& event, const std::string& data) override {
    tryCall("sendFacebookLog", {event, data});
  }
  bool CheckIsVIP() override { return tryCall("checkIsVIP").toBool(); }
  void log(const std::string& message) override { tryCall("log", {message}); }

 private:
  static constexpr const char* java = "com.games.qv.sdks.AdAPIV2";
  static Json call(const char* method, JavaBridge::Arguments arguments = {}) {
    return JavaBridge::hasClass(java) ? JavaBridge::callStatic(java, method, std::move(arguments)) : Json();
  }
  // A failure is logged, and then looks to the caller just like a missing Java class.
  static Json tryCall(const char* method, JavaBridge::Arguments arguments = {}) {  // returns null if the call fails
    try {
      return call(method, std::move(arguments));
    } catch (...) { Log::exception("calling the advert service"); }
    return {};
  }
};

class PlatEmpty final : public IPlat {  // used in authoring tools
 public:
  bool HasAdType(const std::string&, AdType) override { return false; }
  void ShowAd(int, AdType, const AdDetail&) override {}
  // The callback is dropped without being called, so no caller may depend on an answer.
  void GetAdConfig(CallBack_Void_S) override {}
  std::string GetDefaultAdConfig() override { return {}; }
  void LoadAd(AdType, const AdList&) override {}
  void setEventObjName(const std::string&) override {}
  void SendKVLog(const std::string&, AdType, int, const std::string&, const std::string&) override {}
  void SendFirebaseLog(const std::string&, const std::string&) override {}
  void SendFacebookLog(const std::string&, const std::string&) override {}
  bool CheckIsVIP() override { return false; }
  void log(const std::string&) override {}
};

}  // namespace

// Both objects are created on the first call and live until the program ends, so the reference
// stays valid. The choice is made anew on each call; a stored reference wouldn't follow a change
// of `isPlaying`.
IPlat& PlatManager::CurrentPlat() {
  static PlatQV device;
  static PlatEmpty editor;
  if (Program::isPlaying) return device;
  return editor;
}

}  // namespace game
