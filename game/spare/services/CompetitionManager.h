// Contests for a few days, run by the game centre.
#pragma once
#include <optional>

#include "game/common/Common.h"
#include "game/services/ranks/PravikUserInfo.h"

namespace game {

struct CompetitionData {
  RECORD(CompetitionData, id, title, overTime, otherRankInfos, imgURL, bannerURL)
  std::string id, title;
  int overTime = 0;
  std::vector<PravikUserInfo> otherRankInfos;  // the leaders
  std::optional<PravikUserInfo> mRankInfo;
  std::string imgURL, bannerURL;
};
using GetCompetitionDataCallback = std::function<void(const CompetitionData*)>;  // null: it failed

namespace ServerLib_Competition {
class ICompetition {
 public:
  virtual ~ICompetition() = default;
  virtual bool getCompetitionData() { return false; }  // did the request go out?
  virtual bool addCompetitionData(const std::string& /*data*/) { return false; }
};
}  // namespace ServerLib_Competition

class CompetitionManager final : public Component {  // on the game centre's object, for its answers
 public:
  COMPONENT(CompetitionManager, Component, onGotCompetitionData, onGotRankDataAfterUpload)
  static inline Ref<CompetitionManager> instance;
  static Ref<CompetitionManager> Instance();
  void onCreate() override { instance = this; }

  void getCompetitionData(GetCompetitionDataCallback);
  void onGotCompetitionData(std::string data);                                                    // a message
  void addCompetitionData(GetCompetitionDataCallback, float expAdd, float petAdd, float vipAdd);  // the run's score
  void onGotRankDataAfterUpload(std::string data);                                                // a message
  void parseCompetitionData(const std::string& data, const GetCompetitionDataCallback&, bool isOnlyRank);

 private:
  GetCompetitionDataCallback comptitionCallback, onCallbackForUpload;
};

}  // namespace game
