// What a pickup or a drop is worth, and what happens when the hero gets it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameDataTypes.h"

namespace game {

struct PickupData {
  RECORD(PickupData, type, num)
  PickUpType type = PickUpType::积分;
  int num = 0;
  // To the run's account, and gives how much that was: coins may count twice. Points count for the score, too, except in
  // lessons.
  int Credit() const;
};

class Taking {
 public:
  static Ref<SceneObject> Centre();  // what the magnet pulls to: the hero, or his pet if it brought the magnet
  static void PlayCoin();
  // An effect for a second, which goes along with `follower`; none on weak devices.
  static void Show(Ref<SceneObject> effect, Vec3 place, Quat turn, Ref<SceneObject> follower);
  static void PutAway(SceneObject& thing);  // to its pool; a mere copy has none and is destroyed
};

}  // namespace game
