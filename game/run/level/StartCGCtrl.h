// Plays the opening cutscene of a run with a camera of its own, which then moves to the normal position behind the
// hero.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

struct StartRoadConfig {  // chooses the road shown in a level's opening cutscene
  RECORD(StartRoadConfig, levelID, startRoadId)
  int levelID = 0;
  int startRoadId = 0;  // number of the road in `StartCGCtrl::startRoads`, counted from 1
};

class StartCGCtrl final : public Component {
 public:
  COMPONENT(StartCGCtrl, Component, Instance, anim, CGAnim, camTarget, camTargetAnim, startCamera, mainCamera,
            tweenCamera, upTime, startScene, startRoads, SetStartScene, CreateStartRoadModel, StartCG, EndCG)
  static inline Ref<StartCGCtrl> Instance;
  void onCreate() override;
  void onFrame() override;

  void SetStartScene(int sceneID);    // shows only entry number `sceneID` of `startScene`; does nothing if it is 1
  void CreateStartRoadModel(int id);  // builds and shows one of the `startRoads`; `id` starts at 1
  void hideStartRoads();              // called when the road is reversed, because it may then lead back to the start
  void StartCG();
  void EndCG();
  void ShowGameUI();

  Ref<ClipPlayer> anim;
  Ref<Clip> CGAnim;
  Ref<SceneObject> camTarget;  // what the start camera looks at
  Ref<Clip> camTargetAnim;
  Ref<Camera> startCamera, mainCamera;
  bool tweenCamera = false;  // whether the camera is moving to its position behind the hero
  float upTime = 0;
  std::vector<Ref<SceneObject>> startScene, startRoads;

 private:
  Routine play();
  void glide();
};

}  // namespace game
