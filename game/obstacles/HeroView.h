// Where the hero is and which way he faces, for all that waits for him along the road.
#pragma once
#include <optional>

#include "game/common/Common.h"

namespace game {

struct HeroView {
  Vec3 position, forward;
  bool isReverse = false;  // he runs back along the road

  static std::optional<HeroView> now();                                     // none without a hero
  float ahead(Vec3 place) const { return dot(place - position, forward); }  // negative: behind him
  float distanceSquared(Vec3 place) const { return (place - position).lengthSquared(); }
};

}  // namespace game
