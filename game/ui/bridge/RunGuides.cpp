#include "game/ui/bridge/RunGuides.h"

#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/screens/run/GuidUI.h"
#include "game/screens/run/TutorialUI.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

// ---- Gestures and tips ------------------------------------------------------------------------------
Ref<TutorialUI> RunGuides::openTutorial() {
  const std::string name = PanelNames::TutorialPanel();
  // The panel has to be opened here, because level scripts also show tips in runs without a tutorial.
  if (UIManager::instance && !(tutorialUI && tutorialUI->object().isActive())) UIManager::instance->ShowPanel(name);
  if (tutorialUI) return tutorialUI;
  auto panel = UIManager::instance ? UIManager::instance->GetPanel(name) : nullptr;
  if (!UIManager::instance)
    VelkarLog::Log("UIManger instance is null!");
  else if (!panel)
    VelkarLog::Log("Can't Find Panel : " + name);
  else if (!(tutorialUI = panel->get<TutorialUI>()))
    VelkarLog::Log(name + " don't have component 'TutorialUI'");
  return tutorialUI;
}
bool RunGuides::ShowGesture(Gesture gesture, Ref<SceneObject> clickTarget, float seconds) {
  auto panel = openTutorial();
  if (panel) panel->ShowWithDuration(gesture, clickTarget, seconds);
  return bool(panel);
}
void RunGuides::ShowRunTip(const std::string& text, float seconds) {
  if (auto panel = openTutorial()) panel->ShowTip(text, seconds);
}
void RunGuides::HideGesture() {
  if (tutorialUI) tutorialUI->Hide();
}

// ---- Instructions for fights ------------------------------------------------------------------------
bool RunGuides::ShowShootingGuide(ShootTutorialStep stage, CallBack_Void onDone) {
  auto guide = GuidUI::Instance;
  if (!guide) return false;
  // Selects the message for `stage`. It isn't always the next one, because stages taught in earlier runs are skipped.
  guide->ShowTimes = int(stage);
  if (stage == ShootTutorialStep::点击屏幕射击)
    return guide->Show(UITutorialType::Shoot, nullptr, {0, 200, 0}, Camera::main(), std::move(onDone));
  auto button = stage == ShootTutorialStep::使用耀晶杖技能 ? guide->SkillBtn : guide->WeaponBtn;
  return guide->Show(UITutorialType::Skill, button, {}, Camera::main(), std::move(onDone));
}
bool RunGuides::ShowWeakPointGuide(Ref<SceneObject> point, CallBack_Void onDone) {
  auto guide = GuidUI::Instance;
  if (!guide || !point) return false;
  guide->ShowTimes = int(guide->ShowMessage.size());  // selects the last message
  return guide->Show(UITutorialType::Enengy, point, {}, Camera::main(), std::move(onDone));
}

}  // namespace game
