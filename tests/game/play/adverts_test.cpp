// Tests adverts on a simulated phone, with a scripted advert service.
#include "tests/game/play/Game.h"

namespace game {

// Plays the Android variant of the game in its own process for each test, with a scripted service
// behind JavaBridge. A test normally sets rules and failures first, calls begin(), lets time pass
// with play(), and then checks the status returned by ShowAd or the calls that heard() extracts
// from the bridge's record. Rules have to be in place before begin(), since that is when the
// service starts. Tests that restart the program set them again, while stored data survives the
// restart.
struct Adverts : Game, testing::Test {
  Adverts() : Game("none", "android") {}
  void begin() {  // starts the service and waits until the first advert units are loaded
    (*this)("call LAdsAPI.InitSDK []");
    play(2);
  }
  // Steps at 10 frames per second, so that even play(900) needs just 9000 frames.
  void play(double seconds) { (*this)("step " + std::to_string(seconds) + " 10"); }
  std::string show(int position) { return (*this)("call LAdsAPI.ShowAd [" + std::to_string(position) + "]").toText(); }
  bool mayOffer(const char* pool, int position) {
    return (*this)("call LAdsAPI.checkCanShowEnter [\"" + std::string(pool) + "\"," + std::to_string(position) + "]")
        .toBool();
  }
  // Returns the advert units that were passed to the service. Units are separated by spaces, calls by commas.
  std::string heard(const std::string& method, int pool) {
    std::string all;
    Json calls = (*this)("call JavaBridge.calls []");
    for (size_t i = 0; i < calls.size(); ++i) {
      if (calls[i]["method"].toText() != method) continue;
      // The arguments are JSON text whose second element is again JSON text, hence the two parses.
      Json units = Json::parse(Json::parse(calls[i]["arguments"].toText())[1].toText());
      // A call can carry a single unit instead of a list. Wrapping it lets the code below treat
      // both alike.
      if (units.isObject()) units = Json::array().add(units);
      // The first unit decides which pool the whole call belongs to.
      if (units[0]["revert"]["pool"].toInt() != pool) continue;
      if (!all.empty()) all += ",";
      for (size_t u = 0; u < units.size(); ++u) all += (u ? " " : "") + units[u]["unit"].toText();
    }
    return all;
  }
  void answerWith(const std::string& method, const Json& value) {  // sets the result of all later calls to the method
    (*this)("call JavaBridge.addRule " + Json::array()
                                             .add(Json::object()
                                                      .set("java", "com.games.qv.sdks.AdAPIV2")
                                                      .set("method", method)
                                                      .set("value", value.write()))
                                             .write());
  }
  void configure(const std::string& config) {  // replaces the service's configuration
    Json reply = Json::object().set("object", "$1").set("message", "$2").set("text", config);
    Json rule = Json::object().set("java", "com.games.qv.sdks.AdAPIV2").set("method", "getAdConfig");
    (*this)("call JavaBridge.addRule " + Json::array().add(rule.set("replies", Json::array().add(reply))).write());
  }
  static constexpr int screens = 0, videos = 1, banners = 2;  // IDs of the advert pools
};

TEST_F(Adverts, LoadMostValuableUnitsFirstAndGiveUpAfterFailures) {
  (*this)(R"(set ScriptedAdverts.fails ["film-a","film-b","film-c","film-d","film-e"])");
  begin();
  std::string asked = heard("LoadAd", videos);
  // The text before the first comma is the first call, which must hold the three preferred units
  // in order.
  EXPECT_EQ(asked.substr(0, asked.find(',')), "film-a film-b film-c");
  play(900);
  asked = heard("LoadAd", videos);
  auto count = [&](const std::string& unit) {
    int n = 0;
    // Moving on by one character keeps the search from finding the same match again.
    for (size_t at = 0; (at = asked.find(unit, at)) != asked.npos; ++at) ++n;
    return n;
  };
  for (auto* unit : {"film-a", "film-b", "film-d", "film-e"}) EXPECT_EQ(count(unit), 3) << asked;
  EXPECT_EQ(count("film-c"), 2) << "must be loaded less often, because this network allows fewer attempts: " << asked;
}

TEST_F(Adverts, CanBePlayedAfterLongTimeOffline) {
  (*this)("set Device.isOnline false");
  (*this)(R"(set ScriptedAdverts.fails ["film-a","film-b","film-c","film-d","film-e"])");
  begin();
  // In these 15 minutes every load fails. Used-up attempts must not block loading once the device
  // is online again.
  play(900);
  (*this)("set Device.isOnline true");
  (*this)("set ScriptedAdverts.fails []");
  play(65);  // loading is retried once a minute
  EXPECT_EQ(show(-1), "PLAYING");
}

TEST_F(Adverts, LoadNextUnitsIfServiceDoesntAnswer) {
  (*this)("set ScriptedAdverts.loads.times 0");
  begin();
  EXPECT_EQ(heard("LoadAd", videos), "film-a film-b film-c");
  // Together with the 2 seconds in begin(), this makes 59 seconds, just before the service is
  // given up on after a minute. The next 2 seconds pass that limit.
  play(57);
  EXPECT_EQ(heard("LoadAd", videos), "film-a film-b film-c");
  play(2);
  // The first 34 characters cover exactly these two calls (20 + 1 + 13), so later calls don't
  // matter.
  EXPECT_EQ(heard("LoadAd", videos).substr(0, 34), "film-a film-b film-c,film-d film-e");
}

TEST_F(Adverts, ShowNextVideoOnlyAfterThreeSeconds) {
  EXPECT_EQ(show(-1), "NO_CONFIG");
  begin();
  EXPECT_EQ(show(-1), "PLAYING");
  // Still inside the three seconds: the request is answered with PLAYING, but no second unit
  // reaches the service. The further 0.4 seconds make 3.2.
  play(2.8);
  EXPECT_EQ(show(-2), "PLAYING");
  EXPECT_EQ(heard("ShowAd", videos), "film-a");
  play(0.4);
  EXPECT_EQ(show(-2), "PLAYING");
  EXPECT_EQ(heard("ShowAd", videos), "film-a,film-b")
      << "the next video must start, although the first one is still playing";
}

TEST_F(Adverts, ContinueIfEndOfVideoIsNeverReported) {
  (*this)("set ScriptedAdverts.films.times 0");
  begin();
  // Three units are loaded at first, which matches the first three answers. The fourth request
  // finds none ready, and the fifth shows that the game recovers by itself.
  for (const char* status : {"PLAYING", "PLAYING", "PLAYING", "NO_READY", "PLAYING"}) {
    EXPECT_EQ(show(-1), status);
    play(4);
  }
}

// Contains irregular input that has to be tolerated: a site given as text and as a number, a unit
// with too few fields, and a pos_control with spaces and a letter.
constexpr const char* oftenShown = R"({"status":1,"coverParam":[{"site":"4","rate":100,"limit":2},{"site":5}],"data":[
  {"pool_type":0,"ad_detail":["net|1|k|s1|0|9|3","net|1|k|s2|0|9|2","net|1|k|s3|0|9|1","too|short"]},
  {"pool_type":1,"pos_control":" 3, 5,x","ad_detail":["net|1|k|f1|1|1|3","net|1|k|f2|1|0|9"]}]})";

TEST_F(Adverts, FollowRulesOfEachPosition) {
  configure(oftenShown);
  begin();
  // Position 4 has limit 2. After two shows it is no longer offered, yet a direct request still
  // plays a third time, and only the fourth is refused.
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(mayOffer("AD", 4), i < 2);
    EXPECT_EQ(show(4), "PLAYING") << i;
    play(8);
  }
  EXPECT_EQ(show(4), "PALY_TIMES_LIMIT");
  // Position 5 is listed without a rate and is skipped, while position 6 isn't listed at all.
  EXPECT_EQ(show(5), "RATE_SKIP");
  EXPECT_EQ(show(6), "NO_ADVANCE");
  // pos_control names 3 and 5, so position 4 is refused. Position 0 is accepted although it isn't
  // named.
  for (auto [position, may] : {std::pair(3, true), {5, true}, {0, true}, {4, false}})
    EXPECT_EQ(mayOffer("Video", position), may) << position;
}

TEST_F(Adverts, ShowOnlyVideosToVips) {
  answerWith("checkIsVIP", true);
  configure(oftenShown);
  begin();
  EXPECT_EQ(show(4), "VIP");
  EXPECT_EQ(show(-1), "PLAYING");
}

TEST_F(Adverts, ResetDailyCountersOnlyOnNextDay) {
  // Sets the clock before the service starts. A day has 86400 seconds, so day 1 is 1800086400, the
  // value that is also set directly below.
  auto startOn = [&](int day) {
    (*this)("set DateUtil.standsAt " + std::to_string(1'800'000'000 + day * 86400));
    configure(oftenShown);
    begin();
  };
  startOn(0);
  EXPECT_EQ(show(-1), "PLAYING");  // shows f1, which is limited to once a day
  play(8);
  EXPECT_FALSE(mayOffer("Video", 3));
  restart();
  startOn(0);
  // The count must have been stored, because the program was restarted on the same day.
  EXPECT_FALSE(mayOffer("Video", 3));
  (*this)("set DateUtil.standsAt 1800086400");
  play(0.1);
  EXPECT_TRUE(mayOffer("Video", 3)) << "must be reset while the game is running";
  restart();
  startOn(1);
  EXPECT_TRUE(mayOffer("Video", 3));
  // The total number of videos must survive the change of day, unlike the daily counters.
  EXPECT_EQ((*this)(R"(call DataHelper.GetInt ["video_success_times__",0])").toInt(), 1);
}

TEST_F(Adverts, UseLastConfigurationWithoutNetwork) {
  auto hasData = [&] { return (*this)("call PushDataManager.HasData []").toBool(); };
  configure("");
  begin();
  play(80);
  // Three reloads are made within 80 seconds. The same number after another 100 seconds shows that
  // the game has stopped asking.
  EXPECT_EQ((*this)("get AdHelper.mAdReloadTimes").toInt(), 3);
  EXPECT_FALSE(hasData());
  play(100);
  EXPECT_EQ((*this)("get AdHelper.mAdReloadTimes").toInt(), 3);
  restart();
  configure(oftenShown);
  // This session receives a valid configuration and stores it. The following one gets an empty
  // text and must fall back on the stored data.
  begin();
  restart();
  configure("");
  begin();
  EXPECT_TRUE(hasData());
}

TEST_F(Adverts, ReplaceBannerWhenNewOneIsLoaded) {
  configure(R"({"status":1,"data":[{"pool_type":2,"ad_detail":["net|1|k|b1|2|1|3"]}]})");
  begin();
  EXPECT_EQ((*this)(R"(call LAdsAPI.ShowBanner [3,"#fff",true])").toText(), "PLAYING");
  // The first show plus one for each of the two reported loads gives the three entries expected
  // below.
  for (int i = 0; i < 2; ++i) {
    play(4);
    (*this)(R"(call JavaBridge.deliver ["__dynamic_event__","onLoadSuccess",)"
            R"("{\"revert\":{\"channel\":\"net\",\"unit\":\"b1\",\"pool\":2}}"])");
  }
  play(1);
  EXPECT_EQ(heard("ShowAd", banners), "b1,b1,b1");
}

TEST_F(Adverts, GiveRewardAfterVideo) {
  (*this)("scene 0");
  (*this)("call Consent.give []");  // starts the advert service
  play(4);
  auto diamonds = [&] { return (*this)("call ItemManager.GetItem [1]")["Count"].toInt(); };
  int before = diamonds();
  (*this)("call QBZSDKAssist.AndroidPlayVideo [-2,1,10]");
  play(4);
  // The video is still running after 4 seconds, so nothing may be granted yet. After 6 seconds the
  // reward of 10 must have arrived.
  EXPECT_EQ(diamonds(), before);
  play(2);
  EXPECT_EQ(diamonds(), before + 10);
  (*this)(R"(set ScriptedAdverts.fails ["films"])");
  (*this)("call QBZSDKAssist.AndroidPlayVideo [-2,1,10]");
  // Longer than the 6 seconds that were enough above, so a wrongly granted reward would be
  // noticed.
  play(8);
  EXPECT_EQ(diamonds(), before + 10);
}

TEST_F(Adverts, DoubleDamageIsOfferedWhileHeroShoots) {
  (*this)("scene 0");
  (*this)("call Consent.give []");
  play(4);
  (*this)("set ModelLevelManager.curLevelID 4");
  (*this)("call KVUIInterface.GoToLevelModelScene []");
  play(15);
  std::string button = text("GameRunUI.objDoubleShootGift");
  auto isOffered = [&](bool isShooting) {
    (*this)(std::string("set PlayerControl.isShootMode ") + (isShooting ? "true" : "false"));
    play(0.1);
    return (*this)("find Image").write().find(button) != std::string::npos;
  };
  // Enters the shooting state before the flush. The result is ignored, since just the offers after
  // the flush are of interest.
  isOffered(true);
  (*this)("call GameRunUI.Flush []");  // as after a revival
  for (int fight = 0; fight < 2; ++fight) {
    EXPECT_TRUE(isOffered(true)) << fight;
    EXPECT_FALSE(isOffered(false)) << fight;
  }
}

TEST_F(Adverts, DoubleDamageIsGrantedOnlyInSameRun) {
  (*this)("scene 0");
  (*this)("call Consent.give []");
  play(4);
  auto taken = [&] { return (*this)(R"(call PlayerUtils.GetInt ["_freeDoubleShootGiftCount",0])").toInt(); };
  // The run that is left comes first because the counter is cumulative: it must still be 0 then,
  // and 1 after the run that continues.
  for (bool isLeft : {true, false}) {
    (*this)("set ModelLevelManager.curLevelID 4");
    (*this)("call KVUIInterface.GoToLevelModelScene []");
    play(15);
    (*this)("call GameRunUI.OnClickDoubleShootGift []");
    play(0.5);
    if (isLeft) {
      EXPECT_TRUE(press("GamePausePanel", "Frame/Back"));
      play(0.5);
      EXPECT_TRUE(press("BackMainPanel", "Frame/Leave"));
    }
    // The video ends in this time, in the first pass after the hero's run has been left.
    play(7);
    EXPECT_EQ(taken(), isLeft ? 0 : 1);
  }
  // A reward callback that arrives after leaving must not touch objects of the old run.
  Json lines = (*this)("log 1000");
  for (size_t i = 0; i < lines.size(); ++i)
    EXPECT_EQ(lines[i]["text"].toText().find("used a null reference"), std::string::npos) << lines[i]["text"].toText();
}

}  // namespace game
