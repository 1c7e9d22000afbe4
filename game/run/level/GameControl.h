// Turns a freshly loaded game scene into a running level: road pieces, pools, the road, the hero, the start cut-scene.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DefenseTrigger;

class GameControl final : public Component {
 public:
  COMPONENT(GameControl, Component, isLevelMode, FrameRate, PlayerMoveSpeed, defenseTrigger, StartGame, StartDefense)
  static Ref<GameControl> Instance();  // the scene's, or none
  void onStart() override;             // each later step is called back by the one before
  void onDestroy() override;

  void InitLevelMode();
  void OnAssetLoaded();
  void OnSpawnLoaded();
  void OnPlayerCreated();
  void StartCG();
  static void HideLoading();  // the run's interface opens with that
  void StartGame();           // the player has control from here on
  void StartDefense();

  bool isLevelMode = false;  // the scene plays a campaign level with goals
  int FrameRate = 30;
  float PlayerMoveSpeed = 0;
  Ref<DefenseTrigger> defenseTrigger;
};

// Gives the screens the run to act on, once a process.
class ProjectControl final : public Component {
 public:
  COMPONENT(ProjectControl, Component)
  void onStart() override;
};

}  // namespace game
