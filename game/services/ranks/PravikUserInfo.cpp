#include "game/services/ranks/PravikUserInfo.h"

#include "game/common/log/Log.h"

namespace game {

REGISTER(PravikUserInfo)

void PravikUserInfo::LogShow() const {
  Log::d("nickName:" + nickName + " userId:" + userId + " rank:" + std::to_string(rank) + " score:" + score);
}
PravikUserInfo PravikUserInfo::me(const Json& myrank) {
  return {"我", "", myrank["score"].toText(), myrank["rank"].toInt(), true};
}
std::vector<PravikUserInfo> PravikUserInfo::list(const Json& rank) {
  std::vector<PravikUserInfo> users;
  for (size_t i = 0; rank.isArray() && i < rank.size(); ++i) {
    auto entry = rank[i];
    if (!entry.has("uid") || !entry.has("nickname") || !entry.has("score") || !entry.has("rank")) {
      Log::d("allRankJson error.");
      break;
    }
    users.push_back(
        {entry["nickname"].toText(), entry["uid"].toText(), entry["score"].toText(), entry["rank"].toInt()});
  }
  return users;
}

}  // namespace game
