#pragma once

namespace game {

inline constexpr int commonLibraryVersion = 3;

struct ActivityIdD {  // the values of the slot Activity_ID
  static constexpr int Normal = 0, Activity_Wanshengji = 1, Activity_Christmas = 2;
  static constexpr int On(int month, int day) {  // January is 1
    if ((month == 10 && day == 31) || (month == 11 && day <= 6)) return Activity_Wanshengji;
    return month == 12 && day >= 19 ? Activity_Christmas : Normal;
  }
};

}  // namespace game
