#include "game/screens/run/TutorialUI.h"

#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "engine/interface/Label.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/TypedText.h"

namespace game {

REGISTER(TutorialUI)

void TutorialUI::onEnable() {  // doesn't call the base version, so that a remote's keys still control the run
  mainCamera = Camera::main();
  showClick = canTouch = false;
  if (contentLabel && tapText_.empty()) tapText_ = contentLabel->text;
  Hide();
}

void TutorialUI::OnClose() {
  if (auto run = GameRunUI::instance; run && run->object().isActive()) run->OnClose();
}

// ---- Gestures ------------------------------------------------------------------------------------
void TutorialUI::Hide() {
  if (cur == clickPanel) showClick = false;
  showTip = false;  // otherwise the text of the next gesture would be hidden when the tip times out
  for (auto& part : {leftPanel, rightPanel, clickPanel, upPanel, downPanel, textPanel})
    if (part) part->setActive(false);
}
void TutorialUI::show(Ref<SceneObject> hint) {
  cur = hint;
  if (hint) hint->setActive(true);
}
void TutorialUI::ShowClick() {
  cur = clickPanel;
  showClick = true;
  stopRoutine("TypePage");
  if (contentLabel) contentLabel->text = tapText_;  // a tip may have replaced it
  if (textPanel) textPanel->setActive(true);
}
void TutorialUI::ShowWithDuration(Gesture id, Ref<SceneObject> target, float seconds) {
  clickTarget = target;
  duration = seconds;
  Hide();
  switch (id) {
    case Gesture::Left: return ShowLeft();
    case Gesture::Right: return ShowRight();
    case Gesture::Up: return ShowUp();
    case Gesture::Down: return ShowDown();
    case Gesture::Click: return ShowClick();
    default: return;
  }
}

// ---- Tips ----------------------------------------------------------------------------------------
void TutorialUI::ShowTip(std::string tipString, float time) {
  showTip = true;
  showTipTime = time;
  talkContent = splitText(tipString, '_');
  conIndex = 0;
  isBreak = false;
  if (textPanel) textPanel->setActive(true);
  stopRoutine("TypePage");
  startRoutine(TypePage());
}
Routine TutorialUI::TypePage() {
  canTouch = false;
  if (contentLabel && conIndex < int(talkContent.size())) {
    co_await typeOut(contentLabel, talkContent[size_t(conIndex)], wordAppearTime, isBreak);
    ++conIndex;
  }
  canTouch = true;
}
void TutorialUI::onFrame() {
  if (!showTip || RunKeeper::isInterrupted()) return;
  showTipTime -= Time::delta;
  if (showTipTime >= 0) return;
  if (textPanel) textPanel->setActive(false);
  showTip = canTouch = false;
  VelkarLog::Log("textPanel.SetActive(false);");
}

}  // namespace game
