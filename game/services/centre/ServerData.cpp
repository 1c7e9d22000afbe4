/*
 * Answers typed lookups of the server's parameters, which are stored as text in the shared map
 * `Dynamicparams`. The static functions pass each call to the implementation that
 * `ServerLibControl` has chosen: one converts the stored text, the other returns the default. The
 * map is read anew on each call, so a changed parameter takes effect without a reset.
 */
#include "game/services/centre/ServerData.h"

#include <cmath>

#include "engine/core/Text.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/centre/ServerLibControl.h"

namespace game {

REGISTER(ServerData)

namespace {

// Null means that the key is missing, which keeps it distinct from a stored empty text. The
// pointer refers to the string inside the map, so don't use it after the entry has been erased.
const std::string* find(const std::string& key) {
  auto found = ServerData::Dynamicparams.find(key);
  return found == ServerData::Dynamicparams.end() ? nullptr : &found->second;
}

class ServerData_CN_IOS final : public IServerData {  // returns the parameters that the server has sent
  // The default travels as 1 or 0. A stored "2" gives true, "0" and "-1" give false.
  bool GetBoolParam(const std::string& key, bool defaultVal) override { return GetIntParam(key, defaultVal) > 0; }
  int GetIntParam(const std::string& key, int deaultVal) override {
    auto text = find(key);
    return text ? SDKUtils::parseInt(*text).value_or(deaultVal) : deaultVal;
  }
  float GetFloatParam(const std::string& key, float deaultVal) override {
    auto text = find(key);
    float v;
    // The order matters: `v` has no value until `readText` succeeds. Infinity and NaN are replaced
    // with the default.
    return text && readText(v, *text) && std::isfinite(v) ? v : deaultVal;
  }
  std::string GetStringParam(const std::string& key, const std::string& defaultVal) override {
    auto text = find(key);
    return text ? *text : defaultVal;
  }
};

class ServerData_Editor final : public IServerData {  // ignores the server's parameters
  bool GetBoolParam(const std::string&, bool defaultVal) override { return defaultVal; }
  int GetIntParam(const std::string&, int deaultVal) override { return deaultVal; }
  float GetFloatParam(const std::string&, float deaultVal) override { return deaultVal; }
  std::string GetStringParam(const std::string&, const std::string& defaultVal) override { return defaultVal; }
};

}  // namespace

// Defined here because both classes are visible only inside this file.
IServerData& ServerLibControl::getServerData() { return choose<ServerData_Editor, ServerData_CN_IOS>(mServerDataImpl); }

bool ServerData::GetBoolParam(const std::string& key, bool defaultVal) {
  return ServerLibControl::getServerData().GetBoolParam(key, defaultVal);
}
int ServerData::GetIntParam(const std::string& key, int deaultVal) {
  return ServerLibControl::getServerData().GetIntParam(key, deaultVal);
}
float ServerData::GetFloatParam(const std::string& key, float deaultVal) {
  return ServerLibControl::getServerData().GetFloatParam(key, deaultVal);
}
std::string ServerData::GetStringParam(const std::string& key, const std::string& defaultVal) {
  return ServerLibControl::getServerData().GetStringParam(key, defaultVal);
}

}  // namespace game
