// One layout of obstacles on a road piece: its objects come from the pools as the hero nears and go back behind him.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ObstacleGroupData;

struct ObstacleAnimClip {
  RECORD(ObstacleAnimClip, clip, speed, wrapMode)
  std::string clip;
  float speed = 1;
  WrapMode wrapMode = WrapMode::Default;
};

struct ObstacleComponentFieldInfo {  // an obstacle of the layout
  RECORD(ObstacleComponentFieldInfo, obstacleID, localPosition, localRotation, localScale)
  int obstacleID = 0;  // in the spawn registry, from 1
  Vec3 localPosition;
  Quat localRotation;
  Vec3 localScale{1, 1, 1};
  bool isSpawned = false, isHide = false;  // has come, has gone again
};

class ObstacleGroup final : public Component {
 public:
  COMPONENT(ObstacleGroup, Component, ShowDistance, HideDistance, obstacleInfoList, ShowObstacles, startShow,
            StopCheckShow, PutbackObstacles, SerializeObstacles, tellPutback)
  static inline float HideDistance = 200;  // this far behind the hero, objects go back to the pools
  float ShowDistance = 300;
  std::vector<ObstacleComponentFieldInfo> obstacleInfoList;

  std::vector<Ref<SceneObject>> obstacleObjs;  // those out now, by record
  bool startShow = false;

  void onFrame() override;
  void CreateObstacleGroup(const ObstacleGroupData&, bool isPlaying);
  void ShowObstacles();
  void StopCheckShow() { startShow = false; }
  void PutbackObstacles();  // over the next frames; then the piece is told so
  void SerializeObstacles() {}

 private:
  void tellPutback();
  void show(size_t i);
};

}  // namespace game
