// Tests callbacks, the messages to the advert service and the data stored for the next start. The choice of advert
// units is tested in tests/game/play.
#include <thread>

#include "engine/core/Program.h"
#include "engine/platform/JavaBridge.h"
#include "game/services/adverts/DataHelper.h"
#include "game/services/adverts/Handler.h"
#include "game/services/adverts/LAdsAPI.h"
#include "game/services/adverts/LoadEvents.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "tests/game/common/Fixture.h"

namespace game {

// Replaces the advert service by scripted answers and collects in one string what the callbacks
// report.
struct Adverts : Game {
  static constexpr const char* service = "com.games.qv.sdks.AdAPIV2";
  std::string heard;
  void SetUp() override {
    Game::SetUp();
    // A fixed clock makes the dates in stored keys predictable.
    DateUtil::standsAt = 1'800'000'000;  // 2027-01-15
  }
  CallBack_Void note(const char* what) {
    return [this, what] { heard += what; };
  }
  // Emptying the record with each call means that every check sees only what has happened since
  // the last one.
  std::string after(double seconds) {  // plays one frame of this length and returns what was called
    world.frame(seconds);
    return std::exchange(heard, {});
  }
  static std::string lastCall(const char* method) {
    std::string arguments;
    // Keeps overwriting the result, so the latest call wins; it stays empty if there was none.
    for (auto& call : JavaBridge::calls())
      if (call.method == method) arguments = call.arguments;
    return arguments;
  }
  // Sends a message the way the service would. Only the unit differs between messages; channel,
  // type and pool match the configuration used below.
  void tellService(const char* message, const char* unit) {
    world.find(LoadEvents::objectName)
        ->send(message, R"({"revert":{"channel":"net","unit":")" + std::string(unit) + R"(","unitType":1,"pool":1}})");
  }
};

// ---- Delayed calls -------------------------------------------------------------------------------
TEST_F(Adverts, RunOneDelayedCallPerFrameInOrder) {
  GHandler::WaitForMillSeconds(300, note("c"));
  GHandler::WaitForMillSeconds(100, note("a"));
  GHandler::WaitForMillSeconds(100, note("b"));
  auto stopped = GHandler::WaitForMillSeconds(50, note("x"));
  stopped->stop();
  EXPECT_EQ(after(0.05), "");
  // All three remaining calls are due by now, yet only one runs per frame. They go by due time,
  // and equal delays keep the order in which they were added: a, b, c.
  EXPECT_EQ(after(0.5), "a");
  EXPECT_EQ(after(0.01), "b");
  EXPECT_EQ(after(0.01), "c");
  EXPECT_EQ(after(0.01), "");
}
TEST_F(Adverts, DelaysContinueWhileProgramIsPaused) {
  GHandler::WaitForMillSeconds(3000, note("a"));
  after(0.1);
  world.notifyPause(true);
  // Only 0.2 s of frames are played in all, so the 3 s delay can end only if the 30 s on the clock
  // during the pause count too.
  DateUtil::standsAt += 30;
  world.notifyPause(false);
  EXPECT_EQ(after(0.1), "a");
}
TEST_F(Adverts, AcceptCallsFromOtherThreads) {
  // Creates the handler on the main thread before other threads use it.
  Handler::Instance();
  std::atomic<int> done = 0;
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i)
    threads.emplace_back([&] {
      for (int n = 0; n < 250; ++n) Handler::ExecuteOnMainThread([&] { ++done; });
    });
  for (int frame = 0; frame < 500; ++frame) after(0.001);
  // After joining, no more calls can arrive. The 1000 frames that follow are enough for all 4 *
  // 250 calls, even at one call per frame.
  for (auto& t : threads) t.join();
  for (int frame = 0; frame < 1000; ++frame) after(0.001);
  EXPECT_EQ(done, 1000);
}

// ---- Stored data ---------------------------------------------------------------------------------
TEST_F(Adverts, KeepCountersAfterQuitAndHandleDamagedFile) {
  // Lets more than a second pass, so that the first value is written at once and only the later
  // ones are held back until the program quits.
  after(2);
  DataHelper::load();
  DataHelper::SetInt("a", 1);
  DataHelper::SetInt("b", 2);  // not written yet, because the file was written less than a second ago
  DataHelper::SetString("c", "no number");
  auto stored = [] { return Files::read(DataHelper::SAVER_PATH()).value_or(""); };
  EXPECT_EQ(stored(), R"({"a":"1"})");
  world.notifyQuit();
  EXPECT_EQ(stored(), R"({"a":"1","b":"2","c":"no number"})");
  DataHelper::load();
  EXPECT_EQ(DataHelper::GetInt("b", 5), 2);
  // A stored text that isn't a number gives 0, not the default; the default is for missing keys
  // only.
  EXPECT_EQ(DataHelper::GetInt("c", 5), 0);
  EXPECT_EQ(DataHelper::GetInt("d", 5), 5);

  // A cut-off object, a wrong type and an empty file must each load as no data. The earlier value
  // of 1 must not survive in memory either.
  for (auto* damaged : {"{\"a\":\"1\",", "[1]", ""}) {
    ASSERT_TRUE(Files::write(DataHelper::SAVER_PATH(), damaged));
    DataHelper::load();
    EXPECT_EQ(DataHelper::GetInt("a"), 0) << damaged;
  }
}
TEST_F(Adverts, DropOnlyKeysWithDateOfLastStart) {
  after(2);
  ASSERT_TRUE(Files::write(DataHelper::SAVER_PATH(),
                           R"({"position_4_2027-01-15":"2","2027-01-15_pushitem_x":"1","2027-01-16_x":"3","m":"4"})"));
  DataHelper::load();
  EXPECT_EQ(DataHelper::GetInt("position_4_2027-01-15"), 2);
  // Moves the clock to the next day. Keys with the old date are dropped wherever the date stands
  // in them, while other dates and undated keys stay.
  DateUtil::standsAt += 86400;
  DataHelper::load();
  EXPECT_EQ(DataHelper::GetInt("position_4_2027-01-15"), 0);
  EXPECT_EQ(DataHelper::GetInt("2027-01-15_pushitem_x"), 0);
  EXPECT_EQ(DataHelper::GetInt("2027-01-16_x"), 3);
  EXPECT_EQ(DataHelper::GetInt("m"), 4);
}

// ---- Callbacks -----------------------------------------------------------------------------------
TEST_F(Adverts, ReportResultOnce) {
  auto ask = [&] { return LAdsAPI::ShowAd(-3, [this](bool wasSeen) { heard += wasSeen ? "seen " : "not "; }); };
  JavaBridge::addRule({service, "hasAdType", "true"});
  JavaBridge::addRule(
      {service, "getAdConfig", "", "", {{"$1", "$2", R"({"status":1,"data":[{"pool_type":1,"batchSize":1,"ad_detail":[
                           " net |app|key|u1|1|9|2.5","net|app|key|u2|1|9|1"]}]})"}}});
  LAdsAPI::InitSDK();
  // The configuration hasn't arrived yet. It comes during the next frame, which also sends the
  // first load request.
  EXPECT_EQ(ask(), AdStatus::NO_CONFIG);
  EXPECT_EQ(after(0.1), "not ");
  // The fields between the bars become channel, ids, unit, type, limit and price, and the space
  // after "net" is trimmed. A batch size of 1 means that only the first unit is requested.
  EXPECT_EQ(lastCall("LoadAd"),
            R"([1,"[{\"channel\":\"net\",\"type\":1,\"appId\":\"app\",\"appKey\":\"key\",\"unit\":\"u1\",)"
            R"(\"bottom\":false,\"bgColor\":\"\",\"revert\":{\"channel\":\"net\",\"ecpm\":2.5,\"limit\":9,)"
            R"(\"unitType\":1,\"appId\":\"app\",\"appKey\":\"key\",\"unit\":\"u1\",\"pool\":1}}]"])");
  EXPECT_EQ(ask(), AdStatus::NO_READY);
  EXPECT_EQ(after(0.1), "not ");

  tellService("onLoadSuccess", "u1");
  tellService("onLoadSuccess", "u2");
  JavaBridge::addRule({service, "ShowAd", "", "the video is broken"});
  EXPECT_EQ(ask(), AdStatus::ERROR);
  EXPECT_EQ(after(0.1), "not ");
  // The failure has already been reported, so a late success for the same unit must change
  // nothing.
  tellService("onPlaySuccess", "u1");
  EXPECT_EQ(after(0.1), "") << "the result must not be reported twice";

  JavaBridge::addRule({service, "ShowAd"});
  EXPECT_EQ(ask(), AdStatus::PLAYING);
  EXPECT_EQ(after(0.1), "");
  // The status is the same as for the first request, but this caller is turned down, while the
  // first one keeps waiting for its video.
  EXPECT_EQ(ask(), AdStatus::PLAYING);
  EXPECT_EQ(after(0.1), "not ") << "another video is playing";
  for (auto* stray : {"", "{", "[]", "5", R"({"revert":{"pool":77,"unit":5}})"})
    world.find(LoadEvents::objectName)->send("onPlaySuccess", std::string(stray));
  tellService("onPlaySuccess", "u2");
  EXPECT_EQ(after(0.1), "") << "messages that are invalid or about another video must be ignored";
  tellService("onPlaySuccess", "u1");
  // Only the first of the two messages may reach the waiting callback.
  tellService("onPlaySuccess", "u1");
  EXPECT_EQ(after(0.1), "seen ");
}

TEST_F(Adverts, CountAsSeenInEditor) {
  // Stands for the editor, where no video can be shown and the caller still has to get a positive
  // result. The flag is global, so it is set back before the frame is played.
  Program::isPlaying = false;
  QBZSDKAssist::AndroidPlayVideo(-5, 0, 0, [this](bool wasSeen) { heard += wasSeen ? "seen" : "not"; });
  EXPECT_TRUE(QBZSDKAssist::isAdsOpen(-5));
  Program::isPlaying = true;
  EXPECT_EQ(after(0.1), "seen");
}

}  // namespace game
