// Settings and statistics of the game, such as the volume and the number of sessions.
#pragma once
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

ENUM(Quality, Low, Med, High)

class ConfigParams {
 public:
  static ConfigParams& Instance();  // the first call increments `sessionsCount`
  virtual ~ConfigParams() = default;

  Quality QualitySetting = Quality::Low;
  bool useGameMusic = true;
  float masterVolume = 1, musicVolume = 1, fxVolume = 1;
  bool useGameCenter = false, useCloud = true, fullScreen = false;
  std::string thousandsSeparator = ",", decimalSeparator = ".";
  bool useIpodMusic = false, useZeemote = true, zeemoteConnected = false;
  DateTime installDateTime = DateUtil::Now();
  int sessionsCount = 0, daysFromFirstStart = 0;
  bool alreadyRated = false, rateAsked = false;
  int daysFromLastRateQuestion = 0;
  bool neverAskForRate = false, isCharacterShown = false;
  std::string locale = "Global";
  bool useLeaderboardsAndAchievementsBackend = true;
  int PlaysCount = 0, DeathsCount = 0, ConsecutiveDays = 0;

  virtual void SaveSettings();
  virtual void LoadSettings();
  void RateGame();
  void RateQuestionAsked();
  void NeverAskForRate();
  bool CanAskForRate() const { return !neverAskForRate && !alreadyRated; }
  void IncrementPlaysCount();
  void IncrementDeathsCount();
  void SetCharacterShown();
  void ResetProgress();
  bool IsKongregate() const { return false; }   // the game doesn't support this web portal
  static Quality GetDefaultSettingsByDevice();  // depends on the name of the graphics chip
  static Quality GetQualitySettings();

 protected:
  ConfigParams();
};

class FF_ConfigParams final : public ConfigParams {
 public:
  static constexpr bool ENABLE_GORE = true;
  void SaveSettings() override;
  void LoadSettings() override;
  void SetGore(bool use) { useGore = use; }
  bool UseGore() const { return useGore; }

 private:
  bool useGore = true;
};

}  // namespace game
