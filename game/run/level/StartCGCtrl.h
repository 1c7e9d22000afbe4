// The start of a run: a camera plays the level's opening, then glides into the rig behind the hero.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

struct StartRoadConfig {  // a level that opens on a road of its own
  RECORD(StartRoadConfig, levelID, startRoadId)
  int levelID = 0, startRoadId = 0;  // from 1, into `startRoads`
};

class StartCGCtrl final : public Component {
 public:
  COMPONENT(StartCGCtrl, Component, Instance, anim, CGAnim, camTarget, camTargetAnim, startCamera, mainCamera,
            tweenCamera, upTime, startScene, startRoads, SetStartScene, CreateStartRoadModel, StartCG, EndCG)
  static inline Ref<StartCGCtrl> Instance;
  void onCreate() override;
  void onFrame() override;

  void SetStartScene(int sceneID);    // from 2; 1 is how the scene is made
  void CreateStartRoadModel(int id);  // from 1
  void hideStartRoads();              // for a road that comes back there
  void StartCG();
  void EndCG();
  void ShowGameUI();

  Ref<ClipPlayer> anim;
  Ref<Clip> CGAnim;
  Ref<SceneObject> camTarget;  // what the start camera looks at
  Ref<Clip> camTargetAnim;
  Ref<Camera> startCamera, mainCamera;
  bool tweenCamera = false;  // gliding into the rig
  float upTime = 0;
  std::vector<Ref<SceneObject>> startScene, startRoads;

 private:
  Routine play();
  void glide();
};

}  // namespace game
