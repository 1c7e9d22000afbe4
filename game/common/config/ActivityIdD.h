#pragma once

namespace game {

inline constexpr int commonLibraryVersion = 3;

// Seasonal events, as stored in the slot Activity_ID of GameDataManager.
struct ActivityIdD {
  static constexpr int Normal = 0, Activity_Wanshengji = 1, Activity_Christmas = 2;
  // Returns the event that takes place on this date, or `Normal`. January is month 1.
  static constexpr int On(int month, int day) {
    if ((month == 10 && day == 31) || (month == 11 && day <= 6)) return Activity_Wanshengji;
    return month == 12 && day >= 19 ? Activity_Christmas : Normal;
  }
};

}  // namespace game
