// Moves an obstacle, a monster or a camera. Its owner calls `Reset` when the object appears, and then `UpdateMove`
// every frame while the object may move. Depending on `activeType`, the movement waits until the hero comes near or
// until something touches the object or its trigger box.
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

  // ---- Called by the owner ----
  void NeedReInit() { isInit = false; }  // call this after changing the path
  // Restarts the movement, which may first have to be triggered (`activeType`). If `resetPos` is true, `movableTrans`
  // returns to the origin of its parent, unless it doesn't move (静态障碍) or moves between two points (两点移动).
  void Reset(bool resetPos);
  void EnableActive();                                   // like `Reset(true)`, but starts the movement immediately
  void UpdateMove(float speedPercent, bool isMoveBack);  // call this once per frame

  // ---- Speed, target, callbacks ----
  void SetMoveSpeed(float speed);
  float GetCurSpeed() const;
  float GetActiveDistance() const;  // returns 50 for polylines and for types of movement without this setting
  void SetMoveTarget(Ref<SceneObject> target);
  // The next two callbacks are only called for movements between two points or along a spline.
  void SetMoveCallBack(CallBack_Vector3);  // called with the object's position while it moves
  void SetFinishCallBack(CallBack_Void);   // called at the end of the path
  // Called on every update of an object that doesn't move (静态障碍), and never for other types.
  void SetMoveFinishCallBack(CallBack_Void f) { finishCallBack = std::move(f); }

  // ---- Records ----
  void DeSerialize(const BaseMovePathInfoData&);
  void Serialized(ObstacleComponentFieldInfo&);
  void Deserialize(const ObstacleComponentFieldInfo&);
  std::shared_ptr<MoveComponentFieldInfo> Serialized() const;
  void Deserialize(const MoveComponentFieldInfo&);

  // ---- For the level editor ----
  // Returns the point on the road where the hero triggers the movement, or zero if there is none.
  Vec3 DrawActivePoint(float activeDistance, bool userealdistance);
  std::vector<float> wayPointDistances;
  float totalDistance = 0;

  static inline Ref<SceneObject> playerTrans;  // the hero; shared by all instances
  Ref<ObstacleComponent> obstacle;
  bool enabled = false;  // true once the movement has started; independent of `isEnabled()`
  // The object that moves; by default the obstacle's `obstacleTrans`. If `type` is 原地漂浮 (float), this component's
  // object moves instead.
  Ref<SceneObject> movableTrans;
  Ref<SceneObject> self;
  bool isInit = false;
  ActiveType activeType = ActiveType::无;
  Ref<MonsterControl> monsterControl;  // on the same object; may be null
  CallBack_Void finishCallBack;
  bool isMoveEnd = false;
  // True once the monster has been removed at the end of the path, so that it isn't removed again.
  bool isRetired = false;

 protected:
  virtual void Inited() {}  // called by `init`, so that subclasses can change the movement's settings

 private:
  void init();
  void initAttribute();
  void savePose();
  void step(float speedPercent, bool isMoveBack);
  bool isHeroInTriggerRange(const PathMoveAttribute&) const;
  float* speedField() const;
  template <class F> void withStoredAttribute(F);
  void OnMoveEnd();
  void retireMonster();
  Vec3 savedPosition_;
  Quat savedRotation_;
  bool hasSavedPose_ = false;
};

}  // namespace game
