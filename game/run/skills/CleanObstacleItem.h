// A cleaner: an object, such as a ball of energy, that some skills send ahead of the hero. It kills the monsters that
// it touches, and damages some bosses. It also removes most obstacles, unless the hero is in shoot mode. After a while,
// it disappears.
#pragma once
#include "game/run/movement/MovementBehaviour.h"

namespace engine {
class Camera;
}

namespace game {

class CleanObstacleItem final : public MovementBehaviour {
 public:
  COMPONENT(CleanObstacleItem, MovementBehaviour, speed, trackHeight, trackStartDistance, trackStartDistances,
            skillObjs, hitEffect, useCameraFollow, followCamera, cameraStopTime, dnotMove, time, lifeTime, isDirect,
            moveDir, pathId, Init, ShowSkillObjs, DisableScript)
  void onFrame() override;
  void onDestroy() override;
  void onTriggerEnter(Ref<Collider>) override;

  // Creates a copy of `prefab` on the floor below the hero, or beside him if he flies, and calls its `Init`.
  static void Send(Ref<SceneObject> prefab, int index, float duration);

  // `index` selects the initial distance and the model. This object disappears after `duration` seconds.
  void Init(int index, float duration);
  void InitTrackInfo();
  // Returns this object's position on the road, or null if it isn't on the road.
  std::shared_ptr<EnemyTrackInfo> GetEnemyTrackInfo();
  int GetPathId(Ref<Collider> ground, Vec3 point) const;
  // Index of the path segment at `position`; -1 if `position` isn't on the path.
  int GetWaypointIndex(const std::vector<Ref<SceneObject>>& nodes, Vec3 position) const;
  Vec3 GetEnemyTrackPosition() const;
  void ShowSkillObjs(int index);
  void DisableScript();

  float speed = 20;  // added to the hero's speed unless `isDirect` is true
  float trackHeight = 1;
  float trackStartDistance = 5;  // initial distance from the hero
  // Initial distances of the CleanObstacleItems that a skill creates, in order. If the list is empty or the item isn't
  // on the road, `trackStartDistance` is used instead. If there are more items than distances, the list is repeated.
  std::vector<float> trackStartDistances;
  std::vector<Ref<SceneObject>> skillObjs;  // the possible models; only one of them is visible
  Ref<SceneObject> hitEffect;
  bool useCameraFollow = false;  // if true, the hero waits while `followCamera` shows this object
  Ref<Camera> followCamera;
  float cameraStopTime = 0;  // seconds until the view returns to the hero; if 0, it returns when this object disappears
  bool dnotMove = false;
  float time = 0, lifeTime = 1;
  std::shared_ptr<EnemyTrackInfo> enemyTrackInfo;
  bool isDirect = false;  // whether this object moves in a straight line instead of along the road; set by `Init`
  Vec3 moveDir, preTrackPosition;
  Quat targetRot;
  int pathId = 0;
  float defalutCheckWidth = 15;  // positions farther than this from the middle of the path count as off the road

 private:
  float startDistanceAt(int& index) const;
  void run();
  void holdHero();
  void endCameraView();
  void releaseHero();
  bool isHoldingHero_ = false;
  static inline int holdingCleanerCount_ = 0;  // number of CleanObstacleItems that the hero is waiting for
  static inline float prePlayerSpeed = 0;      // the hero's speed before he had to wait
};

}  // namespace game
