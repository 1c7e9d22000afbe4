// What the ends of runs have in common. Each does nothing where the scene lacks the hero or the camera.
#pragma once

namespace game {
enum class AnimatorEventType : int;

namespace ending {
void protectHero();   // nothing hurts him any more; flight and shield are over
void beatMonsters();  // or they would go on striking while he cheers
void landHero();      // one who ends in the air would hang there
void slowHero();      // to half his speed
void turnCamera();    // to the view of a level's end
void askHero(AnimatorEventType result, int variant);
void askHero(AnimatorEventType result);  // one of its two variants
void playResult(bool isWin);
}  // namespace ending
}  // namespace game
