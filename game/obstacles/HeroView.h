// The hero's position and direction, for objects that react when the hero comes near.
#pragma once
#include <optional>

#include "game/common/Common.h"

namespace game {

struct HeroView {
  Vec3 position, forward;
  bool isReverse = false;  // true on a reversed road, where the hero runs backwards, towards the start

  static std::optional<HeroView> now();  // returns nothing if there is no hero
  // Returns how far `place` is in front of the hero. The distance is negative if it is behind him.
  float ahead(Vec3 place) const { return dot(place - position, forward); }
  float distanceSquared(Vec3 place) const { return (place - position).lengthSquared(); }
};

}  // namespace game
