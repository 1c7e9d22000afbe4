// A tool for level authors that stores the children of `sceneObjRoot` as a list of templates and transforms.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct SceneObjectInfo {
  RECORD(SceneObjectInfo, prefabName, localPosition, localEulerAngles, localScale, isActive)
  std::string prefabName;
  Vec3 localPosition, localEulerAngles, localScale{1, 1, 1};
  bool isActive = true;
};

class SceneObjectManager final : public Component {
 public:
  COMPONENT(SceneObjectManager, Component, sceneObjRoot, sceneObjectInfos, objPrefabPath, SaveLevelObjectsInfo,
            LoadObjects, RemoveLevelObjects)
  Ref<SceneObject> sceneObjRoot;
  std::vector<SceneObjectInfo> sceneObjectInfos;
  std::string objPrefabPath = "Scenes/Objects/";

  void SaveLevelObjectsInfo();
  void LoadObjects();  // replaces the current objects with the stored ones
  void RemoveLevelObjects();
};

struct ScenePoints {
  RECORD(ScenePoints, SceneName, Speed, Points)
  std::string SceneName;
  float Speed = 0;
  std::vector<Ref<SceneObject>> Points;
};

}  // namespace game
