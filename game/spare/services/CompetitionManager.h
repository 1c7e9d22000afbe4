// Contests organised by the game centre, the publisher's online service (see PravikSDK.h).
#pragma once
#include <optional>

#include "game/common/Common.h"
#include "game/services/ranks/PravikUserInfo.h"

namespace game {

struct CompetitionData {
  RECORD(CompetitionData, id, title, overTime, otherRankInfos, imgURL, bannerURL)
  std::string id, title;
  int overTime = 0;                            // time left, as sent by the server
  std::vector<PravikUserInfo> otherRankInfos;  // the top of the ranking
  std::optional<PravikUserInfo> mRankInfo;     // the player's own entry
  std::string imgURL, bannerURL;
};
// The argument is null if the request failed.
using GetCompetitionDataCallback = std::function<void(const CompetitionData*)>;

namespace ServerLib_Competition {
class ICompetition {
 public:
  virtual ~ICompetition() = default;
  virtual bool getCompetitionData() { return false; }  // returns true if the request was sent
  virtual bool addCompetitionData(const std::string& /*data*/) { return false; }
};
}  // namespace ServerLib_Competition

// Loads the current contest and uploads the player's scores. It must be on the same object as PravikManager, because
// the game centre sends its responses to that object.
class CompetitionManager final : public Component {
 public:
  COMPONENT(CompetitionManager, Component, onGotCompetitionData, onGotRankDataAfterUpload)
  static inline Ref<CompetitionManager> instance;
  static Ref<CompetitionManager> Instance();
  void onCreate() override { instance = this; }

  void getCompetitionData(GetCompetitionDataCallback);
  void onGotCompetitionData(std::string data);  // called by the game centre
  // Sends the score of the run. The last three arguments are bonuses, as fractions of the score.
  void addCompetitionData(GetCompetitionDataCallback, float expAdd, float petAdd, float vipAdd);
  void onGotRankDataAfterUpload(std::string data);  // called by the game centre
  void parseCompetitionData(const std::string& data, const GetCompetitionDataCallback&, bool isOnlyRank);

 private:
  GetCompetitionDataCallback comptitionCallback, onCallbackForUpload;
};

}  // namespace game
