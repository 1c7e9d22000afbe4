// The gathering of the heroes: those whom the player doesn't play appear around him, and a gift with all of them is
// offered. If he buys it they join their lasers into one beam that kills the boss; then the run goes on. It holds the run
// while it lasts, and removes itself.
#pragma once
#include "engine/core/Names.h"
#include "game/camera/CameraParam.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class MonsterControl;
class PlayerModelController;

ENUM(VRNSHOWSTEP, 召唤前展示Vortan, 依次展示Vortan, Vortan技能展示, 没买恢复正常)

class VRNShow final : public Component {
 public:
  COMPONENT(VRNShow, Component, vrnPoses, vrnShowPoses, outColors, cameraObj, camerarottime, showIntervals, waitTime,
            skillPreTime, skillShowTime, skillLaserPrefabs, LaserGatherPoint, GatherEffectDelayTime, GatherEffectTime,
            LaserGatherEffect, allLaserPrefab, playerModelCtrlList, playerId, startParticle, DoAfterChoose, DoDontBuy,
            ShowGatherEffect, DoVRNFlyOut)
  static constexpr int heroes = 7;
  void onEnable() override;
  void onLateFrame() override;

  void DoAfterChoose(bool bought);  // the offer was closed
  void DoDontBuy();
  void ShowGatherEffect();
  static Ref<MonsterControl> GetBoss();
  void DoVRNFlyOut();

  std::vector<Ref<SceneObject>> vrnPoses;      // by role index: where they stand at last
  std::vector<Ref<SceneObject>> vrnShowPoses;  // before the offer, filled in order; their clips fly them out
  std::vector<Colour> outColors;               // by role index
  Ref<SceneObject> cameraObj;                  // the show's own; its graph knows "ShowGatherTrigger"
  float camerarottime = 3;                     // seconds from their entrance to the offer
  std::vector<float> showIntervals;            // by role index: after each entrance
  float waitTime = 3, skillPreTime = 2, skillShowTime = 4;
  std::vector<Ref<SceneObject>> skillLaserPrefabs;  // by role index
  Ref<SceneObject> LaserGatherPoint;                // where the lasers meet
  float GatherEffectDelayTime = 0.5f, GatherEffectTime = 2.5f;
  Ref<SceneObject> LaserGatherEffect, allLaserPrefab;
  std::vector<Ref<PlayerModelController>> playerModelCtrlList;
  int playerId = 0;  // the role that the player plays
  bool startParticle = false;

 private:
  Routine ShowVrnsBeforeCall();
  Routine ShowVrns();
  Ref<PlayerModelController> addHero(int role, Ref<SceneObject> pose, bool mayBePooled);
  void highlight(bool isOn);
  void restoreCamera();
  void gatherOnPoses();
  void shootLasers();
  void shootBeam(Ref<MonsterControl> boss);
  void finish();
  ChangeCameraAttri preCameraAttri;
  Ref<Animator> cameraAnimator_;
};

}  // namespace game
