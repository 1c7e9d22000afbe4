// Shows a boss's health and plays the boss music. While the bar is visible, it replaces the display of the level's
// goal.
#pragma once

namespace game {

enum class BossType : int;

class BossBar {
 public:
  void take(float health, BossType);  // shows the bar and starts the music
  void set(float health, float full, BossType) const;
  void giveBack();  // hides the bar and stops the music; always call this when the boss disappears, whatever the reason

 private:
  bool isTaken_ = false;
  bool needResumeTargetProgress = false;  // true if the level's goal has to be shown again
};

}  // namespace game
