#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

// Base class for everything that shows what the player owns: counts, levels, locks and so on. These can change at any
// time, for example through a reward or a gift. `onInventoryChange` is then called and must update what is shown. Most
// screens are derived from this class.
class InventoryView : public Component {
 public:
  COMPONENT(InventoryView, Component)
  void onEnable() override;  // overrides must call this version, or `onInventoryChange` isn't called

 protected:
  virtual void onInventoryChange(int /*itemId*/) {}  // called when a count or level changes while the object is visible

 private:
  void notify(ItemID item);
  void onCountChange(Ref<Object>, const GameEvent&);
  void onLevelChange(Ref<Object>, const GameEvent&);
};

}  // namespace game
