// Settings that read and are set like members.
#pragma once
#include "game/common/settings/PlayerUtils.h"

namespace game {

class StoredCount {
 public:
  explicit constexpr StoredCount(const char* key, int first = 0) : key_(key), first_(first) {}
  operator int() const { return PlayerUtils::GetInt(key_, first_); }
  const StoredCount& operator=(int value) const { return PlayerUtils::Save(key_, value), *this; }

 private:
  const char* key_;
  int first_;
};

class StoredFlag {
 public:
  explicit constexpr StoredFlag(const char* key) : key_(key) {}
  operator bool() const { return PlayerUtils::GetInt(key_, 0) == 1; }
  const StoredFlag& operator=(bool value) const { return PlayerUtils::Save(key_, int(value)), *this; }

 private:
  const char* key_;
};

// Whether something has happened, or hasn't yet. It happens once, for good.
template <bool isTrueAtFirst> class StoredEvent {
 public:
  explicit constexpr StoredEvent(const char* key) : key_(key) {}
  operator bool() const { return (PlayerUtils::GetInt(key_, 0) == 0) == isTrueAtFirst; }
  void happens() const { PlayerUtils::Save(key_, 1); }

 private:
  const char* key_;
};
using HasHappened = StoredEvent<false>;
using NotYetHappened = StoredEvent<true>;

}  // namespace game
