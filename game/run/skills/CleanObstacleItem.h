// Runs along the road ahead of the hero for a while and clears away all that it touches.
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

  // Makes one, or whatever else a skill sends out, at the hero's place and starts it.
  static void Send(Ref<SceneObject> prefab, int index, float duration);

  // Right after it was made at the hero's place. The index chooses its look.
  void Init(int index, float duration);
  void InitTrackInfo();
  std::shared_ptr<EnemyTrackInfo> GetEnemyTrackInfo();  // where it is on the road; none beside it
  int GetPathId(Ref<Collider> ground, Vec3 point) const;
  int GetWaypointIndex(const std::vector<Ref<SceneObject>>& nodes, Vec3 position) const;  // -1: on no segment
  Vec3 GetEnemyTrackPosition() const;
  void ShowSkillObjs(int index);
  void DisableScript();

  float speed = 20;  // on the road: faster than the hero by this
  float trackHeight = 1;
  float trackStartDistance = 5;             // ahead of the hero
  std::vector<float> trackStartDistances;   // by index, over and over
  std::vector<Ref<SceneObject>> skillObjs;  // its looks, likewise
  Ref<SceneObject> hitEffect;
  bool useCameraFollow = false;  // its camera shows it, while the hero waits
  Ref<Camera> followCamera;
  float cameraStopTime = 0;  // seconds; 0: it is shown to its end
  bool dnotMove = false;
  float time = 0, lifeTime = 1;
  std::shared_ptr<EnemyTrackInfo> enemyTrackInfo;
  bool isDirect = false;  // straight on instead of along the road
  Vec3 moveDir, preTrackPosition;
  Quat targetRot;
  int pathId = 0;
  float defalutCheckWidth = 15;  // half the width in which a place counts as on the road

 private:
  float takeStartDistance(int& index) const;
  void run();
  void holdHero();
  void endCameraView();
  void releaseHero();
  bool holdsHero_ = false;
  static inline int heldBy_ = 0;           // runners for which the hero waits
  static inline float prePlayerSpeed = 0;  // his, before the first of them
};

}  // namespace game
