// The layouts of a road piece: several of obstacles and several of scenery, of which each placement of the
// piece uses at most one of either kind. It hands the piece back to its pool once both are cleared away.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BuildGroup;
class Ground;
class ObstacleGroup;
enum class BuildLoadType : int;

class Obstacles final : public Component {
 public:
  COMPONENT(Obstacles, Component, ID, obstacle, obstacleGroup, isShowObstacles, ground, playerTrans, buildId, build,
            buildLoadType, buildGroup, isInDisable, SetObstacleID, SetActive, StopObstacleCheckShow, OnDisableObstacle,
            OnPutbackObstaclesObstacleOver, GetObstacleName, InitObstacleGroups, RenameObstacle, HideObstacles)
  void onCreate() override;
  void onFrame() override;

  void SetObstacleID(int obstacleId, int buildId, BuildLoadType);  // from 1; 0: none. They show a frame later
  void ShowFurther(int obstacleId);                                // besides that one, until the piece is retired
  void StopObstacleCheckShow();                                    // the hero has left the piece
  void OnDisableObstacle();                                        // clears away over some frames
  void OnPutbackObstaclesObstacleOver();                           // the obstacles are gone
  std::string GetObstacleName() const;                             // piece and obstacle layout, for the debug display

  // ---- For pieces made by hand: layouts lie below "Obstacles" and are named "1-bridge", "2-crates" … ----
  void InitObstacleGroups();  // collects them and closes gaps in their numbers
  void RenameObstacle();      // numbers those without a number
  void HideObstacles();       // turns their objects into records

  int ID = 0;  // the chosen layout of obstacles, from 0
  std::vector<Ref<SceneObject>> obstacle;
  Ref<ObstacleGroup> obstacleGroup;  // while the piece is in use
  bool isShowObstacles = true;       // false: they show when the player is near the piece's start
  Ref<Ground> ground;
  Ref<SceneObject> playerTrans;
  int buildId = 0;  // the chosen layout of scenery, from 0
  std::vector<Ref<SceneObject>> build;
  BuildLoadType buildLoadType{};
  Ref<BuildGroup> buildGroup;  // while the piece is in use
  bool isInDisable = false;    // being cleared away, or idle

 private:
  Routine SetActive();
  void showObstacleLayout();
  void putBackFurther();
  std::vector<Ref<ObstacleGroup>> further_;
  void showBuildLayout();
};

}  // namespace game
