// Manages the layouts of a road piece. A piece has several obstacle layouts and several scenery layouts. It uses one of
// each at a time, and a level script can show additional obstacle layouts. When the piece is removed, its layouts
// are cleared, and then it is returned to its pool.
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

  // Layout IDs start at 1; 0 means none. The layouts are shown in the next frame.
  void SetObstacleID(int obstacleId, int buildId, BuildLoadType);
  void showAdditionalLayout(int obstacleId);  // also shows this layout, until the road piece is removed
  void StopObstacleCheckShow();               // called when the piece no longer lies ahead of the hero
  void OnDisableObstacle();                   // clears all layouts and returns the road piece to its pool
  void OnPutbackObstaclesObstacleOver();      // called when the objects of an obstacle layout have been removed
  std::string GetObstacleName() const;        // names of the road piece and its layout, for the debug display

  // ---- For handmade pieces: the layouts are children of "Obstacles" named "1-bridge", "2-crates" … ----
  void InitObstacleGroups();  // collects the layouts and closes gaps in their numbers
  void RenameObstacle();      // numbers the layouts that have no number
  void HideObstacles();       // converts the objects of all layouts into records

  int ID = 0;  // the chosen obstacle layout, counted from 0; -1 for none
  std::vector<Ref<SceneObject>> obstacle;
  Ref<ObstacleGroup> obstacleGroup;  // the chosen layout while it is in use; otherwise null
  // Always true in the game. If it is false, `ShowObstacles` is called when the hero nears the start of the piece.
  bool isShowObstacles = true;
  Ref<Ground> ground;
  Ref<SceneObject> playerTrans;
  int buildId = 0;  // the chosen scenery layout, counted from 0; -1 for none
  std::vector<Ref<SceneObject>> build;
  BuildLoadType buildLoadType{};
  Ref<BuildGroup> buildGroup;  // the chosen layout while it is in use; otherwise null
  bool isInDisable = false;    // true from the removal of the road piece until it is used again

 private:
  Routine SetActive();
  void showObstacleLayout();
  void putBackAdditionalGroups();
  std::vector<Ref<ObstacleGroup>> additionalGroups_;
  void showBuildLayout();
};

}  // namespace game
