// A run outside the campaign: a race against a rival's score.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

class ActivityManager final : public Component {
 public:
  COMPONENT(ActivityManager, Component, activityType, gameModel, PlayerCatchNPC, OnLevelComplete)
  static Ref<ActivityManager> Instance();  // the scene's, or none
  void onFrame() override;

  void Initialize();
  bool IsGameMode(GameModel model) const { return model == gameModel; }
  void PlayerCatchNPC(int /*npcID*/) { OnLevelComplete(); }
  void OnLevelComplete();

  static Ref<ActivityManager> race();  // the one that is being run, or none
  std::string goal() const;            // as the screens tell it
  int scoreToBeat() const;
  static constexpr const char* goalIcon = "menu_rank";

  ActivityType activityType{};
  GameModel gameModel{};

 private:
  Routine finish();
};

}  // namespace game
