/*
 * Finds the road piece ahead and clears away thrown objects. Both cleanup functions change the
 * caller's list, so it doesn't keep references to what they have destroyed.
 */
#include "game/enemies/bosses/Thrown.h"

#include "game/obstacles/HeroView.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

Ref<SceneObject> nextRoadPiece() {
  auto road = GroundManager::Instance();
  auto next = road && road->curGround ? road->curGround->nextGround : nullptr;
  return next ? Ref<SceneObject>(&next->object()) : nullptr;
}

// Returns the position of the body, because a kicked obstacle flies off without its root object.
static Vec3 positionOf(SceneObject& thing) {
  auto obstacle = thing.get<ObstacleComponent>();
  return (obstacle ? obstacle->body() : thing).position();
}
void destroyPassed(std::vector<Ref<SceneObject>>& thrown) {
  constexpr float outOfSight = -20;
  auto hero = HeroView::now();
  std::erase_if(thrown, [&](Ref<SceneObject>& thing) {
    // Drops entries whose object is already gone.
    if (!thing) return true;
    // An object at -15 stays and one at -25 is destroyed. Without a hero, nothing counts as
    // passed.
    if (!hero || hero->ahead(positionOf(*thing)) > outOfSight) return false;
    destroy(thing);
    return true;
  });
}
void destroyAll(std::vector<Ref<SceneObject>>& thrown) {
  // Empties the caller's list before the first object is destroyed.
  for (auto& thing : std::exchange(thrown, {}))
    if (thing) destroy(thing);
}

}  // namespace game
