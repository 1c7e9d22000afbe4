#include <thread>

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/common/log/UILogCollect.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/Consent.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Texts : Game {
  void SetUp() override {
    Game::SetUp();
    writeContent("Language/LanguageConfig.txt",
                 "\xEF\xBB\xBF"
                 "first=1\n a = 1 + 1 = 2 　\r\nno text\n\nlines=/none/ntwo/n\nempty=\na=again\n");
    LanguageManager::isInit = false;
  }
  void TearDown() override {
    LanguageManager::isInit = false;
    Game::TearDown();
  }
};

TEST_F(Texts, AreLoadedByKey) {
  EXPECT_EQ(LanguageManager::GetString("a"), "1 + 1 = 2");
  EXPECT_TRUE(hasLogged("字段重复:a"));
  EXPECT_EQ(LanguageManager::GetString("lines"), "one\ntwo");
  EXPECT_TRUE(LanguageManager::HasString("empty"));
  EXPECT_EQ(LanguageManager::GetString("first"), "1");  // after the byte order mark that some editors write
  EXPECT_EQ(LanguageManager::GetCount(), 4);
  EXPECT_EQ(LanguageManager::GetString("absent"), "");
  EXPECT_TRUE(hasLogged("语言包中不包含字段:absent"));
}

// ---- Logs ----------------------------------------------------------------------------------------
using Logs = Game;

TEST_F(Logs, FormatValuesOfAnyType) {
  Time::now = 12.5;
  VelkarLog::Log("abc", 5);
  EXPECT_EQ(engine::Log::last(1)[0].text, " [abc]  [5] [时间: 12.5]");
  Ref<Component> none;
  VelkarLog::Error(std::vector<int>{1, 2}, std::vector<std::vector<int>>{{3}}, none);
  EXPECT_EQ(engine::Log::last(1)[0].text, " [Array1[ [1] , [2] ]]  [Array1[ [Array2[ [3] ]] ]]  [Null] [时间: 12.5]");
  EXPECT_EQ(engine::Log::last(1)[0].level, LogLevel::Error);
  VelkarLog::Close();
  VelkarLog::Error("closed");
  VelkarLog::Open();
  EXPECT_FALSE(hasLogged("closed"));
}

TEST_F(Logs, AreFilteredByLevel) {
  Log::SetPrintLogTypes(PrintLogLevel(5));
  Log::d("debug line"), Log::w("warning line"), Log::e("error line"), Log::e(std::exception_ptr());
  Log::SetPrintLogTypes(PrintLogLevel::NONE);
  Log::e("silent line");
  EXPECT_TRUE(hasLogged("debug line") && hasLogged("error line"));
  EXPECT_FALSE(hasLogged("warning line") || hasLogged("silent line"));
}

TEST_F(Logs, AreCollectedOnlyAfterFirstConsent) {
  make<Consent>();
  Consent::whenGiven([] { GameDataManager::setVal(G_DataType::Channel_ID, "9999999"); });  // as the game centre does
  auto collector = make<UILogCollect>();
  world.frame(0.01);
  EXPECT_FALSE(collector->needCollect);
  Consent::give();
  EXPECT_TRUE(collector->needCollect);
}

TEST_F(Logs, AreCollectedOnTestBuilds) {
  GameDataManager::setVal(G_DataType::Channel_ID, "9999999");
  GameDataManager::setVal(G_DataType::GAME_APP_ID, 7);
  std::string logs = Files::dataFolder + "/r3dLog/7/", sent;
  Files::write(logs + "log.txt", "old");
  Files::write(logs + "log_back_0.txt", "older");
  auto collector = make<UILogCollect>();
  collector->SetSender([&](const std::string& text) { sent += text; });
  world.frame(0.01);
  engine::Log::warning("a warning");
  engine::Log::error("an OutOfMemoryException");
  collector->ParseLog("traced", "at Null", LogLevel::Warning);
  EXPECT_EQ(sent, "an OutOfMemoryException=>");
  EXPECT_EQ(Files::read(logs + "log_back_1.txt"), "old");
  std::string text = Files::read(logs + "log.txt").value_or("");
  EXPECT_EQ(text.find("a warning"), text.npos);
  EXPECT_NE(text.find("an OutOfMemoryException----"), text.npos);
  EXPECT_NE(text.find("traced--------------at Null"), text.npos);

  std::thread([] { engine::Log::error("from afar: OutOfMemoryException"); }).join();
  collector->SetSender([&](const std::string& text) {
    sent = text;
    engine::Log::error("not sent: an OutOfMemoryException");
  });
  world.frame(0.01);
  EXPECT_EQ(sent, "from afar: OutOfMemoryException=>");
  text = Files::read(logs + "log.txt").value_or("");
  EXPECT_NE(text.find("from afar"), text.npos);
  EXPECT_NE(text.find("not sent"), text.npos);
  GameDataManager::setVal(G_DataType::Channel_ID, "");
}

}  // namespace game
