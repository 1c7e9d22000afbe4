// Base class of all runners: the player's hero, his rivals and pursuers, and the brute (BossBrumaxMoveCtrl).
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

  // ---- Overridden by subclasses. `OnFlyOver`, `OnStartAcc` and `OnDestroyObstacle` are never called. ----
  virtual void Init();  // finds the runner's other components and makes `running` the active movement state
  virtual void UpdateLate() {}
  virtual void OnFlyOver() {}
  virtual void OnJump() {}
  virtual void OnRoll() {}
  virtual void OnTurnLeft(bool /*isTurnBack*/) {}  // isTurnBack: true if there is no lane on that side
  virtual void OnTurnRight(bool /*isTurnBack*/) {}
  virtual void OnStartAcc() {}
  virtual void OnBounceJump() {}
  // Called when the runner lands after a bounce, a flight or at least one second in the air. On a spline, it is also
  // called after shorter jumps.
  virtual void OnGround() {}
  virtual void OnHurt() {}
  virtual void OnDead() {}
  virtual void OnResurrect() {}
  virtual void OnDestroyObstacle() {}

  // ---- For other components ----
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
  Ref<CharacterState> characterState;  // the active movement state, which moves the runner
  Ref<Character> character;
  Ref<Running> running;
  Ref<SplineRun> splineRun;
  Ref<RailMove> railMove;
  float startSpeed = 30;     // speed at which the run animation plays at its normal rate
  float currentSpeed = 0;    // target speed; for the hero, usually set by the current road piece
  float verticalSpeed = 15;  // vertical speed at the start of a jump
  float gravity = 40;
  float roadWidth = 3;           // distance between neighbouring lanes
  bool changeCurGround = false;  // whether this runner determines the current road piece; true only for the hero
  Ref<Ground> lastGround;        // road piece on which the runner was last found; not used for the hero
  int lastNodeIndex = 0;
  Ref<PlayerModelController> playerModelCtrl;
  Ref<AnimatorControl> playerAnimCtrl;
  Ref<CharacterEventReceiver> eventReveiver;
  Ref<Collider> curCollider;  // floor that the hero is on; null on road pieces with a single path
  bool isBuffProp = false;
  float curBuffTime = 0;
  // Whether the runner takes the rotation of the spline's nodes instead of facing the direction of movement.
  bool NeedSplineRunRot = false;
  bool changeCharacterState = false;  // makes the next `GetMoveDirect` call repeat the previous result
  Vec3 characterStateMoveDirect;
  bool isDirKey = true;  // if false, a RoadChangeTrigger can't steer the hero

 private:
  struct CachedObstacle {
    Ref<SceneObject> object;
    Ref<ObstacleComponent> obstacle;
  };
  void handleObstacleContact(Ref<SceneObject>);
  void handleMonsterContact(Ref<SceneObject>);
  // ObstacleComponents of touched objects, by object index.
  std::unordered_map<uint32_t, CachedObstacle> obstacleCompDic;
};

}  // namespace game
