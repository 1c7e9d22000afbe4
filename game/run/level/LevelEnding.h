// Functions for the end of a run. Each does nothing if the object that it needs, such as the hero or the camera,
// doesn't exist.
#pragma once

namespace game {
enum class AnimatorEventType : int;

namespace ending {
void makeHeroInvincible();  // makes the hero invincible and ends his flight
void killMonsters();        // kills all monsters except bosses
void landHero();      // puts the hero on the ground, ends his skills and most buffs, and clears the space around him
void slowDownHero();  // halves the hero's speed
void moveCameraToEndView();  // moves the camera to its end-of-run view
// These functions play the hero's animation for the result. `variant` has no effect.
void playHeroAnimation(AnimatorEventType result, int variant);
void playHeroAnimation(AnimatorEventType result);
void playResultSound(bool isWin);
}  // namespace ending
}  // namespace game
