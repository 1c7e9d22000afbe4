// Settings that can be used like variables:
//
//   static constexpr StoredCount starts{"enter_times"};
//   starts = starts + 1;  // loads and saves the setting
#pragma once
#include "game/common/settings/PlayerUtils.h"

namespace game {

class StoredCount {
 public:
  explicit constexpr StoredCount(const char* key, int defaultValue = 0) : key_(key), defaultValue_(defaultValue) {}
  operator int() const { return PlayerUtils::GetInt(key_, defaultValue_); }
  const StoredCount& operator=(int value) const { return PlayerUtils::Save(key_, value), *this; }

 private:
  const char* key_;
  int defaultValue_;
};

class StoredFlag {
 public:
  explicit constexpr StoredFlag(const char* key) : key_(key) {}
  operator bool() const { return PlayerUtils::GetInt(key_, 0) == 1; }
  const StoredFlag& operator=(bool value) const { return PlayerUtils::Save(key_, int(value)), *this; }

 private:
  const char* key_;
};

// Stores whether something has ever happened. Call `setHappened` when it does; this can't be undone. Of the two aliases
// below, HasHappened is true after this call and NotYetHappened before it.
template <bool isTrueAtFirst> class StoredEvent {
 public:
  explicit constexpr StoredEvent(const char* key) : key_(key) {}
  operator bool() const { return (PlayerUtils::GetInt(key_, 0) == 0) == isTrueAtFirst; }
  void setHappened() const { PlayerUtils::Save(key_, 1); }

 private:
  const char* key_;
};
using HasHappened = StoredEvent<false>;
using NotYetHappened = StoredEvent<true>;

}  // namespace game
