#include "game/common/settings/PlayerUtils.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/common/settings/MD5Code.h"

namespace game {

using engine::Settings;

REGISTER(PlayerUtils)
std::string PlayerUtils::imei;

// Returns how many of the stored settings belong to this installation ID, or -1 if the ID is empty.
static int countSettingsForId(const std::string& id) {
  if (id.empty()) return -1;
  return int(std::ranges::count_if(Settings::keys(), [&](auto& key) { return MD5Code::Decode(key).ends_with(id); }));
}
// The installation ID is stored in three places, any of which may be damaged. If the first and last ones differ, this
// returns the ID that most settings were saved with.
static std::string storedId() {
  std::string ids[] = {Settings::getText("imei"), Settings::getText("old_imei"), Settings::installationId()};
  return ids[0] == ids[2] ? ids[0] : *std::ranges::max_element(ids, {}, countSettingsForId);
}
bool PlayerUtils::HasSavedSettings() { return countSettingsForId(storedId()) > 0; }

void PlayerUtils::EnsureImeiLoaded() {
  if (!imei.empty()) return;
  imei = storedId();
  Settings::setText("imei", imei);
  // `GetKey` appends the installation ID to every key. A copy is kept outside the settings in case they are cleared.
  if (imei != Settings::installationId()) Settings::setInstallationId(imei);
  Settings::setText("old_imei", imei);
  Settings::setText("new_imei", Settings::installationId());
}

void PlayerUtils::Save(const std::string& key, const std::string& value) {
  Settings::setText(GetKey(key), MD5Code::Encode(value));
}
void PlayerUtils::Save(const std::string& key, int value) { Save(key, engine::toString(value)); }
void PlayerUtils::Save(const std::string& key, float value) { Save(key, engine::toString(value)); }
void PlayerUtils::Save(const std::string&) { Settings::flush(); }

std::string PlayerUtils::GetString(const std::string& key, const std::string& defaultValue) {
  return MD5Code::Decode(_GetString(key, defaultValue));
}
template <class V> static V number(const std::string& text, V defaultValue) {
  V v;
  return engine::readText(v, text) ? v : defaultValue;
}
int PlayerUtils::GetInt(const std::string& key, int defaultValue) { return number(GetString(key, ""), defaultValue); }
float PlayerUtils::GetFloat(const std::string& key, float defaultValue) {
  return number(GetString(key, ""), defaultValue);
}
bool PlayerUtils::HasKey(const std::string& key) { return Settings::has(GetKey(key)); }

std::string PlayerUtils::GetKey(const std::string& key) {
  EnsureImeiLoaded();
  return MD5Code::Encode(key + imei);
}
std::string PlayerUtils::_GetString(const std::string& key, const std::string& defaultVal) {
  return Settings::getText(GetKey(key), MD5Code::Encode(defaultVal));
}

}  // namespace game
