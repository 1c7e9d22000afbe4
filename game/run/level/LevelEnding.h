// What the ends of runs have in common. Each does nothing where the scene lacks the hero or the camera.
#pragma once

namespace game {
enum class AnimatorEventType : int;

namespace ending {
void protectHero();   // nothing hurts him any more, and he comes down from his flight
void beatMonsters();  // or they would go on striking while he cheers
void landHero();      // from wherever he is: what he was for a while, as a rider, is over
void slowHero();      // to half his speed
void turnCamera();    // to the view of a level's end
void askHero(AnimatorEventType result, int variant);
void askHero(AnimatorEventType result);  // one of its two variants
void playResult(bool isWin);
}  // namespace ending
}  // namespace game
