#include "game/common/settings/StoredTime.h"

#include "game/common/settings/PlayerUtils.h"

namespace game {

StoredTime::operator DateTime() const {
  DateTime last = DateUtil::FromTicks(PlayerUtils::GetString(key_, "")), now = DateUtil::Now();
  if (last <= now) return last;
  *this = now;
  return now;
}
const StoredTime& StoredTime::operator=(DateTime time) const {
  PlayerUtils::Save(key_, std::to_string(DateUtil::ToTicks(time)));
  return *this;
}

}  // namespace game
