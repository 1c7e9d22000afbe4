// What the player sees and hears of any boss: its health where the level's goal stands otherwise, and its music.
#pragma once

namespace game {

enum class BossType : int;

class BossBar {
 public:
  void take(float health, BossType);
  void set(float health, float full, BossType) const;
  void giveBack();  // whoever has taken it, when he goes, however he goes

 private:
  bool isTaken_ = false;
  bool needResumeTargetProgress = false;  // the goal has made room
};

}  // namespace game
