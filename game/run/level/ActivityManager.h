// Manages a race: a run outside the campaign in which the player has to overtake a rival or beat his score.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

class ActivityManager final : public Component {
 public:
  COMPONENT(ActivityManager, Component, activityType, gameModel, PlayerCatchNPC, OnLevelComplete)
  static Ref<ActivityManager> Instance();  // null if the scene has none
  void onFrame() override;

  void Initialize();
  bool IsGameMode(GameModel model) const { return model == gameModel; }
  void PlayerCatchNPC(int /*npcID*/) { OnLevelComplete(); }
  void OnLevelComplete();

  static Ref<ActivityManager> race();  // null if the current run isn't a race
  std::string goal() const;            // describes the goal to the player
  int scoreToBeat() const;
  static constexpr const char* goalIcon = "menu_rank";

  ActivityType activityType{};
  GameModel gameModel{};

 private:
  Routine finish();
};

}  // namespace game
