#pragma once

namespace game {

inline constexpr int commonLibraryVersion = 3;

// Values of the slot Activity_ID.
struct ActivityIdD {
  static constexpr int Normal = 0, Activity_Wanshengji = 1, Activity_Christmas = 2;
  // Returns the value that stands for the activity on this date. January is month 1.
  static constexpr int On(int month, int day) {
    if ((month == 10 && day == 31) || (month == 11 && day <= 6)) return Activity_Wanshengji;
    return month == 12 && day >= 19 ? Activity_Christmas : Normal;
  }
};

}  // namespace game
