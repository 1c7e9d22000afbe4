#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

// What the player owns may change at any time, by a reward, an offer or a gift. Whatever shows a count, a level, a lock or
// an ownership is made from this, as all screens are, and shows it anew when it is told.
class InventoryView : public Component {
 public:
  COMPONENT(InventoryView, Component)
  void onEnable() override;  // a class that overrides this calls it

 protected:
  virtual void onOwnedChange(int /*itemId*/) {}  // its count or level is another one; only told while this is shown

 private:
  void tell(ItemID item);
  void onCountChange(Ref<Object>, const GameEvent&);
  void onLevelChange(Ref<Object>, const GameEvent&);
};

}  // namespace game
