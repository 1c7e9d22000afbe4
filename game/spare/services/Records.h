// Records with version numbers, and the name of the ranking panel.
#pragma once
#include <string>

#include "engine/core/Names.h"

namespace game {

struct PublicData {
  RECORD(PublicData, serverPetVersion, localPetVersion, isNeedDeletLocal)
  int serverPetVersion = 1, localPetVersion = 2;
  bool isNeedDeletLocal = false;
};

struct ServerLib_Version {
  RECORD(ServerLib_Version, version, versionCode, channel, desc)
  static inline int version = 0, versionCode = 0;
  static inline std::string channel, desc;
};

struct PanelType {
  static constexpr const char* Rank_UI = "RankUI";
};

}  // namespace game
