/*
 * Records the direct children of `sceneObjRoot` and rebuilds them from templates. A child's name
 * serves as its template's path below `objPrefabPath`, so renaming a child changes what is spawned
 * for it.
 */
#include "game/spare/spawn/SceneObjectManager.h"

#include "engine/data/Templates.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(SceneObjectInfo)
REGISTER(SceneObjectManager)
REGISTER(ScenePoints)

void SceneObjectManager::SaveLevelObjectsInfo() {
  sceneObjectInfos.clear();
  for (auto& o : sceneObjRoot->children())
    sceneObjectInfos.push_back(
        {o->name, o->localPosition(), o->localEulerAngles(), o->localScale(), o->isSelfActive()});
}

void SceneObjectManager::LoadObjects() {
  RemoveLevelObjects();
  for (auto& info : sceneObjectInfos) {
    auto made = spawn(objPrefabPath + info.prefabName, sceneObjRoot);
    // A template that can't be spawned is skipped. Its record stays in the list until the next
    // save, which records only existing children.
    if (!made) continue;
    made->name = info.prefabName;  // `SaveLevelObjectsInfo` needs the name of the template
    made->setLocalPosition(info.localPosition);
    made->setLocalEulerAngles(info.localEulerAngles);
    made->setLocalScale(info.localScale);
    made->setActive(info.isActive);
  }
}

void SceneObjectManager::RemoveLevelObjects() { UI_TransformExtension::DeleteAllChild(sceneObjRoot); }

}  // namespace game
