/*
 * Checks text and date conversion, the stored game settings and the choice of a default quality
 * from the name of the graphics chip. The text and date tests only compare return values. The
 * settings test works on the shared settings store and one ConfigParams object, so its steps build
 * on each other and must keep their order.
 */
#include <gtest/gtest.h>

#include "engine/platform/Device.h"
#include "game/spare/leveldata/ConfigParams.h"
#include "game/spare/leveldata/SettingsStoreWrapper.h"

namespace game {

// Whole numbers get at most two separators, so the digits above the millions stay together, and
// -5000 gets none.
TEST(StringUtil, FormatsNumbers) {
  for (auto [n, text] : std::vector<std::pair<int, const char*>>{
           {999, "999"}, {1005, "1,005"}, {1000000, "1,000,000"}, {1234567890, "1234,567,890"}, {-5000, "-5000"}})
    EXPECT_EQ(StringUtil::FormatNumbers(n), text);
  // Extra decimals are cut off, not rounded: 3.999 gives 3.99. 0.29f is stored slightly below 0.29
  // but must not drop to 0.28.
  for (auto [n, text] :
       std::vector<std::pair<float, const char*>>{{3.999f, "3.99"}, {0.29f, "0.29"}, {-0.5f, "-0.50"}, {7, "7.00"}})
    EXPECT_EQ(StringUtil::FormatNumbers(n), text);
  EXPECT_EQ(StringUtil::ToString(Vec3(1, -2.5f, 0)), "(1, -2.5, 0)");
}

TEST(StringUtil, ComparesAndConverts) {
  EXPECT_EQ(StringUtil::Compare("Road", "rOAD"), 0);
  // With case respected, the capital R sorts after the small r, the reverse of their byte order.
  EXPECT_EQ(StringUtil::Compare("Road", "rOAD", false), 1);
  // The result keeps the order and the duplicates of the first list.
  EXPECT_EQ(StringUtil::FilterStringArray({"b", "a", "c", "b"}, {"b", "c"}), (std::vector<std::string>{"b", "c", "b"}));
  // A character outside ASCII turns into a single question mark, although it takes several bytes
  // in UTF-8.
  EXPECT_EQ(StringUtil::DecodeFrom64(StringUtil::EncodeTextTo64("a路b")), "a?b");
  EXPECT_EQ(StringUtil::GetEnumValueFromString(*typeOf<Quality>(), "high", -1, true), 2);
  // The -1 is the fallback, returned here because "high" differs from the enum name in case.
  EXPECT_EQ(StringUtil::GetEnumValueFromString(*typeOf<Quality>(), "high", -1, false), -1);
}

// Dates are read day first, with or without leading zeros and with slashes or dots.
TEST(DateUtil, ReadsAndWritesDates) {
  auto date = DateUtil::At(2024, 3, 5);
  EXPECT_EQ(DateUtil::ConvertToDateTime("05/03/2024"), date);
  EXPECT_EQ(StringUtil::FromStringToDate("5/3/2024"), date);
  EXPECT_EQ(StringUtil::FromDateToString(date), "5/3/2024");
  auto later = DateUtil::ConvertToDateTime("05.03.2024 17:30:09");
  EXPECT_EQ(DateUtil::ConvertToStringWithSeconds(later), "05/03/2024 17:30:09");
  EXPECT_EQ(DateUtil::ConvertToDateTime(DateUtil::ConvertToInt32(later)), later);
  // Too few or too many parts, a day that doesn't exist and text that isn't a number all give the
  // earliest date instead of an error.
  for (auto wrong : {"", "5/3", "1/2/3/4", "31/2/2024", "x/3/2024"})
    EXPECT_EQ(StringUtil::FromStringToDate(wrong), DateUtil::earliest);
  // This date is already a Tuesday.
  EXPECT_EQ(DateUtil::GetNextDateOfDayOfWeek(date, std::chrono::Tuesday), date + std::chrono::days(7));
  // From Tuesday to the next Monday is 6 days, and the time 17:30:09 is kept.
  EXPECT_EQ(DateUtil::GetNextDateOfDayOfWeek(later, std::chrono::Monday), later + std::chrono::days(6));
}

TEST(ConfigParams, CountsStartsAndKeepsSettings) {
  // A stored date that can't be read must count as a first start, with 0 days passed.
  Settings::setText("FirstStart", "nonsense");
  auto& config = ConfigParams::Instance();
  EXPECT_EQ(Settings::getInt("TotalSessions"), config.sessionsCount);
  EXPECT_EQ(config.daysFromFirstStart, 0);
  EXPECT_NE(Settings::getInt("InstallDateInSecs"), 0);
  config.musicVolume = 0.5f;
  config.SaveSettings();
  // Changes the value in memory so that the 0.5 checked below can only come from the store.
  config.musicVolume = 1;
  config.LoadSettings();
  EXPECT_EQ(config.musicVolume, 0.5f);
  config.RateGame();
  EXPECT_FALSE(config.CanAskForRate());
  // A plain "NVIDIA Tegra" is Low but "NVIDIA Tegra 3" is Med, so the longer name must not be
  // caught by the shorter one.
  for (auto [name, quality] : std::vector<std::pair<const char*, Quality>>{{"Adreno (TM) 320", Quality::High},
                                                                           {"NVIDIA Tegra", Quality::Low},
                                                                           {"NVIDIA Tegra 3", Quality::Med},
                                                                           {"Mali-400 MP", Quality::High}}) {
    Device::graphicsName = name;
    EXPECT_EQ(ConfigParams::GetDefaultSettingsByDevice(), quality) << name;
  }
  // The explicit length 2 is needed because the text begins with a null byte, which would
  // otherwise end it.
  SettingsStoreWrapper::SetByteArray("bytes", std::string("\0\xff", 2));
  EXPECT_EQ(SettingsStoreWrapper::GetByteArray("bytes"), std::string("\0\xff", 2));
  EXPECT_EQ(SettingsStoreWrapper::GetByteArray("none", "x"), "x");
}

}  // namespace game
