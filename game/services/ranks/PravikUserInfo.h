#pragma once
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/data/Json.h"
#include "game/common/Common.h"

namespace game {

struct PravikUserInfo {  // an entry in the leaderboard
  RECORD(PravikUserInfo, nickName, userId, score, rank, mySelf)
  std::string nickName = "--", userId, score = "0";
  int rank = 0;
  bool mySelf = false;
  void LogShow() const;

  static PravikUserInfo me(const Json& myrank);
  static std::vector<PravikUserInfo> list(const Json& rank);  // parses the entries up to the first invalid one
};

}  // namespace game
