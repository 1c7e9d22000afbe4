#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"

#include "engine/picture/Camera.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(UIDemo1SceneMgr)

void UIDemo1SceneMgr::onCreate() {
  if (instance) instance->Reset();
  instance = this;
}
void UIDemo1SceneMgr::onStart() {
  object().keepOnLoad();
  objNormalBG->setActive(!DataController::IsIPTV);
  objIptvBG->setActive(DataController::IsIPTV);
  if (DataController::IsIPTV) moveStageToLeftHalf();
}
void UIDemo1SceneMgr::moveStageToLeftHalf() {
  auto& camera = DemoSceneManager::instance->scCamera;
  float distance = -camera->object().parent()->localPosition().z;
  float halfHeight = distance * std::tan(camera->fieldOfView * radiansPerDegree / 2);
  camera->object().setLocalPosition({halfHeight * camera->aspect() / 2, 0, 0});
}
void UIDemo1SceneMgr::SetVisible(bool isShow) {
  for (auto& place : ClearPos)
    for (int i = 0; i < place->childCount(); ++i) destroy(place->child(i));
  object().setActive(isShow);
  if (auto stage = DemoSceneManager::instance; stage && stage->PrevBox) stage->PrevBox->Reset();
}
void UIDemo1SceneMgr::Reset() { destroy(refTo(&object())); }
void UIDemo1SceneMgr::show(bool isShow) {
  if (instance && instance->object().isSelfActive() != isShow) instance->SetVisible(isShow);
}

}  // namespace game
