#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"

#include "engine/input/Input.h"
#include "game/common/log/VelkarLog.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(UIDemo1SceneMgr)
REGISTER(UI_CGStart)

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
  if (instance && instance->object().isActiveSelf() != isShow) instance->SetVisible(isShow);
}

void UI_CGStart::onFrame() {
  if (Input::wasPressed(Key::O)) CGEnd();
}
void UI_CGStart::CGEnd() {
  if (auto scene = object().parent()) destroy(scene);
  KVUIInterface::SetIsCgStartPlay(true);
  VelkarLog::Log("cgisplay");
  if (MusicManager::instance) MusicManager::instance->TurnVolumeDown();
}

}  // namespace game
