#include "game/screens/run/GuidUI.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Control.h"
#include "engine/interface/Label.h"
#include "engine/picture/Camera.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Master.h"
#include "game/screens/run/TypedText.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TvArrows.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(GuidUI)

static void hide(const Ref<SceneObject>& part) {
  if (part) part->setActive(false);
}
static void bringToFront(SceneObject& part) {
  if (auto parent = part.parent()) part.setSiblingIndex(parent->childCount() - 1);
}
static void showAt(const Ref<SceneObject>& part, SceneObject& parent, Vec3 place) {
  if (!part) return;
  UI_TransformExtension::SetParentAndInit(part, &parent);
  part->setLocalPosition(place);
  part->setActive(true);
  bringToFront(*part);
}

void GuidUI::onEnable() {
  hide(LeftRightMoveFinger);
  if (isGuiding_) startRoutine(SlowDown());  // the routine ended when another screen hid the guide
}

// ---- Start ---------------------------------------------------------------------------------------
bool GuidUI::Show(UITutorialType type, Ref<SceneObject> TargetObj, Vec3 ClickPosOffset, Ref<Camera> camera,
                  CallBack_Void callback) {
  if (!object().isActive()) return false;  // the run's interface is hidden, for example after the end of the level
  if (isGuiding_) EndTowerTutorial();
  tutorialType = type;
  endCallback = std::move(callback);
  curObject = TargetObj;
  mainCamera = camera;
  if (!begin(ClickPosOffset)) {
    Log::error("射击引导输入有误！");
    tutorialType = UITutorialType::None;
    curObject = nullptr;
    endCallback = nullptr;
    return false;
  }
  isGuiding_ = true;
  placeMessage();
  if (!ShowMessage.empty()) ShowTip(ShowMessage[size_t(std::min(ShowTimes, int(ShowMessage.size()) - 1))]);
  ++ShowTimes;
  startRoutine(SlowDown());
  return true;
}
bool GuidUI::begin(Vec3 fingerOffset) {
  switch (tutorialType) {
    case UITutorialType::Shoot:
      if (curObject) return false;
      showShooting(fingerOffset);
      return true;
    case UITutorialType::Skill:
      if (!curObject) return false;
      showSkill(fingerOffset);
      return true;
    case UITutorialType::Enengy:
      if (!curObject || !mainCamera) return false;
      showWeakPoint();
      return true;
    default: return false;
  }
}
void GuidUI::showMask() {
  bringToFront(object());
  showAt(Background, object(), {});
  if (Background) Background->setSiblingIndex(0);
}
void GuidUI::showShooting(Vec3 fingerOffset) {
  showMask();
  showAt(LeftRightMoveFinger, object(), object().localPosition() + fingerOffset);
  if (MusicManager::instance) MusicManager::instance->PlayShootTutorial();
}
void GuidUI::showSkill(Vec3 fingerOffset) {
  Pointers::selected = nullptr;  // so that an earlier press of the button doesn't count
  if (auto parent = curObject->parent()) {
    for (auto o = parent; o && o->name != "UIPanel"; o = o->parent()) bringToFront(*o);
    showAt(Background, *parent, {});
    bringToFront(*curObject);
    bringToFront(object());
    showAt(ClickPanel, *parent, curObject->localPosition() + fingerOffset);
  }
  if (MusicManager::instance) MusicManager::instance->PlayPlayerSkillTutorial();
}
void GuidUI::moveToHighlightLayer(Ref<SceneObject> part) {
  originalLayers_.push_back({part, std::exchange(part->layer, Layer::UI)});
  for (auto& child : part->children()) moveToHighlightLayer(child);
}
void GuidUI::showWeakPoint() {
  showMask();
  if (auto source = loadTemplate("UI/Item/ObjectHighLightCamera")) {
    GameCamera = UI_TransformExtension::AddChild(&mainCamera->object(), source);
    ClickFingerInGame = GameCamera->find("ClickPanel");
    hide(ClickFingerInGame);
    pointAtWeakPoint();
  }
  moveToHighlightLayer(curObject);
  if (MusicManager::instance) MusicManager::instance->PlayBossFightTutorial();
}
void GuidUI::pointAtWeakPoint() {  // called each frame, because the boss and the camera move until time stops
  constexpr float fingerDistance = 8.05f;
  if (!GameCamera || !mainCamera || !curObject) return;
  GameCamera->setActive(!RunKeeper::isPaused());  // hidden during a pause, because it draws in front of all screens
  GameCamera->get<Camera>()->fieldOfView = mainCamera->fieldOfView;
  Vec3 seen = mainCamera->worldToViewport(curObject->position());
  if (ClickFingerInGame) ClickFingerInGame->setPosition(mainCamera->viewportToWorld({seen.x, seen.y, fingerDistance}));
}

Routine GuidUI::SlowDown() {
  for (int tenths = int(std::lround(Time::scale * 10)); tenths > 0; --tenths) {
    RunKeeper::slowTime(this, float(tenths) / 10);
    co_await seconds(0.1);
  }
  RunKeeper::slowTime(this, 0);
  if (tutorialType != UITutorialType::Enengy) co_return;
  if (ClickFingerInGame) ClickFingerInGame->setActive(true);
  isShowEnergyGuider = true;
  lastTime = Time::realNow;
}

// ---- The message ---------------------------------------------------------------------------------
void GuidUI::placeMessage() {  // places the message in the upper half of the screen, unless its target is there
  if (!textAreaAnim) return;
  bool isWeakPoint = tutorialType == UITutorialType::Enengy;
  bool isTaken =
      isWeakPoint ? mainCamera->worldToViewport(curObject->position()).y > 0.5f : tutorialType == UITutorialType::Shoot;
  textAreaAnim->from.y = textAreaAnim->to.y = std::copysign(textAreaAnim->to.y, isTaken ? -1.f : 1.f);
}
void GuidUI::ShowTip(std::string tipString) {
  talkContent = splitText(tipString, '_');
  conIndex = 0;
  isBreak = false;
  if (textArea) textArea->setActive(true);
  if (textAreaAnim) {
    textAreaAnim->setEnabled(true);
    textAreaAnim->PlayForward();
  }
  stopRoutine("TypePage");
  startRoutine(TypePage());
}
Routine GuidUI::TypePage() {
  if (!talkLab || conIndex >= int(talkContent.size())) co_return;
  co_await typeOut(talkLab, talkContent[size_t(conIndex)], wordAppearTime, isBreak);
  ++conIndex;
}
void GuidUI::ShowTextPanel(UITutorialType type) {
  hasPaused_ = KVUIInterface::instance && KVUIInterface::instance->PauseGame();
  tutorialType = type;
  isGuiding_ = true;
  if (type == UITutorialType::Shoot) ShowTip(shootContent);
}

// ---- Waiting for the player ----------------------------------------------------------------------
void GuidUI::onFrame() {
  if (isGuiding_ && isDone()) EndTowerTutorial();
  pointAtWeakPoint();
}
bool GuidUI::isDone() {
  if (Master::GameState == GameState::Die || RunKeeper::hasEnded()) return true;
  if (RunKeeper::isPaused() && !hasPaused_) return false;  // any press is meant for another screen
  // An arrow key that is still held down from shooting doesn't count.
  bool isPressed = Input::wasPointerPressed() || TvArrows::wasAnyPressed();
  switch (tutorialType) {
    case UITutorialType::Shoot: return isPressed;
    case UITutorialType::Skill: return !curObject || Pointers::selected == curObject;
    case UITutorialType::Enengy:
      curTime = Time::realNow;
      if (!curObject || !curObject->isActive()) return true;  // the weak point was destroyed before time stopped
      return isShowEnergyGuider && (isPressed || curTime - lastTime >= WaitTimesForEnergy);
    default: return false;
  }
}

void GuidUI::EndTowerTutorial() {
  isGuiding_ = isShowEnergyGuider = false;
  for (auto& [part, layer] : std::exchange(originalLayers_, {}))
    if (part) part->layer = layer;
  curObject = nullptr;
  stopRoutine("SlowDown");
  RunKeeper::slowTime(this, 1);
  for (auto& part : {Background, ClickPanel, LeftRightMoveFinger, textArea}) hide(part);
  if (GameCamera) destroy(GameCamera);
  GameCamera = nullptr;
  if (std::exchange(hasPaused_, false)) KVUIInterface::instance->ResumeGame();
  if (tutorialType != UITutorialType::Skill) tutorialType = UITutorialType::None;
  if (auto callback = std::exchange(endCallback, nullptr)) callback();
}

}  // namespace game
