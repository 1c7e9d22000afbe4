#pragma once
#include "game/common/utility/DateUtil.h"

namespace game {

// When something happened last, for what comes once a day; the earliest date if it never did. A time that is still to
// come was told by a wrong clock, and counts as now: it doesn't take away all days until then.
class StoredTime {
 public:
  explicit constexpr StoredTime(const char* key) : key_(key) {}
  operator DateTime() const;
  const StoredTime& operator=(DateTime) const;

 private:
  const char* key_;
};

}  // namespace game
