// Prepares a run after the game scene has been loaded. It loads the assets, fills the object pools, builds the road,
// creates the hero and plays the opening cutscene. Each step starts the next one when it finishes.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DefenseTrigger;

class GameControl final : public Component {
 public:
  COMPONENT(GameControl, Component, isLevelMode, FrameRate, PlayerMoveSpeed, defenseTrigger, StartGame, StartDefense)
  static Ref<GameControl> Instance();  // null if the scene has none
  void onStart() override;             // starts loading the assets
  void onDestroy() override;

  void InitLevelMode();
  void OnAssetLoaded();
  void OnSpawnLoaded();
  void OnPlayerCreated();
  void StartCG();
  static void HideLoading();  // also opens the run's user interface
  void StartGame();           // gives the player control
  void StartDefense();

  bool isLevelMode = false;  // true in a level, false in a race
  int FrameRate = 30;
  float PlayerMoveSpeed = 0;
  Ref<DefenseTrigger> defenseTrigger;
};

// Connects the screens to the run (see DravoUIGameInterface.h). Created once and kept when the scene changes.
class ProjectControl final : public Component {
 public:
  COMPONENT(ProjectControl, Component)
  void onStart() override;
};

}  // namespace game
