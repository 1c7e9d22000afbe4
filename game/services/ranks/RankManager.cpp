#include "game/services/ranks/RankManager.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/DateUtil.h"
#include "game/common/utility/NewDay.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKManager.h"

namespace game {

REGISTER(RankManager)

static constexpr const char *dayKey = "highestScoreDay", *scoreKey = "highestScore", *distanceKey = "highestDistance";
static constexpr const char *percentKey = "beat_percent", *leaveKey = "beat_leaveScore";

static void storeBest(const char* key, int best) { PlayerUtils::Save(key, MD5Code::Encode(std::to_string(best))); }
static int loadBest(const char* key) { return Json(MD5Code::Decode(PlayerUtils::GetString(key, ""))).toInt(); }

// ---- Best results of the day ----
void RankManager::onStart() {
  object().keepOnLoad();
  onNewDay(this, &RankManager::Read);
}
void RankManager::Read() {
  if (PlayerUtils::GetInt(dayKey, -1) != DateUtil::DayOfMonth()) {
    PlayerUtils::Save(dayKey, DateUtil::DayOfMonth());
    storeBest(scoreKey, 0);
    storeBest(distanceKey, 0);
  }
  highestScore = loadBest(scoreKey);
  highestDistance = loadBest(distanceKey);
}
static bool checkForNewBest(const char* key, int value) {
  int best = loadBest(key);
  Log::d((key == scoreKey ? "SaveScore: highestScore:" : "SaveDistance: highestDistance:") + std::to_string(best) +
         (key == scoreKey ? " new Score:" : " new Distance:") + std::to_string(value));
  if (best < value) return true;
  std::string keep = std::string(key) + "_keep";
  if (PlayerUtils::GetFloat(keep, 0) < float(value)) PlayerUtils::Save(keep, float(value));
  return false;
}
bool RankManager::SaveScore(int score) {
  if (!checkForNewBest(scoreKey, score)) return false;
  Log::d("New Record: " + std::to_string(score));
  PlayerUtils::Save(dayKey, DateUtil::DayOfMonth());
  storeBest(scoreKey, highestScore = score);
  return true;
}
bool RankManager::SaveDistance(int distance) {
  if (!checkForNewBest(distanceKey, distance)) return false;
  Log::d("New Record: " + std::to_string(distance));
  storeBest(distanceKey, highestDistance = distance);
  return true;
}
float RankManager::MaxScore() { return PlayerUtils::GetFloat("highestScore_keep", 0); }
float RankManager::MaxDistance() { return PlayerUtils::GetFloat("highestDistance_keep", 0); }
void RankManager::SetMaxScore(float score) { PlayerUtils::Save("highestScore_keep", score); }
void RankManager::SetMaxDistance(float distance) { PlayerUtils::Save("highestDistance_keep", distance); }

// ---- After a run ----
void RankManager::showText(std::string text) {
  detail = std::move(text);
  if (handleScoreCallback) handleScoreCallback(detail);
}
void RankManager::HandlePlayerScoreOnDie(CallBack_Void_S callback) {
  handleScoreCallback = std::move(callback);
  auto sdk = PravikManager::sdk();
  if (!sdk || !sdk->IsHaveInternet()) return showText("[000000]网络不通!\n无法获取您的排行信息！[-]");
  showText("[000000]网络连接中...[-]");
  float run = DynamicData::RunDistance();
  SaveDistance(int(run > 0 ? run : GameDataManager::getValf(G_DataType::Distance_Game)));
  int score = GameDataManager::getVali(G_DataType::Score_Game);
  if (SaveScore(score)) return sdk->getBeatRat(score);
  char percent[16];
  std::snprintf(percent, sizeof percent, "%.2f", double(getBeatInfo(score)));
  showText(std::string("[000000]恭喜你成功打败全国[ff0000]") + percent + "%的玩家。");
}
void RankManager::HandlePlayerScoreOnGameOver(int score) {
  if (score < highestScore) return;
  Log::d("uploadScore:highestScore:" + std::to_string(highestScore) + " score:" + std::to_string(score));
  SaveScore(score);
  if (auto sdk = SDKManager::Instance()) sdk->sdkInstance.SubmitScore(score);
}
float RankManager::getBeatInfo(int score) {
  int percent = Settings::has(percentKey) ? Settings::getInt(percentKey) : Random::range(30, 95);
  int leave = Settings::has(leaveKey) ? Settings::getInt(leaveKey) : Random::range(20000, 40000);
  return leave > 0 ? std::clamp(float(score) * float(percent) / float(leave), 1.f, 100.f) : 100;
}
void RankManager::setBeatInfo(int percent, int leaveScore) {
  Settings::setInt(percentKey, percent);
  Settings::setInt(leaveKey, leaveScore);
}
void RankManager::onGotBeatOver(std::string info) {
  Log::d("onGotBeatOver.");
  auto fields = splitText(info, '_');
  if (fields.size() < 2) return;
  std::string percentage = fields[0], number = percentage.substr(0, percentage.find('%'));
  int percent, points;
  if (!readText(percent, number) || !readText(points, fields[1])) return;
  setBeatInfo(percent, points);
  showText(points <= 0 ? "[000000]恭喜你成功打败全国[ff0000]所有玩家[-]。\n成为第一名！"
                       : "[000000]你已经超过了全国[ff0000]" + percentage + "[-]的玩家。\n距离第一名还差" +
                             std::to_string(points) + "积分。");
}

// ---- Leaderboard ----
void RankManager::GetGameRank(CallBack_Void callback) {
  mUserInfo = {};
  rankUsersInfo.clear();
  getGameRankCallback = std::move(callback);
  if (auto sdk = PravikManager::sdk()) sdk->getGameRank(whileAlive(this, &RankManager::onGotRankInfo));
}
void RankManager::onGotRankInfo(std::string data) {
  Log::d("onGotRankInfo----------------->");
  if (data.empty()) return;
  auto answer = Json::parse(data);
  if (answer["status"].toText() == "1") readRanks(answer["data"]);
  if (getGameRankCallback) getGameRankCallback();
}
void RankManager::readRanks(const Json& data) {
  int seconds;
  bool isTimeValid = readText(seconds, data["time"].toText());
  overTime = isTimeValid ? GetTimeFormatStr(seconds) : "";
  userCount = data["count"].toText("100000+");
  if (!data.has("count")) Log::d("count get error.");
  imageUrl = data["images"].toText();
  if (isTimeValid) Log::d("Over Time Seconds:" + std::to_string(seconds));
  Log::d("Over Time :" + overTime);
  Log::d("User Count:" + userCount);
  Log::d("imageUrl :" + imageUrl);
  if (data["myrank"].isObject())
    mUserInfo = PravikUserInfo::me(data["myrank"]);
  else if (auto sdk = SDKManager::Instance())
    sdk->sdkInstance.SubmitScore(highestScore);
  rankUsersInfo = PravikUserInfo::list(data["rank"]);
  for (auto& user : rankUsersInfo) user.LogShow();
}
std::string RankManager::GetTimeFormatStr(int seconds) {
  if (seconds < 60) return "";
  int minutes = seconds / 60, hours = minutes / 60;
  return std::to_string(hours / 24) + "天" + std::to_string(hours % 24) + "时" + std::to_string(minutes % 60) + "分";
}

}  // namespace game
