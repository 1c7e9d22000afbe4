#pragma once
#include "game/common/utility/DateUtil.h"

namespace game {

// A setting that stores when something last happened, for example to give a reward once a day. If it has never
// happened, the value is DateUtil::earliest.
//
// A stored time in the future means that the device's clock was wrong. It is replaced by the current time, so that the
// player doesn't have to wait until that day.
class StoredTime {
 public:
  explicit constexpr StoredTime(const char* key) : key_(key) {}
  operator DateTime() const;
  const StoredTime& operator=(DateTime) const;

 private:
  const char* key_;
};

}  // namespace game
