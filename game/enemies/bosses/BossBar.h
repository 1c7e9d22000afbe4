// Shows a boss's health and plays the boss music. While the bar is visible, it replaces the display of the level's
// goal.
#pragma once

namespace game {

enum class BossType : int;

class BossBar {
 public:
  void show(float health, BossType);  // shows the bar and starts the music
  void update(float health, float full, BossType) const;
  void hide();  // call this whenever the boss disappears; also plays the run's music again, unless the run has ended

 private:
  bool isShown_ = false;
  bool needResumeTargetProgress = false;  // true if `show` has hidden the level's goal
};

}  // namespace game
