/*
 * Sends contest requests to the game centre through static Java methods and turns its text answers
 * into `CompetitionData`. A request stores its callback and names the method that is to receive
 * the answer, `onGotCompetitionData` or `onGotRankDataAfterUpload`. Both pass the text to
 * `parseCompetitionData`, which runs the callback. If a request can't be sent, the callback runs
 * at once with null.
 */
#include "game/spare/services/CompetitionManager.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerLibControl.h"

namespace game {

REGISTER(CompetitionData)
REGISTER(CompetitionManager)

namespace {

constexpr const char* competitionId = "Riderevuvi";

class Competition_CN final : public ServerLib_Competition::ICompetition {
 public:
  bool getCompetitionData() override { return call("getZhengBaiSaiT", {competitionId, "onGotCompetitionData"}); }
  bool addCompetitionData(const std::string& data) override {
    return call("addScoreT", {data, competitionId, "onGotRankDataAfterUpload"});
  }

 private:
  // A result of false means that there is no SDK or class name, or that the Java call threw an
  // exception. The caller must then report the failure itself.
  static bool call(const char* method, JavaBridge::Arguments arguments) {
    auto sdk = PravikManager::sdk();
    std::string java = sdk ? sdk->GetSDKJavaClass() : "";
    if (java.empty()) return false;
    try {
      JavaBridge::callStatic(java, method, std::move(arguments));
      return true;
    } catch (const std::exception&) { return engine::Log::exception("calling the contest service"), false; }
  }
};
class Competition_Editor final : public ServerLib_Competition::ICompetition {
 public:
  bool addCompetitionData(const std::string& data) override {
    Log::d("上传竞技场数据 : " + data);
    return false;
  }
};

}  // namespace

ServerLib_Competition::ICompetition& ServerLibControl::getCompetition() {
  return choose<Competition_Editor, Competition_CN>(mCompetitionImpl);
}

// Adds the component to PravikManager's object on first use. The result is null while there is no
// PravikManager.
Ref<CompetitionManager> CompetitionManager::Instance() {
  if (!instance && PravikManager::Instance()) PravikManager::Instance()->object().add<CompetitionManager>();
  return instance;
}

void CompetitionManager::getCompetitionData(GetCompetitionDataCallback callback) {
  // There is one slot for each kind of request, so a new request replaces the callback of one that
  // is still waiting.
  comptitionCallback = std::move(callback);
  if (!ServerLibControl::getCompetition().getCompetitionData() && comptitionCallback) comptitionCallback(nullptr);
}
void CompetitionManager::onGotCompetitionData(std::string data) {
  parseCompetitionData(data, comptitionCallback, false);
}

// Goes through text because widening a float to double would turn 0.1 into about 0.10000000149.
static Json shortest(float number) { return Json::parse(toString(number)); }
void CompetitionManager::addCompetitionData(GetCompetitionDataCallback callback, float expAdd, float petAdd,
                                            float vipAdd) {
  onCallbackForUpload = std::move(callback);
  float base = float(GameDataManager::getVali(G_DataType::Score_Game));
  auto data = Json::object();
  data.set("baseScore", shortest(base)).set("expAdd", shortest(expAdd)).set("petAdd", shortest(petAdd));
  data.set("vipAdd", shortest(vipAdd)).set("distance", shortest(DynamicData::RunDistance()));
  // The bonuses are added together, not compounded, and the result is rounded down: a base of 1001
  // with only `expAdd` at 0.5 gives 1501.5, so 1501 is sent.
  data.set("totalScore", int(std::floor((1 + expAdd + petAdd + vipAdd) * base)));
  data.set("totalTime", int(std::floor(DynamicData::RunTime())));
  Log::d("addCompetitionData");
  if (!ServerLibControl::getCompetition().addCompetitionData(data.write()) && onCallbackForUpload)
    onCallbackForUpload(nullptr);
}
void CompetitionManager::onGotRankDataAfterUpload(std::string data) {
  parseCompetitionData(data, onCallbackForUpload, true);
}

void CompetitionManager::parseCompetitionData(const std::string& text, const GetCompetitionDataCallback& callback,
                                              bool isOnlyRank) {
  if (!callback) return;
  auto answer = Json::parse(text), data = answer["data"];
  if (answer["status"].toText() != "1" || !data.isObject() || !data.size()) return callback(nullptr);
  CompetitionData event;
  // The answer to an upload is read only for its rankings, so the contest's own fields keep their
  // defaults.
  if (!isOnlyRank) {
    event.overTime = data["time"].toInt();
    event.id = data["id"].toText();
    event.imgURL = data["images"].toText();
    event.bannerURL = data["banner"].toText();
    event.title = data["title"].toText();
  }
  if (data["myrank"].size()) {
    event.mRankInfo = PravikUserInfo::me(data["myrank"]);
    event.mRankInfo->nickName = "--";
  }
  event.otherRankInfos = PravikUserInfo::list(data["rank"]);
  Log::d(event.otherRankInfos.empty()
             ? "competitionData.otherRankInfos null"
             : "competitionData.otherRankInfos : " + std::to_string(event.otherRankInfos.size()));
  // `event` is a local variable, so the callback must copy whatever it wants to keep.
  callback(&event);
}

}  // namespace game
