// Moves an obstacle, a monster or a camera along a path of one kind. Its owner resets it when it appears and steps
// it in each frame; a move may be held back until the hero comes near or touches something.
#pragma once
#include "game/obstacles/movement/MovePath.h"

namespace game {

class MonsterControl;
class ObstacleComponent;
struct MoveComponentFieldInfo;
struct ObstacleComponentFieldInfo;

class ObstacleMoveComponent : public MovePath {
 public:
  COMPONENT(ObstacleMoveComponent, MovePath, obstacle, enabled, movableTrans, activeType, isMoveEnd, isRetired,
            EnableActive, SetMoveSpeed, GetCurSpeed, GetActiveDistance, Reset, NeedReInit, UpdateMove)
  void onTriggerEnter(Ref<Collider>) override;
  void onDisable() override;

  // ---- Its owner's calls ----
  void NeedReInit() { isInit = false; }  // after another path was put into it
  void Reset(bool resetPos);             // a new appearance: to the start, held back if something is to start it
  void UpdateMove(float speedPercent, bool isMoveBack);  // one frame
  void EnableActive();                                   // starts it from the beginning

  // ---- Speed, target, callbacks ----
  void SetMoveSpeed(float speed);
  float GetCurSpeed() const;
  float GetActiveDistance() const;  // 50 for the kinds without one, and for polylines
  void SetMoveTarget(Ref<SceneObject> target);
  void SetMoveCallBack(CallBack_Vector3);  // of two points and splines: where it is, after each step
  void SetFinishCallBack(CallBack_Void);   // of the same: the end
  void SetMoveFinishCallBack(CallBack_Void f) { finishCallBack = std::move(f); }  // of one that stands: each step

  // ---- Records ----
  void DeSerialize(const BaseMovePathInfoData&);
  void Serialized(ObstacleComponentFieldInfo&);
  void Deserialize(const ObstacleComponentFieldInfo&);
  std::shared_ptr<MoveComponentFieldInfo> Serialized() const;
  void Deserialize(const MoveComponentFieldInfo&);

  // ---- For the level editor ----
  // The place on its road piece where the hero starts it; zero if there is none.
  Vec3 DrawActivePoint(float activeDistance, bool userealdistance);
  std::vector<float> wayPointDistances;
  float totalDistance = 0;

  static inline Ref<SceneObject> playerTrans;  // the hero, found once for all
  Ref<ObstacleComponent> obstacle;
  bool enabled = false;           // moves; not the component's own switch
  Ref<SceneObject> movableTrans;  // what moves; else the obstacle's model
  Ref<SceneObject> self;
  bool isInit = false;
  ActiveType activeType = ActiveType::无;
  Ref<MonsterControl> monsterControl;  // on the same object, if any
  CallBack_Void finishCallBack;
  bool isMoveEnd = false;
  bool isRetired = false;  // at this path's end, by this component: its owner has nothing more to do

 protected:
  virtual void Inited() {}  // the attribute has been prepared

 private:
  void init();
  void initAttribute();
  void noteRest();
  void step(float speedPercent, bool isMoveBack);
  bool isHeroNear(const PathMoveAttribute&) const;
  float* speedField() const;
  template <class F> void withStoredAttribute(F);
  void OnMoveEnd();
  void retireMonster();
  Vec3 restPosition_;
  Quat restRotation_;
  bool hasRest_ = false;
};

}  // namespace game
