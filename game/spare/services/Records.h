// Numbers and names of the services.
#pragma once
#include <string>

namespace game {

struct PublicData {
  int serverPetVersion = 1, localPetVersion = 2;
  bool isNeedDeletLocal = false;
};

struct ServerLib_Version {
  static inline int version = 0, versionCode = 0;
  static inline std::string channel, desc;
};

struct PanelType {
  static constexpr const char* Rank_UI = "RankUI";
};

}  // namespace game
