// Keeps the player's best results of the day, and compares them with those of other players. So far, runs don't report
// their results to this class, so the best results stay 0.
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

  // ---- Best results of the day ----
  int highestScore = 0, highestDistance = 0;
  void Read();                // loads the results, or resets them on a new day
  bool SaveScore(int score);  // returns false if it isn't a new record
  bool SaveDistance(int distance);
  float MaxScore(), MaxDistance();  // the best of all results that didn't set a daily record
  void SetMaxScore(float), SetMaxDistance(float);

  // ---- After a run ----
  // Passes a message about the player's result to the callback, and may call it again later with an updated message.
  void HandlePlayerScoreOnDie(CallBack_Void_S callback);
  void HandlePlayerScoreOnGameOver(int score);
  float getBeatInfo(int score);  // estimated percentage of players with a lower score
  // `info` is the game centre's result, such as "85%_1200": 85% of the players have a lower score, and the best player
  // has 1200 points more.
  void onGotBeatOver(std::string info);
  void setBeatInfo(int percent, int leaveScore);
  std::string detail;  // the latest message about the player's result

  // ---- Leaderboard ----
  void GetGameRank(CallBack_Void callback);
  void onGotRankInfo(std::string data);
  std::string overTime, userCount, imageUrl;
  PravikUserInfo mUserInfo;
  std::vector<PravikUserInfo> rankUsersInfo;
  // Returns days, hours and minutes, such as "1天2时3分", or an empty string if `seconds` is below 60.
  static std::string GetTimeFormatStr(int seconds);

 private:
  void showText(std::string text);
  void readRanks(const Json& data);
  CallBack_Void_S handleScoreCallback;
  CallBack_Void getGameRankCallback;
};

}  // namespace game
