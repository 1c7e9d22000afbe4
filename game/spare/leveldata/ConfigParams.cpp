/*
 * Keeps settings and statistics in memory and mirrors them in the settings store. Creating the
 * object reads the counters, dates and flags and counts a new session. Volumes and switches are
 * different: they keep their defaults until `LoadSettings` is called and are stored only by
 * `SaveSettings`. Counters and rating answers are stored at once by the methods that change them.
 */
#include "game/spare/leveldata/ConfigParams.h"

#include "engine/core/Program.h"
#include "engine/platform/Device.h"
#include "game/spare/leveldata/SettingsStoreWrapper.h"

namespace game {

using Store = SettingsStoreWrapper;

static std::string today() { return DateUtil::ConvertToString(DateUtil::Now()); }
static int daysSince(const std::string& text) {  // returns 0 if the text isn't a valid date
  auto date = DateUtil::ConvertToDateTime(text);
  if (date == DateUtil::earliest) return 0;
  // Counts full periods of 24 hours, so 47 hours give 1. A date in the future gives a negative
  // number.
  return int(std::chrono::floor<std::chrono::days>(DateUtil::Now() - date).count());
}

ConfigParams& ConfigParams::Instance() {
  // The object is created by the first call. It is returned as the base class, which has no access
  // to the gore methods, but saving and loading are virtual and include that setting.
  static FF_ConfigParams instance;
  return instance;
}

ConfigParams::ConfigParams() {
  QualitySetting = GetQualitySettings();
  // A result of 0 means that nothing is stored yet. In that case the current time, already in
  // `installDateTime`, becomes the installation date.
  if (int installed = Store::GetInt("InstallDateInSecs"))
    installDateTime = DateUtil::ConvertToDateTime(installed);
  else
    Store::SetInt("InstallDateInSecs", DateUtil::ConvertToInt32(installDateTime));
  // The store holds the number of earlier sessions, so the very first session gives 0 + 1 = 1.
  sessionsCount = Store::GetInt("TotalSessions") + 1;
  PlaysCount = Store::GetInt("PlaysCount");
  DeathsCount = Store::GetInt("DeathsCount");
  Store::SetInt("TotalSessions", sessionsCount);
  auto firstStart = Store::GetString("FirstStart"), lastQuestion = Store::GetString("LastRateQuestion");
  // On the first start only the date is stored, and `daysFromFirstStart` stays 0.
  if (firstStart.empty())
    Store::SetString("FirstStart", today());
  else
    daysFromFirstStart = daysSince(firstStart);
  if (!lastQuestion.empty()) daysFromLastRateQuestion = daysSince(lastQuestion);
  alreadyRated = Store::GetInt("Rated") == 1;
  rateAsked = Store::GetInt("AskRate") == 1;
  neverAskForRate = Store::GetInt("NeverAskForRate") == 1;
  isCharacterShown = Store::GetInt("CharacterShown") == 1;
}

void ConfigParams::SaveSettings() {
  Store::SetFloat("MusicVol", musicVolume);
  Store::SetFloat("FXVol", fxVolume);
  Store::SetInt("UseGameCenter", useGameCenter);
  Store::SetInt("UseCloud", useCloud);
  Store::SetInt("UseIpodMusic", useIpodMusic);
}
void ConfigParams::LoadSettings() {
  musicVolume = Store::GetFloat("MusicVol", musicVolume);
  fxVolume = Store::GetFloat("FXVol", fxVolume);
  // The current value serves as the default, so a missing entry changes nothing: true becomes 1,
  // which compares equal to 1 again.
  useGameCenter = Store::GetInt("UseGameCenter", useGameCenter) == 1;
  // On an iPhone the cloud is on whatever the stored value says.
  useCloud = Store::GetInt("UseCloud", useCloud) == 1 || Program::platform == Platform::IPhone;
  useIpodMusic = Store::GetInt("UseIpodMusic", useIpodMusic) == 1;
}
void ConfigParams::RateGame() {
  alreadyRated = true;
  Store::SetInt("Rated", 1);
}
// Sets the fields as well as the store, because the stored date and flag are read only when the
// object is created.
void ConfigParams::RateQuestionAsked() {
  daysFromLastRateQuestion = 0;
  rateAsked = true;
  Store::SetString("LastRateQuestion", today());
  Store::SetInt("AskRate", 1);
}
void ConfigParams::NeverAskForRate() {
  neverAskForRate = true;
  Store::SetInt("NeverAskForRate", 1);
}
void ConfigParams::IncrementPlaysCount() { Store::SetInt("PlaysCount", ++PlaysCount); }
void ConfigParams::IncrementDeathsCount() { Store::SetInt("DeathsCount", ++DeathsCount); }
void ConfigParams::SetCharacterShown() {
  isCharacterShown = true;
  Store::SetInt("CharacterShown", 1);
}
// Clears play data only. Sessions, the installation date and the rating answers are kept.
void ConfigParams::ResetProgress() {
  PlaysCount = DeathsCount = 0;
  isCharacterShown = false;
  for (auto key : {"PlaysCount", "DeathsCount", "CharacterShown"}) Store::SetInt(key, 0);
}

Quality ConfigParams::GetDefaultSettingsByDevice() {
  // Matches parts of the name, so model numbers are found wherever they stand in it. A chip that
  // matches none of the pairs gets the lowest quality.
  auto has = [](const char* part) { return Device::graphicsName.find(part) != std::string::npos; };
  if ((has("Adreno") && has("320")) || (has("Mali") && has("400"))) return Quality::High;
  return has("Tegra") && has("3") ? Quality::Med : Quality::Low;
}
Quality ConfigParams::GetQualitySettings() {
  // A stored choice takes precedence over the device's default. Clamping keeps the cast within the
  // enumeration: a stored 7 becomes 2.
  return Store::HasKey("Quality") ? Quality(clamp(Store::GetInt("Quality"), 0, 2)) : GetDefaultSettingsByDevice();
}

void FF_ConfigParams::SaveSettings() {
  ConfigParams::SaveSettings();
  Store::SetInt("UseGore", useGore);
}
void FF_ConfigParams::LoadSettings() {
  ConfigParams::LoadSettings();
  // Unlike the settings of the base class, a missing entry turns this on, whatever the field held
  // before.
  useGore = Store::GetInt("UseGore", 1) == 1;
}

}  // namespace game
