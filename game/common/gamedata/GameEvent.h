// Events that are published with GameEventDispatcher. An event object is valid only during the call, so listeners must
// copy what they want to keep.
#pragma once
#include <string_view>

#include "game/common/gamedata/ItemID.h"

namespace game {

class GameEvent {
 public:
  explicit GameEvent(std::string_view tag) : _TAG(tag) {}  // the string isn't copied, so it must be a constant
  virtual ~GameEvent() = default;
  const std::string_view _TAG;
};

// ---- Events of the game data store ----
// Most of them are published when a slot has been written. They don't contain its new value: read it from the store.
struct G_GameStatusEvent : GameEvent {
  static constexpr const char* Tag = "G_GameStatusEvent";
  G_GameStatusEvent() : GameEvent(Tag) {}
};
struct G_HealthEvent : GameEvent {
  static constexpr const char* Tag = "G_HealthEvent";
  G_HealthEvent() : GameEvent(Tag) {}
};
struct G_CollectionCoinEvent : GameEvent {
  static constexpr const char* Tag = "G_CollectionCoinEvent";
  G_CollectionCoinEvent() : GameEvent(Tag) {}
};
struct G_KillNpcEvent : GameEvent {
  static constexpr const char* Tag = "G_KillNpcEvent";
  G_KillNpcEvent() : GameEvent(Tag) {}
};
struct G_TaskProgressChangeEvent : GameEvent {
  static constexpr const char* Tag = "G_TaskProgressChangeEvent";
  G_TaskProgressChangeEvent() : GameEvent(Tag) {}
};
struct G_TimeRemainChangeEvent : GameEvent {
  static constexpr const char* Tag = "TimeRemainChangeEvent";
  G_TimeRemainChangeEvent() : GameEvent(Tag) {}
};
struct G_ConsumeEvent : GameEvent {
  static constexpr const char* Tag = "G_ConsumeEvent";
  explicit G_ConsumeEvent(int consumeItemId) : GameEvent(Tag), itemId(consumeItemId) {}
  int itemId;  // always 0; read the slot Last_Consume_Prop instead
};
struct G_StartGameEvent : GameEvent {  // published when a run starts
  static constexpr const char* EVT_TAG = "G_StartGameEvent";
  explicit G_StartGameEvent(int levelId) : GameEvent(EVT_TAG), curLevelId(levelId) {}
  int curLevelId;
};

// ---- Events of the inventory ----
struct ItemCountChangeEvent : GameEvent {
  static constexpr const char* ITEM_COUNT_CHAGE_EVENT_TAG = "ItemCountChangeEvent";
  ItemCountChangeEvent(ItemID itemId, int nums, bool isConsume)
      : GameEvent(ITEM_COUNT_CHAGE_EVENT_TAG), itemId(itemId), isConsume(isConsume), nums(nums) {}
  ItemID itemId;
  bool isConsume;  // whether the count has decreased
  int nums;        // the change; negative if items were removed
  bool needSendLog = true;
};
struct ItemUpgradeEvent : GameEvent {
  static constexpr const char* ITEM_UPGRADE_EVENT_TAG = "ItemUpgradeEvent";
  explicit ItemUpgradeEvent(ItemID itemId) : GameEvent(ITEM_UPGRADE_EVENT_TAG), itemId(itemId) {}
  ItemID itemId;
};

}  // namespace game
