// A scene during a run in which the other heroes appear and the player is offered a gift pack that contains all heroes.
// If the player buys it, the heroes combine their lasers into one beam that kills the boss.
//
// The run is paused during the show. The object destroys itself at the end.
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

  void DoAfterChoose(bool bought);  // called when the offer of the gift pack is closed
  void DoDontBuy();
  void ShowGatherEffect();
  static Ref<MonsterControl> GetBoss();
  void DoVRNFlyOut();

  std::vector<Ref<SceneObject>> vrnPoses;  // positions of all heroes after the purchase, by role index
  // The heroes that the player isn't using wait at these objects. If the player buys the gift pack, the objects' clips
  // make these heroes fly away.
  std::vector<Ref<SceneObject>> vrnShowPoses;
  std::vector<Colour> outColors;     // outline colours by role index
  Ref<SceneObject> cameraObj;        // used after a purchase; its animator needs the trigger "ShowGatherTrigger"
  float camerarottime = 3;           // seconds from the heroes' appearance to the offer
  std::vector<float> showIntervals;  // seconds from the start of each hero's entrance to the next one, by role index
  float waitTime = 3, skillPreTime = 2, skillShowTime = 4;
  std::vector<Ref<SceneObject>> skillLaserPrefabs;  // by role index
  Ref<SceneObject> LaserGatherPoint;                // where the lasers meet
  float GatherEffectDelayTime = 0.5f, GatherEffectTime = 2.5f;
  Ref<SceneObject> LaserGatherEffect, allLaserPrefab;
  std::vector<Ref<PlayerModelController>> playerModelCtrlList;
  int playerId = 0;  // role index of the player's hero
  bool startParticle = false;

 private:
  Routine ShowVrnsBeforeCall();
  Routine ShowVrns();
  Ref<PlayerModelController> addHero(int role, Ref<SceneObject> pose, bool mayBePooled);
  void highlight(bool isOn);
  void restoreCamera();
  void moveHeroesToPoses();
  void shootLasers();
  void shootBeam(Ref<MonsterControl> boss);
  void finish();
  ChangeCameraAttri preCameraAttri;
  Ref<Animator> cameraAnimator_;
};

}  // namespace game
