// A figure that runs along the road: the player's hero, or a rival.
#pragma once
#include <unordered_map>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

class AnimatorControl;
class Character;
class CharacterEventReceiver;
class CharacterState;
class Ground;
class ObstacleComponent;
class PlayerModelController;
class RailMove;
class Running;
class SplineRun;
struct CharacterStateChangeEvent;

class CharacterControl : public Component {
 public:
  COMPONENT(CharacterControl, Component, characterState, character, running, splineRun, railMove, startSpeed,
            currentSpeed, verticalSpeed, gravity, roadWidth, changeCurGround, playerModelCtrl, playerAnimCtrl,
            curCollider, isBuffProp, curBuffTime, NeedSplineRunRot, isDirKey, IsPlayer, GetCurrentSpeed, HandleSwipe,
            SetBuffProp)
  void onStart() override { Init(); }
  void onLateFrame() override { UpdateLate(); }
  void onTriggerEnter(Ref<Collider>) override;

  // ---- Told by the movement states ----
  virtual void Init();  // finds the runner's components and starts it on the lanes
  virtual void UpdateLate() {}
  virtual void OnFlyOver() {}
  virtual void OnJump() {}
  virtual void OnRoll() {}
  virtual void OnTurnLeft(bool /*isTurnBack*/) {}  // isTurnBack: there is no further lane
  virtual void OnTurnRight(bool /*isTurnBack*/) {}
  virtual void OnStartAcc() {}
  virtual void OnBounceJump() {}
  virtual void OnGround() {}  // after a bounce, or at least a second in the air
  virtual void OnHurt() {}
  virtual void OnDead() {}
  virtual void OnResurrect() {}
  virtual void OnDestroyObstacle() {}

  // ---- For others ----
  void SetCharacterState(Ref<CharacterState> state) { characterState = state; }
  void SetCharacterState(const CharacterStateChangeEvent&);
  Vec3 GetMoveDirect();
  float GetCurrentSpeed() const;
  bool IsPlayer() const;
  void HandleSwipe(SwipeDir);
  void SetBuffProp();
  Ref<ObstacleComponent> GetObstacleComponentUpwards(Ref<SceneObject> col);

  static inline Ref<CharacterControl> instance;
  Ref<SceneObject> trans;
  Ref<CharacterState> characterState;  // the one that moves the runner now
  Ref<Character> character;
  Ref<Running> running;
  Ref<SplineRun> splineRun;
  Ref<RailMove> railMove;
  float startSpeed = 30;     // at which the run animation plays as it was made
  float currentSpeed = 0;    // which the movement approaches: the road piece's
  float verticalSpeed = 15;  // of a jump's take-off
  float gravity = 40;
  float roadWidth = 3;           // from lane to lane
  bool changeCurGround = false;  // the road goes on with this runner
  Ref<Ground> lastGround;        // where the road found him last, if it doesn't
  int lastNode = 0;
  Ref<PlayerModelController> playerModelCtrl;
  Ref<AnimatorControl> playerAnimCtrl;
  Ref<CharacterEventReceiver> eventReveiver;
  Ref<Collider> curCollider;  // the ground of the path that the runner is on
  bool isBuffProp = false;
  float curBuffTime = 0;
  bool NeedSplineRunRot = false;      // turns with the spline's own rotation
  bool changeCharacterState = false;  // the next GetMoveDirect still gives the old direction
  Vec3 characterStateMoveDirect;
  bool isDirKey = true;  // HandleSwipe passes swipes on

 private:
  struct Touched {
    Ref<SceneObject> object;
    Ref<ObstacleComponent> obstacle;
  };
  void touchObstacle(Ref<SceneObject>);
  void touchMonster(Ref<SceneObject>);
  std::unordered_map<uint32_t, Touched> obstacleCompDic;  // by the touched object's slot
};

}  // namespace game
