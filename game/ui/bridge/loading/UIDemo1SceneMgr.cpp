#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"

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
