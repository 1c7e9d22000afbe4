/*
 * Feeds text answers from services into their handlers and checks what the callbacks receive. Each
 * callback writes its arguments into one string, so a single comparison covers both the values and
 * the order of calls.
 */
#include "game/spare/services/CompetitionManager.h"
#include "game/spare/services/R3DAdResultCallback.h"
#include "tests/game/common/Fixture.h"

namespace game {

using SpareServices = Game;

TEST_F(SpareServices, AdvertsReportTheirResult) {
  std::string heard;
  auto advert = make<R3DAdResultCallback>("advert");
  advert->OnResultEvt = [&](bool success, PushType type, AdPlayResultCode code, float value) {
    heard = std::to_string(success) + std::to_string(int(type)) + std::to_string(int(code)) + ":" +
            std::to_string(int(value));
  };
  advert->object().send("OnCD", std::string("1_30"));
  // Reads as no success, type 1, code 2 and value 30. The type and value come from the two parts
  // of "1_30".
  EXPECT_EQ(heard, "012:30");
  advert->object().send("OnQBZWallReward", std::string("3_5"));
  EXPECT_EQ(heard, "130:5");
}

TEST_F(SpareServices, ContestsAreParsed) {
  const char* answer = R"({"status":1,"data":{"time":90061,"title":"Cup","myrank":{"score":70,"rank":4},
      "rank":[{"uid":"7","nickname":"Ann","score":"900","rank":1},{"uid":8}]}})";
  auto contest = make<CompetitionManager>();
  std::string heard;
  auto note = [&](const CompetitionData* event) {
    heard += event ? event->title + std::to_string(event->otherRankInfos.size()) + event->mRankInfo->score + " " : "- ";
  };
  // Gives "Cup", 1 listed rank and score 70. With true as the last argument the title stays empty,
  // so the second report is just "170".
  contest->parseCompetitionData(answer, note, false);
  contest->parseCompetitionData(answer, note, true);
  // Unusable answers still call back, with null, so a waiting caller hears of the failure.
  for (auto* bad : {"", "[]", R"({"status":0,"data":{"id":1}})", R"({"status":1,"data":{}})"})
    contest->parseCompetitionData(bad, note, false);
  EXPECT_EQ(heard, "Cup170 170 - - - - ");
}

}  // namespace game
