// The reward for a pickup or drop, and the effects of collecting it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameDataTypes.h"

namespace game {

struct PickupData {
  RECORD(PickupData, type, num)
  PickUpType type = PickUpType::积分;
  int num = 0;
  // Adds the reward to the totals of the run and returns the amount, which may be doubled for coins. Points also
  // increase the score, except in the tutorial.
  int Credit() const;
};

class PickupEffects {
 public:
  // Returns the object at the centre of a magnet's range, which is also where drops fly to: the hero, or his pet if the
  // pet used the last magnet.
  static Ref<SceneObject> magnetTarget();
  static void PlayCoin();
  // Shows an effect for one second. The effect moves along with `follower`, which may be null. Does nothing if
  // `QualityManager::isLow` is true.
  static void Show(Ref<SceneObject> effect, Vec3 place, Quat turn, Ref<SceneObject> follower);
  static void release(SceneObject& thing);  // returns the object to its pool, or destroys it if it isn't pooled
};

}  // namespace game
