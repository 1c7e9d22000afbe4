// The player's best results of the day, and how they compare with those of others.
#pragma once
#include "game/common/Common.h"
#include "game/services/ranks/PravikUserInfo.h"

namespace game {

class RankManager final : public Component {
 public:
  COMPONENT(RankManager, Component, highestScore, highestDistance, overTime, userCount, imageUrl, mUserInfo,
            rankUsersInfo, detail, SaveScore, SaveDistance, getBeatInfo, onGotBeatOver, onGotRankInfo,
            HandlePlayerScoreOnGameOver)
  static inline Ref<RankManager> instance;
  static constexpr int MaxRank = 10;
  void onCreate() override { instance = this; }
  void onStart() override;

  // ---- The day's best ----
  int highestScore = 0, highestDistance = 0;
  void Read();                // a new day begins with none
  bool SaveScore(int score);  // false if it is no new best
  bool SaveDistance(int distance);
  float MaxScore(), MaxDistance();  // the best of those that were no best of their day
  void SetMaxScore(float), SetMaxDistance(float);

  // ---- After a run ----
  void HandlePlayerScoreOnDie(CallBack_Void_S callback);  // gets a text to show, and perhaps later a better one
  void HandlePlayerScoreOnGameOver(int score);
  float getBeatInfo(int score);          // percent of all players, by estimate
  void onGotBeatOver(std::string info);  // the centre's answer: "85%_1200", points behind the first
  void setBeatInfo(int percent, int leaveScore);
  std::string detail;  // the last text

  // ---- The list of the best ----
  void GetGameRank(CallBack_Void callback);
  void onGotRankInfo(std::string data);
  std::string overTime, userCount, imageUrl;
  PravikUserInfo mUserInfo;
  std::vector<PravikUserInfo> rankUsersInfo;
  static std::string GetTimeFormatStr(int seconds);  // "1天1时1分"

 private:
  void tell(std::string text);
  void readRanks(const Json& data);
  CallBack_Void_S handleScoreCallback;
  CallBack_Void getGameRankCallback;
};

}  // namespace game
