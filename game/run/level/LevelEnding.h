// Steps that are used to end a run. They do nothing if the scene has no hero or camera.
#pragma once

namespace game {
enum class AnimatorEventType : int;

namespace ending {
void protectHero();   // makes the hero invincible and ends his flight
void beatMonsters();  // removes all monsters except bosses, so that they don't attack the cheering hero
void landHero();      // puts the hero on the ground and ends his skills, his ride and the mech
void slowHero();      // halves the hero's speed
void turnCamera();    // moves the camera to the view for the end of a level
void askHero(AnimatorEventType result, int variant);  // makes the hero play this variant of the animation
void askHero(AnimatorEventType result);               // makes the hero play a random variant
void playResult(bool isWin);                          // plays the sound for the result
}  // namespace ending
}  // namespace game
