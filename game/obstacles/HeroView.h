// The hero's position and direction, for objects that react when the hero comes near.
#pragma once
#include <optional>

#include "game/common/Common.h"

namespace game {

struct HeroView {
  Vec3 position, forward;
  bool isReverse = false;  // true while the hero runs back along the road

  static std::optional<HeroView> now();  // returns nothing if there is no hero
  // Distance in the hero's direction; negative if the place is behind him.
  float ahead(Vec3 place) const { return dot(place - position, forward); }
  float distanceSquared(Vec3 place) const { return (place - position).lengthSquared(); }
};

}  // namespace game
